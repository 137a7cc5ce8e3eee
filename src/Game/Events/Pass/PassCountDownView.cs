/*
 * Counts down to the end of the season and shows buildings the player has not claimed. SetData
 * chooses colour, window height, words and cells, while OnUpdate writes the time and hides the
 * window when less than a second is left. The button just sets buys and hides; OnHide then opens
 * PassBuyView.
 */
namespace QuayMeadow.Game;

/// <summary>Warns that a season ends, and shows which of its buildings the player could still have.</summary>
public sealed class PassCountDownView : LayoutBase
{
    private static readonly Colour Hurry = Colour.TryParse("#d63c28", out var red) ? red : default;

    public Node panel, btn_confirm;
    /// <summary>Heights of the window with the button and without it.</summary>
    public float normal, pro;
    public Label txt_time, txt_words;
    public PassCountDownRewardItem[] cells;
    public StuffTipsItem battle_Tips;

    private bool is_last_day, buys;
    /// <summary>
    /// The time last written; OnShow sets it to -1, which no time still running equals, so the
    /// first update writes the label.
    /// </summary>
    private int shown_left;
    private Colour calm;

    /// <param name="is_last_day">not the last week</param>
    public static void Show(bool is_last_day) => GUIManager.Instance.ShowLayout<PassCountDownView>(view => view.SetData(is_last_day));

    public override void OnShow()
    {
        (buys, shown_left) = (false, -1);
        // Taken once, at the first showing, as a later one may find the label still in the colour
        // of the last day.
        if (calm == default) calm = txt_time.Colour;
        battle_Tips.Node.Active = false;
        EventListener.Get(btn_confirm).onClick = _ =>
        {
            buys = true;
            Hide();
        };
    }

    public override void OnHide()
    {
        if (buys) PassBuyView.Show();
    }

    public void SetData(bool is_last_day)
    {
        this.is_last_day = is_last_day;
        txt_time.Colour = is_last_day ? Hurry : calm;
        var data = PassDataManager.Instance;
        // Without pass info the comparison with null is false, so the button stays away.
        btn_confirm.Active = data.GetPassInfo()?.IsPay < PassSeason.Top;
        panel.Rect!.SizeDelta = panel.Rect.SizeDelta with { Y = btn_confirm.Active ? normal : pro };
        var left = data.GetUnclaimedUniqueRewards();
        txt_words.Text = UtilsFunc.I18n(left.Count > 0 ? "passbattle.title.47" : "passbattle.title.48");
        // Cells without a building are switched off; buildings beyond the last cell are not shown.
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].Node.Active = i < left.Count;
            // A reward is locked when it belongs to the bought pass and the player has the normal
            // one.
            if (i < left.Count) cells[i].SetData(left[i], is_locked: left[i].isPays && data.IsNormalPass(), battle_Tips);
        }
    }

    protected override void OnUpdate()
    {
        int left = PassDataManager.Instance.GetPassTimeLeft();
        if (left < 1) Hide();
        // Updates come far more often than the seconds change, so the text is rebuilt when the
        // number differs.
        if (left < 1 || left == shown_left) return;
        shown_left = left;
        txt_time.Text = is_last_day ? UtilsFunc.formatH2M2S2Timer(left) : UtilsFunc.FormatH2M2S2Trim(left, 2);
    }
}

/// <summary>A building that the player could still have.</summary>
public sealed class PassCountDownRewardItem : Component
{
    public RewardItemEx cell;
    public Node img_lock;

    public void SetData(PassDataManager.ItemAndIsPay reward, bool is_locked, StuffTipsItem tip)
    {
        cell.SetData(reward.item.ItemId, reward.item.ItemNum, (item, picture) => tip.ShowOver(picture, item));
        cell.tex_icon.Colour = Colour.White with { A = is_locked ? 0.5f : 1 };
        img_lock.Active = is_locked;
    }
}
