/*
 * Counts down Silas's rest: the time left is redrawn when the window opens and once a second after
 * that, and the window hides itself as soon as the market no longer reports him resting.
 */
namespace QuayMeadow.Game;

/// <summary>Silas rests, and for how long.</summary>
public sealed class BusinessmanRefrushTimeView : LayoutBase
{
    public Label tx_time;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.BusinessmanRefrushTimeView);

    public override void OnShow() => RefrushTime();

    protected override void OnCreate()
    {
        base.OnCreate();
        Every(1, RefrushTime);
    }

    private void RefrushTime()
    {
        if (!isShow || BusinessmanMarketDataManager.Instance.GetBusinessmanMarketInfo() is not { } market) return;
        tx_time.Text = MarketTime.Left(market.BusinessmanCoolingTime, BuffType.MarketRest);
        if (!market.IsResting(TimeManager.Instance.GetServerTime())) Hide();
    }
}
