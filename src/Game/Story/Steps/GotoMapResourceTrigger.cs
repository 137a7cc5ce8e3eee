namespace QuayMeadow.Game;

/// <summary>The player is led to something of a kind, and taps it.</summary>
public sealed class GotoMapResourceTrigger : MapObjectTrigger
{
    public int resource_id;

    protected override bool IsMeant(BaseGameObjectData it) => it.resource_id == resource_id;

    protected override void Await(StoryDataManager story)
    {
        story.Await(new(TapTarget.Kind, resource_id));
        TaskDataManager.Instance.GotoBuilding(resource_id);
    }
}
