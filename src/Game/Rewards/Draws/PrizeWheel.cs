using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>A wheel with a prize on each slice, and an arrow that turns until the server has told which one it is.</summary>
public sealed class PrizeWheel : Component
{
    private const float GlowSeconds = 0.5f;

    public Node rect_arrow;
    public Image rotate_eff;
    public WheelSlice[] slices;
    /// <summary>Bursts over what was won.</summary>
    public Confetti sparks;

    /// <summary>Of its slices from the middle, in the layout.</summary>
    public float radius;

    private float Slice => 360f / slices.Length;

    /// <summary>Whether the arrow is on its way.</summary>
    public bool IsTurning { get; private set; }

    /// <summary>Lays out what can be won. The arrow stays on what was won last.</summary>
    public void Fill(IReadOnlyList<StructIDNum> prizes)
    {
        for (int i = 0; i < slices.Length; i++) slices[i].SetData(i < prizes.Count ? prizes[i] : null);
    }

    /// <param name="drawn">the slice that the server has drawn; -1 while nobody knows</param>
    /// <param name="land">runs when the arrow stands still</param>
    public void Turn(Func<int> drawn, Action land)
    {
        foreach (var slice in slices) slice.reward_bg.Active = false;
        StartRoutine(Biu(drawn, land));
    }

    /// <summary>What was held back for the arrow shows at once.</summary>
    public void Stop()
    {
        StopRoutines();
        Tween.Kill(rect_arrow);
        rotate_eff.Node.Active = sparks.Node.Active = false;
        if (!IsTurning) return;
        IsTurning = false;
        MapManager.Instance.LateRefreshServerDatas();
    }

    protected override void OnCreate()
    {
        for (int i = 0; i < slices.Length; i++)
        {
            float clockwise = Slice * (i + 0.5f), angle = clockwise * MathF.PI / 180;
            slices[i].reward_bg.Angle = -clockwise;
            slices[i].prize.LocalPosition = new(MathF.Sin(angle) * radius, MathF.Cos(angle) * radius, 0);
        }
    }

    private IEnumerator Biu(Func<int> drawn, Action land)
    {
        IsTurning = true;
        rotate_eff.Node.Active = true;
        rotate_eff.Colour = Colour.White;
        Tween.Fade(rotate_eff, 0, GlowSeconds).Ease(Ease.InOutSine).Loops(-1, backAndForth: true);
        yield return Spin.Until(rect_arrow, drawn, slice => Slice * (slice + 0.5f));
        IsTurning = false;
        Tween.Kill(rotate_eff);
        rotate_eff.Node.Active = false;
        MapManager.Instance.LateRefreshServerDatas();
        int index = drawn();
        for (int i = 0; i < slices.Length; i++) slices[i].reward_bg.Active = i == index;
        sparks.BurstOver(slices[index].prize);
        slices[index].Fly();
        land();
    }
}
