using Player;

namespace QuayMeadow.Game;

/// <summary>What the traders of this map still want, and what the player does with them.</summary>
public sealed class MapTraderDataManager : SessionSingleton<MapTraderDataManager>
{
    private readonly Dictionary<int, BusinessmanInfo> _dict = [];
    // what is on its way to the server is not sold twice
    private readonly HashSet<(int building_id, int index)> _traderRequestList = [];
    private readonly RequestGate gate = new();

    private static int CurMap => MapManager.Instance.CurMapId;

    public void UpdateFromServer(BusinessmanList data)
    {
        foreach (var trader in data.BusinessmanInfoes) _dict[trader.BusinessmanId] = trader;
        Tell();
    }

    /// <summary>On another map the same numbers are others.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void ClearTraderInfo()
    {
        _dict.Clear();
        _traderRequestList.Clear();
    }

    /// <param name="id">of the trader on the map</param>
    public BusinessmanInfo? GetTraderInfoByID(int id) => _dict.GetValueOrDefault(id);

    /// <summary>Whether a deal waits for the server's answer.</summary>
    /// <param name="building_id">the trader on the map</param>
    /// <param name="index">which deal, from 0</param>
    public bool GetTraderRequestCache(int building_id, int index) => _traderRequestList.Contains((building_id, index));

    /// <inheritdoc cref="GetTraderRequestCache"/>
    public void SetTraderRequestCache(int building_id, int index, bool value)
    {
        if (value ? _traderRequestList.Add((building_id, index)) : _traderRequestList.Remove((building_id, index))) Tell();
    }

    /// <summary>Asks what a trader wants.</summary>
    public void RequestAppear(int id, Action done) => gate.Request("businessman_appear", new() { { "map_id", CurMap }, { "map_trader_id", id } }, done);

    public void RequestSell(int id, int index, Action done)
    {
        if (GetTraderRequestCache(id, index)) return;
        SetTraderRequestCache(id, index, true);
        NetworkManager.Instance.Request("businessman_sell", new() { { "map_id", CurMap }, { "id", id }, { "index", index } }, () =>
        {
            SetTraderRequestCache(id, index, false);
            done();
        }, () => SetTraderRequestCache(id, index, false));
    }

    /// <summary>Takes what there is for selling everything.</summary>
    public void RequestAward(int id, Action done) => gate.Request("get_businessman_award", new() { { "map_id", CurMap }, { "id", id } }, done);

    private static void Tell() => EventManager.Instance.PostEvent(EventConfig.TRADER_INFO_UPDATE);
}
