namespace QuayMeadow.Game;

/// <summary>A small window that stands over a building and moves with it. A tap on anything but its buttons closes it.</summary>
public abstract class BuildingPopup : LayoutBase
{
    private const float Folded = 0.7f, UnfoldSeconds = 0.15f, Rim = 20;

    /// <summary>All that is seen of it, held by the point where it touches the building.</summary>
    public Node spr_bg;
    /// <summary>Its paper. Near an edge of the screen it moves aside; what points at the building stays.</summary>
    public Node bubble;

    [Unbound] public BuildGameObject? current_build_obj;

    private Node? tail;

    public override bool IsStaticDepth => true;

    public override void OnShow()
    {
        Listen(EventConfig.EVENT_UI_DOWN, OnUIEvent);
        HideOnMapTap();
        Listen(EventConfig.EVENT_MAIN_MENU_HIDE, Hide);
        EventListener.Get(bubble).onClick = Hide;
    }

    /// <summary>Stands over a building from now on.</summary>
    protected void StandOver(BuildGameObject building)
    {
        current_build_obj = building;
        bubble.GetOrAdd<Seen>().about = building;
        spr_bg.Active = true;
        tail ??= spr_bg.Find("tail");
        Place();
        Tween.Kill(spr_bg);
        spr_bg.Scale = new(Folded);
        Tween.Scale(spr_bg, 1, UnfoldSeconds).Ease(Ease.OutBack);
    }

    protected override void OnLateUpdate()
    {
        if (!current_build_obj.Alive()) Hide();
        else Place();
    }

    private void Place()
    {
        var (paper, canvas) = (bubble.Rect!, GUIManager.Instance.canvasScaler);
        var place = current_build_obj!.GetUIPosition(false, false, 0);
        float most = Math.Max(0, (canvas.width - paper.Width) / 2 - Rim);
        // whoever reaches for it must not find the map moving: over what lies at the upper edge it comes down
        place.Y = Math.Min(place.Y, canvas.height / 2 - ScreenRoom.MenuHeight - paper.Height);
        spr_bg.LocalPosition = place;
        tail?.Active = place.Y >= current_build_obj.GetUIPosition(false, is_base: true, 0).Y;
        bubble.SetLocalX(Math.Clamp(place.X, -most, most) - place.X);
    }

    private void OnUIEvent(object[] press)
    {
        // who is asked about gems is still busy here
        if (press is [PointerEvent { Hit: { } hit }, ..] && hit.InParents<BuildingPopup>() != this && hit.InParents<CostGemConfirmView>() == null) Hide();
    }
}
