using Player;

namespace QuayMeadow.Game;

/// <summary>A workshop. What is ready in it hangs over it and is collected with a tap; else a tap opens it.</summary>
[Building(BuildType.Compose)]
public sealed class BuildComposeGameObject : BuildGameObject
{
    private readonly List<int> item_ids = [];
    private hud_compose_ads? hud_obj;
    // an advert that is offered for it
    private AdsUIType type;
    // the main menu is there, and the signs that belong to it
    private bool is_show;
    private bool lockShowWorker = true;

    private List<ComposeItem> Queue => ComposeDataManager.Instance.GetComposeListByBuilding(GetID());

    public override bool IsWorking() => Queue.Count > 0;

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        SetIsWorking(IsWorking(), force: true);
    }

    public override void OnClick()
    {
        if (Queue is [var first, ..] && first.EndTime - TimeManager.Instance.GetServerTime() < 1) ComposeDataManager.Instance.RequestGetProduction(GetID());
        else if (ComposeDataManager.Instance.GetComposeIds(GetConfigID()).Count > 0) ItemComposeView.Show(m_data);
        else if (build_config.click_tips != "") Tell(build_config.click_tips);
    }

    public override void OnEdit()
    {
        if (Queue.Count > 0) Tell("item.composite.move");
        else base.OnEdit();
    }

    public override void ShowHUD()
    {
        if (!MapManager.Instance.is_current_visit) hud_obj ??= hud_compose_ads.Show(this, type);
    }

    public override void HideHUD()
    {
        hud_obj?.Hide();
        hud_obj = null;
    }

    protected override void OnStart()
    {
        is_show = GUIManager.IsShow(LayoutType.MainMenuView);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_MAIN_MENU_HIDE, EventHideHUD);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_MAIN_MENU_SHOW, EventShowHUD);
        EventManager.Instance.RegisterEvent(EventConfig.WORKER_INFO_UPDATE, SetWork);
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_MAIN_MENU_HIDE, EventHideHUD);
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_MAIN_MENU_SHOW, EventShowHUD);
        EventManager.Instance.UnRegisterEvent(EventConfig.WORKER_INFO_UPDATE, SetWork);
        HideHUD();
    }

    protected override void OnUpdate()
    {
        int now = TimeManager.Instance.GetServerTime();
        item_ids.Clear();
        foreach (var item in Queue)
            if (item.EndTime <= now) item_ids.Add(item.ResourceId);
        UpdateCurrentOutputHuds(item_ids);
        // what is ready hangs in the same place
        if (is_show && item_ids.Count == 0) CheckBubble();
        else HideHUD();
    }

    private void EventHideHUD(object[] _)
    {
        is_show = false;
        HideHUD();
    }

    private void EventShowHUD(object[] _) => is_show = true;

    private void SetWork(object[] _) => lockShowWorker = !WorkerDataManager.Instance.IsStaffed(m_data);

    private void CheckBubble()
    {
        type = OfferedHere();
        if (type == AdsUIType.None) HideHUD();
        else ShowHUD();
    }

    private AdsUIType OfferedHere()
    {
        if (IsOffered(AdsUIType.ComposeSpeed)) return AdsUIType.ComposeSpeed;
        if (IsOffered(AdsUIType.ComposeQueue)) return AdsUIType.ComposeQueue;
        return lockShowWorker && IsOffered(AdsUIType.Worker) ? AdsUIType.Worker : AdsUIType.None;
    }

    private bool IsOffered(AdsUIType place) => AdsDataManager.Instance.GetAdsByType(place)?.building_id == GetID();
}
