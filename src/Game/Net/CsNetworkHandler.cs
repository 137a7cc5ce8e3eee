using Player;

namespace QuayMeadow.Game;

/// <summary>Messages and refusals of the server that belong to no feature, or to a part of one that takes them in its own form.</summary>
public static class CsNetworkHandler
{
    [Reply("single_use", order: 2)]
    public static void RpPlayerSignleUseHandler(SingleUse data) => PlayerDataManager.Instance.PlayerSingleUse = data;

    [Reply("rank_drop_out", order: 2)]
    public static void RpRankDropOutHandler(RankDropOut data) => BagDataManager.Instance.OnRankDropOut(data);

    /// <summary>The server was away for a while: the player's record may be an old one.</summary>
    [Push(SOCKET_REQUEST_ID.ServerMaintenance)]
    public static void RpUpkeep(SocketResponse data) => NetworkManager.Instance.Request("player");

    /// <summary>The server knows of less energy than the player sees.</summary>
    [ServerError(555)]
    public static void OnEnergyDiffers()
    {
        Logger.LogError($"客户端与服务器体力不匹配, user_id: {NetworkManager.Instance.UserID}");
        TimerManager.Instance.DelayCallFunc(static _ =>
        {
            PlayerDataManager.Instance.ClearPowerCache();
            NetworkManager.Instance.Request("player");
        }, 0.016f);
    }

    /// <summary>Nothing that the player does is kept; the next try shows whether there is room again.</summary>
    [ServerError(507)]
    public static void OnDiskFull()
    {
        if (NetworkManager.Instance.LoginProgress < 1) RestartDialog.Show("disk.full.tips");
        else ConfirmView.Tell(UtilsFunc.I18n("title.system.error"), UtilsFunc.I18n("disk.full.tips"));
    }

    [ServerError(20010, 20011, 20012)]
    public static void OnRestartNeeded(int code, string tips)
    {
        // the server's own words, or the key of a text that both know
        if (code == 20011) RestartDialog.ShowText(UtilsFunc.I18n(tips));
        else RestartDialog.Show("tips.need.restart.client");
    }
}
