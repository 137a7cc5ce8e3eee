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
    /// <param name="paid">runs when it has been watched</param>
    public void Earn(AdsUIType place, int id, Action? paid = null)
    {
        if (is_buying || GemBuyingConfig.GetRow(id) is not { } row || AdsDataManager.Instance.GetAdsByType(place) is not { } offer) return;
        AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.MassAds, () =>
        {
            is_buying = true;
            Request(row, new() { { "id", id }, { "ad_id", offer.id } });
            paid?.Invoke();
        }, null);
    }

    private void Request(GemBuyingConfig row, Form form, params PendingChange[] pending) => NetworkManager.Instance.Request("gem_buying", form, () =>
    {
        is_buying = false;
        if (row.item_id == ItemIds.WorkerTime) HUDController.Tell("worker.hiring.tips");
    }, () => is_buying = false, pending: pending);
}
