/*
 * Has the story await a clearing tap, and matches map objects by their resource id.
 */
namespace QuayMeadow.Game;

/// <summary>The player lets something go off.</summary>
public sealed class ClickMapBombTrigger : MapObjectTrigger
{
    public int resource_id;

    /// <summary>
    /// Objects that share the resource id all match.
    /// </summary>
    protected override bool IsMeant(BaseGameObjectData it) => it.resource_id == resource_id;

    protected override void Await(StoryDataManager story)
    {
        save_end_trigger = true;
        story.Await(new(TapTarget.Clearing, resource_id, "hud_bomb_info"));
    }
}
