namespace QuayMeadow.Game;

/// <summary>A cooperative's ship, in the colours of its badge and with the emblem on its sail. It is never quite still.</summary>
public sealed class RegattaShip : Component
{
    private const int Emblem = 1;

    /// <summary>Rolls on the waves.</summary>
    public Node body;
    /// <summary>In the badge's main colour.</summary>
    public Image sails, stripe, pennant;
    public RawImage emblem;
    /// <summary>Tell how fast it is.</summary>
    public Image wake, bow;

    private float phase, pace;

    /// <summary>Lengths of the track that it makes in a second.</summary>
    [Unbound] public float Speed { get; set; }

    /// <param name="badge">from others</param>
    public void SetData(string badge)
    {
        int[] parts = CoopDataManager.GetBadgeAndFlagIDs(badge);
        var colour = CooperativeColorConfig.GetRow(parts[^1]) ?? CooperativeColorConfig.config.Values.First();
        sails.Colour = stripe.Colour = pennant.Colour = CoopBadgeItem.ColourOf(colour.mode_color);
        emblem.SetTexture(CooperativeAvatarConfig.GetRow(parts[Emblem])?.icon);
        emblem.Colour = CoopBadgeItem.ColourOf(colour.badge_color);
    }

    // no two ships roll alike
    protected override void OnEnable() => phase = Node.Position.Y * 1.7f;

    protected override void OnUpdate()
    {
        const float Gale = 0.35f;
        pace += (Math.Clamp(Speed / Gale, 0, 1) - pace) * Math.Min(1, Time.Delta * 4);
        float now = (float)(Time.SceneNow % 1000) + phase;
        body.Angle = MathF.Sin(now * 1.7f) * (2 + pace) - pace * 5;
        body.Rect!.Anchored = new(0, MathF.Sin(now * 2.3f) * (2.5f + 2 * pace));
        sails.Node.Scale = new(1 + MathF.Sin(now * 1.3f) * 0.015f + pace * 0.06f, 1);
        pennant.Node.Scale = new(1, 0.75f + MathF.Sin(now * 9) * 0.3f);
        wake.Node.Scale = new(0.45f + pace * 0.75f + MathF.Sin(now * 5) * 0.03f, 1);
        wake.Colour = wake.Colour.WithAlpha(0.55f + pace * 0.45f);
        bow.Node.Scale = new(1, 0.8f + pace * 0.55f + MathF.Sin(now * 6) * 0.06f);
    }
}
