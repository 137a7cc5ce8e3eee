namespace QuayMeadow.Game;

/// <summary>The Fortune Wheel: tickets turn it.</summary>
public sealed class LotteryView : LayoutBase
{
    private const float AdmireSeconds = 1.8f;
    private const string Short = "lottery1.short";

    /// <summary>The slice of the draw that is on its way; -1 until the server has told.</summary>
    public static int curResultIndex = -1;

    public Node mask, btn_tips, btn_go, btn_activity_shop;
    public RawImage icon_cost;
    public Label txt_cost;
    public PrizeWheel wheel;

    private BaseGameObjectData m_building_data = null!;
    private bool is_turning;

    private MapBuildingConfig Row => MapBuildingConfig.GetRow(m_building_data.resource_id)!;
    private int Owned => Row.turntable_cost_item == ItemIds.Energy ? PlayerDataManager.Instance.GetCurPower() : BagDataManager.Instance.GetItemCountById(Row.turntable_cost_item);

    public static void Show(BaseGameObjectData target) => GUIManager.Instance.ShowLayout<LotteryView>(view => view.SetData(target));

    public override void OnShow()
    {
        is_turning = false;
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(mask).onClick = _ => CheckHide();
        EventListener.Get(btn_tips).onClick = static _ => HelpView.Show(UtilsFunc.I18n("lottery1.desc"));
        EventListener.Get(btn_go).onClick = _ => RequestTurn();
        EventListener.Get(btn_activity_shop).onClick = static _ => ActivityShopView.Show();
        btn_activity_shop.Active = ActivityShopMenuButton.IsShopOpen;
    }

    public override void OnHide()
    {
        StopRoutines();
        wheel.Stop();
        GUIManager.Instance.ShowLayout(LayoutType.MainMenuView);
    }

    public void SetData(BaseGameObjectData data)
    {
        m_building_data = data;
        icon_cost.SetTexture(new BagItemData(Row.turntable_cost_item).icon);
        SetCostText(Owned);
        SetReward();
    }

    /// <summary>Nobody walks away from a turning wheel by accident.</summary>
    public void CheckHide()
    {
        if (!is_turning) Hide();
    }

    private void SetCostText(int own_num)
    {
        txt_cost.Text = $"{own_num}/{Row.turntable_cost_count}";
        txt_cost.Colour = own_num < Row.turntable_cost_count ? SettingConfig.Instance.OrderLackColor : Colour.White;
    }

    private void SetReward() => wheel.Fill(LotteryDataManager.Instance.GetCurTurnInfo(m_building_data.id)?.DrawInfoes ?? []);

    private void RequestTurn()
    {
        if (is_turning) return;
        if (Owned < Row.turntable_cost_count)
        {
            if (Row.turntable_cost_item == ItemIds.Energy) GemChargeView.Show(GemChargeView.GemCostType.power);
            else GUIManager.Instance.HUDController.Tell(Short);
            return;
        }
        is_turning = true;
        curResultIndex = -1;
        SetCostText(Owned - Row.turntable_cost_count);
        NetworkManager.Instance.Request("draw", new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", m_building_data.id } }, null, () =>
        {
            is_turning = false;
            Hide();
        });
        wheel.Turn(static () => curResultIndex, () => After(AdmireSeconds, () =>
        {
            SetCostText(Owned);
            SetReward();
            is_turning = false;
        }));
    }
}
