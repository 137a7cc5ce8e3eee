using Player;

namespace QuayMeadow.Game;

/// <summary>The wheel of the Sweet House.</summary>
public sealed class CandyHouseView : WheelView
{
    private const float AdmireSeconds = 0.5f, PauseSeconds = 1;

    // of the draw that is on its way; -1 until the server has told
    private static int curResultIndex = -1;

    /// <summary>The faces of the button: a free draw, or one for an advert.</summary>
    public Node objGoFree, objGoAD;

    public Label txt_title;

    protected override string Explanation => "ui.candyhouse.explain";

    public static void Show(BaseGameObjectData target) => GUIManager.Instance.ShowLayout<CandyHouseView>(view => view.SetData(target));

    [Reply("turn_table", order: 1)]
    public static void RpTurnTable(TurnTable data) => curResultIndex = data.Cost;

    public override void OnShow()
    {
        base.OnShow();
        txt_title.Text = UtilsFunc.I18n("ui.candyhouse.name");
    }

    public void SetData(BaseGameObjectData data)
    {
        m_building_data = data;
        wheel.Fill(MapBuildingManager.Instance.GetCandyData(data.id)?.PoolItems ?? []);
        objGoFree.Active = BuildCandyHouseGameObject.IsReady(data.id);
        objGoAD.Active = BuildCandyHouseGameObject.HasAdvert(data.id);
        if (!objGoFree.Active && !objGoAD.Active) Hide();
    }

    protected override void OnGo()
    {
        if (BuildCandyHouseGameObject.IsReady(m_building_data.id)) RequestTurn(isAds: false);
        else if (BuildCandyHouseGameObject.HasAdvert(m_building_data.id)) AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.CandyHouse, () => RequestTurn(isAds: true), null);
    }

    private void RequestTurn(bool isAds)
    {
        curResultIndex = -1;
        // after a free draw there is one more to be had
        Turn("candy_draw", new() { { "ad_draw", isAds ? 1 : 0 } }, static () => curResultIndex, isAds ? AdmireSeconds : AdmireSeconds + PauseSeconds, () =>
        {
            if (isAds) Hide();
            else SetData(m_building_data);
        });
    }
}
