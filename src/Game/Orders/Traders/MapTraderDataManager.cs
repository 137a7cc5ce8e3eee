using Player;

namespace QuayMeadow.Game;

/// <summary>What the traders of this map still want, and what the player does with them.</summary>
public sealed class MapTraderDataManager : SessionSingleton<MapTraderDataManager>
{
    private readonly Dictionary<int, BusinessmanInfo> _dict = [];
    private readonly RequestGate gate = new();

    /// <summary>Whether something is on its way to the server. Nothing else can be asked meanwhile.</summary>
    public bool IsBusy => gate.IsBusy;

    private static int CurMap => MapManager.Instance.CurMapId;

    [Reply("businessman_list", order: 7)]
    public void UpdateFromServer(BusinessmanList data)
    {
        foreach (var trader in data.BusinessmanInfoes) _dict[trader.BusinessmanId] = trader;
        EventManager.Instance.PostEvent(EventConfig.TRADER_INFO_UPDATE);
    }

    /// <summary>On another map the same numbers are others.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void ClearTraderInfo() => _dict.Clear();

    /// <param name="id">of the trader on the map</param>
    public BusinessmanInfo? GetTraderInfoByID(int id) => _dict.GetValueOrDefault(id);

    /// <summary>Asks what a trader wants.</summary>
    public void RequestAppear(int id, Action done) => gate.Request("businessman_appear", new() { { "map_id", CurMap }, { "map_trader_id", id } }, done);

    public void RequestSell(int id, int deal, Action done) => gate.Request("businessman_sell", new() { { "map_id", CurMap }, { "id", id }, { "index", deal } }, done);

    /// <summary>Takes what there is for selling everything.</summary>
    public void RequestAward(int id, Action done) => gate.Request("get_businessman_award", new() { { "map_id", CurMap }, { "id", id } }, done);
}
