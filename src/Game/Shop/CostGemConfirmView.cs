namespace QuayMeadow.Game;

/// <summary>The gate that every spending of gems passes: it asks first, for players who want that.</summary>
public sealed class CostGemConfirmView : LayoutBase
{
    /// <summary>What the gems are for, and how many.</summary>
    public Label lbl_purpose, lbl_tips_2;
    public Node btn_ok, btn_cancel;

    private Action? success_func;

    /// <summary>Runs the action when the player has the gems and agrees. Who has too few is told where there are more.</summary>
    /// <param name="cost_num">gems</param>
    /// <param name="purpose">what they are for, in the player's language</param>
    /// <param name="func">spends them</param>
    public static void Show(int cost_num, string purpose, Action func)
    {
        if (Input.IsSecondClick) return;
        if (PlayerDataManager.Instance.GetGemNum() < cost_num) PaymentView.Show(PaymentView.GemPage);
        else if (!SettingManager.Instance.CurGemCostTips) func();
        else GUIManager.Instance.ShowLayout<CostGemConfirmView>(view =>
        {
            view.SetData(cost_num, func);
            view.lbl_purpose.Text = purpose;
        });
    }

    public void SetData(int cost_num, Action func)
    {
        success_func = func;
        lbl_tips_2.Text = $"{cost_num}?";
    }

    public override void OnShow()
    {
        EventListener.Get(btn_cancel).onClick = Hide;
        EventListener.Get(btn_ok).onClick = _ =>
        {
            Hide();
            success_func?.Invoke();
        };
    }
}
