/*
 * Fills four help texts with numbers from the current bank's row; it needs bank data to have come,
 * as Row cannot be read without it.
 */
namespace QuayMeadow.Game;

/// <summary>Tells what the piggy bank eats.</summary>
public sealed class PiggyBankHelpView : LayoutBase
{
    public Label[] lbl_texts;

    public override void OnShow()
    {
        var row = PiggyBankDataManager.Instance.Row;
        lbl_texts[0].Text = UtilsFunc.I18n("Piggybank.help.05", row.power_step);
        lbl_texts[1].Text = UtilsFunc.I18n("Piggybank.help.06", row.order_board_step, row.order_train_step, row.order_ship_step);
        lbl_texts[2].Text = UtilsFunc.I18n("Piggybank.help.07", row.Min);
        lbl_texts[3].Text = UtilsFunc.I18n("Piggybank.help.08");
    }
}
