namespace QuayMeadow.Game;

/// <summary>The player clears something away. Who has no energy left is not kept waiting for it.</summary>
public sealed class MineMapResourceTrigger : MapObjectTrigger
{
    public int resource_id;

    protected override bool IsMeant(BaseGameObjectData it) => it.resource_id == resource_id && PlayerDataManager.Instance.GetCurPower() > 0;

    protected override void Await(StoryDataManager story)
    {
        save_end_trigger = true;
        story.current_button_name = "hud_cost_info";
        story.mine_trigger_id = resource_id;
    }
}
