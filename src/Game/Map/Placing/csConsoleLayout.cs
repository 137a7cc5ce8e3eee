using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>The buttons for what is being placed or moved. The main menu makes room for them.</summary>
public sealed class csConsoleLayout : Component
{
    private const float SlideSeconds = 0.2f, ButtonWidth = 170, Margins = 110, Faint = 0.45f;

    /// <summary>From this level on everybody knows what a popper does.</summary>
    private const int Experienced = 10;

    /// <summary>Below the screen and on it: the tray, and what stands on it.</summary>
    private static readonly (float From, float To)[] slides = [(-119, 98), (-68, 153)];

    private static readonly Colour disabled = new(0.5f, 0.5f, 0.5f, 1);

    private static csConsoleLayout? built;

    private bool is_ok_enable = true;

    public Label lblPrice, lbl_cancel, lbl_ok;
    public RawImage texCostType;
    public Node btn_cancel, btn_sell, btn_store, btn_rotate, tray, row;
    /// <summary>Tells what the marks of a popper mean.</summary>
    public Node rings;
    public Image btn_ok;

    public static csConsoleLayout Instance => built.Alive() ? built : built = Build();

    /// <param name="target_object">what it is about; null closes it</param>
    /// <param name="is_create">it is new, and may have a price</param>
    /// <param name="is_prize">it is new and costs nothing</param>
    public void SetData(BaseGameObject? target_object, bool is_create, bool is_prize)
    {
        if (target_object == null)
        {
            HideConsole();
            return;
        }
        SlideIn();
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        ShowPrice(is_create && !is_prize ? MapBuildingConfig.GetRow(target_object.GetConfigID()) : null);
        rings.Active = target_object is BuildBombGameObject && PlayerDataManager.Instance.Player?.Level < Experienced;
        // a story goes on with what it lets the player build
        btn_cancel.Get<CanvasGroup>()!.Alpha = EventListener.CheckIsStory() ? Faint : 1;
        var building = is_create ? null : target_object as BuildGameObject;
        btn_sell.Active = building is { CanSell: true };
        btn_store.Active = building is { CanStore: true };
        btn_rotate.Active = building is { CanRotate: true };
        Name("ui.place.cancel", target_object is BuildBombGameObject ? "ui.place.bang" : is_create ? "ui.place.build" : "ui.place.ok");
        if (!is_create) SetOkEnable(true);
        int buttons = Enumerable.Range(0, row.ChildCount).Count(i => row.Child(i).Active);
        tray.Rect!.SizeDelta = tray.Rect.SizeDelta with { X = buttons * ButtonWidth + Margins };
    }

    /// <summary>What the player has come for stands already: to stop takes nothing back, and to agree buys another one.</summary>
    public void OfferAnother() => Name("ui.place.enough", "ui.place.another");

    /// <summary>Whether the place is free.</summary>
    public void SetOkEnable(bool is_enable)
    {
        RoomMark.Hide();
        is_ok_enable = btn_ok.HitTarget = is_enable;
        btn_ok.Colour = is_enable ? Colour.White : disabled;
    }

    public void HideConsole()
    {
        Node.Active = false;
        RoomMark.Hide();
        MainMenuView.Show(is_hide_tips: true);
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_cancel).onClick = _ => Cancel();
        // after one building the next of its kind lies under the same button
        EventListener.Get(btn_ok.Node).onClick = _ => { if (is_ok_enable && !Input.IsSecondClick) MapCameraController.instance!.CreateOrMoveBuilding(); };
        // a grey button lets the tap through to what lies behind it
        EventListener.Get(btn_ok.Node.Parent!).onClick = static _ => TellTaken(is_asked: true);
        EventListener.Get(btn_sell).onClick = static _ => MapCameraController.instance!.RequestSellBuilding();
        EventListener.Get(btn_store).onClick = static _ => { if (!Input.IsSecondClick) MapCameraController.instance!.RequestPackUpBuilding(); };
        EventListener.Get(btn_rotate).onClick = static _ => MapCameraController.instance!.RotateBuilding();
    }

    private static csConsoleLayout Build()
    {
        var bar = AssetBundleManager.LoadAssetSync<Template>("layout", nameof(csConsoleLayout))!.Build(GUIManager.Instance.HUDController.MapSigns);
        bar.Active = false;
        return bar.Get<csConsoleLayout>()!;
    }

    /// <summary>Says why it cannot stand there, and shows where it could. What is new may be larger than any free ground there is: then an arrow shows where to clear some.</summary>
    /// <param name="is_asked">by a tap; else who moves a building sees first what it has been dropped on</param>
    public static void TellTaken(bool is_asked = false)
    {
        if (MapCameraController.instance is not { CurEditingObj: { } building } hand) return;
        bool has_room = RoomMark.Show(building, leads_there: is_asked || hand.InputStatus != MapInputStatus.Editing);
        if (!has_room && FreeGround.ToClear(building.GetLogicPosition(), building.GetSize())?.mBaseGameObject is { } first)
        {
            GuideArrow.Show(first, false, default);
            CameraController.Instance?.TweenIntoSight(first);
        }
        if (has_room && Placement.TellWhatIsThere(building.Ground)) return;
        HUDController.Tell(!has_room ? "ui.place.full" : Sight.HidesOrders(building.Data) ? "ui.place.hides" : "ui.place.taken");
    }

    private void Name(string cancel, string ok) => (lbl_cancel.Text, lbl_ok.Text) = (UtilsFunc.I18n(cancel), UtilsFunc.I18n(ok));

    private void Cancel()
    {
        HideConsole();
        MapCameraController.instance!.CancelBuilding();
    }

    private void SlideIn()
    {
        Node.Active = true;
        for (int i = 0; i < slides.Length; i++)
        {
            var panel = Node.Child(i);
            Tween.Kill(panel);
            panel.Rect!.Anchored = panel.Rect.Anchored with { Y = slides[i].From };
            Tween.AnchoredY(panel, slides[i].To, SlideSeconds);
        }
    }

    /// <summary>What lies in the bag is paid for.</summary>
    private void ShowPrice(MapBuildingConfig? row)
    {
        bool has_price = row != null && row.id != BuildingIds.Popper && row.price.Length > 0 && BagDataManager.Instance.GetItemCountById(row.id) < 1;
        lblPrice.Node.Active = has_price;
        if (!has_price) return;
        lblPrice.Text = UtilsFunc.I18n("ui.confirmpurchase.title", Placement.PriceOf(row!));
        texCostType.SetTexture("itemicon", $"{row!.price_type}");
    }
}
