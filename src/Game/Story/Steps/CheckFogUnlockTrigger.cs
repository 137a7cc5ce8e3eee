namespace QuayMeadow.Game;

/// <summary>The fog lifts from a place, or something gives way and lifts it. The story does not wait for that.</summary>
public sealed class CheckFogUnlockTrigger : StoryTrigger
{
    /// <summary>What gives way; 0 = nothing does.</summary>
    public int ID;

    /// <summary>A cell under the fog that lifts.</summary>
    public Cell unlock_pos;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        if (ID < 1) Send("fog_update", [], fog => fog.FromPlace(unlock_pos));
        else if (MapManager.Instance.GetGameObjectData(ID) is { } target) Send("change_by_client", new() { { "item_id", ID } }, fog => fog.FromCleared(target));
        OnEndTrigger();
    }

    private static void Send(string action, Form form, Action<FogOpening> open)
    {
        FogOpening fog = new();
        form.Add("map_id", MapManager.Instance.CurMapId);
        FogManager.Instance.RequestUnlockFog(action, form, Open, fog.Show, null);

        void Open()
        {
            open(fog);
            fog.AddTo(form);
        }
    }
}
