using Player;

namespace QuayMeadow.Game;

/// <summary>Silas's market. A bubble over it says that he has time, or has found what he was sent for.</summary>
[Building(BuildType.Market)]
public sealed class BuildMarketGameObejct : BuildGameObject
{
    private readonly Listening listening = new();
    private market_bubble? BusinessmanBubble;

    private static BusinessmanMarketDataManager Market => BusinessmanMarketDataManager.Instance;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        listening.To(EventConfig.EVENT_MAIN_MENU_HIDE, OnMainMenuHide);
    }

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        if (MapManager.Instance.is_current_visit || m_data.status != 0) return;
        Market.KeepUpToDate();
        if (IsAwaited && GUIManager.IsShow(LayoutType.MainMenuView)) BusinessmanBubble ??= market_bubble.Show(this);
        else HideBubble();
        ShowAdvert(AdsUIType.BusinessmanMarket);
    }

    public override void OnClick()
    {
        if (!MapManager.Instance.is_current_visit) BusinessmanMarketView.Show();
    }

    public override void Clear()
    {
        base.Clear();
        listening.Stop();
        HideBubble();
    }

    private static bool IsAwaited
    {
        get
        {
            int now = TimeManager.Instance.GetServerTime();
            // who has hired him for good need not be reminded
            return Market.GetBusinessmanMarketInfo() is { } market && now < market.BusinessmanLeaseTime && !market.IsResting(now);
        }
    }

    private void OnMainMenuHide(object[] _) => HideBubble();

    private void HideBubble()
    {
        BusinessmanBubble?.Hide();
        BusinessmanBubble = null;
    }
}
