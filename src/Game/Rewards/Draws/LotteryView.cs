namespace QuayMeadow.Game;

/// <summary>The Fortune Wheel: tickets turn it.</summary>
public sealed class LotteryView : WheelView
{
    private const float AdmireSeconds = 1.8f, LeaveSeconds = 0.5f;

    /// <summary>The slice of the draw that is on its way; -1 until the server has told.</summary>
    public static int curResultIndex = -1;

    public Node btn_activity_shop;
    /// <summary>Leads to where there are more tickets on the island.</summary>
    public Node btn_find;
    public RawImage icon_cost;
    public Label txt_cost;

    protected override string Explanation => "lottery1.desc";

    private MapBuildingConfig Row => MapBuildingConfig.GetRow(m_building_data.resource_id)!;
    private int Owned => TurnCost.OwnedFor(Row);

    public static void Show(BaseGameObjectData target) => GUIManager.Instance.ShowLayout<LotteryView>(view => view.SetData(target));

    public override void OnShow()
    {
        base.OnShow();
        EventListener.Get(btn_activity_shop).onClick = static _ => ActivityShopView.Show();
        btn_activity_shop.Active = ActivityShopMenuButton.IsShopOpen;
        EventListener.Get(btn_find).onClick = _ =>
        {
            if (wheel.IsTurning) return;
            Hide();
            MapManager.Instance.ItemTipsGoto(Row.turntable_cost_item);
        };
    }

    public void SetData(BaseGameObjectData data)
    {
        m_building_data = data;
        icon_cost.SetTexture(new BagItemData(Row.turntable_cost_item).icon);
        btn_find.Active = MapManager.Instance.DictSceneObjData.Values.Any(it => it.Yields(Row.turntable_cost_item));
        SetCostText(Owned);
        SetReward();
    }

    protected override void OnGo()
    {
        if (!TurnCost.IsThere(Row)) return;
        curResultIndex = -1;
        SetCostText(Owned - Row.turntable_cost_count);
        Turn("draw", new(), static () => curResultIndex, AdmireSeconds, () =>
        {
            SetCostText(Owned);
            SetReward();
            // it may have been the last turn of this wheel
            if (MapManager.Instance.GetGameObjectData(m_building_data.id) == null) After(LeaveSeconds, Hide);
        });
    }

    private void SetCostText(int own_num)
    {
        txt_cost.Text = $"{own_num}/{Row.turntable_cost_count}";
        txt_cost.Colour = own_num < Row.turntable_cost_count ? SettingConfig.Instance.PowerLackColor : Colour.White;
    }

    private void SetReward() => wheel.Fill(LotteryDataManager.Instance.GetCurTurnInfo(m_building_data.id)?.DrawInfoes ?? []);
}
