using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// Rewards swell in the window that gives them, can be looked at for a moment, and fly to their counters. Cells in a row place
/// themselves; else the window has placed them before. Its layout has them from the part <c>FlyingRewards</c>.
/// </summary>
/// <param name="Small">the size in which they appear</param>
/// <param name="Large">the size to which they swell</param>
/// <param name="SwellSeconds">how long that takes</param>
/// <param name="Ease">how they swell</param>
/// <param name="ShowSeconds">how long they are there before they fly</param>
public sealed record RewardFlight(float Small, float Large, float SwellSeconds, Ease Ease, float ShowSeconds)
{
    private const float FlySeconds = 0.4f, LandSeconds = 0.1f;

    public static readonly RewardFlight OfTask = new(0.5f, 1, 0.3f, Ease.OutBack, 0.7f);
    public static readonly RewardFlight OfResources = new(0.7f, 1.5f, 0.4f, Ease.OutQuad, 0.6f);

    /// <param name="cells">as many as the window has; rewards beyond them are not seen to fly</param>
    /// <param name="rewards">what is given, in the order of the cells</param>
    /// <param name="leaving">called when they take off</param>
    public IEnumerator Play(RewardItemEx[] cells, List<StructIDNum> rewards, Action? leaving = null)
    {
        InTurn.Instance.LetSee(ShowSeconds + FlySeconds + LandSeconds);
        SetRow(cells, true);
        RewardItemEx.Fill(cells, rewards);
        var flying = cells[..Math.Min(cells.Length, rewards.Count)];
        foreach (var cell in flying) Swell(cell.Node);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.claim_item);
        yield return Wait.Seconds(ShowSeconds);

        leaving?.Invoke();
        // the others stay where they are when one has left
        SetRow(cells, false);
        foreach (var cell in flying) Fly(cell);
        yield return Wait.Seconds(FlySeconds);
        if (rewards.Exists(static it => it.ItemId == ItemIds.Gold)) Arrival.PlayGold();
        yield return Wait.Seconds(LandSeconds);
    }

    /// <summary>For a window that was closed in the middle of it.</summary>
    public static void Hide(RewardItemEx[] cells)
    {
        foreach (var cell in cells)
        {
            Tween.Kill(cell.Node);
            cell.Node.Active = false;
        }
    }

    private void Swell(Node cell)
    {
        Tween.Kill(cell);
        var group = cell.GetOrAdd<CanvasGroup>();
        Tween.Kill(group);
        group.Alpha = 1;
        cell.Scale = new(Small);
        Tween.Scale(cell, Large, SwellSeconds).Ease(Ease);
    }

    private static void Fly(RewardItemEx cell)
    {
        var place = GUIManager.Instance.posHelper.GetTransformByItemId(cell.item_id, cell.item_id >= BagDataManager.BUILD_BEGIN);
        TweenHelper.DOMoveParabola(cell.Node, place.Position, FlySeconds);
        Tween.Scale(cell.Node, 1, FlySeconds);
        Tween.Fade(cell.Node.Get<CanvasGroup>()!, 0, FlySeconds).Ease(Ease.InQuint).OnDone(() => cell.Node.Active = false);
    }

    private static void SetRow(RewardItemEx[] cells, bool places)
    {
        if (cells[0].Node.Parent?.Get<Row>() is { } row) row.Enabled = places;
    }
}
