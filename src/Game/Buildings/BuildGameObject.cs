namespace QuayMeadow.Game;

/// <summary>A building. The kinds that do something of their own derive from it and say so with <see cref="BuildingAttribute"/>.</summary>
public class BuildGameObject : BaseGameObject
{
    private static readonly Dictionary<BuildType, Type> BUILD_TYPE_MAP = Marked.Types<BuildingAttribute>().ToDictionary(static it => it.Mark.Kind, static it => it.Type);

    /// <summary>The model for how far it is built, and for the way it stands.</summary>
    public static string[] GetResName(BaseGameObjectData data)
    {
        if (MapBuildingConfig.GetRow(data.resource_id) is not { } row) return ["", ""];
        if (data.status > 0 && row.stage_res_name.ElementAtOrDefault(data.status - 1)?.Items is [var bundle, var asset]) return [bundle, asset];
        bool mirrored = data.rotate == OBJ_ROTATE.RIGHT && row.mirror_res_name.Count == 2;
        var (plain, model) = mirrored ? (row.simple_mirror_res_name, row.mirror_res_name) : (row.simple_res_name, row.res_name);
        return [.. data.IsSimpleShow() && plain.Count == 2 ? plain : model];
    }

    /// <summary>Gives a node the building of a kind. A kind without a class of its own gets a plain one.</summary>
    public static BuildGameObject AddBuildingComponent(BuildType build_type, Node go) =>
        go.Get<BuildGameObject>() ?? (BuildGameObject)go.Add((Component)Activator.CreateInstance(BUILD_TYPE_MAP.GetValueOrDefault(build_type, typeof(BuildGameObject)))!);

    public int GetBuildType() => MapBuildingConfig.GetRow(m_data.resource_id)?.type ?? 0;
    public bool IsUnlockFog() => MapBuildingConfig.GetRow(m_data.resource_id)?.unlock_fog > 0;

    /// <summary>What a tap on it does.</summary>
    public virtual void OnBeforeClick()
    {
        Node.InChildren<Animator>()?.Play("click");
        CheckClick();
    }

    /// <summary>What does nothing of its own says what it is.</summary>
    public override void OnClick()
    {
        if (MapBuildingConfig.GetRow(m_data.resource_id) is { } row)
            GUIManager.Instance.HUDController.AddTips(GetHUDWorldPosition(), UtilsFunc.I18n(row.desc), GetID().ToString(), is_punch_style: false);
    }

    public override void OnMouseKeyDown() => PlayDownAnimation();
    public override void OnMouseKeyUp() => PlayUpAnimation();
}
