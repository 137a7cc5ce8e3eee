namespace QuayMeadow.Game;

/// <summary>A building. The kinds that do something of their own derive from it and say so with <see cref="BuildingAttribute"/>.</summary>
public partial class BuildGameObject : BaseGameObject
{
    private static readonly Dictionary<BuildType, Type> BUILD_TYPE_MAP = [];
    private static readonly Dictionary<int, Type> classesOfRows = [];

    /// <summary>Its row; known from <see cref="Init"/> on.</summary>
    [Unbound] public MapBuildingConfig build_config = null!;

    // as the animator was told last
    private bool cur_is_work;
    protected Animator? animator;

    public virtual bool CanSell => Row is { sale_price: not 0 };
    public virtual bool CanStore => Row is { storable: not 0 };
    public virtual bool CanRotate => Row is { rotatable: not 0 };

    private MapBuildingConfig? Row => MapBuildingConfig.GetRow(m_data.resource_id);

    static BuildGameObject()
    {
        foreach (var (mark, type) in Marked.Types<BuildingAttribute>())
        {
            if (mark.Row != 0) classesOfRows.Add(mark.Row, type);
            else BUILD_TYPE_MAP.Add(mark.Kind, type);
        }
    }

    /// <summary>Gives a node the building of a kind. A kind without a class of its own gets a plain one.</summary>
    public static BuildGameObject AddBuildingComponent(BuildType build_type, Node go) => Add(BUILD_TYPE_MAP.GetValueOrDefault(build_type), go);

    /// <summary>Gives a node the building of a row of the table.</summary>
    public static BuildGameObject AddBuilding(int resource_id, Node go) => classesOfRows.TryGetValue(resource_id, out var type) ? Add(type, go)
        : AddBuildingComponent((BuildType)(MapBuildingConfig.GetRow(resource_id)?.type ?? 0), go);

    private static BuildGameObject Add(Type? type, Node go) => go.Get<BuildGameObject>() ?? (BuildGameObject)go.Add((Component)Activator.CreateInstance(type ?? typeof(BuildGameObject))!);

    /// <inheritdoc cref="BuildingModels.Of"/>
    public static string[] GetResName(BaseGameObjectData data) => BuildingModels.Of(data);

    public int GetBuildType() => build_config.type;
    public bool IsUnlockFog() => build_config.unlock_fog != 0;
    public bool IsCanPlant() => GetBuildType() is (int)BuildType.Plant or (int)BuildType.PlantMine;
    public bool IsPoultry() => GetBuildType() == (int)BuildType.Poultry;
    public bool IsLiveStock() => GetBuildType() == (int)BuildType.Livestock;
    public bool IsAutoOutput() => GetBuildType() == (int)BuildType.AutoOutput;
    public bool IsAutoOutputCycle() => GetBuildType() == (int)BuildType.AutoOutputCycle;

    /// <summary>What it makes, and how much of each.</summary>
    public int[] GetOutPutID() => build_config.compose_item_id;
    public int[] GetOutputNum() => build_config.compose_item_num;
    public int GetTotalDurability() => build_config.total_cost;

    /// <summary>Whether something is being made in it: its model moves then.</summary>
    public virtual bool IsWorking() => false;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        build_config = Row ?? new();
        PutUpSigns();
    }

    public override void UpdatePerSecond()
    {
        SetIsWorking(IsWorking(), false);
        if (!MapManager.Instance.is_current_visit && !HasStepsToPay) LookAfter();
    }

    /// <summary>Once a second, as long as it stands finished on the player's own island: asks for news, reminds of something. No guest does that.</summary>
    protected virtual void LookAfter() { }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        animator = Node.InChildren<Animator>();
        // a new model stands still until it is told
        SetIsWorking(cur_is_work, true);
    }

    public override void Clear()
    {
        base.Clear();
        ReturnOutputHuds();
        TakeDownSigns();
    }

    public void SetIsClick() => animator?.Play("click");

    public void SetIsWorking(bool is_work, bool force)
    {
        if (animator == null || is_work == cur_is_work && !force) return;
        cur_is_work = is_work;
        animator.SetBool("work", is_work);
    }
}
