/*
 * Hides the configured layout and ends in the same call, without waiting for anything.
 */
namespace QuayMeadow.Game;

public sealed class CloseUITrigger : StoryTrigger
{
    public LayoutType layout_type;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        GUIManager.Instance.HideLayout(layout_type);
        OnEndTrigger();
    }
}
