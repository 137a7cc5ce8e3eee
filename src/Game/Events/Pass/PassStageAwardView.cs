namespace QuayMeadow.Game;

/// <summary>Tells of a new level of the pass, and of all that the levels so far pay.</summary>
public sealed class PassStageAwardView : LayoutBase
{
    public Node btn_confirm;
    public Label tx_num, tx_lv;
    public ListView Reward_list;
    public StuffTipsItem tips;

    public override void OnShow()
    {
        EventListener.Get(btn_confirm).onClick = Hide;
        Listen(EventConfig.PASS_BATTLE_UPDATE, Refresh);
        Refresh();
    }

    private void Refresh()
    {
        var data = PassDataManager.Instance;
        int level = data.GetPassInfo()?.PassLevel ?? 0;
        var (free, paid) = data.GetCanClaimReward();
        // what is still to be had leads
        var rewards = data.GetAllRewardInStage(level).OrderBy(it => IsTaken(it.ItemId)).ToList();
        tx_lv.Text = UtilsFunc.I18n("passbattle.title.26", level);
        tx_num.Text = UtilsFunc.I18n("passbattle.title.25", rewards.Count);
        PassRewardShowItem.Fill(Reward_list, tips, new PassRewardShowItem.Row("", rewards, false, IsTaken));

        bool IsTaken(int id) => !free.Exists(it => it.ItemId == id) && (data.IsNormalPass() || !paid.Exists(it => it.ItemId == id));
    }
}
