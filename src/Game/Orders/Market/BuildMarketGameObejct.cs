using Player;

namespace QuayMeadow.Game;

/// <summary>Silas's market. A bubble over it says that he has time, or has found what he was sent for.</summary>
[Building(BuildType.Market)]
public sealed class BuildMarketGameObejct : BuildGameObject
{
    public BuildMarketGameObejct()
    {
        AddSign(market_bubble.Show, static () => IsAwaited);
        AddAdvertSign(AdsUIType.BusinessmanMarket);
    }

    private static BusinessmanMarketDataManager Market => BusinessmanMarketDataManager.Instance;

    private static bool IsAwaited
    {
        get
        {
            int now = TimeManager.Instance.GetServerTime();
            // who has hired him for good need not be reminded
            return Market.GetBusinessmanMarketInfo() is { } market && now < market.BusinessmanLeaseTime && (!market.IsResting(now) || market.BusinessmanBlocks.Count > 2);
        }
    }

    public override void OnClick() => BusinessmanMarketView.Show();

    protected override void LookAfter() => Market.KeepUpToDate();
}
