namespace QuayMeadow.Game;

/// <summary>Beside the track: what the season is about, or what a reward is that was tapped.</summary>
public sealed class PassAwardShowItem : Component
{
    public Label tx_season, tx_end_time, tx_name, tx_desc;
    /// <summary>The pass itself, until a reward is tapped.</summary>
    public Node gold_pass;
    public RawImage icon;
    public Node btn_preview;
    /// <summary>What a building makes.</summary>
    public Node outPut;
    public RawImage outPut_icon;

    public void SetData(BattlePassConfig season)
    {
        tx_season.Text = UtilsFunc.I18n("passbattle.title.7", UtilsFunc.I18n(season.name));
        tx_end_time.Text = UtilsFunc.I18n("passbattle.title.12", UtilsFunc.GetDateStringYearMonDay(PassDataManager.Instance.GetPassInfo()!.FinishTime));
        tx_name.Text = "";
        tx_desc.Text = UtilsFunc.I18n(season.reward_desc);
        gold_pass.Active = true;
        icon.Node.Active = outPut.Active = false;
        EventListener.Get(btn_preview).onClick = static _ => PassUnlockView.Show(false);
    }

    public void ShowItem(int id)
    {
        var item = new BagItemData(id);
        gold_pass.Active = false;
        icon.Node.Active = true;
        icon.SetTexture(item.icon);
        (tx_name.Text, tx_desc.Text) = (item.Name, item.Desc);
        int product = item.GetComposeId();
        outPut.Active = product != 0;
        if (product != 0) outPut_icon.SetTexture(new BagItemData(product).icon);
    }
}
