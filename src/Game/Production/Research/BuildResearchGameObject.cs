using Player;

namespace QuayMeadow.Game;

/// <summary>
/// A potting shed. What is researched grows in front of it. Once it is ready a first tap tells the energy that clearing it takes,
/// and a second one clears it.
/// </summary>
[Building(BuildType.Research)]
public sealed class BuildResearchGameObject : BuildGameObject
{
    private const float Seedling = 0.4f, Grown = 0.8f;

    private readonly ModelSlot plant;
    // while it is chosen
    private readonly Listening elsewhere = new();

    public BuildResearchGameObject()
    {
        plant = new(this, () => Node.InChildren<BuildResearchNode>()?.Node);
        AddSign(_ => hud_res_cost_info.Show(m_data, m_data), () => IsSelectObj);
    }

    /// <summary>It is chosen, and tells what clearing takes.</summary>
    [Unbound]
    public bool IsSelectObj
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            elsewhere.Stop();
            CheckSigns();
            if (!value) return;
            elsewhere.To(EventConfig.EVENT_ON_CLICK_SCENE, tap => { if (tap is not [BuildResearchGameObject]) IsSelectObj = false; });
            elsewhere.To(EventConfig.EVENT_UI_DOWN, press => { if (press is [PointerEvent { Hit: { } hit }, ..] && hit.InParents<hud_res_cost_info>() == null) IsSelectObj = false; });
        }
    }

    private static GraduateInfo? Research => ResearchDataManager.Instance.GetResearchInfo();
    private static int Now => TimeManager.Instance.GetServerTime();

    public override bool TakesEveryTap => IsSelectObj;

    public override bool IsWorking() => Research != null;

    public override void OnClick()
    {
        if (Research is not { } research) ResearchView.Show(GetConfigID());
        else if (!research.IsReady(Now)) ResearchSpeedUpView.Show(research, this);
        else if (!IsSelectObj) IsSelectObj = true;
        else
        {
            IsSelectObj = false;
            UIItemAnimationManager.Instance.cache_world_position = (plant.Place ?? Node).Position;
            NetworkManager.Instance.Request("graduate_mine", onFailed: static () =>
            {
                if (PlayerDataManager.Instance.GetCurPower() == 0) GemChargeView.Show(GemChargeView.GemCostType.power);
            });
        }
    }

    public override void OnEdit()
    {
        if (Research != null) Tell("ui.unmovable");
        else base.OnEdit();
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        plant.OnModelChanged();
    }

    public override void Clear()
    {
        base.Clear();
        IsSelectObj = false;
        SetResModel(["", ""]);
    }

    /// <summary>Shows a resource in front of the shed; without names none.</summary>
    public void SetResModel(IReadOnlyList<string> res_model_name) => plant.Show(res_model_name[0], res_model_name[1]);

    protected override void OnUpdate()
    {
        if (Research is not { } research || m_data.status != 0)
        {
            plant.Show("", "");
            return;
        }
        SetResModel(MapResourceConfig.GetRow(research.ResourceId)!.res_name);
        int left = research.EndTime - Now, all = ItemComposeConfig.GetRow(research.ResourceId)!.cost_time;
        animator?.SetBool("ready", left <= 0);
        // around its stem, which stands in the middle of the plant's cell
        plant.Place?.Parent?.Scale = new(left <= 0 ? 1 : float.Lerp(Grown, Seedling, Math.Clamp((float)left / all, 0, 1)));
    }
}
