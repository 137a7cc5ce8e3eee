/*
 * Runs a game server inside the benchmark process, points the client at it and logs in, so that
 * frames of the real home island can be measured. Build prepares the client and opens the start
 * scene, but the login has to wait; the IsReady getter does it as it is polled before each frame.
 * The getter also takes the two time stamps from which Notes works out the entering time. Derived
 * scenes can wait for base.IsReady and then add buildings with Put.
 */
using System.Diagnostics;
using QuayMeadow.ContentBuilder;
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.Benchmark;

/// <summary>The home island as a new player sees it, with its server in this process.</summary>
internal class HomeIsland : FixedScene
{
    private readonly string data = Directory.CreateTempSubdirectory("island").FullName;
    private bool isLoggedIn;
    private long sailed, landed;

    public override string Name => "home island, nothing happens";

    /// <summary>The player owns plenty and hears no stories.</summary>
    protected virtual bool IsIntroduced => false;

    public override string Notes => $"entered in {Stopwatch.GetElapsedTime(sailed, landed).TotalMilliseconds:F0} ms";

    public override bool IsReady
    {
        get
        {
            // The getter is polled again and again, so the flag lets the login happen once, and
            // not before StartUp reports that it is initialised.
            if (!isLoggedIn && StartUp.Instance is { bIsInitOK: true })
            {
                isLoggedIn = true;
                StoryDataManager.Instance.is_skip_fte = IsIntroduced;
                ArrivalOffers.Instance.IsQuiet = true;
                NetworkManager.Instance.Login("ANDROID_TAVRO", "benchmark", "", "");
            }
            // Zero means not seen yet, so each stamp keeps the first poll that found its condition
            // true.
            if (sailed == 0 && MapManager.Instance.CurMapId > 0) sailed = Stopwatch.GetTimestamp();
            if (landed == 0 && MapManager.Instance.CurPlayerGameobject != null) landed = Stopwatch.GetTimestamp();
            return Milestones.IsReached(Milestones.Island);
        }
    }

    public override void Build(Node root)
    {
        string content = Checkout.BuildContent();
        // Blocks until the server is up, because its addresses and ports are needed below.
        var server = GameServer.Start(new() { Data = data, Content = content, Developer = true, Plenty = IsIntroduced }).Result;
        FileManager.Use(content, data);
        Prefs.Open(null);
        Prefs.SetInt("QM_CHECK_USER_AGREEMENT", 1);
        StartUp.FindServers = () => Task.FromResult(SourceUrlConfig.Of(new()
        {
            url = server.ActionUrl, notice = server.NoticeUrl, chat_socket_url = server.ActionUrl, game_socket_port = server.GamePort, chat_socket_port = server.ChatPort,
        }, new()));
        StartScene.Build();
    }

    /// <summary>A finished building, also where others stand or the fog still lies.</summary>
    protected static BaseGameObjectData Put(int building, Cell at)
    {
        var map = MapManager.Instance;
        var put = new BaseGameObjectData { id = map.GetUniqueID(), type = OBJECT_TYPE.BUILD, resource_id = building, logic_pos = at };
        map.CreateMapGameObject(put, static it => it?.SetLogicPosition(it.GetLogicPosition(), updateRegister: true, updateFog: true));
        // Relies on CreateMapGameObject having set mBaseGameObject by the time it returns.
        put.mBaseGameObject!.SetModelName(put.GetResName(), null, force_load: true);
        return put;
    }
}
