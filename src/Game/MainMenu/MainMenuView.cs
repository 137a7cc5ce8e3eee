using Player;

namespace QuayMeadow.Game;

/// <summary>What lies over the player's own map: the counters, and the ways into everything else.</summary>
public sealed class MainMenuView : LayoutBase
{
    private const float FadeSeconds = 0.2f, SlideSeconds = 0.15f, SlideStep = 0.0334f, SlideWay = 350, SinkDelay = 0.1334f, ThinkDelay = 0.4f;
    private const float Corner = 34, BesideShop = 190;

    /// <summary>The map that the player sails to first.</summary>
    private const int FirstShore = 2;

    private readonly Dictionary<Node, float> cache_default_btn_position = [];

    public CanvasGroup canvas_group;
    public MainMenuExpObj btn_exp;
    public MainMenuPowerObj btn_power;
    public MainMenuGoldGemObj obj_gold, obj_gem;
    public MainMenuBombObj btn_bomb;
    public Node btn_bag, btn_map, btn_shop, btn_setting, btn_cancel, obj_shop_new;

    public override bool IsStaticDepth => true;

    private Node[] RisingButtons => [btn_shop, btn_map, btn_bomb.Node, btn_bag];

    /// <param name="is_hide_tips">closes the tips of the screen too</param>
    public static void Show(bool is_hide_tips)
    {
        GUIManager.Instance.ShowLayout(LayoutType.MainMenuView);
        if (is_hide_tips) GUIManager.Instance.HUDController.HideUITips();
    }

    /// <summary>Counts down to the moment in which a bomb goes off.</summary>
    public static void BombTick()
    {
        const int Fuse = 3;
        if (GUIManager.Instance.GetLayoutData(LayoutType.MainMenuView)?.LayoutIntance() is MainMenuView { isShow: true } menu) menu.btn_bomb.Tick(Fuse);
    }

    public override void OnShow()
    {
        is_open_animate = true;
        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
        Listen(EventConfig.MAP_INFO_UPDATE, Refresh);
        Listen(EventConfig.EVENT_MAP_SWITCH_FINISH, Refresh);
        Listen(EventConfig.BAG_INFO_UPDATE, btn_bomb.Refresh);
        EventManager.Instance.PostEvent(EventConfig.EVENT_MAIN_MENU_SHOW);
        ChestGameObject.CheckChestTipsInfo();
        Refresh();
        btn_power.Refresh();
        Open();
        before_hide_func = Close;
    }

    public override void OnHide()
    {
        ChestGameObject.HideChestTips();
        GUIManager.Instance.HUDController.Hide3DTips();
        GuideArrow.Hide(true);
    }

    public void Refresh()
    {
        btn_exp.Refresh();
        obj_gold.Refresh();
        obj_gem.Refresh();
        btn_bomb.Refresh();
        btn_shop.Active = MapManager.Instance.GetSceneID() == MapManager.HomeMap && StoryDataManager.Instance.IsShowShop();
        // on maps without a shop it takes the corner
        btn_map.Rect!.Anchored = btn_map.Rect.Anchored with { X = btn_shop.Active ? BesideShop : Corner };
        obj_shop_new.Active = MarketDataManager.Instance.GetMarketNewTagByType();
        btn_map.Active = MapChapterDataManager.Instance.GetMapStatusByID(FirstShore) != MapStatus.Locked || StoryDataManager.Instance.is_skip_fte;
    }

    /// <param name="is_walking">to something that is to be cleared: until the work begins the player can think again</param>
    public void EventSetWalkingStatus(bool is_walking)
    {
        Tween.Kill(btn_cancel);
        (btn_cancel.Active, btn_cancel.Scale) = (is_walking, default);
        // a few steps are over before anybody could
        if (is_walking) Tween.Scale(btn_cancel, 1, FadeSeconds).Ease(Ease.OutBack).Delay(ThinkDelay);
    }

    protected override void OnCreate()
    {
        EventSetWalkingStatus(false);
        // also while the menu is away: it comes back to an actor who has arrived
        EventManager.Instance.RegisterEvent(EventConfig.PLAYER_MINE_WALKING_SETTING, OnWalkingStatus);
        EventManager.Instance.RegisterEvent(EventConfig.CLEARMAP, OnClearMap);
        EventListener.Get(btn_bag).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.BagView);
        EventListener.Get(btn_shop).onClick = static _ => OpenShop();
        EventListener.Get(btn_setting).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.SettingView);
        EventListener.Get(btn_map).onClick = static _ => OpenMaps();
        EventListener.Get(btn_cancel).onClick = static _ => CancelMining();
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.PLAYER_MINE_WALKING_SETTING, OnWalkingStatus);
        EventManager.Instance.UnRegisterEvent(EventConfig.CLEARMAP, OnClearMap);
    }

    protected override void OnUpdate() => MapChapterDataManager.Instance.CheckActivityMapClose();

    private void OnWalkingStatus(object[] args) => EventSetWalkingStatus((bool)args[0]);
    private void OnClearMap(object[] args) => EventSetWalkingStatus(false);

    private static void OpenMaps()
    {
        // what is on its way belongs to this map
        if (MapManager.Instance.isBombing || NetworkManager.Instance.IsPosting() && !StoryDataManager.Instance.IsCurrentStoryPlaying()) return;
        MapManager.Instance.NoticeActorCancelMine();
        GUIManager.Instance.ShowLayout(LayoutType.ChapterView);
    }

    private static void OpenShop()
    {
        // the next building's price depends on those that are still being paid
        if (MapCameraController.instance is not { currentBuildingCount: > 0 }) MarketView.Show(0);
    }

    private static void CancelMining()
    {
        MapManager.Instance.NoticeActorCancelMine();
        MapManager.Instance.SelectResObject(null, true);
    }

    /// <summary>The counters fade in, the buttons rise one after the other.</summary>
    private void Open()
    {
        Tween.Kill(canvas_group);
        canvas_group.Alpha = 0;
        Tween.Fade(canvas_group, 1, FadeSeconds).OnDone(() => is_open_animate = false);
        float delay = 0;
        foreach (var button in RisingButtons)
        {
            float rest = PutToRest(button);
            button.Rect!.Anchored = button.Rect.Anchored with { Y = rest - SlideWay };
            Tween.AnchoredY(button, rest, SlideSeconds).Delay(delay);
            if (button.ActiveInTree) delay += SlideStep;
        }
    }

    private void Close(Action finish)
    {
        Tween.Kill(canvas_group);
        (canvas_group.Alpha, is_open_animate) = (1, false);
        Tween.Fade(canvas_group, 0, FadeSeconds);
        foreach (var button in RisingButtons) Tween.AnchoredY(button, PutToRest(button) - SlideWay, SlideSeconds).Delay(SinkDelay);
        EventManager.Instance.PostEvent(EventConfig.EVENT_MAIN_MENU_HIDE);
        After(SinkDelay + SlideSeconds, finish);
    }

    /// <summary>Ends what moves a button, and tells where it stands then.</summary>
    private float PutToRest(Node button)
    {
        Tween.Kill(button);
        if (!cache_default_btn_position.TryGetValue(button, out float rest)) cache_default_btn_position[button] = rest = button.Rect!.Anchored.Y;
        button.Rect!.Anchored = button.Rect.Anchored with { Y = rest };
        return rest;
    }
}
