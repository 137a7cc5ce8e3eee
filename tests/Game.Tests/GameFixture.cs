using System.Numerics;
using QuayMeadow.ContentBuilder;
using QuayMeadow.Engine;
using QuayMeadow.Server;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>
/// The game and its server in this process, with the real content: <c>using var game = new GameFixture().Login();</c> and the
/// player is in. All frames are stepped by hand, and the server's clock goes with them.
/// </summary>
public sealed class GameFixture : IDisposable
{
    private static readonly Lazy<string> content = new(Checkout.BuildContent);
    private const string Channel = "ANDROID_TAVRO";
    private readonly string data = Directory.CreateTempSubdirectory("game").FullName;

    /// <param name="plenty">new players own enough of everything</param>
    public GameFixture(bool plenty = false)
    {
        Server = GameServer.Start(new() { Data = data, Content = content.Value, Developer = true, TestShop = true, Plenty = plenty, Clock = new ServerClock(1_800_000_000) }).Result;
        Servers = new()
        {
            url = Server.ActionUrl, notice = Server.NoticeUrl, chat_socket_url = Server.ActionUrl,
            game_socket_port = Server.GamePort, chat_socket_port = Server.ChatPort,
        };
        Resources = new() { sourceUrl = Server.ResourceUrl, cdnUrl = Server.ResourceUrl, public_key = Server.ResourceKey };
        FileManager.Use(content.Value, data);
        Prefs.Open(null);
        // the machine may speak another one
        SettingManager.Instance.CurLanguage = LanguageEnum.en;
        Prefs.SetInt("QM_CHECK_USER_AGREEMENT", 1);
        Prefs.SetInt("GEM_TIPS_SETTING", 0);
        StartUp.FindServers = () => Task.FromResult(SourceUrlConfig.Of(Servers, Resources));
        Headless.Start(StartScene.Build);
        try
        {
            WaitForLoginView();
        }
        catch
        {
            // else the tests after it would fail too
            Dispose();
            throw;
        }
    }

    public GameServer Server { get; }

    /// <summary>Where the client finds the server; a change counts from the next start on.</summary>
    public ServerConfig Servers { get; set; }

    /// <summary>Where it looks for newer files.</summary>
    public SourceServerUrlConfig Resources { get; set; }

    /// <summary>Logs in and waits until everything that is asked after a login is answered. Without its view that does not lead to the island.</summary>
    /// <param name="ticket">the player's device</param>
    /// <param name="stories">a new player hears stories; else they have heard all of them</param>
    public GameFixture Login(string ticket = "Wren's device", bool stories = false)
    {
        GUIManager.Instance.HideLayout(LayoutType.LoginView);
        NetworkManager.Instance.Login(Channel, ticket, "", "");
        Headless.Until(() => NetworkManager.Instance.LoginProgress == 1);
        // no offer opens by itself in the middle of a test
        ArrivalOffers.Instance.IsQuiet = true;
        if (!stories) Ask("gm", new() { { "gm", "told" } });
        return this;
    }

    /// <summary>Windows open by themselves again on the next arrival. The present of today, which would come first, is taken.</summary>
    public void Greet()
    {
        ArrivalOffers.Instance.IsQuiet = false;
        Assert.True(Ask("sign_in", new() { { "is_double", 0 } }));
    }

    /// <summary>Somebody else on the same server, who plays by posting what a client would post.</summary>
    public TestPlayer Meet(string ticket = "Robin's device")
    {
        var player = new TestPlayer(Server.ActionUrl);
        Let(player.Login(ticket, Channel));
        return player;
    }

    /// <summary>The player and somebody else become friends.</summary>
    public void Befriend(TestPlayer other)
    {
        Assert.True(Ask("social_apply", new() { { "apply_user_id", other.UserId } }));
        Assert.Equal(200, Let(other.Post("social_agree", new { agree_user_id = NetworkManager.Instance.UserID })).Code);
    }

    /// <summary>Plays on until somebody else has done something.</summary>
    public static Reply Let(Task<Reply> other)
    {
        Headless.Until(() => other.IsCompleted);
        return other.Result;
    }

    /// <summary>Travels to a map, whatever has to come before it, and waits until the player stands there.</summary>
    public static MapManager Enter(int mapId = MapIds.Home)
    {
        var map = MapManager.Instance;
        if ((MapType)MapConfig.GetRow(mapId)!.type == MapType.MAZE) Assert.True(Send("maze_init", []));
        else if (MapChapterDataManager.Instance.GetMapInfo(mapId) == null) Assert.True(Send("gm", new() { { "gm", $"open {mapId}" } }));
        MapFileUpdateManager.Instance.LoadMap(mapId, () => map.LoadMap(mapId, 0));
        Headless.Until(() =>
        {
            if (GUIManager.IsShow(LayoutType.ItemExchangeView)) GUIManager.Instance.HideLayout(LayoutType.ItemExchangeView);   // an event is over
            return IsAt(mapId);
        }, 10);
        return map;
    }

    /// <summary>Waits until the player, on the way to a map of their own, stands there and sees it. Before that the curtain takes all taps.</summary>
    public static void Arrive(int mapId) => Headless.Until(() => IsAt(mapId), 60);

    /// <summary>Travels to somebody's island, and waits until the player sees it.</summary>
    public static MapManager Visit(int userId)
    {
        var map = MapManager.Instance;
        map.VisitMap(userId);
        Headless.Until(() => map is { is_current_visit: true, is_loading: false } && map.current_visit_user_id == userId && !SwitchSceneView.IsOpen, 60);
        return map;
    }

    /// <summary>Travels home, and closes what opens there by itself after a new level.</summary>
    public static MapManager EnterInPeace()
    {
        var map = Enter();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LevelUpView) || !InTurn.Instance.IsFirst);
        foreach (var view in (LayoutType[])[LayoutType.LevelUpView, LayoutType.BuyGiftView])
        {
            GUIManager.Instance.HideLayout(view);
            Headless.Step(60);
        }
        return map;
    }

    /// <summary>Until a window has opened and answers taps. One that opens by itself takes them away for a moment.</summary>
    public static void WaitUntilOpen(LayoutType view)
    {
        Headless.Until(() => GUIManager.IsShow(view) && !GUIManager.Instance.LateTaps.Node.Active);
        Headless.Step(30);
    }

    public static T Opened<T>() where T : LayoutBase
    {
        WaitUntilOpen(LayoutType.Of<T>());
        return GUIManager.Live<T>()!;
    }

    /// <summary>Puts a newer version on the server: the game's files, some of them changed.</summary>
    public void Publish(string version, params (string Path, byte[] Bytes)[] changes)
    {
        string folder = Path.Combine(data, "res", version);
        foreach (string file in Directory.GetFiles(content.Value, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(content.Value, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        foreach (var (path, bytes) in changes) File.WriteAllBytes(Path.Combine(folder, path), bytes);
    }

    /// <summary>Drops the session and starts again, as the game does after a log out.</summary>
    public void Restart()
    {
        EventManager.Instance.PostEvent(EventConfig.EVENT_RESTART);
        Headless.Step();
        WaitForLoginView();
    }

    /// <summary>Starts again, and what the client asks from now on can go wrong on the way.</summary>
    internal FaultyLine OverFaultyLine()
    {
        var line = new FaultyLine(Server.ActionUrl);
        Servers = Servers with { url = line.Url };
        Restart();
        return line;
    }

    /// <summary>Moves the view to something on the map and taps the middle of its ground.</summary>
    public static void Tap(BaseGameObjectData thing) => Headless.Tap(LookAt(thing));

    /// <summary>Moves the view to something on the map.</summary>
    /// <returns>the middle of its ground, on the screen</returns>
    public static Vector2 LookAt(BaseGameObjectData thing)
    {
        var middle = thing.mBaseGameObject!.GetBaseWorldPos();
        CameraController.Instance!.MoveCameraTo(middle.X, middle.Y);
        // else it might be the second half of a double tap
        Headless.Advance(2);
        return Camera.Main!.WorldToScreen(new(middle.X, middle.Y));
    }

    /// <summary>The fog of the map is gone, for the player and for the server.</summary>
    public void LiftFog()
    {
        Assert.True(Ask("gm", new() { { "gm", "fog" } }));
        FogManager.Instance.ClearAllFog();
        Headless.Step(10);
    }

    /// <summary>Gives the player items, as a developer would.</summary>
    public void Give(int itemId, int count) => Ask("gm", new() { { "gm", $"give {itemId} {count}" } });

    /// <summary>The player gets items as if animals had given them.</summary>
    public void Collect(int itemId, int count) => Ask("gm", new() { { "gm", $"collect {itemId} {count}" } });

    /// <summary>Gives the player the experience that they lack for a level.</summary>
    public void RiseTo(int level)
    {
        int missing = RoleLevelConfig.GetRow(level)!.exp_sum - PlayerDataManager.Instance.Player!.Exp;
        if (missing > 0) Give(ItemIds.Exp, missing);
        // the window comes once the gift has been seen, and after a story
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LevelUpView) || !InTurn.Instance.IsFirst || StoryDataManager.Instance.IsCurrentStoryPlaying());
    }

    /// <summary>Sends an action and waits for its answer.</summary>
    /// <returns>whether the server did it</returns>
    public bool Ask(string action, Form? form = null, params PendingChange[] pending) => Send(action, form, pending);

    /// <summary>Puts up a building of the home island, finished, on the first free place.</summary>
    public BaseGameObjectData Build(int building)
    {
        var map = MapManager.Instance;
        if (map.GetGameObjectByResoureId(building).Count == 0)
        {
            var place = PlacesFor(building).First();
            Assert.True(Ask("build", new() { { "map_id", 1 }, { "x", place.x }, { "y", place.y }, { "resource_id", building }, { "resource_type", 2 }, { "rotate", 0 } }));
        }
        Assert.True(Ask("gm", new() { { "gm", $"finish {building}" } }));
        Headless.Until(() => map.GetGameObjectByResoureId(building).Exists(static it => it.status == 0));
        return map.GetGameObjectByResoureId(building)[0];
    }

    /// <summary>Where on this map a building could stand.</summary>
    public static IEnumerable<Cell> PlacesFor(int building)
    {
        var (map, row) = (MapManager.Instance, MapBuildingConfig.GetRow(building)!);
        return Enumerable.Range(0, map.GetMapWidth() * map.GetMapHeight()).Select(map.Index2Pos).Where(corner => IsFree(corner, row.size_x, row.size_y));
    }

    /// <summary>Takes a building out of the shop.</summary>
    /// <param name="building">its row</param>
    /// <param name="to">a point of the screen; none = its middle</param>
    public static void DragOut(int building, Vector2? to = null)
    {
        MarketView.Show(building);
        Headless.Until(static () => GUIManager.Live<MarketView>() is { is_open_animate: false });
        var shop = GUIManager.Live<MarketView>()!;
        var cell = Enumerable.Range(0, 60).Select(it => shop.gv_market.GetItemByIndex(it)?.Get<MarketUIItem>()).First(it => it?.building_id == building)!;
        var start = Headless.PointOf(cell.handle.Node);
        Headless.Touch(start);
        Headless.MoveTo(start + new Vector2(400, 0));
        Headless.MoveTo(to ?? Host.ScreenSize / 2);
        Headless.Release();
        Headless.Step(25);
    }

    /// <summary>Lets time pass for both sides.</summary>
    public void Advance(int seconds)
    {
        if (seconds >= Calendar.Day) throw new ArgumentOutOfRangeException(nameof(seconds), "The client would play every frame of it, for minutes. Use Server.Clock.Advance, and ask the server for something.");
        Server.Clock.Advance(seconds);
        Headless.Advance(seconds);
    }

    /// <summary>Lets weeks pass at home until the event is on that opens a map. Others are open.</summary>
    public void WaitForEvent(int mapId)
    {
        int island = MapConfig.GetRow(mapId)!.MainMap;
        if (TimedEventConfig.config.Values.FirstOrDefault(it => it.map_id == island) is not { } timed) return;
        Enter();
        Server.Clock.Advance(Math.Max(0, Calendar.RunOf(timed, Server.Clock.Now).Begins - Server.Clock.Now));
        Ask("refresh_map");
    }

    public void Dispose()
    {
        App.DoCleanUp();
        GUIManager.Instance.UnRegisterLayoutData();
        NoticeDataManager.Instance.OnRpNotice(default);
        Headless.Start(static () => { });
        Table.ClearAll();
        TableHost.ReadFile = _ => null;
        Server.DisposeAsync().AsTask().Wait();
        Directory.Delete(data, true);
    }

    public static void WaitForLoginView() => Headless.Until(static () => StartUp.Instance is { bIsInitOK: true });

    private static bool Send(string action, Form? form, params PendingChange[] pending)
    {
        bool? done = null;
        NetworkManager.Instance.Request(action, form, () => done = true, () => done = false, pending: pending);
        Headless.Until(() => done != null, 100);
        return done!.Value;
    }

    private static bool IsAt(int mapId) =>
        MapManager.Instance is { is_current_visit: false, is_loading: false, CurPlayerGameobject: not null } map && map.CurMapId == mapId && !SwitchSceneView.IsOpen;

    private static bool IsFree(Cell corner, int width, int height)
    {
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                if (MapGridDataManager.Instance.GetGridBlockType(corner.x + x, corner.y + y) != BlockType.None) return false;
        return true;
    }
}
