/*
 * Shows the shared progress of a lantern building, lets the player add to it from the bag, and
 * offers the rewards of the steps reached. SetData keeps the target, from which Row, State and
 * Owned are looked up anew at each use, so Refresh can redraw everything from current data.
 * RequestMake sends the request, and its callback starts HangUp, which plays one flying icon for
 * each item, with Shine as the effect on the picture.
 */
using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What everybody brings to the Great Lantern, and how it thanks for each step.</summary>
public sealed class MakeSnowmanView : LayoutBase
{
    private const float Apart = 0.6f, BetweenSeconds = 0.12f, RiseSeconds = 0.5f;

    public Node btn_tips, btn_go, btn_open_ranking;
    /// <summary>Says that lanterns buy something, too.</summary>
    public Node btn_activity_shop;
    public RawImage img_progress;
    public RewardBar rewards;
    public Label txt_value, txt_all;
    /// <summary>The contest that runs beside the fair.</summary>
    public Label txt_ranking;

    private BaseGameObjectData target_data = null!;

    private static MapBuildingManager Buildings => MapBuildingManager.Instance;
    private GloballySharedResourceConfig Row => GloballySharedResourceConfig.GetRow(target_data.resource_id)!;
    private Player.GloballyResource? State => Buildings.GetGlobalResourceInfo(target_data.id);
    private int Owned => BagDataManager.Instance.GetItemCountById(Row.cost_id);

    public static void Show(BaseGameObjectData target) => GUIManager.Instance.ShowLayout<MakeSnowmanView>(view => view.SetData(target));

    public override void OnShow()
    {
        EventListener.Get(btn_tips).onClick = static _ => HelpView.Show(UtilsFunc.I18n("snowman.tips"));
        EventListener.Get(btn_go).onClick = _ => RequestMake();
        EventListener.Get(btn_open_ranking).onClick = _ =>
        {
            Hide();
            GUIManager.Instance.ShowLayout(LayoutType.RankingView);
        };
        EventListener.Get(btn_activity_shop).onClick = static _ => ActivityShopView.Show();
        btn_activity_shop.Active = ActivityShopMenuButton.IsShopOpen;
        btn_open_ranking.Active = RankingDataManager.Instance.GetRankSingleInfo() != null;
        txt_ranking.Text = UtilsFunc.I18n(RankingDataManager.Instance.Row!.name);
        Buildings.RequestRefreshSnowmanInfo();
    }

    /// <summary>
    /// Stops a HangUp that is still sending icons up when the window goes.
    /// </summary>
    public override void OnHide() => StopRoutines();

    public void SetData(BaseGameObjectData target)
    {
        target_data = target;
        // Owned comes from the bag and the progress from the map, so a change of either redraws
        // the view.
        foreach (string change in (string[])[EventConfig.BAG_INFO_UPDATE, EventConfig.MAP_INFO_UPDATE]) Listen(change, Refresh);
        Refresh();
    }

    private void Refresh()
    {
        // A building without shared state yet counts as progress 0.
        var (row, reached) = (Row, State?.Progress ?? 0);
        int stage = row.StageAt(reached);
        txt_value.Text = UtilsFunc.I18n("snowman.appear", Owned);
        txt_all.Text = UtilsFunc.I18n("snowman.all", reached);
        // When the stage lies past the last icon, the picture keeps the texture it has.
        if (stage < row.icon.Count) img_progress.SetTexture([row.icon[stage].bundle_name, row.icon[stage].asset_name]);
        // Zip pairs each threshold with its reward and ends with the shorter list.
        rewards.SetData(reached, [.. row.cost_num.Zip(row.rewards, static (at, reward) => (at, reward.id, reward.num))], State?.ClaimedIndexs,
            (step, refused) => Buildings.RequestClaimSnowman(target_data.id, step, refused));
    }

    private void RequestMake()
    {
        if (Input.IsSecondClick) return;
        // Owning fewer than a handful brings them all; owning none gives 0 and leads to the hint
        // below.
        int count = Math.Min(Owned, GloballySharedResourceConfig.Handful);
        // The count is taken before the request, as Owned may have dropped by the time the
        // callback runs.
        if (count > 0) Buildings.RequestMakeSnowman(target_data.id, () => StartRoutine(HangUp(count)));
        else HUDController.Tell("snowman.tips1");
    }

    /// <summary>They rise side by side, one after the other, and the Great Lantern swells with each.</summary>
    private IEnumerator HangUp(int count)
    {
        for (int i = 0; i < count; i++)
        {
            // Centres the row on the button: three items start at -0.6, 0 and 0.6, two at -0.3 and
            // 0.3.
            var from = btn_go.Position + new Vector3((i - (count - 1) / 2f) * Apart, 0, 0);
            UIItemAnimationManager.Instance.PlayIcon(new BagItemData(Row.cost_id).icon, from, img_progress.Node.Position, RiseSeconds, Shine);
            // Shorter than RiseSeconds, so the next one starts while the last is still rising.
            yield return Wait.Seconds(BetweenSeconds);
        }
    }

    private void Shine()
    {
        ButtonEffect.Bounce(img_progress.Node);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.lantern_up);
    }
}
