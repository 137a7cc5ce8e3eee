using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The water of a pond that is cut open. It closes over what falls in, rises, and in the end brings something up.</summary>
public sealed class PondWater : Component
{
    /// <summary>Shares of its depth: without anything in it, what all things together add, and how much higher its far side is seen.</summary>
    private const float Still = 0.3f, Gain = 0.42f, Slope = 0.2f;
    private const float RisePerSecond = 0.5f, DropHeight = 190, FallSeconds = 0.2f, SinkSeconds = 0.6f, QuietSeconds = 0.5f, BubbleSeconds = 0.9f, ComeUpSeconds = 0.7f, PopSeconds = 0.15f;
    private const string Level = "_move";

    /// <summary>Its face, behind what lies in it, and the water before that.</summary>
    public Image surface, body;

    /// <summary>Where the things come to rest.</summary>
    public RawImage[] pieces;

    /// <summary>Run where something falls in.</summary>
    public Node rings;

    public Node bubbles, treasure;
    public RawImage treasure_icon;

    private Vector3[] places = [];
    private float level;

    private float Waterline => Node.Rect!.Height * (level + Slope / 2 - 0.5f);

    /// <summary>Nothing lies in it.</summary>
    public void Clear()
    {
        StopRoutines();
        rings.Active = bubbles.Active = treasure.Active = false;
        foreach (var piece in pieces)
        {
            Tween.Kill(piece.Node);
            Tween.Kill(piece);
            piece.Node.Active = false;
        }
        RiseTo(0);
    }

    /// <summary>Lets something fall in.</summary>
    /// <param name="place">of those that it has</param>
    /// <param name="item">what it is</param>
    /// <param name="sunk">what it looks like down there</param>
    /// <param name="from">where the player has let go of it, in the world</param>
    public void Take(int place, BagItemData item, BagItemData sunk, Vector3? from) => StartRoutine(Fall(pieces[place], places[place], item, sunk, from));

    /// <param name="share">of all that it can take</param>
    public void RiseTo(float share)
    {
        level = Still + share * Gain;
        Flow(body, level);
        Flow(surface, level + Slope);
    }

    /// <summary>Once all is quiet something comes up.</summary>
    public void BringUp(BagItemData item) => StartRoutine(ComeUp(item));

    /// <summary>The player has taken it.</summary>
    public void Pop()
    {
        Tween.Scale(treasure, 1.4f, PopSeconds);
        Tween.Fade(treasure.GetOrAdd<CanvasGroup>(), 0, PopSeconds).OnDone(() => treasure.Active = false);
        foreach (var piece in pieces) piece.Node.Active = false;
    }

    protected override void OnCreate() => places = [.. pieces.Select(static it => it.Node.LocalPosition)];

    private static void Flow(Image layer, float to)
    {
        var water = layer.OwnMaterial;
        Tween.Kill(water);
        Tween.Material(water, Level, to, Math.Abs(to - water.Get(Level)[0]) / RisePerSecond).Ease(Ease.InOutSine);
    }

    private IEnumerator Fall(RawImage piece, Vector3 place, BagItemData item, BagItemData sunk, Vector3? from)
    {
        var node = piece.Node;
        piece.SetTexture(item.icon);
        piece.Colour = Colour.White;
        node.Scale = Vector2.One;
        node.LocalPosition = place with { Y = Waterline + DropHeight };
        if (from is { } finger) node.Position = finger;
        node.Active = true;
        yield return Tween.LocalMove(node, place with { Y = Waterline }, FallSeconds).Ease(Ease.InQuad);
        Splash(node.LocalPosition);
        Tween.LocalMove(node, place, SinkSeconds).Ease(Ease.OutQuad);
        Tween.Scale(node, 0.8f, SinkSeconds);
        yield return Tween.Fade(piece, 0, SinkSeconds).Ease(Ease.InQuad);
        piece.SetTexture(sunk.icon);
        Tween.Fade(piece, 1, QuietSeconds);
    }

    private void Splash(Vector3 place)
    {
        rings.LocalPosition = place;
        rings.Active = false;
        rings.Active = true;    // from their beginning
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.pond_splash);
    }

    private IEnumerator ComeUp(BagItemData item)
    {
        yield return Wait.Seconds(FallSeconds + SinkSeconds + QuietSeconds);
        bubbles.Active = true;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.pond_pearl);
        yield return Wait.Seconds(BubbleSeconds);
        bubbles.Active = false;
        RiseTo(0);
        treasure_icon.SetTexture(item.icon);
        treasure.GetOrAdd<CanvasGroup>().Alpha = 1;
        treasure.LocalPosition = bubbles.LocalPosition;
        treasure.Scale = new(0.2f);
        treasure.Active = true;
        Tween.LocalMove(treasure, default, ComeUpSeconds).Ease(Ease.OutQuad);
        Tween.Scale(treasure, 1, ComeUpSeconds).Ease(Ease.OutBack);
    }
}
