namespace QuayMeadow.Game;

// The targets of an event's map that is open again: the player takes the coins of each, and then what there is for all of them.
public sealed partial class ResourceTaskView
{
    /// <summary>Takes what there is for all targets together.</summary>
    public Node btn_claim;
    public Node finally_reward_claimed;
    public Label coin_tips;

    private static ActivityRetroDataManager Retro => ActivityRetroDataManager.Instance;

    /// <summary>Null where something is to be cleared.</summary>
    private static RetroTaskConfig? RetroRow => Retro.IsActivityRetroMap() ? RetroTaskConfig.GetRow(Retro.CurMapId()) : null;

    private void InitRetro()
    {
        coin_tips.Node.Parent!.Active = false;
        Listen(EventConfig.ACTIVITY_RETRO_TASK_INFO, Refresh);
        Listen(EventConfig.EVENT_UI_DOWN, _ => coin_tips.Node.Parent!.Active = false);
        EventListener.Get(btn_claim).onClick = static _ => Retro.RequestCliamRetroTask(0, true, null);
    }

    private void ShowRetro()
    {
        txt_title.Text = UtilsFunc.I18n("RetroTask.title");
        text_describle.Text = UtilsFunc.I18n("RetroTask.reward");
        coin_tips.Text = Retro.GetCurMapRetroCoin()?.Desc ?? "";
        btn_claim.Active = Retro.IsCanClaimLastReward();
        finally_reward_claimed.Active = Retro.FinallyRewardIsClaimed();
        grid.ReloadData();
    }

    private void ShowCoinTip(Node picture)
    {
        coin_tips.Node.Parent!.Position = picture.Position;
        coin_tips.Node.Parent.Active = true;
    }
}
