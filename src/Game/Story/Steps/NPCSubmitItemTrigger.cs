namespace QuayMeadow.Game;

/// <summary>Somebody waits for goods from now on. They ask for them when the server says so.</summary>
public sealed class NPCSubmitItemTrigger : StoryTrigger
{
    private const int Waits = 1;

    public int npc_id;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        if (MapManager.Instance.GetActorObjectData(npc_id) is not { } person)
        {
            GiveUp($"npc 没有预先摆放在场景里d {npc_id}");
            return;
        }
        NetworkManager.Instance.Request("npc_change", new()
        {
            { "map_id", MapManager.Instance.CurMapId }, { "item_id", person.id }, { "status", Waits },
            { "x", person.logic_pos.x }, { "y", person.logic_pos.y }, { "rotate", (int)person.rotate },
        });
        OnEndTrigger();
    }
}
