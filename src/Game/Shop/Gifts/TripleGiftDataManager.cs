using Player;

namespace QuayMeadow.Game;

/// <summary>How a pack of the triple gift stands: one after the other can be taken.</summary>
public enum TripleGiftItemState { None = 0, Availiable = 1, Lock = 2, SoldOut = 3 }

/// <summary>Three packs that are taken one after the other, and a last reward for all of them, as the server last told.</summary>
public sealed class TripleGiftDataManager : SessionSingleton<TripleGiftDataManager>
{
    private readonly RequestGate gate = new();
    private GiftContinue? _info;
    private bool has_last_reward;

    // only while there is an offer
    private PaymentContinueConfig Row => PaymentContinueConfig.GetRow(_info!.Id)!;

    [Reply("gift_continue", order: 1)]
    [Push(SOCKET_REQUEST_ID.GIFT_CONTINUE)]
    public void RpTripleGiftInfo(GiftContinue data)
    {
        bool is_same = _info?.Id == data.Id && _info.EndTime == data.EndTime;
        // what was sent before the server knew of a purchase does not undo it
        if (is_same) data.Count = Math.Max(data.Count, _info!.Count);
        else has_last_reward = false;
        _info = data;
        EventManager.Instance.PostEvent(MainMenuGiftButton.GIFT_DATA_UPDATE);
    }

    public GiftContinue? GetData() => _info;

    public bool NowIsTripleGift() => _info != null && TimeManager.Instance.GetServerTime() < _info.EndTime && !IsFinish();

    public List<PaymentConfig> GetPayments() => [.. (_info?.GiftIds ?? []).Select(PaymentConfig.GetRow).OfType<PaymentConfig>()];

    /// <param name="index">of the pack, from 0 on</param>
    public TripleGiftItemState GetState(int index) => _info == null || _info.Count > _info.GiftIds?.Length ? TripleGiftItemState.None
        : index < _info.Count ? TripleGiftItemState.SoldOut
        : index == _info.Count ? TripleGiftItemState.Availiable
        : TripleGiftItemState.Lock;

    /// <summary>A store may say that a pack is paid before the server does.</summary>
    public void SetBuyCount(int count) => _info?.Count = count;

    public bool IsFinish() => _info != null && _info.Count >= _info.GiftIds?.Length;

    /// <summary>The picture that the backs of all packs make.</summary>
    public List<string> Icon() => Row.picture;

    public string Title() => UtilsFunc.I18n(Row.title);
    public string Desc() => UtilsFunc.I18n(Row.desc);

    public List<StructIDNum> LastReward() => [new() { ItemId = Row.item_id, ItemNum = Row.item_num }];

    public void RequestClaimFreeGift(Action callback) => gate.Request("free_direct", new() { { "gift_id", _info!.GiftIds![PaymentContinueConfig.Free] } }, callback);

    /// <param name="callback">runs once the player has it, also when that was before</param>
    public void RequestLastReward(Action? callback = null)
    {
        if (has_last_reward) callback?.Invoke();
        else gate.Request("direct_last_reward", new() { { "id", _info!.Id } }, () =>
        {
            has_last_reward = true;
            callback?.Invoke();
        });
    }
}
