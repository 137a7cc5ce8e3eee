/*
 * Checks the icons that fly to the HUD for received items, and the amounts shown while they are
 * under way. A test hands a server record straight to a data manager, starts a flight through
 * Icons, steps frames with Headless and counts what is in the air with Flying. The order matters:
 * new totals are told before the flight starts, so the display has something to catch up with. The
 * last test starts no flight and asks which HUD place belongs to an item id.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class FlyingIconTests : RewardTest
{
    private static UIItemAnimationManager Icons => UIItemAnimationManager.Instance;

    /// <summary>
    /// Counts the RawImage nodes under the front panel, so the tests that expect 0 rely on nothing
    /// else there being a RawImage.
    /// </summary>
    private static int Flying()
    {
        List<RawImage> icons = [];
        Gui.HUDController.FrontPanel.InChildren(icons);
        return icons.Count;
    }

    private static List<StructIDNum> Drops(int id, int num) => [new() { ItemId = id, ItemNum = num }];

    [Theory]
    [InlineData(250, 1)]
    [InlineData(1000, 3)]
    [InlineData(90_000, 12)]
    public void Gold_from_the_map_is_shared_among_its_icons_and_ends_at_the_servers_total(int gold, int icons)
    {
        Me.RpPlayer(new() { Level = 1, GoldNum = 100 });
        // GoldNum is the new total and ChangePlayers holds the gain: for the first row 350 and
        // 250.
        var record = new Player.Player { Level = 1, Action = "receive_chest", GoldNum = 100 + gold };
        record.ChangePlayers.AddRange(Drops(ItemIds.Gold, gold));
        Me.RpPlayer(record);

        Icons.PlayDrops(Drops(ItemIds.Gold, gold), is_delay: true);
        HashSet<int> seen = [];
        int most = 0;
        // Looks after each single frame, because an amount that is shown between two arrivals
        // would be missed by a longer step.
        for (int frame = 0; frame < 200; frame++)
        {
            Headless.Step();
            seen.Add(Me.GetGoldNum());
            most = Math.Max(most, Flying());
        }
        Assert.Equal(icons, most);
        // The start and one new amount for each arrival: three icons show four different amounts.
        // Two icons that land in the same frame, or a share of zero, would make the count too
        // small.
        Assert.Equal(icons + 1, seen.Count);
        // The lowest and highest amounts prove that the display neither falls below 100 nor
        // overshoots the total on the way.
        Assert.Equal((100, 100 + gold, 100 + gold), (seen.Min(), seen.Max(), Me.GetGoldNum()));
        Assert.Equal(0, Flying());
    }

    [Fact]
    public void Whoever_waits_for_an_icon_is_called_once_whatever_it_is()
    {
        int called = 0;
        void Arrived() => called++;
        Icons.PlayMineItemAnim([], default, false, Arrived);
        Icons.PlayClaimItemAnim(new(10272), default, Arrived);
        // Checked before any frame is stepped: an empty list and item 10272 have to call back at
        // once.
        Assert.Equal(2, called);
        Icons.PlayClaimItemAnim(new(ItemIds.Gem), default, Arrived);
        Icons.PlayMineItemAnim([ItemIds.Gem, 10080], default, false, Arrived, is_UIPos: true);
        Icons.PlayItemFlyRewards(10080, 3, default, new(1, 1, 0), Arrived);
        Headless.Step(120);
        // Two calls from before and one for each of these three flights. Two items, or three
        // pieces of one item, still make a single call.
        Assert.Equal(5, called);
        Assert.Equal(0, Flying());
    }

    [Fact]
    public void Experience_of_the_pass_comes_along_with_what_is_cleared()
    {
        BattlePassConfig.Init();
        BattlePassConfig.config.Add(1, new() { id = 1, interval_level_exp = 100 });
        var pass = PassDataManager.Instance;
        int ends = TimeManager.Instance.GetServerTime() + 100;
        // Sets the level to count from, so that the next word is a gain of 3.
        Tell(0);
        Tell(3);        // the server's word comes first
        Clear();
        // One cleared item and three stars. They use up the pending experience and the place they
        // start from, which is zero again.
        Assert.Equal((4, 0, 0f), (Flying(), pass.PendingExp, pass.outPutPos.Y));

        Headless.Step(200);
        Clear();
        // No experience was waiting this time, so the place of the cleared item is kept for a gain
        // that comes later.
        Assert.Equal((1, 2f), (Flying(), pass.outPutPos.Y));
        Tell(50);       // more than the eye can follow
        Headless.Step(5);
        // The gain is 47, yet ten stars join the one item that is still in the air.
        Assert.Equal((11, 0f), (Flying(), pass.outPutPos.Y));

        // what costs no energy brings no stars: those of a later order do not fly from there
        Headless.Step(200);
        Clear();
        Headless.Step(200);
        Tell(60);
        Headless.Step(5);
        Assert.Equal(0, Flying());

        // a word that leaves out what has not changed is about the same season
        pass.RpPassInfos(new() { ConfigId = 1, PassExp = 61 });
        // The record named neither level nor finish time; the experience is replaced and the known
        // finish time stays.
        Assert.Equal((61, ends), (pass.GetPassInfo()!.PassExp, pass.GetPassInfo()!.FinishTime));

        void Tell(int stars) => pass.RpPassInfos(new() { ConfigId = 1, PassLevel = 1, PassExp = stars, FinishTime = ends });

        void Clear()
        {
            // Y is 2 here, which is how the assertions recognise a place that is still remembered.
            Icons.PlayMineItemAnim([10080], new(1, 2, 0), false, is_mine: true);
            Headless.Step(5);
        }
    }

    [Fact]
    public void Each_item_has_its_place()
    {
        SpecialCollectionConfig.Init();
        ItemConfig.Init();
        SpecialCollectionConfig.config.Add(1, new() { id = 1, set_ids = [10600] });
        ItemConfig.config.Add(10210, new() { id = 10210, power_value = 5, type = 9 });
        ItemConfig.config.Add(10700, new() { id = 10700, type = 8 });
        var places = Gui.posHelper;
        (int item, bool is_prize, Node place)[] cases =
        [
            (1, true, places.pos_prize), (10600, false, places.pos_special_collection), (20004, false, places.pos_store), (80001, false, places.pos_store),
            (1, false, places.pos_gem), (2, false, places.pos_gold), (3, false, places.pos_power), (4, false, places.pos_exp), (11000, false, places.pos_pass),
            (10210, false, places.pos_power), (10700, false, places.pos_exp), (10080, false, places.pos_bag),
        ];
        foreach (var (item, is_prize, place) in cases) Assert.Equal(place.Name, places.GetTransformByItemId(item, is_prize).Name);
        // what falls from a chest on the map lies in the bag, a building waits for its place
        Assert.Equal("pos_bag", FlyTargets.Mined(new(80001)).place.Name);
        Assert.Equal("pos_prize", FlyTargets.Mined(new(20004)).place.Name);
        Assert.Equal("pos_power", FlyTargets.Mined(new(10210)).place.Name);
    }
}
