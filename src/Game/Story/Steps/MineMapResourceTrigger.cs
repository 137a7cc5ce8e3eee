namespace QuayMeadow.Game;

/// <summary>The player clears something away. Who has no energy left is not kept waiting for it.</summary>
public sealed class MineMapResourceTrigger : MapObjectTrigger
{
    public int resource_id;

    protected override bool IsMeant(BaseGameObjectData it) => it.resource_id == resource_id && PlayerDataManager.Instance.GetCurPower() > 0;

    protected override void Await(StoryDataManager story)
    {
        save_end_trigger = true;
        story.Await(new(TapTarget.Clearing, resource_id, "hud_cost_info"));
    }
}
