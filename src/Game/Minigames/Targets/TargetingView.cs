namespace QuayMeadow.Game;

/// <summary>The window of a target, around the target itself: what is left of it, and what is shot at it.</summary>
public sealed class TargetingView : BuildingWindow
{
    /// <summary>What it is shot at with. Ice has no bow: embers are thrown.</summary>
    public enum ShowType { Targeting = 1, Melt = 2, Gun = 3 }

    private const float BarSeconds = 0.25f, CloseSeconds = 0.5f;

    public Slider cur_HP;
    public Label lbl_value, lbl_hint;
    public Node obj_bow, obj_gun;
    public StuffUIItem item_obj;
    public TargetingDragDropItem drag_item;
    public StuffTipsItem tips_obj;

    /// <summary>Leads to where the ammunition lies.</summary>
    public Node btn_find;
    /// <summary>Shows the way until the first shot.</summary>
    public Node finger;

    public ShowType m_show_type { get; private set; }

    public static void Show(BaseGameObjectData target, ShowType showType)
    {
        Approach(target, below: 0);
        GUIManager.Instance.ShowLayout<TargetingView>(view => view.SetData(target, showType));
    }

    public override void OnShow()
    {
        base.OnShow();
        Listen(EventConfig.PLAYER_INFO_UPDATE, UpdateInfos);
        Listen(EventConfig.BAG_INFO_UPDATE, UpdateInfos);
        Listen(EventConfig.MAP_INFO_UPDATE, UpdateInfos);
        tips_obj.Node.Active = false;
    }

    public override void OnHide()
    {
        base.OnHide();
        CancelCalls();
    }

    public void SetData(BaseGameObjectData data, ShowType showType)
    {
        m_show_type = showType;
        SetBuilding(data);
        obj_bow.Active = showType == ShowType.Targeting;
        obj_gun.Active = showType == ShowType.Gun;
        lbl_hint.Text = UtilsFunc.I18n($"ui.targeting.hint.{(int)showType}");
        Tween.Kill(cur_HP);
        // its value counts what has melted, and the player sees what is left, as of all others
        cur_HP.Drains = showType == ShowType.Melt;
        cur_HP.Value = ShareOf(data);
        UpdateInfos();
        finger.Active = item_obj.CurrentNum > 0 && data.LeftCost == MapBuildingConfig.GetRow(data.resource_id)!.total_cost;
    }

    public void UpdateInfos()
    {
        // an event may come before the window knows whose it is
        if (m_building_data is not { } known) return;
        if (MapManager.Instance.GetGameObjectData(known.id) is not { } target)
        {
            // the player sees it fall
            m_building_data = drag_item.m_building_data_ = null;
            Tween.Kill(cur_HP);
            Tween.Slide(cur_HP, m_show_type == ShowType.Melt ? 1 : 0, BarSeconds);
            lbl_value.Text = "0";
            After(CloseSeconds, Hide);
            return;
        }
        m_building_data = target;
        var ammunition = new BagItemData(MapBuildingConfig.GetRow(target.resource_id)!.melt_from[0]);
        int owned = BagDataManager.Instance.GetItemCountById(ammunition.Id);
        item_obj.ShowOwned(ammunition, owned);
        drag_item.SetData(ammunition.Id, target);
        EventListener.Get(drag_item.Node).onLongPress = (_, held) =>
        {
            if (held) tips_obj.ShowOver(item_obj.Node, ammunition.Name, ammunition.Desc);
            else tips_obj.Node.Active = false;
        };
        EventListener.Get(btn_find).onClick = _ =>
        {
            Hide();
            MapManager.Instance.ItemTipsGoto(ammunition.Id);
        };
        Tween.Kill(cur_HP);
        Tween.Slide(cur_HP, ShareOf(target), BarSeconds);
        lbl_value.Text = $"{target.LeftCost}";
    }

    /// <summary>Ice shows how much has melted, everything else how much still stands.</summary>
    private float ShareOf(BaseGameObjectData target)
    {
        float left = (float)target.LeftCost / Math.Max(1, MapBuildingConfig.GetRow(target.resource_id)!.total_cost);
        return m_show_type == ShowType.Melt ? 1 - left : left;
    }
}
