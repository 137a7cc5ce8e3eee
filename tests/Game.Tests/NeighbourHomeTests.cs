/*
 * Looks at the islands of computer-played neighbours in two ways: as a second player who reads the
 * server's raw answers, and as the player in the running game, who sees the map drawn. The raw
 * answers serve to compare islands across days and before and after a visit. In the game, the one
 * MapManager shows home and foreign islands in turn, so a test writes down the home map before
 * leaving it and compares after coming back.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What a guest finds on the islands of the neighbours whom the game plays.</summary>
public sealed class NeighbourHomeTests : IDisposable
{
    /// <summary>
    /// Ada to Hana are consecutive user ids, 2 to 9, and the loop over the eight neighbours relies
    /// on that. Nell is no user but a person who lives on the player's home island.
    /// </summary>
    private const int Ada = 2, Hana = 9, Nell = 204;

    private readonly GameFixture game = new GameFixture().Login();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_has_an_island_of_their_own_that_grows_with_the_days()
    {
        var robin = game.Meet();
        var seen = new HashSet<string>();
        // The days add up, as the clock is moved on from where it stands: the visits fall on day
        // 0, 25 and 60.
        foreach (int days in (int[])[0, 25, 35])
        {
            game.Server.Clock.Advance(days * Calendar.Day);
            GameFixture.Let(robin.Login("Robin's device"));
            for (int user = Ada; user <= Hana; user++)
            {
                var answer = Visit(robin, user);
                var things = answer.Get<MapData>("map_data")!.mapItems;
                Assert.Contains(things, static it => it is { ResourceId: MerchantShips.Harbour, Status: 0 });
                int now = game.Server.Clock.Now;
                // A crop may be ripe for no longer than it took to grow, and may not need more
                // than its full time. One that takes 600 seconds must end between 600 seconds ago
                // and 600 seconds ahead.
                Assert.All(answer.Get<CropList>("crop_list")!.CropDatas, it => Assert.InRange(it.EndTime, now - it.TotalTime, now + it.TotalTime));
                // One string describes an island by its things and what they hold. The set drops
                // repeats, so its size counts how many islands differ over 24 visits.
                seen.Add(string.Join(' ', things.Select(static it => $"{it.ResourceId}/{it.ItemId}")));
            }
        }
        // Edda and Gus are a level ahead when the player comes
        Assert.Equal(3 * 8 - 2, seen.Count);
    }

    [Fact]
    public void A_visit_changes_nothing_on_either_island()
    {
        var map = GameFixture.EnterInPeace();
        string mine = Things(map);
        var before = Visit(game.Meet(), Ada).Get<MapData>("map_data")!;

        GameFixture.Visit(Ada);
        // What belongs to the player's own game must not be carried along: no Nell, and nothing
        // locked behind a task. The check after these makes sure that something is working or
        // growing there, so the island is not merely empty.
        Assert.Null(map.GetActorObjectData(Nell));
        Assert.DoesNotContain(map.DictSceneObjData.Values, it => map.GetLockTaskId(it) > 0);
        Assert.Contains(map.DictSceneObjData.Values, static it => it.mBaseGameObject is BuildGameObject building && building.IsWorking()
            || CropsDataManager.Instance.GetCropsData(it.id) != null);

        GameFixture.EnterInPeace();
        Assert.NotNull(map.GetActorObjectData(Nell));
        Assert.Equal(mine, Things(map));
        // Two visits by another guest, one before and one after the player's, must list the same
        // items in the same order.
        Assert.Equal(before.mapItems.Select(static it => it.ItemId), Visit(game.Meet(), Ada).Get<MapData>("map_data")!.mapItems.Select(static it => it.ItemId));
    }

    [Fact]
    public void What_a_guest_taps_says_what_it_is()
    {
        const int Field = 20018, Mill = 20003, Hive = 20011;
        GameFixture.EnterInPeace();
        var map = GameFixture.Visit(Ada);
        foreach (int kind in (int[])[Field, Mill, Hive])
        {
            // Goes to the map's click handler directly, so the thing need not be in view. The
            // description then has to turn up among the texts that are drawn.
            map.OnClickSceneObj(map.GetGameObjectByResoureId(kind)[0].mBaseGameObject!, true, false);
            string words = UtilsFunc.I18n(MapBuildingConfig.GetRow(kind)!.desc);
            Headless.Until(() => Headless.Draws.Contains(words));
        }
    }

    [Fact]
    public void Who_goes_on_from_island_to_island_sees_whose_each_is()
    {
        var map = GameFixture.EnterInPeace();
        // Goes from one island to the next without coming home in between, so a name left over
        // from the island before would not do.
        foreach (var (user, name) in ((int, string)[])[(MapManager.NeighbourId, "Pip Sorrel"), (Ada, "Ada"), (Hana, "Hana")])
        {
            GameFixture.Visit(user);
            Headless.Until(() => Headless.Draws.Contains(name));
        }
        map.BackHome();
        Headless.Until(() => map.IsAtHome && MainMenuView.IsOpen, 10);
    }

    private static Reply Visit(TestPlayer guest, int user)
    {
        var answer = GameFixture.Let(guest.Post("visit_map", new { visit_user_id = user }));
        Assert.Equal(200, answer.Code);
        return answer;
    }

    /// <summary>
    /// Sorted by id, so that the order in the dictionary does not count. A change of kind, place,
    /// status or remaining cost shows as a different line.
    /// </summary>
    private static string Things(MapManager map) =>
        string.Join('\n', map.DictSceneObjData.Values.OrderBy(static it => it.id).Select(static it => $"{it.id} {it.resource_id} {it.logic_pos} {it.status} {it.LeftCost}"));
}
