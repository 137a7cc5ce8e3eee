namespace QuayMeadow.Game;

/// <summary>The player's gold or gems, counted up and down.</summary>
public sealed class MainMenuGoldGemObj : Component
{
    private const float CountSeconds = 0.15f;

    public enum GoldOrGem { Gold = 1, Gem = 2 }

    public GoldOrGem type = GoldOrGem.Gold;
    public Label lbl_num;
    public Node btn_add;
    /// <summary>The daily gift lies on the page for gems, and so does the way to the offer wall.</summary>
    public Node? red_dot;

    private int? shown;

    public void Refresh()
    {
        var me = PlayerDataManager.Instance;
        int end = type == GoldOrGem.Gold ? me.GetGoldNum() : me.GetGemNum();
        if (shown != end) UtilsFunc.DoTextNumberAnimate(lbl_num, shown ?? end, end, CountSeconds, "");
        shown = end;
        red_dot?.Active = PaymentDataManager.Instance.FreeGiftAvailable() || OfferReminder.Gems.IsDueInMenu;
    }

    protected override void OnCreate() => EventListener.Get(btn_add).onClick = _ => PaymentView.Show((int)type);
}
