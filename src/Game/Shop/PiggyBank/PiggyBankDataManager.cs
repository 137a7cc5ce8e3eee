using Player;

namespace QuayMeadow.Game;

/// <summary>The piggy bank, as the server last told of it.</summary>
public sealed class PiggyBankDataManager : SessionSingleton<PiggyBankDataManager>
{
    /// <summary>The pack that tells what gems cost otherwise.</summary>
    private const int PAYMENT_ID_REFERENCE = 7;

    private PiggyBank? _data;

    public enum RewardType { None = 0, Power = 1, Gold = 2, Gem = 3, Other = 4 }

    /// <summary>Only while one is open.</summary>
    public PiggyBankConfig Row => PiggyBankConfig.GetRow(_data!.ConfigId)!;

    private PaymentConfig Product => PaymentConfig.GetRow(Row.payGoodsId)!;

    [Reply("piggy_bank", order: 1)]
    [Push(SOCKET_REQUEST_ID.PIGGY_BANK_INFO)]
    public void RpPiggyBankData(PiggyBank data)
    {
        _data = data;
        EventManager.Instance.PostEvent(EventConfig.PIGGY_BANK_INFO_UPDATE);
    }

    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void RequestBankInfo(int map_id) => NetworkManager.Instance.Request("piggy_bank", null);

    /// <summary>Null as long as none has come.</summary>
    public PiggyBank? GetData() => _data;

    public bool IsPiggyOpenning() => LeftTime() > 0;

    /// <summary>Seconds until it goes; -1 when there is none.</summary>
    public int LeftTime() => _data == null ? -1 : _data.EndTime - TimeManager.Instance.GetServerTime();

    public int CurProgress() => _data?.Progress ?? 0;

    /// <summary>From how many on it can be bought.</summary>
    public int Min() => Row.Min;

    /// <summary>How many it holds.</summary>
    public int Max() => Row.Max;

    /// <summary>Whether it can be bought.</summary>
    public bool IsRipe => CurProgress() >= Min();

    public string[] Icon() => new BagItemData(Row.SavedItem).icon;

    public RewardType GetRewardType() => Row.rewardId switch
    {
        0 or ItemIds.Gem => RewardType.Gem,
        ItemIds.Gold => RewardType.Gold,
        ItemIds.Energy => RewardType.Power,
        _ => RewardType.Other,
    };

    public string PriceString() => PayButton.PriceOf(Product).now;

    /// <summary>What it costs, as a share of what the shop takes for as many gems.</summary>
    public float GetDiscount()
    {
        var usual = PaymentConfig.GetRow(PAYMENT_ID_REFERENCE)!;
        return Product.price / ((float)usual.price / usual.offer_num * CurProgress());
    }

    /// <param name="succ_callback">runs when it is paid; the savings come by themselves</param>
    public void Kejin(Action succ_callback) => PaymentDataManager.Buy(Product, succ_callback);
}
