using Player;

namespace QuayMeadow.Game;

/// <summary>The wheel of the Sweet House.</summary>
public sealed class CandyHouseView : LayoutBase
{
    private const float AdmireSeconds = 0.5f, PauseSeconds = 1;

    // of the draw that is on its way; -1 until the server has told
    private static int curResultIndex = -1;

    /// <summary>The faces of the button: a free draw, or one for an advert.</summary>
    public Node objGoFree, objGoAD;

    public Node mask, btn_tips, btn_go;
    public Label txt_title;
    public PrizeWheel wheel;

    private BaseGameObjectData m_building_data = null!;
    private bool is_turning;

    public static void Show(BaseGameObjectData target) => GUIManager.Instance.ShowLayout<CandyHouseView>(view => view.SetData(target));

    [Reply("turn_table", order: 1)]
    public static void RpTurnTable(TurnTable data) => curResultIndex = data.Cost;

    public override void OnShow()
    {
        is_turning = false;
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(mask).onClick = _ => CheckHide();
        EventListener.Get(btn_tips).onClick = static _ => HelpView.Show(UtilsFunc.I18n("ui.candyhouse.explain"));
        EventListener.Get(btn_go).onClick = _ => PreRequestTurn();
        txt_title.Text = UtilsFunc.I18n("ui.candyhouse.name");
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
        wheel.Fill(MapBuildingManager.Instance.GetCandyData(data.id)?.PoolItems ?? []);
        objGoFree.Active = BuildCandyHouseGameObject.IsReady(data.id);
        objGoAD.Active = BuildCandyHouseGameObject.HasAdvert(data.id);
        if (!objGoFree.Active && !objGoAD.Active) Hide();
    }

    private void CheckHide()
    {
        if (!is_turning) Hide();
    }

    private void PreRequestTurn()
    {
        if (BuildCandyHouseGameObject.IsReady(m_building_data.id)) RequestTurn(isAds: false);
        else if (BuildCandyHouseGameObject.HasAdvert(m_building_data.id)) AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.CandyHouse, () => RequestTurn(isAds: true), null);
    }

    private void RequestTurn(bool isAds)
    {
        if (is_turning) return;
        is_turning = true;
        curResultIndex = -1;
        NetworkManager.Instance.Request("candy_draw", new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", m_building_data.id }, { "ad_draw", isAds ? 1 : 0 } }, null, () =>
        {
            is_turning = false;
            Hide();
        });
        // after a free draw there is one more to be had
        wheel.Turn(static () => curResultIndex, () => After(isAds ? AdmireSeconds : AdmireSeconds + PauseSeconds, () =>
        {
            is_turning = false;
            if (isAds) Hide();
            else SetData(m_building_data);
        }));
    }
}
