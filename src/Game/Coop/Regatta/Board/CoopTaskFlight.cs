using System.Collections;
using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// Carries the task that the player has just taken from its place on the board to those in progress, where the others make room.
/// No finger reaches the board meanwhile.
/// </summary>
public sealed class CoopTaskFlight : Component
{
    private const float LiftSeconds = 0.5f, ScrollSeconds = 1, FlySeconds = 0.8f, StepSeconds = 0.5f, StepDelay = 0.1f, Lifted = 1.08f;

    private enum Phase { None, Lift, Fly }

    public CoopTaskItem card;

    private Phase phase;
    private CoopActivityTaskPage page = null!;
    private Routine? steps;

    public void Carry(CooperativeActivityTask task, CoopActivityTaskPage around)
    {
        if (phase != Phase.None) return;
        page = around;
        // another task has come to its place
        var from = page.Cells().FirstOrDefault(it => it.Task.Index == task.Index && it.Task.Id != task.Id)?.Node ?? page.task_info.icon.Node;
        phase = Phase.Lift;
        Node.Active = true;
        card.SetData(task, null);
        card.Node.Position = from.Position;
        card.Node.Scale = Vector2.One;
        steps = StartRoutine(Steps());
    }

    /// <summary>Puts a card of the list where it is seen now: it may still have to make room.</summary>
    /// <param name="row">its row, whose cards stand side by side</param>
    /// <param name="index">which of them</param>
    public void Place(CoopTaskListItem row, int index)
    {
        var cell = row.task_item[index];
        bool is_carried = phase != Phase.None && cell.Task.Id == card.Task.Id;
        cell.face.Active = !is_carried;
        if (phase == Phase.Fly) return;
        cell.face.Rect!.Anchored = phase == Phase.Lift && !is_carried && cell.Task.IsTaken() ? WayBack(row.task_item, index) : default;
    }

    /// <summary>Whatever has happened on the way, the player gets the board back.</summary>
    protected override void OnUpdate()
    {
        if (steps is { Running: true }) return;
        Node.Active = false;
        page.task_list.Refresh(true);
    }

    protected override void OnDisable()
    {
        phase = Phase.None;
        CoopActivityDataManager.Instance.is_accept_task = Node.Active = false;
    }

    private static Vector2 WayBack(CoopTaskItem[] cells, int index)
    {
        var way = cells[index == 0 ? ^1 : index - 1].Node.LocalPosition - cells[index].Node.LocalPosition;
        return new(way.X, index == 0 ? CoopActivityTaskPage.Row : 0);
    }

    private IEnumerator Steps()
    {
        page.task_list.Refresh(true);
        Tween.Scale(card.Node, Lifted, LiftSeconds).Ease(Ease.OutBack);
        page.ScrollToTaken(ScrollSeconds);
        while (page.task_list.IsGliding) yield return null;
        phase = Phase.Fly;
        var cells = page.Cells().Where(static it => it.Task.IsTaken()).ToList();
        Tween? last = null;
        for (int i = 0; i < cells.Count; i++) last = Tween.Anchored(cells[i].face, default, StepSeconds).Delay(i * StepDelay).Ease(Ease.InOutQuad);
        if (cells.Find(it => it.Task.Id == card.Task.Id) is { } place)
        {
            Tween.Scale(card.Node, 1, FlySeconds);
            yield return Tween.Move(card.Node, place.Node.Position, FlySeconds).Ease(Ease.InOutQuad);
        }
        while (last is { Running: true }) yield return null;
    }
}
