/*
 * Lays a night scene over the island and outlines what its lights reach. OnStart builds the scene,
 * pairs each light with a line in fans or lamps and wires the buttons; OnUpdate then redraws the
 * lines from the lights' present state. Trials speak through Notes, and Note gathers their words
 * in one label. OnDestroy takes back what outlasts the page: the event handler, the brightness,
 * the scene and the mill's scale.
 */
using System.Numerics;
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Gallery.Test;
using QuayMeadow.Shared;

namespace QuayMeadow.Gallery;

/// <summary>Night over the island: each light has a line around what it reaches. Beside it are small trials that nothing else needs.</summary>
public sealed class WorkbenchPage : Component
{
    private const float Night = 0.3f;
    private const int Order = 30000, Corners = 48, SweetHouse = 24002;

    private static readonly Colour beam = new(1, 0.9f, 0.6f), lamp = new(0.6f, 0.9f, 1, 0.6f);
    private static readonly string[] goods = ["gold", "gem", "energy"];

    private readonly List<(FanLight Light, GridRenderer Line)> fans = [];
    private readonly List<(PointLightComponent Light, CircleRenderer Line)> lamps = [];
    private readonly List<(string Text, int Count)> notes = [];

    /// <summary>Each button that has the name of a trial begins and ends it.</summary>
    public Node trials, buttons;
    public Label told;
    public TestSkeletonSlot figure;

    private Node scene = null!, mill = null!;

    protected override void OnStart()
    {
        scene = Pages.Load("Night").Build(Node.Root);
        // the lighthouse takes its place; the next page looks for it before this one is gone
        mill = Node.FindActive(Island.Mill)!;
        // A scale of zero hides the mill but leaves its node active, so FindActive can still find
        // it.
        mill.Scale = default;
        Island.Place("b20151", new(-5.4f, -1.2f), 12000, scene);
        LightMask.instance!.SetBgBrightness(Night, is_fade: true);
        // TestPolygonMesh and MapResourceGridHelper have no code of their own; they mark the nodes
        // under which the page draws.
        DrawKite(scene.InChildren<TestPolygonMesh>()!.Node);
        Surround(scene.InChildren<MapResourceGridHelper>()!.Node);

        Notes.Said += Note;
        // A button without a trial of its name is passed over here; the ones below get their own
        // action.
        for (int i = 0; i < buttons.ChildCount; i++)
            if (trials.Find(buttons.Child(i).Name) is { } trial) On(trial.Name, () => trial.Active = !trial.Active);
        // IndexOf gives -1 for an unknown attachment, so the first tap picks gold; after energy, 3
        // % 3 leads back to gold. Setting the field is enough, since TestSkeletonSlot compares it
        // on each update.
        On("dress", () => figure.attachment = goods[(Array.IndexOf(goods, figure.attachment) + 1) % goods.Length]);
        On("extra", static () => AdsGiftView.ShowAda(AdsUIType.Power, static () => Notes.Say("One more")));
        On("sweets", static () => AdsGiftView.ShowCandyHouse(SweetHouse, static () => Notes.Say("The wheel turns")));
        int until = TimeManager.Instance.GetServerTime() + GlobalConfig.Number("ads_exist_time");
        AdsDataManager.Instance.RefreshADSInfo(new() { Id = 1, AdType = (int)AdsUIType.Power, GlobalAdStatus = (int)AdsStatusType.Activate, Expiration = until });
        MapBuildingManager.Instance.RpCandyDatas(new() { CandyDatas = { new() { ItemId = SweetHouse, EndTime = until } } });
    }

    protected override void OnUpdate()
    {
        foreach (var (light, line) in fans) line.SetVertices(EdgeOf(light), beam, Order);
        foreach (var (light, line) in lamps) line.SetCircle(light.Node.Position, light.point_light_radius * LightMask.UNIT, Corners);
    }

    protected override void OnDestroy()
    {
        // Said is static: without this it would hold on to the page and go on calling Note.
        Notes.Said -= Note;
        LightMask.instance?.SetBgBrightness(1, is_fade: false);
        scene.Destroy();
        mill.Scale = Vector2.One;
    }

    private static List<Vector3> EdgeOf(FanLight light)
    {
        var (lens, way, half) = (light.Node.Position, light.Way, float.DegreesToRadians(light.angle / 2));
        // The steps 0 to 48 become factors from -1 to 1, so the rotation sweeps from -half to
        // half. With an angle of 60, step 0 stands at -30 degrees, 24 at 0 and 48 at 30. The
        // length of way sets the reach, and the lens at both ends closes the outline.
        return [lens, .. Enumerable.Range(0, Corners + 1).Select(it => lens + new Vector3(Vector2.Transform(way, Matrix3x2.CreateRotation(half * (it * 2f / Corners - 1))), 0)), lens];
    }

    private static void DrawKite(Node at)
    {
        var mesh = at.Add<MeshRenderer>();
        mesh.SortingOrder = Order;
        // Both triangles share the edge from corner 0 to corner 2, the kite's long axis. Colours
        // go by corner, in the same order.
        mesh.Set([new(0, -1.2f), new(0.6f, 0.2f), new(0, 0.8f), new(-0.6f, 0.2f)], [0, 1, 2, 0, 2, 3], [lamp, beam, lamp, beam]);
    }

    private void Surround(Node lines)
    {
        List<FanLight> shining = [];
        scene.InChildren(shining);
        // Each fan needs a node of its own: GridRenderer takes the LineRenderer of its node, so
        // two on one node would share a line.
        fans.AddRange(shining.Select(it => (it, new Node("fan", lines).Add<GridRenderer>())));
        List<PointLightComponent> glowing = [];
        scene.InChildren(glowing);
        foreach (var light in glowing)
        {
            var line = new Node("lamp", lines).Add<CircleRenderer>();
            // Init has to come first, as it fetches the LineRenderer that SetColor writes to. The
            // colour is set just once, because SetCircle leaves it alone.
            line.Init(MaterialManager.Instance.model_normal!);
            line.SetColor(lamp);
            lamps.Add((light, line));
        }
    }

    private void On(string button, Action tapped) => EventListener.Get(buttons.Find(button)!).onClick = _ => tapped();

    /// <summary>What is said again and again stands there once.</summary>
    private void Note(string text)
    {
        // The text is the key. A repeated one keeps its place and gains a count, as in "One more
        // (2)".
        int known = notes.FindIndex(it => it.Text == text);
        if (known < 0) notes.Add((text, 1));
        else notes[known] = (text, notes[known].Count + 1);
        told.Text = string.Join('\n', notes.Select(static it => Markup.Plain(it.Count == 1 ? it.Text : $"{it.Text} ({it.Count})")));
    }
}
