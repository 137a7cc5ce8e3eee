namespace QuayMeadow.Game;

/// <summary>What lies over the player's own map: the counters, and the ways into everything else.</summary>
public sealed class MainMenuView : LayoutBase
{
    private const float FadeSeconds = 0.2f, ThinkDelay = 0.4f;

    public CanvasGroup canvas_group;
    public MainMenuExpObj btn_exp;
    public MainMenuPowerObj btn_power;
    public MainMenuGoldGemObj obj_gold, obj_gem;
    public MenuButtons buttons;
    public Node btn_setting, btn_cancel;
    /// <summary>The way to others, and to their letters.</summary>
    public Node people;

    private int refreshed_at;

    public override bool IsStaticDepth => true;

    /// <summary>Whether it is there, and not on its way out.</summary>
    public static bool IsOpen => GUIManager.Instance.GetLayoutData(LayoutType.MainMenuView)?.LayoutIntance() is { isShow: true, IsClosing: false };

    /// <summary>After a window that has hidden it. The sea has a menu of its own, and so have guests.</summary>
    /// <param name="is_hide_tips">closes the tips of the screen too</param>
    public static void Show(bool is_hide_tips)
    {
        bool is_guest = MapManager.Instance.Alive() && MapManager.Instance.is_current_visit;
        if (!is_guest) GUIManager.Instance.ShowLayout(Island3dRoot.Instance == null ? LayoutType.MainMenuView : LayoutType.MainIsland3DView);
        if (is_hide_tips) GUIManager.Instance.HUDController.HideUITips(but_newest: true);
    }

    /// <summary>Counts down to the moment in which a bomb goes off.</summary>
    public static void BombTick() => EventManager.Instance.PostEvent(BombMenuButton.BOMB_TICK);

    public override void OnShow()
    {
        is_open_animate = true;
        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
        Listen(EventConfig.BAG_INFO_UPDATE, btn_exp.RefreshNews);
        Listen(EventConfig.MAP_INFO_UPDATE, Refresh);
        Listen(EventConfig.EVENT_MAP_SWITCH_FINISH, Refresh);
        Listen(EventConfig.STORY_INFO_UPDATE, Refresh);
        Listen(EventConfig.GIFT_INFO_UPDATE, Refresh);
        foreach (var button in buttons.All)
            foreach (string change in button.RefreshAfter) Listen(change, button.Refresh);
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
        btn_setting.Active = people.Active = StoryDataManager.Instance.HasRevealed(StoryDataManager.BagStory);
        btn_exp.Refresh();
        obj_gold.Refresh();
        obj_gem.Refresh();
        buttons.Refresh();
    }

    /// <param name="is_walking">to something that is to be cleared: until the work begins the player can think again</param>
    public void EventSetWalkingStatus(bool is_walking)
    {
        Tween.Kill(btn_cancel);
        btn_cancel.Active = is_walking;
        btn_cancel.Scale = default;
        // a few steps are over before anybody could
        if (is_walking) Tween.Scale(btn_cancel, 1, FadeSeconds).Ease(Ease.OutBack).Delay(ThinkDelay);
    }

    protected override void OnCreate()
    {
        EventSetWalkingStatus(false);
        // also while the menu is away: it comes back to an actor who has arrived
        EventManager.Instance.RegisterEvent(EventConfig.PLAYER_MINE_WALKING_SETTING, OnWalkingStatus);
        EventManager.Instance.RegisterEvent(EventConfig.CLEARMAP, OnClearMap);
        EventListener.Get(btn_setting).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.SettingView);
        EventListener.Get(btn_cancel).onClick = static _ => CancelMining();
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.PLAYER_MINE_WALKING_SETTING, OnWalkingStatus);
        EventManager.Instance.UnRegisterEvent(EventConfig.CLEARMAP, OnClearMap);
    }

    /// <summary>What ends by itself, and what comes by itself: the present of a new day is ready while nothing else happens.</summary>
    protected override void OnUpdate()
    {
        MapChapterDataManager.Instance.CheckActivityMapClose();
        RankingDataManager.Instance.CheckContestEnd();
        MarathonDataManager.Instance.CheckOrderEnd();
        int minute = TimeManager.Instance.GetServerTime() / 60;
        if (minute == refreshed_at && btn_power.objVipEnergySign.Active == PlayerDataManager.Instance.IsVIP()) return;
        refreshed_at = minute;
        btn_power.Refresh();
        Refresh();
    }

    private void OnWalkingStatus(object[] args) => EventSetWalkingStatus((bool)args[0]);
    private void OnClearMap(object[] args) => EventSetWalkingStatus(false);

    private static void CancelMining()
    {
        MapManager.Instance.NoticeActorCancelMine();
        MapManager.Instance.SelectResObject(null, true);
    }

    /// <summary>The counters fade in, the buttons come from the edges.</summary>
    private void Open()
    {
        FadeIn(canvas_group, FadeSeconds).OnDone(() => is_open_animate = false);
        buttons.Open();
    }

    private void Close(Action finish)
    {
        Tween.Kill(canvas_group);
        canvas_group.Alpha = 1;
        is_open_animate = false;
        Tween.Fade(canvas_group, 0, FadeSeconds);
        buttons.Close();
        EventManager.Instance.PostEvent(EventConfig.EVENT_MAIN_MENU_HIDE);
        After(MenuButtons.CloseSeconds, finish);
    }
}
