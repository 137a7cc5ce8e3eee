/*
 * Shows the offers, their countdown and the two ways to hurry the next ones, gems or an advert.
 * Events redraw the cards, while OnUpdate polls the clock and the advert. When the time is over
 * the poll asks for new offers, and their arrival comes back as the refresh event.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The shop of the maze: three offers for its leaves, and how long they stay.</summary>
[TabPage(LayoutType.RankingView, RankingView.MazeShop, order: 4, "ui.maze.shop")]
public sealed class RankingMazeShopSubView : TabPage
{
    public const string EVENT_MAZE_SHOP_REFRESH = nameof(EVENT_MAZE_SHOP_REFRESH);

    public Label lbl_remain_time_text, lbl_speed_gem_cost;
    public Node btn_speed_up;
    public MazeShopItem[] shop_items;
    /// <summary>Stands in the place of the gems while there is an advert.</summary>
    public SliderEffect speed_up_effect;

    private int shown_left;

    private static MazeDataManager Maze => MazeDataManager.Instance;
    private static AdsItem? Offer => AdsDataManager.Instance.GetAdsByType(AdsUIType.Maze);

    public override bool Exists => RankingDataManager.Instance.IsRunning && RankingDataManager.Instance.Row is { show_shop: not 0 };

    protected override void OnCreate()
    {
        EventListener.Get(btn_speed_up).onClick = static _ => Maze.OnClickSpeedUpRefresh();
        EventListener.Get(speed_up_effect.Node).onClick = static _ =>
        {
            if (Offer is { } advert) AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.MassAds, () => Maze.WatchAds(advert.id), null);
        };
    }

    public override void OnShow()
    {
        // The remaining time is never below 0, so -1 makes the first update write the labels.
        // Until then it also keeps the gem button hidden.
        shown_left = -1;
        speed_up_effect.Node.Active = false;
        Listen(EVENT_MAZE_SHOP_REFRESH, UpdateShopInfo);
        // What the player can afford depends on the bag, so the cards are drawn again with it.
        Listen(EventConfig.BAG_INFO_UPDATE, UpdateShopInfo);
        UpdateShopInfo();
    }

    protected override void OnUpdate()
    {
        Maze.CheckNeedRefreshShop();
        RefreshADS();
        int left = Maze.GetMazeShopRefreshRemainTime();
        // Frames within the same second stop here; going from 61 to 60 passes once.
        if (left == shown_left) return;
        shown_left = left;
        UpdateDynamicInfo();
    }

    private void UpdateShopInfo()
    {
        for (int i = 0; i < shop_items.Length; i++) shop_items[i].SetData(i);
    }

    /// <summary>Once a second: what the clock changes.</summary>
    private void UpdateDynamicInfo()
    {
        lbl_remain_time_text.Text = UtilsFunc.I18n("tips.mazeshop.remain.time", UtilsFunc.formatH2M2S2Timer(shown_left));
        lbl_speed_gem_cost.Text = $"{Maze.GetMazeShopSpeedCostGem()}";
        Maze.GetADS();
    }

    private void RefreshADS()
    {
        bool offered = Offer != null;
        btn_speed_up.Active = !offered && shown_left > 0;
        // SetData runs only as an advert appears, not on each frame. OnShow switches the node off
        // so that an advert already there passes too.
        if (speed_up_effect.Node.Active == offered) return;
        speed_up_effect.Node.Active = offered;
        if (offered) speed_up_effect.SetData(AdsUIType.Maze, null);
    }
}
