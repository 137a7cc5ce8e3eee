using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>The player's gold or gems, counted up and down.</summary>
public sealed class MainMenuGoldGemObj : Component
{
    private const float CountSeconds = 0.15f;

    public enum GoldOrGem { Gold = 1, Gem = 2 }

    public GoldOrGem type = GoldOrGem.Gold;
    public Label lbl_num;
    public Node btn_add;

    public void Refresh()
    {
        var me = PlayerDataManager.Instance;
        int end = type == GoldOrGem.Gold ? me.GetGoldNum() : me.GetGemNum();
        _ = int.TryParse(lbl_num.Text, CultureInfo.InvariantCulture, out int start);
        if (start != end || lbl_num.Text == "") UtilsFunc.DoTextNumberAnimate(lbl_num, start, end, CountSeconds, "");
    }

    protected override void OnCreate() => EventListener.Get(btn_add).onClick = _ => PaymentView.Show((int)type);
}
