namespace QuayMeadow.Game;

/// <summary>The map shows its objects as they are again.</summary>
public sealed class CancelSimpleTrigger : StoryTrigger
{
    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        MapManager.Instance.IsSimpleShowModel = false;
        OnEndTrigger();
    }
}
