/*
 * Draws a clearable object according to its age and answers taps and holds on it. Each second,
 * UpdatePerSecond asks MapResourceManager whether a regrowing resource is still cooling down, and
 * passes the model names from GetResName to SetModelName. A changed model outside fog brings up
 * the steady cost bubble. A tap opens the countdown panel during growth, while a hold opens the
 * info panel once nothing is left to wait for.
 */
namespace QuayMeadow.Game;

/// <summary>Something that can be cleared away: a tree, a rock, a bush. Some grow again.</summary>
public sealed partial class ResourceGameObject : BaseGameObject
{
    // seconds between two snores; they take turns
    private const int Breath = 20;

    private hud_cycle_res_info? cycleResInfo;
    // looks once more when it has grown
    private bool grows = true;

    private MapResourceConfig? Row => MapResourceConfig.GetRow(GetConfigID());

    /// <summary>The model for its age.</summary>
    public static string[] GetResName(BaseGameObjectData data)
    {
        if (MapResourceConfig.GetRow(data.resource_id) is not { } row) return ["", ""];
        if (row.GrowsAgain && MapResourceManager.Instance.GetResInfoByID(data.id) is { } info)
        {
            // Age is the full growing time less what remains: with repair_time 600 and 200 seconds
            // left it is 400.
            int age = row.repair_time - (info.RepairTime - TimeManager.Instance.GetServerTime());
            if (age < row.repair_time && StageAt(row, age, data.IsSimpleShow()) is { } stage) return stage;
        }
        return [.. data.IsSimpleShow() && row.simple_res_name.Count == 2 ? row.simple_res_name : row.res_name];
    }

    public override void UpdatePerSecond()
    {
        // Adding the id shifts the turn: id 7 snores when server time modulo 20 is 13.
        if ((TimeManager.Instance.GetServerTime() + GetID()) % Breath == 0 && render_style == OBJ_RENDER_STYLE.NORMAL && m_data.IsLocked() && IsInSight)
            MapEffect.Play("mine_effect", "snore", GetHUDWorldPosition());
        if (Row is not { GrowsAgain: true } || !FogManager.Instance.IsInit) return;
        // The previous answer is kept, so the second in which growth ends still sets the model
        // once; after that it is left alone.
        bool grew = grows;
        grows = MapResourceManager.Instance.IsResCoolingDown(GetID());
        if (grows || grew) SetModelName(GetResName(m_data), null, force_load: false);
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        if (!m_data.IsInFog()) ShowSteadyCost(m_data);
    }

    /// <summary>A tap on it brings nothing but a few words.</summary>
    public bool OnlySpeaks => Row is { mine_type: 0, desc: not "" };

    public override void OnClick()
    {
        if (Row is not { } row) return;
        if (OnlySpeaks) GUIManager.Instance.HUDController.AddTips(this, UtilsFunc.I18n(row.desc), GetID().ToString());
        if (row.GrowsAgain && MapResourceManager.Instance.IsResCoolingDown(GetID()) && cycleResInfo is not { Node.Active: true })
            cycleResInfo = hud_cycle_res_info.Show(this);
    }

    public override void OnHold()
    {
        if (MapCameraController.instance?.InputStatus == MapInputStatus.Normal && Row is { mine_type: not 0 } && !MapResourceManager.Instance.IsResCoolingDown(GetID())) ShowHUD();
    }

    public override void ShowHUD() => hud_res_hold_info.Show(this);

    private static string[]? StageAt(MapResourceConfig row, int age, bool simple)
    {
        // Find takes the first entry whose time exceeds the age, so entries must run from young to
        // old: at age 400, times 300 and 500 give the second.
        if (simple && row.time_simple_res_name.Find(it => it.time > age) is { } plain) return [plain.b_name, plain.a_name];
        return row.time_res_name.Find(it => it.time > age) is { } stage ? [stage.b_name, stage.a_name] : null;
    }
}
