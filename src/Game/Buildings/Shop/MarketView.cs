using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The building shop, at the left edge of the map: what is dragged out of it is placed where the finger goes.</summary>
public sealed class MarketView : LayoutBase
{
    private const int NewTab = 0, StoredTab = 4, CellsInSight = 5;
    /// <summary>Of the view, from its middle on: where the ground lies that the shop leaves free, and from where on a building stands clear of it.</summary>
    private const float BesideShop = 1 / 3f, ClearOfShop = 0.05f;
    private const float Width = 700, SlideSeconds = 0.2f, FadeSeconds = 0.1f;
    /// <summary>Of the panel's height, what the list leaves to the title, and to a pair of lists below it.</summary>
    private const float Title = 140, TitleAndPair = 215;

    /// <summary>Where the player left it.</summary>
    public static int last_tgl_index, last_tag_index;

    private int cur_select_building_id, cur_select_index, cur_index;
    private List<int> ids = [];
    private bool TagIsNew;

    /// <summary>What the new things have in common, what lies in the bag, and between them three pairs of lists.</summary>
    public ToggleTag[] toggle;
    public ToggleTag tag_1, tag_2;
    public RawImage tag_1_texture, tag_2_texture;
    public Node obj_no_tag, obj_with_tag, lbl_empty;
    public ListView gv_market;
    public Node panel;
    public CanvasGroup group;

    /// <summary>A building has been dragged out: its own buttons take the place of the main menu.</summary>
    public bool hide_without_show_mainmenu { get; set; }

    /// <summary>Grows with every change of what is shown. Cells that know it need not be filled again.</summary>
    public int Filling { get; private set; }

    private bool HasPairs => cur_select_index is > NewTab and < StoredTab;

    /// <param name="building_id">what to show; 0 = where the player left the shop</param>
    public static void Show(int building_id) => GUIManager.Instance.ShowLayout<MarketView>(view => { if (building_id != 0) view.GotoPage(building_id); });

    /// <summary>Free ground that is large enough comes to lie beside the shop.</summary>
    public static void ShowRoomFor(MapBuildingConfig building)
    {
        if (StoryDataManager.Instance.IsCurrentStoryPlaying() || CameraController.Instance is not { } camera) return;
        var size = new Cell(building.size_x, building.size_y);
        var beside = MapManager.Instance.GetLogicPosByScreenPos(Host.ScreenSize / 2 * new Vector2(1 + BesideShop, 1));
        var room = FreeGround.ForBuilding(beside - size / 2, 0, size);
        if (room != FreeGround.None) camera.TweenIntoSight(new Footprint(room, size), ClearOfShop);
    }

    public override void OnShow()
    {
        cur_select_index = -1;
        cur_select_building_id = 0;
        hide_without_show_mainmenu = false;
        HideOnMapTap();
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        InitListView();
        toggle[StoredTab].obj.Active = BagDataManager.Instance.GetBuildingIDsInBag().Count > 0;
        // the page is left before it is looked up
        int tag = last_tag_index;
        OnSelectTgl(last_tgl_index);
        if (ids.Count == 0) OnSelectTgl(Math.Max(NewTab + 1, Array.FindIndex(toggle, static it => it.NewFlag.Active)));
        // the page of what is new has no pair, and is left when that has been built
        if (HasPairs) OnSwitchTag(Math.Max(0, tag));
        gv_market.scrollRect.Enabled = !StoryDataManager.Instance.IsCurrentStoryPlaying();
        SlideIn();
    }

    public override void OnHide()
    {
        if (!hide_without_show_mainmenu) MainMenuView.Show(is_hide_tips: true);
        last_tgl_index = cur_select_index;
        last_tag_index = cur_index;
    }

    /// <summary>Shows a building where it is sold; what nobody sells, among those that lie in the bag.</summary>
    public void GotoPage(int building_id)
    {
        int tag = MapBuildingConfig.GetRow(building_id)?.tag ?? 0;
        cur_select_building_id = building_id;
        OnSelectTgl(tag == 0 ? StoredTab : (tag + 1) / 2);
        if (HasPairs) OnSwitchTag((tag + 1) % 2);
        Reload();
        gv_market.MoveToItemPos(ids.IndexOf(building_id), tween: false, time: 0.5f, adaptPos: true);
    }

    public void OnSelectTgl(int index)
    {
        if (index == cur_select_index) return;
        cur_select_index = index;
        cur_index = -1;
        obj_with_tag.Active = HasPairs;
        obj_no_tag.Active = !HasPairs;
        gv_market.rectTrans.SizeDelta = gv_market.rectTrans.SizeDelta with { Y = -(HasPairs ? TitleAndPair : Title) };
        if (HasPairs) OnSwitchTag(0);
        else ShowList(MarketDataManager.NewList, index == StoredTab ? BagDataManager.Instance.GetBuildingIDsInBag() : null);
        ToggleTag.Select(toggle, index);
        ShowMarks();
    }

    /// <param name="index">0 or 1: which list of the pair</param>
    public void OnSwitchTag(int index)
    {
        if (index == cur_index) return;
        cur_index = index;
        ToggleTag[] pair = [tag_1, tag_2];
        RawImage[] textures = [tag_1_texture, tag_2_texture];
        int first = cur_select_index * 2 - 2;
        for (int i = 0; i < pair.Length; i++)
        {
            pair[i].select.Active = i == index;
            pair[i].NewFlag.Active = i != index && IsNew(first + i);
            textures[i].SetTexture("rawtexture", i == index ? $"market_{first + i}" : $"market_{first + i}_un");
        }
        ShowList(first + index);
        ShowMarks();
    }

    protected override void OnCreate()
    {
        ToggleTag.OnTap(toggle, OnSelectTgl);
        EventListener.Get(tag_1.obj).onClick = _ => OnSwitchTag(0);
        EventListener.Get(tag_2.obj).onClick = _ => OnSwitchTag(1);
    }

    private static bool IsNew(int list) => MarketDataManager.Instance.GetMarketNewTagByType(list) || MarketDataManager.Instance.IsMarketAlwaysNewTagByType(list);

    private void InitListView()
    {
        gv_market.item_temp.Active = false;
        gv_market.getItemCountHandler = () => ids.Count;
        gv_market.updateItemHandler = (cell, index) =>
        {
            var item = cell.Get<MarketUIItem>()!;
            if (item.Filling == Filling && item.building_id == ids[index]) return;
            item.Filling = Filling;
            item.SetData(ids[index], TagIsNew, ids[index] == cur_select_building_id, is_in_bag: cur_select_index == StoredTab);
        };
    }

    /// <summary>What the player looks at is no news any more.</summary>
    private void ShowList(int list, List<int>? instead = null)
    {
        var market = MarketDataManager.Instance;
        ids = instead ?? market.GetMarketIdsByType(list);
        TagIsNew = market.GetMarketNewTagByType(list);
        market.OpenMarketList(list);
        lbl_empty.Active = ids.Count == 0;
        Filling++;
        gv_market.ReloadData();
        gv_market.ResetPosition();
        // a dot that led here is not to be looked for
        int marked = ids.FindIndex(id => MarketDataManager.IsMarked(MapBuildingConfig.GetRow(id)!, TagIsNew));
        if (marked >= CellsInSight) gv_market.MoveToItemPos(marked, tween: false, time: 0, adaptPos: true);
    }

    private void Reload()
    {
        Filling++;
        gv_market.ReloadData();
    }

    private void ShowMarks()
    {
        toggle[NewTab].NewFlag.Active = IsNew(MarketDataManager.NewList);
        for (int i = NewTab + 1; i < StoredTab; i++) toggle[i].NewFlag.Active = IsNew(i * 2 - 2) || IsNew(i * 2 - 1);
        toggle[StoredTab].NewFlag.Active = false;
    }

    private void SlideIn()
    {
        is_open_animate = true;
        Slide(-Width, 0).OnDone(() => is_open_animate = false);
        Fade(0, 1);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.layout_open_close);
        before_hide_func = finish =>
        {
            is_open_animate = false;
            Fade(1, 0);
            Slide(0, -Width).OnDone(finish);
        };
    }

    private Tween Slide(float from, float to)
    {
        Tween.Kill(panel);
        panel.Rect!.Anchored = new(from, 0);
        return Tween.AnchoredX(panel, to, SlideSeconds);
    }

    private void Fade(float from, float to)
    {
        Tween.Kill(group);
        group.Alpha = from;
        Tween.Fade(group, to, FadeSeconds).Ease(Ease.Linear);
    }
}
