using Player;

namespace QuayMeadow.Game;

/// <summary>What lies on the wheels of fortune.</summary>
public sealed class LotteryDataManager : SessionSingleton<LotteryDataManager>
{
    private readonly List<TurntableInfo> _info = [];

    [Reply("turntable_list", order: 1)]
    public void RpTurnTableListInfo(TurntableList data)
    {
        foreach (var wheel in data.TurntableInfoes)
        {
            _info.RemoveAll(it => it.ItemId == wheel.ItemId && it.MapId == wheel.MapId);
            _info.Add(wheel);
            LotteryView.curResultIndex = wheel.DrawIndex;
        }
    }

    /// <param name="id">of the wheel, on the map where the player is</param>
    public TurntableInfo? GetCurTurnInfo(int id) => _info.Find(it => it.ItemId == id && it.MapId == MapManager.Instance.CurMapId);
}
