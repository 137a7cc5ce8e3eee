/*
 * Lets the player choose how many levels to buy, within what MostLevel leaves. Choose is the one
 * place that sets count, and it redraws levels, price and rewards to match. Confirming passes the
 * cost through CostGemConfirmView, and BuyPassLevel runs from its callback.
 */
namespace QuayMeadow.Game;

/// <summary>Sells levels for gems, and shows what they would bring.</summary>
public sealed class PassBuyLevelView : LayoutBase
{
    public Node btn_more, btn_fewer, btn_confirm;
    public Image more_face, fewer_face;
    public ListView unlock_reward_list;
    public Label preLevel, nextLevel, tx_add_num, tx_cost_num;
    public StuffTipsItem tips;

    private int count;

    private static PassDataManager Data => PassDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.PassBuyLevelView);

    public override void OnShow()
    {
        EventListener.Get(btn_more).onClick = _ => Choose(count + 1);
        EventListener.Get(btn_fewer).onClick = _ => Choose(count - 1);
        EventListener.Get(btn_confirm).onClick = _ =>
        {
            int cost = GlobalConfig.Number("bp_pay_level") * count;
            CostGemConfirmView.Show(cost, UtilsFunc.I18n("passbattle.title.26", nextLevel.Text), () =>
            {
                PassDataManager.BuyPassLevel(count, cost);
                Hide();
            });
        };
        Choose(1);
    }

    private void Choose(int wanted)
    {
        if (Data.GetPassInfo() is not { } pass) return;
        int most = Data.MostLevel - pass.PassLevel;
        // The inner Max matters at the top level: most is 0 there, and Clamp throws when its upper
        // bound is below the lower.
        count = Math.Clamp(wanted, 1, Math.Max(1, most));
        preLevel.Text = $"{pass.PassLevel}";
        nextLevel.Text = $"{pass.PassLevel + count}";
        tx_add_num.Text = $"{count}";
        tx_cost_num.Text = $"{GlobalConfig.Number("bp_pay_level") * count}";
        // With 5 levels left, the button greys at 5; further taps are clamped back to 5.
        more_face.SetGreyColor(count >= most);
        fewer_face.SetGreyColor(count == 1);
        PassRewardShowItem.Fill(unlock_reward_list, tips, new PassRewardShowItem.Row("", Data.GetRewardByBuyLv(count), false));
    }
}
