/*
 * Hands the messages of the server to the managers that keep each feature's data. A method with a
 * Reply key gets its part of a good answer after the pending changes are confirmed and before the
 * asker's callback runs, or simulated data before the request is posted. The others react to a
 * socket message or to a refusal's code, which ActionQueue passes on through NetworkManager: they
 * ask for the player's record again or open a dialog.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Where patches reach the messages that most of the game lives by, on their way to the features; and what the server says that belongs to none.</summary>
public static class CsNetworkHandler
{
    [Reply("map_info_list", order: 1)]
    public static void RpMapInfoListHandler(MapInfoList data) => MapChapterDataManager.Instance.UpdateDatasFromServer(data);

    /// <summary>
    /// Both keys end in the same method but hold different places: map_delete, with 3, has its
    /// number between map_data with 2 and map_change with 4.
    /// </summary>
    [Reply("map_data", order: 2)]
    [Reply("map_change", order: 4)]
    public static void RpMapDatas(MapData data) => MapUpdates.Take(data);

    [Reply("map_delete", order: 3)]
    public static void RpMapDelete(MapDelete data) => MapUpdates.Take(data);

    [Reply("main_task_list", order: 6)]
    public static void RpTaskHandler(TaskList data) => TaskDataManager.Instance.UpdateTaskDatas(data);

    [Reply("businessman_list", order: 7)]
    public static void RpTraderInfoHandler(BusinessmanList data) => MapTraderDataManager.Instance.UpdateFromServer(data);

    [Reply("order_ship_info", order: 7)]
    public static void RpMerchentShipHandler(OrderShipInfo data) => OrderMerchantShipDataManager.Instance.UpdateDataFromServer(data);

    [Reply("compose_list", order: 8)]
    public static void RpComposeHandler(ComposeList data) => ComposeDataManager.Instance.UpdateComposeList(data);

    [Reply("melt_list", order: 9)]
    public static void RpMeltHandler(MeltList data) => MeltDataManager.Instance.UpdateMeltList(data);

    [Reply("graduate_info", order: 1)]
    public static void RpResearchInfoHandler(GraduateInfo data) => ResearchDataManager.Instance.UpdateResearchInfo(data);

    [Reply("user_worker_list", order: 1)]
    public static void RpWorkerListHandler(UserWorkerList data) => WorkerDataManager.Instance.UpdataTemporaryWorkerNum(data);

    [Reply("rank_activity_info", order: 2)]
    public static void RpRankActivityInfoHandler(RankActivityInfo data) => RankingDataManager.Instance.RpSingleInfo(data);

    [Reply("rank_list_group", order: 1)]
    public static void RpRankGroupHandler(RankList data) => RankingDataManager.Instance.RpGroupInfo(data);

    [Reply("rank_list_global", order: 1)]
    public static void RpRankGlobalHandler(RankList data) => RankingDataManager.Instance.RpGlobalInfo(data);

    [Reply("single_use", order: 2)]
    public static void RpPlayerSignleUseHandler(SingleUse data) => PlayerDataManager.Instance.PlayerSingleUse = data;

    [Reply("rank_drop_out", order: 2)]
    public static void RpRankDropOutHandler(RankDropOut data) => BagDataManager.Instance.OnRankDropOut(data);

    /// <summary>The server was away for a while: the player's record may be an old one.</summary>
    [Push(SOCKET_REQUEST_ID.ServerMaintenance)]
    public static void RpUpkeep(SocketResponse data) => NetworkManager.Instance.Request("player");

    /// <summary>The server knows of less energy than the player sees.</summary>
    [ServerError(AnswerCode.EnergyDiffers)]
    public static void OnEnergyDiffers()
    {
        // The text says that the energy of client and server does not match.
        Logger.LogError($"客户端与服务器体力不匹配, user_id: {NetworkManager.Instance.UserID}");
        // ActionQueue is still busy with the refusal: once this handler returns, it cancels the
        // request's pending changes and runs its failure callback. The short delay puts the
        // clearing after that.
        TimerManager.Instance.DelayCallFunc(static _ =>
        {
            PlayerDataManager.Instance.ClearPowerCache();
            // Asked without a form, so Request adds neither cur_energy nor cur_cache_power to it.
            NetworkManager.Instance.Request("player");
        }, 0.016f);
    }

    /// <summary>Nothing that the player does is kept; the next try shows whether there is room again.</summary>
    [ServerError(AnswerCode.DiskFull)]
    public static void OnDiskFull()
    {
        // Progress reaches 1 only when the last question after the login is answered. Before that
        // the player has no game to return to, so only a restart is offered.
        if (NetworkManager.Instance.LoginProgress < 1) RestartDialog.Show("disk.full.tips");
        else ConfirmView.Tell(UtilsFunc.I18n("title.system.error"), UtilsFunc.I18n("disk.full.tips"));
    }

    [ServerError(AnswerCode.LoginAgain, AnswerCode.LoginAgainBecause, AnswerCode.StartAgain)]
    public static void OnRestartNeeded(int code, string tips)
    {
        // Only this code brings its own reason: tips is a key to translate, and ShowText takes the
        // finished text, while Show takes a key.
        if (code == AnswerCode.LoginAgainBecause) RestartDialog.ShowText(UtilsFunc.I18n(tips));
        else RestartDialog.Show("tips.need.restart.client");
    }
}
