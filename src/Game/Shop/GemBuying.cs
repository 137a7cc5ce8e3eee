using Player;

namespace QuayMeadow.Game;

/// <summary>Buys what gems pay for directly: energy, Poppers, workers' time.</summary>
public sealed class GemBuying : SessionSingleton<GemBuying>
{
    private bool is_buying;

    /// <summary>Asks first, if the player wants that. Taps that come until the server has answered buy nothing.</summary>
    /// <param name="id">a row of the gem buying table</param>
    public void Buy(int id)
    {
        if (is_buying || GemBuyingConfig.GetRow(id) is not { } row) return;
        CostGemConfirmView.Show(row.gem, new BagItemData(row.item_id).NameWithCount(row.item_num), () =>
        {
            is_buying = true;
            Request(row, new() { { "id", id } }, pending: PlayerDataManager.Instance.SetGemCache(-row.gem));
        });
    }

    /// <summary>The same for the advert that is on offer at a place.</summary>
    /// <param name="watched">runs before the server has answered</param>
    /// <param name="paid">runs when it has</param>
    public void Earn(AdsUIType place, int id, Action? watched = null, Action? paid = null)
    {
        if (is_buying || GemBuyingConfig.GetRow(id) is not { } row || AdsDataManager.Instance.GetAdsByType(place) is not { } offer) return;
        AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.MassAds, () =>
        {
            is_buying = true;
            Request(row, new() { { "id", id }, { "ad_id", offer.id } }, paid);
            watched?.Invoke();
        }, null);
    }

    private void Request(GemBuyingConfig row, Form form, Action? paid = null, params PendingChange[] pending) => NetworkManager.Instance.Request("gem_buying", form, () =>
    {
        is_buying = false;
        if (row.item_id == ItemIds.WorkerTime) HUDController.Tell("worker.hiring.tips");
        paid?.Invoke();
    }, () => is_buying = false, pending: pending);
}
