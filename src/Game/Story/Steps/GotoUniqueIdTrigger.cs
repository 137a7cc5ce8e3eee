namespace QuayMeadow.Game;

/// <summary>The player is led to one object, and taps it.</summary>
public sealed class GotoUniqueIdTrigger : MapObjectTrigger
{
    public int id;

    protected override bool IsMeant(BaseGameObjectData it) => it.id == id;

    protected override void Await(StoryDataManager story)
    {
        story.Await(new(TapTarget.Object, id));
        TaskDataManager.Instance.GotoBuildingByUniqueId(id, false);
    }
}
