namespace QuayMeadow.Game;

/// <summary>Congratulates on a new level and shows what it has brought.</summary>
public sealed class LevelUpView : LayoutBase
{
    private const float ScrollSeconds = 0.3f;

    // before that the little ground there is belongs to the first Bakery and Hen Yard
    private const int PlacingLevel = 3;

    public Node btn_place, obj_left_arrow, obj_right_arrow;
    public Label lblCurLevel, lbl_place;
    /// <summary>Gems, gold and energy.</summary>
    public LevelUpItem[] Items;
    /// <summary>All else.</summary>
    public ListView gv_new;
    public ScrollView scrollRect;

    private List<(int id, int count)> news = [];
    // came with the level and lies in the bag; 0 = nothing
    private int building;
    private bool is_placing;

    [Record]
    public sealed class LevelUpItem
    {
        public RawImage texIcon;
        public Label lblCount;

        /// <summary>Hidden without a text.</summary>
        public void Show(int item_id, string? count)
        {
            texIcon.Node.Parent!.Active = count != null;
            if (count == null) return;
            texIcon.SetTexture(new BagItemData(item_id).icon);
            lblCount.Text = count;
        }
    }

    /// <summary>Of the player's level, also when the window is still open for the one before.</summary>
    public static void Show()
    {
        if (!GUIManager.Instance.IsInit) return;
        if (GUIManager.IsShow(LayoutType.LevelUpView)) GUIManager.Instance.ShowLayout<LevelUpView>(static view => view.Refresh());
        else InTurn.Instance.Show(LayoutType.LevelUpView);
    }

    public override void OnShow()
    {
        GUIManager.Instance.HideLayout(LayoutType.TaskView);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(btn_place).onClick = _ =>
        {
            is_placing = true;
            // an order or a pass that brought the level would cover the ground
            GUIManager.Instance.HideLayouts([LayoutType.LevelUpView]);
            Hide();
        };
        EventListener.Get(obj_left_arrow).onClick = _ => Scroll(0);
        EventListener.Get(obj_right_arrow).onClick = _ => Scroll(news.Count);
        is_placing = false;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.task_finish_appear);
        gv_new.item_temp.Active = false;
        // the bag is told after the level
        Listen(EventConfig.BAG_INFO_UPDATE, _ => OfferToPlace());
        InitGridView();
        Refresh();
    }

    public override void OnHide()
    {
        if (MapManager.Instance.Alive() && MapManager.Instance.is_current_visit) return;
        MainMenuView.Show(true);
        // stories wait until it stands
        if (is_placing) MapCameraController.instance?.PlaceStored(building);
        // whoever is shown around hears the story of each level, also when two have come at once; later there is one at a time
        for (int level = 1; level <= PlayerDataManager.Instance.Player!.Level; level++) StoryDataManager.Instance.CheckLevelupTriggered(level);
        RankingDataManager.Instance.RequestRankingInfo();
    }

    public void InitGridView()
    {
        gv_new.getItemCountHandler = () => news.Count;
        gv_new.updateItemHandler = (cell, index) => cell.Get<LevelUpRewardItem>()!.SetData(news[index].id, news[index].count);
    }

    public void Refresh()
    {
        int level = PlayerDataManager.Instance.Player!.Level;
        AvatarDataManager.Instance.GetNewAvatarByLv(level);
        lblCurLevel.Text = $"{level}";
        news = LevelNews.Of(level);
        OfferToPlace();

        Items[0].Show(ItemIds.Gem, CountOf(ItemIds.Gem));
        Items[1].Show(ItemIds.Gold, CountOf(ItemIds.Gold));
        int more = EnergyMax(level) - EnergyMax(level - 1);
        Items[2].Show(ItemIds.Energy, more != 0 && level > 1 ? UtilsFunc.I18n("ui.max.title", more) : CountOf(ItemIds.Energy));
        gv_new.ReloadData();
        gv_new.ResetPosition();

        // the last one counts
        string? CountOf(int item) => LevelNews.RewardsOf(level).Where(it => it.id == item).Select(static it => $"{it.count}").LastOrDefault();
    }

    /// <summary>A new field would lie in the bag unseen.</summary>
    private void OfferToPlace()
    {
        bool has_room = PlayerDataManager.Instance.Player!.Level >= PlacingLevel
            && MapManager.Instance.Alive() && MapManager.Instance is { CurMapId: MapIds.Home, is_current_visit: false };
        building = has_room ? news.Find(static it => it.count > 0 && MapBuildingConfig.GetRow(it.id) != null && BagDataManager.Instance.GetItemCountById(it.id) > 0).id : 0;
        btn_place.Active = building != 0;
        if (building != 0) lbl_place.Text = UtilsFunc.I18n("levelup.place", UtilsFunc.I18n(MapBuildingConfig.GetRow(building)!.name));
    }

    protected override void OnUpdate()
    {
        var content = gv_new.Content.Rect!;
        obj_left_arrow.Active = content.Anchored.X < -0.1f;
        obj_right_arrow.Active = scrollRect.Node.Rect!.Width < content.Anchored.X + content.Width;
    }

    private void Scroll(int index) => gv_new.MoveToItemPos(index, true, ScrollSeconds, true);

    private static int EnergyMax(int level) => RoleLevelConfig.GetRow(level)?.energy_max ?? 0;
}
