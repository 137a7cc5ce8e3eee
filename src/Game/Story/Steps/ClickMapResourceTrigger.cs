namespace QuayMeadow.Game;

/// <summary>The player taps something of a kind.</summary>
public sealed class ClickMapResourceTrigger : MapObjectTrigger
{
    public int resource_id;

    protected override bool IsMeant(BaseGameObjectData it) => it.resource_id == resource_id;

    protected override void Await(StoryDataManager story) => story.Await(new(TapTarget.Kind, resource_id));
}
