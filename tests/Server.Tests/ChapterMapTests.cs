/*
 * Follows a player through the chapters' maps: how one opens, when the one before it closes, and
 * who may stay. Enter posts the visit that the server's rules depend on, and Open and Maps read
 * back the list of open maps with their closing times. The order of the visits decides the
 * outcome, since entering Quarry after Hollow starts the countdown for Hollow while the reverse
 * does not.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>The chapters' maps open one after the other, and close behind those who have moved on.</summary>
public sealed class ChapterMapTests : ServerTest
{
    private const int Hollow = 3, Quarry = 4, LastOfHollow = 40301, Day = 24 * 3600;

    [Fact]
    public async Task The_last_task_of_a_map_opens_the_next_one()
    {
        await Wren.Gets(ItemIds.Exp, 15);
        Assert.Equal([1, 2, Hollow], await Open());
        Assert.Equal((200, 400), (await Enter(Hollow), await Enter(Quarry)));

        await Wren.Gets(TestContent.Egg, 1);
        var claimed = await Wren.Post("task_get", new { task_id = LastOfHollow });
        Assert.Equal([1, 2, Hollow, Quarry], claimed.Get<MapInfoList>("map_info_list")!.MapInfoes.Select(it => it.MapId));
        Assert.Equal(200, await Enter(Quarry));
    }

    [Fact]
    public async Task A_day_after_the_next_one_was_entered_a_map_closes_but_sends_nobody_away()
    {
        await MoveOn();
        // The day counts from the moment Quarry was entered, and the list tells the client when
        // Hollow will close.
        Assert.Equal(Server.Clock.Now + Day, (await Maps()).Find(it => it.MapId == Hollow)!.Timestamp);
        Server.Clock.Advance(Day - 1);
        // coming back does not put it off
        Assert.Equal((200, 200), (await Enter(Quarry), await Enter(Hollow)));

        Server.Clock.Advance(1);
        // A second client with the same device name is the same player logging in again. She was
        // last on Hollow, so she may return and work there after its time, until she enters
        // another map.
        var back = new TestPlayer(Server.ActionUrl);
        await back.Login("Wren's device");
        Assert.Equal(200, (await back.Post("enter_map", new { map_id = Hollow })).Code);
        Assert.Equal(200, (await back.Post("mine", new { map_id = Hollow, item_id = TestMap.Grass, mine_power = 1 })).Code);
        Assert.Equal(200, (await back.Post("enter_map", new { map_id = 1 })).Code);
        Assert.Equal(400, (await back.Post("enter_map", new { map_id = Hollow })).Code);
        Assert.Equal([1, 2, Quarry], (await back.Post("refresh_map")).Get<MapInfoList>("map_info_list")!.MapInfoes.Select(it => it.MapId));
    }

    [Fact]
    public async Task Who_was_on_a_map_before_its_time_keeps_it()
    {
        await Wren.Post("gm", new { gm = $"open {Quarry}" });
        await Enter(Quarry);
        await Wren.Gets(ItemIds.Exp, 15);
        await Enter(Hollow);
        Server.Clock.Advance(2 * Day);
        // Leaving Hollow matters here: otherwise it might be open only because she is still on it.
        await Enter(1);
        Assert.Equal([1, 2, Hollow, Quarry], await Open());
    }

    private async Task MoveOn()
    {
        // The command opens Quarry without its task, and the experience opens Hollow. Hollow has
        // to be entered first, or its time would not begin to run.
        await Wren.Post("gm", new { gm = $"open {Quarry}" });
        await Wren.Gets(ItemIds.Exp, 15);
        await Enter(Hollow);
        await Enter(Quarry);
    }

    private async Task<int> Enter(int map) => (await Wren.Post("enter_map", new { map_id = map })).Code;

    private async Task<List<MapInfo>> Maps() => (await Wren.Post("refresh_map")).Get<MapInfoList>("map_info_list")!.MapInfoes;

    private async Task<IEnumerable<int>> Open() => (await Maps()).Select(it => it.MapId);
}
