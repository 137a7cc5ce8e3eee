namespace QuayMeadow.Game;

/// <summary>A part of the track that is pulled along sideways. Any other drag moves the list of lanes.</summary>
public sealed class DragEventReceiver : Component, IBeginDrag, IDrag, IEndDrag
{
    private CoopCompetitionPage controller => field ??= Node.InParents<CoopCompetitionPage>()!;
    private bool is_sideways;

    public void OnBeginDrag(PointerEvent e)
    {
        is_sideways = Math.Abs(e.Delta.X) > Math.Abs(e.Delta.Y);
        if (is_sideways) controller.OnBeginDrag(e.In(controller.Node).X);
        else Input.PassUp(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (is_sideways) controller.OnDrag(e.In(controller.Node).X);
        else Input.PassUp(e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (is_sideways) controller.OnEndDrag();
        else Input.PassUp(e);
    }
}
