namespace QuayMeadow.Game;

/// <summary>One building in the shop: what it is, what it costs, or why there is none.</summary>
public sealed class MarketUIItem : Component
{
    private const float PulseSeconds = 0.5f, Large = 1.2f, Faint = 0.5f;

    /// <summary>Of the name, and how much of the icon is left of what cannot be taken.</summary>
    public Colour disable_name_color, normal_name_color;
    public float disable_alpha;

    public Label lbl_name, lbl_cost, lbl_max, lbl_lock, lbl_count, lbl_limit_time_text;
    public RawImage tex_icon, spr_cost;
    public Node spr_lock, new_flag, obj_limit_time_root;
    public MarketDragDropItem drag_item;
    /// <summary>What of it the finger takes hold of.</summary>
    public HitArea handle;
    public StuffTipsItem tips_item;
    /// <summary>Shows that it can be dragged out.</summary>
    public Image tips_drag;

    public int building_id { get; private set; }

    /// <summary>The last <see cref="MarketView.Filling"/> that it has seen.</summary>
    public int Filling { get; set; }

    /// <summary>How many of a building the player may have on a map; 0 for those that have no limit.</summary>
    public static int GetLimitBuildingCountByResourceId(int building_id) =>
        MapBuildingConfig.GetRow(building_id) is { } row ? BuildingShop.Limit(row, PlayerDataManager.Instance.Player!.Level) ?? 0 : 0;

    /// <param name="building_id">its row</param>
    /// <param name="isNew">the list has something new</param>
    /// <param name="isDragTips">the player was sent to it</param>
    /// <param name="is_in_bag">it is no goods, but stored</param>
    public void SetData(int building_id, bool isNew, bool isDragTips, bool is_in_bag)
    {
        if (MapBuildingConfig.GetRow(building_id) is not { } row) return;
        this.building_id = drag_item.building_id = building_id;
        // stories find it by that
        drag_item.Node.Name = $"building_{building_id}";
        int stored = BagDataManager.Instance.GetItemCountById(building_id), standing = MapManager.Instance.GetBuildingCountByResourceId(building_id);
        int? limit = BuildingShop.Limit(row, PlayerDataManager.Instance.Player!.Level);
        int unlock = row.unlock.FirstOrDefault();
        bool opened = unlock <= PlayerDataManager.Instance.Player.Level, full = standing >= limit, usable = stored > 0 || opened && !full;

        tex_icon.SetTexture(row.icon);
        tex_icon.Colour = Colour.White with { A = usable ? 1 : disable_alpha };
        lbl_name.Text = UtilsFunc.I18n(row.name);
        lbl_name.Colour = usable ? normal_name_color : disable_name_color;
        new_flag.Active = MarketDataManager.IsMarked(row, isNew);
        ShowTimeLeft(row, is_in_bag);
        ShowDragTips(isDragTips);
        Listen(row, usable, full && standing > 0);

        ShowOnly(null);
        lbl_count.Node.Active = stored == 0 && opened && limit != null && row.tag == MarketDataManager.Land;
        if (lbl_count.Node.Active) lbl_count.Text = $"{standing}/{limit}";
        if (stored > 0) ShowWord("ui.instorage.title", stored);
        else if (!opened) ShowLock("barrage.unlock.level.1", unlock);
        else if (full) SetNextLevelCountUnlockString(building_id);
        else ShowCost(row, standing);
    }

    /// <summary>Tells at which level there will be more of them, or that there will not.</summary>
    public void SetNextLevelCountUnlockString(int building_id)
    {
        var row = MapBuildingConfig.GetRow(building_id)!;
        int reached = Math.Max(0, Array.FindLastIndex(row.unlock, static it => it <= PlayerDataManager.Instance.Player!.Level)), next = reached + 1;
        if (next >= row.unlock.Length) ShowWord("ui.onthefarm");
        else ShowLock("barrage.unlock.level", row.unlock[next], row.max_num[next] - row.max_num[reached]);
    }

    private void ShowCost(MapBuildingConfig row, int standing)
    {
        ShowOnly(spr_cost.Node);
        spr_cost.SetTexture("itemicon", $"{row.price_type}");
        lbl_cost.Text = $"{BuildingShop.Price(row, standing)}";
    }

    private void ShowWord(string key, params object[] args)
    {
        ShowOnly(lbl_max.Node);
        lbl_max.Text = UtilsFunc.I18n(key, args);
    }

    private void ShowLock(string key, params object[] args)
    {
        ShowOnly(spr_lock);
        lbl_lock.Text = UtilsFunc.I18n(key, args);
    }

    private void ShowOnly(Node? line)
    {
        spr_cost.Node.Active = line == spr_cost.Node;
        lbl_max.Node.Active = line == lbl_max.Node;
        spr_lock.Active = line == spr_lock;
    }

    private void ShowTimeLeft(MapBuildingConfig row, bool is_in_bag)
    {
        obj_limit_time_root.Active = !is_in_bag && row is { market_limit_time_start: >= 1, market_limit_time_end: > 0 };
        if (obj_limit_time_root.Active) lbl_limit_time_text.Text = UtilsFunc.FormatH2M2S2Trim(row.market_limit_time_end - TimeManager.Instance.GetServerTime(), 2);
    }

    /// <param name="row">the building</param>
    /// <param name="usable">it can be dragged out</param>
    /// <param name="complete">a tap leads to those that stand already; any other tap on what is usable tells how to take it</param>
    private void Listen(MapBuildingConfig row, bool usable, bool complete)
    {
        tips_item.Node.Active = false;
        handle.Enabled = usable;
        foreach (var touched in (ReadOnlySpan<Node>)[Node, handle.Node])
        {
            var listener = EventListener.Get(touched);
            listener.onLongPress = (_, pressed) =>
            {
                tips_item.Node.Active = pressed;
                if (pressed) tips_item.lblDesc.Text = Describe(row);
            };
            listener.onPress = (_, pressed) => ShowDragTips(pressed && usable);
            listener.onBeginDrag = _ => ShowDragTips(false);
            listener.onClick = complete ? _ => TaskDataManager.Instance.GotoBuilding(row.id)
                : usable ? _ => GUIManager.Instance.HUDController.AddStaticTips($"{Describe(row)}{Needs(row)}\n{UtilsFunc.I18n("ui.market.drag")}".TrimStart(), "ui.market.drag", false)
                : null;
        }
    }

    /// <summary>What it will take after its price. Nobody wants to find out when it is paid.</summary>
    private static string Needs(MapBuildingConfig row)
    {
        var costs = MapBuildingManager.Instance.StepsOf(row).Costs.Select(MapBuildingCostConfig.GetRow).OfType<MapBuildingCostConfig>()
            .SelectMany(static it => it.cost_ids.Zip(it.cost_nums)).GroupBy(static it => it.First, static it => it.Second).ToList();
        return costs.Count == 0 ? "" : "\n" + UtilsFunc.I18n("ui.market.needs", string.Join(", ", costs.Select(static it => new BagItemData(it.Key).NameWithCount(it.Sum()))));
    }

    private static string Describe(MapBuildingConfig row) => row.desc == "" ? "" : UtilsFunc.I18n(row.desc);

    private void ShowDragTips(bool show)
    {
        Tween.Kill(tips_drag);
        Tween.Kill(tips_drag.Node);
        tips_drag.Node.Active = show;
        if (!show) return;
        tips_drag.Colour = Colour.White;
        tips_drag.Node.Scale = new(Large);
        Tween.Fade(tips_drag, Faint, PulseSeconds).Ease(Ease.Linear).Loops(-1, true);
        Tween.Scale(tips_drag.Node, 1, PulseSeconds).Ease(Ease.Linear).Loops(-1, true);
    }
}
