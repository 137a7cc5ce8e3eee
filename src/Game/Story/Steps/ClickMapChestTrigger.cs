/*
 * Has the story await a chest tap, and matches map objects by chest_id.
 */
namespace QuayMeadow.Game;

/// <summary>The player opens a chest.</summary>
public sealed class ClickMapChestTrigger : MapObjectTrigger
{
    public int chest_id;

    protected override bool IsMeant(BaseGameObjectData it) => it.chest_id == chest_id;

    protected override void Await(StoryDataManager story)
    {
        save_end_trigger = true;
        // Must carry the id that IsMeant compares, or they disagree.
        story.Await(new(TapTarget.Chest, chest_id));
    }
}
