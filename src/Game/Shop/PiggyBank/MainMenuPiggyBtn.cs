/*
 * Shows the savings on the menu button and redraws them after each piggy bank event. Refresh
 * compares the amount with the one it drew before, and Hop plays only when it has grown.
 */
namespace QuayMeadow.Game;

/// <summary>Leads to the piggy bank. It hops when something falls in, and says when it can be opened.</summary>
[MenuButton("btn_piggy", MenuPlace.Right, 2, Layout = nameof(MainMenuPiggyBtn))]
public sealed class MainMenuPiggyBtn : MenuButton
{
    public Node btn_show;
    /// <summary>Calls for whoever can open it.</summary>
    public Node flag;
    public RawImage img_tips_icon;
    public Label lbl_tips, lbl_progress;

    // what the player has seen in it
    private int seen = int.MaxValue;

    private static PiggyBankDataManager Bank => PiggyBankDataManager.Instance;

    public override string[] RefreshAfter => [EventConfig.PIGGY_BANK_INFO_UPDATE];

    protected override bool IsOpen => Bank.IsPiggyOpenning() && StoryDataManager.Instance.HasRevealed(StoryDataManager.BagStory);

    protected override int EndTime => Bank.GetData()?.EndTime ?? 0;

    public override void Refresh()
    {
        base.Refresh();
        // Max, Icon and IsRipe below read the bank's row, which exists only once data has come.
        if (!Node.Active) return;
        int held = Bank.CurProgress();
        lbl_progress.Text = $"{held}/{Bank.Max()}";
        flag.Active = Bank.IsRipe;
        img_tips_icon.Node.Active = !Bank.IsRipe;
        if (img_tips_icon.Node.Active) img_tips_icon.SetTexture(Bank.Icon());
        // With Min 50 and Max 200, 30 shows the number, 50 the call to buy, and 200 that it is
        // full.
        lbl_tips.Text = !Bank.IsRipe ? $"{held}" : UtilsFunc.I18n(held >= Bank.Max() ? "Piggybank.full" : "Piggybank.buy");
        if (held > seen) Hop();
        seen = held;
    }

    protected override void OnClick() => PiggyBankView.Show();

    private void Hop()
    {
        // A hop cut short would leave the button at an odd size, so the scale starts from 1 again.
        Tween.Kill(btn_show);
        btn_show.Scale = new(1);
        Tween.Punch(btn_show, new(0.15f, 0.15f), 0.5f, vibrato: 2);
        btn_show.Get<Image>()!.SetFlashEffect(true, false, 0, 0.2f, 0.6f);
    }
}
