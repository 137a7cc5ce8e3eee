/*
 * Compares the counters a player sees with the server's totals while rewards are on their way. Get
 * plays the server: it sends a record with the new totals and the list of gains, and returns the
 * gains for ClaimRewardsView to show. From then on Me.Player has the new total, while Shown stays
 * behind until the popup has closed. Each test starts at 100 gold and 10 gems, so the end values
 * are these plus all gains, whichever way the popup ended.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Whatever way a reward is shown, the counters rise when it arrives, and end at the server's total.</summary>
public sealed class RewardTests : RewardTest
{
    private static (int gold, int gems) Shown => (Me.GetGoldNum(), Me.GetGemNum());

    public RewardTests() => Me.RpPlayer(new() { Level = 1, GoldNum = 100, GemNum = 10 });

    private static StructIDNum Of(int id, int num) => new() { ItemId = id, ItemNum = num };

    /// <summary>The server's word after an action that has brought something.</summary>
    private static List<StructIDNum> Get(string action, params StructIDNum[] gains)
    {
        // The totals build on the server's last record and not on the shown counters, so several
        // calls add up even while the popup still holds back the earlier gains.
        var record = new Player.Player
        {
            Level = 1, Action = action, GoldNum = Me.Player!.GoldNum + Sum(ItemIds.Gold), GemNum = Me.Player.GemNum + Sum(ItemIds.Gem),
        };
        record.ChangePlayers.AddRange(gains);
        Me.RpPlayer(record);
        return [.. gains];

        int Sum(int id) => gains.Where(it => it.ItemId == id).Sum(it => it.ItemNum);
    }

    private static void UntilClosed() => Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView), 20);

    [Fact]
    public void The_popup_shows_one_reward_after_the_other_and_the_counters_rise_when_it_closes()
    {
        ClaimRewardsView.Show(Get("pay", Of(1, 50), Of(2, 200)));
        Headless.Step(10);
        Assert.Contains("+50", Headless.Draws);
        Assert.DoesNotContain("+200", Headless.Draws);
        Headless.Step(20);
        Assert.Contains("+200", Headless.Draws);
        // Both rewards have been seen by now, yet the counters wait for the popup to close.
        Assert.Equal((100, 10), Shown);
        UntilClosed();
        Assert.Equal((300, 60), Shown);
    }

    [Fact]
    public void Lists_that_come_while_the_popup_is_open_are_each_seen_and_counted_once()
    {
        ClaimRewardsView.Show(Get("pay", Of(2, 200)));
        ClaimRewardsView.Show(Get("sign_in", Of(2, 30)), 1f);
        Headless.Step(10);
        ClaimRewardsView.Show(Get("draw", Of(2, 5)), box_item_id: 80001, base_count: 0);
        // An empty list must neither disturb the open popup nor change the sum.
        ClaimRewardsView.Show(new List<StructIDNum>());
        Headless.Until(static () => Headless.Draws.Contains("+30"));
        UntilClosed();
        // 100 + 200 + 30 + 5: each list is counted, and none twice.
        Assert.Equal((335, 10), Shown);
    }

    [Fact]
    public void A_popup_that_somebody_closes_counts_what_it_has_not_shown()
    {
        ClaimRewardsView.Show(Get("pay", Of(2, 200)));
        ClaimRewardsView.Show(Get("pay", Of(1, 5)));
        // Too few steps for the second list to have its turn, so its 5 gems must be counted
        // without having been seen.
        Headless.Step(10);
        Gui.HideLayout(LayoutType.ClaimRewardsView);
        Headless.Step(60);
        Assert.False(GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Assert.Equal((300, 15), Shown);
    }

    /// <summary>
    /// Parts that are zero are left out, and a base on its own has no markup. Otherwise the first
    /// line takes half of the parts, rounded up: one and one, two and one, or two and two.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "+100")]
    [InlineData(12, 0, 0, "<size=43>+100 \n<color=#11E900>+12  </color></size>")]
    [InlineData(0, 8, 5, "<size=43>+100 <color=#6E7DEE>+8   </color>\n<color=#C9022D>+5   </color></size>")]
    [InlineData(12, 8, 5, "<size=43>+100 <color=#11E900>+12  </color>\n<color=#6E7DEE>+8   </color><color=#C9022D>+5   </color></size>")]
    public void A_count_shows_its_parts(int academy, int lab, int vip, string text)
    {
        var reward = new ClaimRewardsView.RewardItemNumDivided { item_id = 2, base_num = 100, academy_add = academy, lab_add = lab, vip_add = vip };
        Assert.Equal(text, reward.Text);
        Assert.Equal(100 + academy + lab + vip, reward.Whole.ItemNum);
    }
}
