using System.Numerics;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>
/// Shows and hides every view, one request after the other. Who asks for a view gets it, live, in a callback and fills
/// it there.
/// </summary>
public sealed class GUIManager
{
    private const string game_view_bname = "layout";
    private const int FirstDepth = 10, LevelsAhead = 3;

    private static readonly List<LayoutType> hud_views =
    [
        LayoutType.CropsPlantView, LayoutType.CropsHarvestView, LayoutType.CropsInfoView, LayoutType.CropsTipsInfoView, LayoutType.AnimalInfoView,
        LayoutType.PoultryyardFullView, LayoutType.PoultryyardInfoView, LayoutType.ResearchSpeedUpView, LayoutType.ItemTipsView,
    ];

    private static readonly List<Canvas> canvases = [];
    private static readonly List<Particles> effects = [];

    private readonly Dictionary<LayoutType, LayoutData> all_layouts = [];
    private readonly RequestQueue<GUIRequest> gui_request_queue;
    // in the order they were shown; those that keep their own depth are not among them
    private readonly List<Node> visiable_layouts = [];
    private bool is_update_building_item_hud = true;
    private Node? ui_canvas;

    private GUIManager() => gui_request_queue = new(Begin);

    /// <summary>What somebody asked for; it waits for the requests before it.</summary>
    public readonly record struct GUIRequest(LayoutType type, Action<LayoutBase?>? call_back, bool is_show);

    public static GUIManager Instance { get; } = new();

    /// <summary>Whether views can be shown.</summary>
    public bool IsInit { get; private set; }

    /// <summary>Where ordinary views are placed.</summary>
    public Node ugui_cache_root { get; private set; } = null!;
    public CanvasScalerEx canvasScaler { get; private set; } = null!;
    public HUDController HUDController { get; private set; } = null!;
    public GuideArrow guideArrow { get; private set; } = null!;
    public LateTaps LateTaps { get; private set; } = null!;
    /// <summary>Where flying items go.</summary>
    public EffectPosHelper posHelper { get; private set; } = null!;
    public Camera? CameraUI => Camera.OfUi;

    public void Init()
    {
        if (IsInit) return;
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_ESCAPE, EventEscape);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_CONFIRM, EventConfirm);
        if (AssetBundleManager.LoadAssetSync<Template>("ui", "UICanvas") is not { } template) return;
        var root = Node.FindActive("UIRoot")!;
        canvasScaler = root.Get<CanvasScalerEx>()!;
        ui_canvas = template.Build(root);
        ugui_cache_root = ui_canvas.Find("ViewRootNode")!;
        HUDController = ui_canvas.Find("HUDParent")!.Get<HUDController>()!;
        posHelper = ui_canvas.Find("effect_pos")!.Get<EffectPosHelper>()!;
        guideArrow = ui_canvas.Find("guide_arrow")!.Get<GuideArrow>()!;
        LateTaps = ui_canvas.Find("late_taps")!.Get<LateTaps>()!;
        guideArrow.Node.Active = LateTaps.Node.Active = false;
        KeepPooledViewsInside(ui_canvas);
        RegisterLayoutData();
        // the window that has switched them off may have gone with the last session
        is_update_building_item_hud = true;
        IsInit = true;
    }

    public void Destroy()
    {
        foreach (var data in all_layouts.Values)
        {
            if (data.LayoutIntance() is not { } view) continue;
            Guard.Run(view, static it => it.OnClear());
            view.StopListening();
            data.SetLayoutInstance(null);
        }
        ui_canvas?.Destroy();
        ui_canvas = null;
        gui_request_queue.Clear();
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_ESCAPE, EventEscape);
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_CONFIRM, EventConfirm);
        IsInit = false;
    }

    public void RegisterLayoutData()
    {
        foreach (var type in Enum.GetValues<LayoutType>()) AddLayout(type, BundleOf(type));
    }

    private static string BundleOf(LayoutType type) => UIConfig.GetRow(type.Name)?.bundle_name ?? game_view_bname;

    public void AddLayout(LayoutType type, string b_name) => all_layouts.Add(type, new LayoutData(type, b_name, type.Name));

    public void UnRegisterLayoutData()
    {
        all_layouts.Clear();
        visiable_layouts.Clear();
    }

    public LayoutData? GetLayoutData(LayoutType type)
    {
        if (IsInit && type.HasNoNumber && !all_layouts.ContainsKey(type)) AddLayout(type, BundleOf(type));
        return all_layouts.GetValueOrDefault(type);
    }

    /// <summary>The view of this class while it is there, also on its way out.</summary>
    public static T? Live<T>() where T : LayoutBase => Instance.GetLayoutData(LayoutType.Of<T>())?.LayoutIntance() as T;

    public static bool IsShow(LayoutType type) => Instance.GetLayoutData(type)?.LayoutIntance() is { isShow: true };

    /// <summary>Whether any view is still opening.</summary>
    public bool IsHaveOpenAnimteLayout()
    {
        foreach (var data in all_layouts.Values)
            if (data.LayoutIntance() is { is_open_animate: true }) return true;
        return false;
    }

    /// <summary>Whether a window is on its way in or out.</summary>
    public bool IsChanging => gui_request_queue.IsBusy;

    /// <summary>Whether the player has a window before them, or is about to. What keeps its own depth belongs to the screen.</summary>
    public bool IsAnyOpen => visiable_layouts.Count > 0 || IsChanging;

    /// <summary>Whether the signs over buildings follow every frame; views that cover them switch that off.</summary>
    public void SetUpdateBuildingItemHud(bool isUpdate) => is_update_building_item_hud = isUpdate;
    public bool IsUpdateBuildingItemHud() => is_update_building_item_hud;

    /// <summary>Shows a view by its class and fills it. Nothing is called when it cannot be shown.</summary>
    public void ShowLayout<T>(Action<T>? fill = null) where T : LayoutBase =>
        ShowLayout(LayoutType.Of<T>(), view => { if (view is T it) fill?.Invoke(it); });

    /// <param name="type">the view</param>
    /// <param name="call_back">gets the view, after its own OnShow; null when it cannot be shown</param>
    public void ShowLayout(LayoutType type, Action<LayoutBase?>? call_back = null) => gui_request_queue.Add(new(type, call_back, true));

    /// <param name="type">the view; nothing happens when it is not open</param>
    /// <param name="callback">gets the view once it is closed</param>
    public void HideLayout(LayoutType type, Action<LayoutBase?>? callback = null)
    {
        if (IsInit) gui_request_queue.Add(new(type, callback, false));
    }

    /// <summary>Hides all views but these.</summary>
    public void HideLayouts(List<LayoutType> exclude_list)
    {
        foreach (var (type, data) in all_layouts)
            if (!exclude_list.Contains(type) && (data.LayoutIntance() != null || gui_request_queue.Has(it => it.type == type))) HideLayout(type);
    }

    /// <summary>Adds the bundles of the views that the player's level has opened or soon will.</summary>
    public void CheckUIDepend(HashSet<string> handled_res)
    {
        int level = (PlayerDataManager.Instance.Player?.Level ?? 0) + LevelsAhead;
        foreach (var row in UIConfig.config.Values)
        {
            if (row.open_lv == 0 || row.open_lv > level) continue;
            handled_res.Add(row.bundle_name);
            handled_res.UnionWith(row.depend_bundle);
        }
    }

    /// <summary>The highest order of the view that was shown last.</summary>
    public int GetCurMaxDepth() => visiable_layouts.Count == 0 ? FirstDepth : GetMaxChildrenPanelDepth(visiable_layouts[^1]);

    public int GetMaxChildrenPanelDepth(Node go)
    {
        FindSorted(go);
        int top = 0;
        foreach (var canvas in canvases) top = Math.Max(top, canvas.Order);
        return top;
    }

    /// <summary>Lifts a view above an order, unless it lies there already. Its parts keep their order among each other.</summary>
    public static void MatchSortingOrder(int sortingOrder, Node child)
    {
        FindSorted(child);
        int low = int.MaxValue;
        foreach (var canvas in canvases) low = Math.Min(low, canvas.Order);
        foreach (var effect in effects) low = Math.Min(low, effect.SortingOrder);
        if (sortingOrder < low) return;
        int rise = sortingOrder - low + 1;
        foreach (var canvas in canvases) canvas.Order += rise;
        foreach (var effect in effects) effect.SortingOrder += rise;
    }

    /// <summary>From a point of the map to the canvas, whose middle is 0,0.</summary>
    public Vector3 WorldPosToUIPos(Vector3 world_pos) =>
        Camera.Main is { } camera ? ScreenPosToUIPos(new(camera.WorldToScreen(new(world_pos.X, world_pos.Y)), 0)) : default;

    /// <param name="screen_pos">pixels from the lower left</param>
    public Vector3 ScreenPosToUIPos(Vector3 screen_pos)
    {
        var size = Host.ScreenSize;
        return new((screen_pos.X / size.X - 0.5f) * canvasScaler.width, (screen_pos.Y / size.Y - 0.5f) * canvasScaler.height, 0);
    }

    /// <summary>From the world position of something in the UI.</summary>
    public Vector3 UIWorldPos2UIPos(Vector3 ui_world_pos) =>
        CameraUI is { } camera ? ScreenPosToUIPos(new(camera.WorldToScreen(new(ui_world_pos.X, ui_world_pos.Y)), 0)) : default;

    /// <summary>Keys wait like fingers: until a journey is over, which they would begin anew, and until what has opened by itself can have been read.</summary>
    private bool IsOutOfReach => SwitchSceneView.IsOpen || LateTaps.Node.Active;

    /// <summary>The back key closes what can be closed; else it asks whether to leave.</summary>
    public void EventEscape(object[] param)
    {
        if (StoryDataManager.Instance.IsCurrentStoryPlaying() || ui_canvas == null || IsOutOfReach || KeyButton.PressClose(ui_canvas)) return;
        ConfirmView.Ask(UtilsFunc.I18n("ui.quit.title"), UtilsFunc.I18n("content.quit"), Host.Quit, yes: UtilsFunc.I18n("btn.quit"), no: UtilsFunc.I18n("btn.quit.cancel"));
    }

    private void EventConfirm(object[] param)
    {
        if (ui_canvas != null && !IsOutOfReach) KeyButton.PressConfirm(ui_canvas);
    }

    private void Begin(GUIRequest request)
    {
        if (GetLayoutData(request.type) is not { } data)
        {
            Logger.LogError($"UI 界面没有注册{request.type}");
            End(request.is_show ? request.call_back : null, null);
        }
        else if (request.is_show) BeginShow(data, request.call_back);
        else BeginHide(data, request.call_back);
    }

    private void BeginShow(LayoutData data, Action<LayoutBase?>? call_back)
    {
        if (data.LayoutIntance() is { } live) End(call_back, live);
        else ObjectPoolManager.Instance().GetObject(data.bundle_name, data.asset_name, node => Show(data, node, call_back), true);
    }

    private void Show(LayoutData data, Node? node, Action<LayoutBase?>? call_back)
    {
        var view = node?.Get<LayoutBase>();
        if (view == null)
        {
            Logger.LogError($"UI界面没有挂上对应的脚本{data.layout_type}");
            if (node != null) ObjectPoolManager.Instance().ReturnObject(data.bundle_name, data.asset_name, node, true);
            End(call_back, null);
            return;
        }
        view.type = data.layout_type;
        data.SetLayoutInstance(view);
        bool isHud = hud_views.Contains(view.type);
        view.Node.SetParent(isHud ? HUDController.CostPanel : ugui_cache_root, isHud);
        view.isShow = true;
        view.TweenAniDefault();
        view.Node.GetOrAdd<Canvas>().Sorts = true;
        if (!view.IsStaticDepth)
        {
            MatchSortingOrder(GetCurMaxDepth(), view.Node);
            visiable_layouts.Add(view.Node);
        }
        Guard.Run(view, static it => it.OnShow());
        End(_ =>
        {
            call_back?.Invoke(view);
            // after the text that it is filled with
            view.FocusOnlyField();
        }, view);
    }

    private void BeginHide(LayoutData data, Action<LayoutBase?>? callback)
    {
        if (data.LayoutIntance() is not { } view)
        {
            End(null, null);
            return;
        }
        visiable_layouts.Remove(view.Node);
        view.IsClosing = true;
        if (view.before_hide_func is not { } close) Finish();
        else
        {
            try { close(Finish); }
            catch (Exception e)
            {
                Logger.LogError(e, view);
                Finish();
            }
        }

        void Finish()
        {
            // called twice, or the game has restarted meanwhile
            if (data.LayoutIntance() != view || !view.IsClosing) return;
            view.IsClosing = false;
            Guard.Run(view, static it => it.OnHide());
            view.StopListening();
            ObjectPoolManager.Instance().ReturnObject(data.bundle_name, data.asset_name, view.Node, true);
            view.isShow = false;
            data.SetLayoutInstance(null);
            End(callback, view);
        }
    }

    /// <summary>What the callback asks for waits its turn.</summary>
    private void End(Action<LayoutBase?>? callback, LayoutBase? view)
    {
        if (callback != null) Guard.Run(() => callback(view), view);
        gui_request_queue.End();
    }

    /// <summary>Pooled views wait inside the canvas, where their sizes are right.</summary>
    private static void KeepPooledViewsInside(Node canvas)
    {
        var root = ObjectPoolManager.Instance().GetRoot(true);
        root.SetParent(canvas, false);
        root.Scale = Vector2.One;
        var rect = root.UseRect();
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.SizeDelta = default;
        rect.Anchored = default;
    }

    /// <summary>Collects what has an order of its own, hidden parts too.</summary>
    private static void FindSorted(Node root)
    {
        canvases.Clear();
        effects.Clear();
        root.InChildren(canvases, inactive: true);
        root.InChildren(effects, inactive: true);
        effects.RemoveAll(static it => it.SortingOrder == 0);    // they lie in the order of their window
    }
}
