namespace QuayMeadow.Game;

/// <summary>A button that is not to be seen while a story keeps it from answering.</summary>
public sealed class HiddenByStory : Component
{
    private CanvasGroup look = null!;

    protected override void OnCreate() => look = Node.GetOrAdd<CanvasGroup>();
    protected override void OnLateUpdate() => look.Alpha = EventListener.CheckIsStory() && EventListener.CheckStoryDeter(Node) ? 0 : 1;
}
