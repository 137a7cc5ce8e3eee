using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The sea between the islands: a scene of its own over the map, which waits below.</summary>
public sealed class Island3dRoot : Component
{
    private const string Bundle = "island_3d_root", Asset = "Island3dRoot";
    /// <summary>What only the camera of the sea shows. Boats are touched before all else.</summary>
    private const int SeaLayer = 5, ShipLayer = 6;
    private const int OrderOfUnit = 100, Middle = 5000;

    private static readonly List<HitShape> touched = [];

    public IslandCameraController island3DCamera;
    public Island3dHomeObj home;
    /// <summary>By their ids, from 1.</summary>
    public Island3dIslandObj[] island3DIslandObjs;
    public Island3dShipObj[] shipObjs;
    /// <summary>The course of each boat.</summary>
    public Colour[] ship_colors;

    private static Routine? departure;
    private readonly Listening listening = new();

    /// <summary>The sea, while it is open.</summary>
    public static Island3dRoot? Instance { get; private set; }

    /// <summary>Sails out, unless something on the map must come to its end first.</summary>
    public static void Load()
    {
        if (departure?.Running != true) departure = CoroutineManager.instance!.StartRoutine(SailOut());
    }

    private static IEnumerator SailOut()
    {
        // what is on its way may still change the map
        while (NetworkManager.Instance.IsPosting() && !StoryDataManager.Instance.IsCurrentStoryPlaying()) yield return null;
        if (Instance != null || MapManager.Instance.isBombing) yield break;
        MapManager.Instance.NoticeActorCancelMine();
        SceneSwitcher.PlayFadeIn(static () => ObjectPoolManager.Instance().GetObject(Bundle, Asset, static scene =>
        {
            // without a sea the player stays at home
            SceneSwitcher.PlayFadeOut(null);
            if (scene != null) Open(scene);
        }, false));
    }

    /// <summary>Back to the map.</summary>
    public static void UnLoad() => SceneSwitcher.PlayFadeIn(static () =>
    {
        if (DoCleanUp()) MainMenuView.Show(false);
        SceneSwitcher.PlayFadeOut(null);
    });

    /// <summary>Puts the sea away at once.</summary>
    /// <returns>false when it was not open</returns>
    public static bool DoCleanUp()
    {
        if (Instance is not { } root) return false;
        Instance = null;
        ObjectPoolManager.Instance().ReturnObject(Bundle, Asset, root.Node, false);
        GUIManager.Instance.HideLayout(LayoutType.MainIsland3DView);
        ShowMap(true);
        return true;
    }

    /// <summary>What lies nearer to the player hides what is behind it.</summary>
    public static int OrderAt(float y) => Middle - (int)(y * OrderOfUnit);

    public Island3dIslandObj IslandOf(int island_id) => island3DIslandObjs[island_id - 1];

    public void RefreshIslandInfo()
    {
        foreach (var island in island3DIslandObjs) island.RefreshInfo();
    }

    public void OnClickScene(Vector2 screen_pos)
    {
        var place = island3DCamera._camera.ScreenToWorld(screen_pos);
        HitShape.At(place, ShipLayer, touched);
        if (touched.Count == 0) HitShape.At(place, SeaLayer, touched);
        var target = touched.Count == 0 ? null : touched[0].Node.InParents<Island3dBaseObj>();
        if (target is Island3dSeaObj sea) sea.clickPos = place;
        target?.OnClick();
    }

    protected override void OnStart()
    {
        Node.SetLayer(SeaLayer);
        foreach (var (i, ship) in shipObjs.Index())
        {
            ship.ship_index = i;
            ship.waypoints.Colour = ship_colors[i];
            ship.boat.SetLayer(ShipLayer);
        }
        foreach (var island in island3DIslandObjs) island.Chart(shipObjs.Select(static it => it.Node.Position));
        foreach (var thing in (Island3dBaseObj[])[home, .. island3DIslandObjs]) thing.Node.InChildren<SpriteRenderer>()!.SortingOrder = OrderAt(thing.Node.Position.Y);
    }

    protected override void OnUpdate()
    {
        foreach (var ship in shipObjs) ship.UpdatePerFrame();
    }

    protected override void OnDisable() => Clear();

    private static void Open(Node scene)
    {
        scene.SetParent(Node.Root, false);
        Instance = scene.Get<Island3dRoot>()!;
        Instance.Init();
        ShowMap(false);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        GUIManager.Instance.ShowLayout(LayoutType.MainIsland3DView);
    }

    private static void ShowMap(bool shown)
    {
        CameraController.Instance?.Show(shown);
        MapCameraController.instance?.Enabled = shown;
        GUIManager.Instance.HUDController.MapSigns.Active = shown;
    }

    private void Init()
    {
        listening.To(EventConfig.ISLAND_INFO_UPDATE, _ => RefreshIslandInfo());
        listening.To(EventConfig.ACADEMY_INFO_UPDATE, _ => RefreshIslandInfo());
        // a new level opens islands
        listening.To(EventConfig.PLAYER_INFO_UPDATE, _ => RefreshIslandInfo());
        listening.To(EventConfig.EVENT_CAMERA_MOVE, _ => FollowMap());
        listening.To(EventConfig.CLEARMAP, static _ => DoCleanUp());
        island3DCamera.Arrive(home.Node.Position);
        RefreshIslandInfo();
        foreach (var ship in shipObjs) ship.Init();
    }

    private void Clear()
    {
        listening.Stop();
        foreach (var ship in shipObjs) ship.Clear();
    }

    /// <summary>Whoever shows the player something on the map leads there.</summary>
    private void FollowMap()
    {
        listening.Stop();
        UnLoad();
    }
}
