/*
 * Replaces the server's answers with bare, odd or senseless ones and checks that the client still
 * gets to the island, offers a way out or keeps its state. The faulty line's Others function
 * decides for each action: null lets the real answer through, a text takes its place. Tests often
 * switch it in the middle, so the order matters: build and log in with real answers first, then
 * impoverish them. The message handlers of some managers are also called directly with partial
 * messages.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The client plays with any server that speaks its protocol, also with one that says little, or says it oddly.</summary>
public sealed class OtherServerTests
{
    private const int Griddle = 20029, Furnace = 20024, Omelette = 10145, Tomato = 10032, Cow = 20018;
    private const string Nothing = """{"code":200,"data":{}}""";

    /// <summary>Lets a player in, and answers everything else with the same words.</summary>
    private static FaultyLine Plain(GameFixture game, string answer)
    {
        var line = game.OverFaultyLine();
        // Login and player data stay real, as the client could not get in without them.
        line.Others = action => action is "login" or "player" ? null : answer;
        return line;
    }

    private static void LogIn()
    {
        Headless.Tap("btnSDKLogin");
        // Ends in either of two ways, with the restart dialog or with the player standing on a
        // loaded map, so callers have to check which it was.
        Headless.Until(static () => RestartDialog.Instance.Text != null || MapManager.Instance.CurPlayerGameobject != null && !MapManager.Instance.is_loading, 100);
    }

    [Theory]
    [InlineData(Nothing)]
    [InlineData("""{"code":200,"data":[]}""")]
    [InlineData("""{"code":200,"data":null}""")]
    [InlineData("""{"code":"200","msg":7,"data":{"user_id":0,"token":null,"server_timestamp":"1800000000","notice":[],"package":null,"map_data":null,"rank_activity_info":null}}""")]
    public void Whatever_else_it_says_the_island_is_reached(string answer)
    {
        using var game = new GameFixture();
        using var line = Plain(game, answer);
        LogIn();
        Assert.Null(RestartDialog.Instance.Text);
        // Gives requests that are sent only after arrival time to meet the odd answers as well.
        Headless.Advance(20);
        Assert.Equal(MapIds.Home, MapManager.Instance.CurMapId);
        Assert.Empty(Headless.Errors);
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    public void Without_a_word_that_makes_sense_there_is_a_way_out_and_after_arrival_play_goes_on(string answer)
    {
        using var game = new GameFixture();
        using var line = Plain(game, answer);
        LogIn();
        Assert.NotNull(RestartDialog.Instance.Text);
        // The third request is the first to get a senseless answer, and nothing follows it. The
        // login_step reports are filtered out, as they are beside the point.
        Assert.Equal(["login", "player", "fte_read"], line.Posted.Where(static it => it != "login_step"));

        // Real answers again, so the second attempt can arrive; the senseless ones return only
        // when the player is on the map.
        line.Others = static _ => null;
        Headless.Step(30);
        Headless.Tap("btn_ok");
        GameFixture.WaitForLoginView();
        LogIn();
        line.Others = _ => answer;
        Headless.Advance(60);
        Assert.Null(RestartDialog.Instance.Text);
        // a server that has nothing to say is no fault
        Assert.Equal(answer != "", Headless.Errors.Count > 0);
    }

    /// <summary>What is shown at once is all there is when the answer says nothing of it.</summary>
    [Fact]
    public void What_it_has_done_stays_as_the_player_has_seen_it()
    {
        using var game = new GameFixture(plenty: true);
        using var line = game.OverFaultyLine();
        game.Login();
        GameFixture.Enter();
        var (griddle, furnace) = (game.Build(Griddle).id, game.Build(Furnace).id);
        // From here on the answers carry no data, so whatever state is seen later was set by the
        // client itself.
        line.Others = static _ => Nothing;

        var pans = PanFriedDataManager.Instance;
        pans.RequestCook(griddle, Omelette, []);
        var furnaces = MeltDataManager.Instance;
        int points = ItemConfig.GetRow(Tomato)!.energy_value;
        furnaces.RequestMelt(furnace, Tomato);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Assert.Equal((PanFriedState.StartCook, points), (pans.GetState(griddle), furnaces.GetMeltInfoById(furnace).pass[0].cur_point));

        var animals = AnimalDataManager.Instance;
        // The griddle's id serves for the cow as well; it only has to be a number that the manager
        // can find again.
        animals.RpLiveStockData(new() { LivestockDatas = { new() { ItemId = griddle, ResourceId = Cow, ProductNum = 2 } } });
        var cow = animals.GetAnimalData(griddle)!;
        animals.RequestProducts(cow, static () => { });
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        // The two products are gone from the client's record although the answer did not mention
        // them.
        Assert.Equal(0, cow.retain_num);

        // Now the requests are refused. What the client does at once has to be taken back: the pan
        // is not saved, and the second tomato leaves the furnace at the points of one.
        line.Others = static _ => """{"code":400}""";
        pans.RequestSave(griddle, Omelette, 7, 5);
        furnaces.RequestMelt(furnace, Tomato);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Assert.Equal((PanFriedState.StartCook, points), (pans.GetState(griddle), furnaces.GetMeltInfoById(furnace).pass[0].cur_point));
    }

    [Fact]
    public void Of_mural_mirrors_and_prices_it_may_leave_out_what_is_known()
    {
        using var game = new GameFixture();
        game.Login();
        var (mural, mirrors, maze) = (PuzzleDataManager.Instance, LaserDataManager.Instance, MazeDataManager.Instance);
        mural.RpPuzzleInfo(new() { Gots = [3, 5] });
        mural.RpPuzzleInfo(new() { Places = [3] });
        // Each message tells only part, and this one nothing. Missing lists must leave the known
        // ones alone, so block 3 stays placed and 5 stays unused.
        mural.RpPuzzleInfo(new());
        Assert.Equal(3, mural.GetBlockPlaceIndex(3, 1));
        Assert.Equal([5], mural.GetUnusedList(1));

        mirrors.RpLaserData(new() { LaserInfoes = { new() { ItemId = 7, Direct = (int)LaserDirect.Left } } });
        // This one belongs to another map, so it must not turn the mirror with the same id; the
        // message before it names no map and is accepted.
        mirrors.RpLaserData(new() { MapId = 99, LaserInfoes = { new() { ItemId = 7, Direct = (int)LaserDirect.Right } } });
        Assert.Equal(LaserDirect.Left, mirrors.GetColumnDirectByItemId(new() { id = 7 }));

        // Without these two rows the price has to come from fallback values: with 90 left until
        // the end it is 2 gems.
        GlobalConfig.config.Remove("maze_shop_refresh_gem");
        GlobalConfig.config.Remove("maze_shop_refresh_time");
        maze.RpMazeShopData(new() { EndTime = TimeManager.Instance.GetServerTime() + 90 });
        Assert.Equal(2, maze.GetMazeShopSpeedCostGem());
    }

    [Fact]
    public void Fog_that_it_tells_of_later_as_it_was_on_arrival_does_not_come_back()
    {
        using var game = new GameFixture();
        using var line = game.OverFaultyLine();
        game.Login();
        GameFixture.Enter();
        // Taken before the fog is lifted, so it holds the state of the arrival.
        var arrival = new Player.MapData { MapId = MapIds.Home, FogData = Convert.ToBase64String(FogManager.Instance.GetFogData()!) };
        game.LiftFog();
        // Whatever is asked now brings the old map along. The action that follows is only a
        // carrier for it.
        line.Others = _ => $$$"""{"code":200,"data":{"map_data":"{{{Convert.ToBase64String(Player.MessageModel.ToBytes(arrival))}}}"}}""";
        Assert.True(game.Ask("sell_item"));
        // Zero stands for a cell without fog; a single other value would mean that the old map had
        // won.
        Assert.DoesNotContain(FogManager.Instance.GetFogData()!, static it => it != 0);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Whoever_taps_everything_finds_no_error_and_always_the_way_back(int seed)
    {
        using var game = new GameFixture(plenty: true);
        using var line = game.OverFaultyLine();
        game.Login();
        GameFixture.Enter();
        game.LiftFog();
        foreach (int building in (int[])[20001, 20003, 20018, 20024, 20027, 20028, 20029, 20030, 20098, 21000, 21006]) game.Build(building);
        // Set only after the buildings stand, since Build needs real answers.
        line.Others = static action => action is "login" or "player" ? null : Nothing;

        var player = new RestlessPlayer(game, seed);
        for (int i = 0; i < 1000; i++)
        {
            player.Act();
            // Looking after every action makes the message name the latest ones, which led to the
            // error.
            Assert.True(Headless.Errors.Count == 0, $"{Headless.Errors.FirstOrDefault()}\nafter {player.Lately}");
        }
        // Whatever still cannot be closed after the thousand actions is a trap for the player.
        Assert.Empty(player.CloseAll());
        Assert.Null(RestartDialog.Instance.Text);
    }
}
