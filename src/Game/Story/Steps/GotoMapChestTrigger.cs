using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The player is led to a chest, and opens it.</summary>
public sealed class GotoMapChestTrigger : MapObjectTrigger
{
    /// <summary>Of the arrow, from the chest's sign.</summary>
    public Vector3 offset;

    public int chest_id;

    protected override bool IsMeant(BaseGameObjectData it) => it.chest_id == chest_id;

    protected override void Await(StoryDataManager story)
    {
        story.Await(new(TapTarget.Chest, chest_id, "hud_chest_info"));
        TaskDataManager.Instance.GotoChest(chest_id, offset: offset);
    }
}
