using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>Taps all that can be tapped, what was tapped least first: windows, the main menu, bubbles, buildings. The same seed taps the same.</summary>
/// <param name="game">what it plays</param>
/// <param name="seed">of its choices</param>
/// <param name="tap">how it taps a point of the screen; by itself once</param>
internal sealed class RestlessPlayer(GameFixture game, int seed, Action<Vector2>? tap = null)
{
    private const int Remembered = 8;

    private readonly Random random = new(seed);
    private readonly Dictionary<string, int> tapped = [];
    private readonly Queue<string> lately = [];

    /// <summary>What it has done last, for whoever wonders how an error came.</summary>
    public string Lately => string.Join(" > ", lately);

    /// <summary>How many different things it has tapped.</summary>
    public int Found => tapped.Count;
    public string All => string.Join("\n", tapped.OrderByDescending(static it => it.Value).Select(static it => $"{it.Value} {it.Key}"));

    private static IEnumerable<LayoutBase> Windows =>
        from type in Enum.GetValues<LayoutType>()
        where type != LayoutType.MainMenuView && GUIManager.IsShow(type)
        select GUIManager.Instance.GetLayoutData(type)!.LayoutIntance();

    public void Act()
    {
        if (GUIManager.IsShow(LayoutType.LoginView)) ComeBack();
        var top = Windows.MaxBy(static it => GUIManager.Instance.GetMaxChildrenPanelDepth(it.Node));
        List<EventListener> there = [];
        (top?.Node ?? Node.Root).InChildren(there);
        var choices = there.Where(CanBeTapped).Select(it => (Name: NameOf(it.Node), Tap: (Action)(() => Tap(Headless.PointOf(it.Node))))).ToList();
        if (top == null)
            choices.AddRange(MapManager.Instance.DictSceneObjData.Values.Where(static it => it.mBaseGameObject != null).DistinctBy(static it => (it.type, it.resource_id))
                .Select(it => ($"{it.type} {it.resource_id}", (Action)(() => Tap(GameFixture.LookAt(it))))));
        else choices.Add(($"{top.type} back", Headless.Back));
        if (StoryDataManager.Instance.IsCurrentStoryPlaying()) choices = [("story", () => Tap(Host.ScreenSize / 2))];
        if (choices.Count == 0 || GUIManager.IsShow(LayoutType.SwitchSceneView))
        {
            Headless.Advance(1);
            return;
        }
        var choice = choices.MinBy(it => tapped.GetValueOrDefault(it.Name) + random.NextDouble());
        tapped[choice.Name] = tapped.GetValueOrDefault(choice.Name) + 1;
        lately.Enqueue(choice.Name);
        if (lately.Count > Remembered) lately.Dequeue();
        choice.Tap();
        Headless.Step(20);
    }

    /// <summary>Hears stories to their end, and goes back until nothing is open.</summary>
    /// <returns>the windows that stay</returns>
    public IEnumerable<LayoutType> CloseAll()
    {
        for (int i = 0; i < 60 && Windows.Any(); i++)
        {
            if (StoryDataManager.Instance.IsCurrentStoryPlaying() || GUIManager.IsShow(LayoutType.LoginView)) Act();
            else Headless.Back();
            Headless.Step(60);
        }
        return Windows.Select(static it => it.type);
    }

    private void Tap(Vector2 point) => (tap ?? Headless.Tap)(point);

    private static bool CanBeTapped(EventListener it) => it.onClick != null && it.Node is { ActiveInTree: true, Rect: not null } && IsOnScreen(it.Node);

    private static bool IsOnScreen(Node node)
    {
        try
        {
            var point = Headless.PointOf(node);
            return point.X > 0 && point.Y > 0 && point.X < Host.ScreenSize.X && point.Y < Host.ScreenSize.Y;
        }
        catch (InvalidOperationException)
        {
            return false;    // no camera looks there
        }
    }

    private static string NameOf(Node node) => string.Join('/', node.ToString().Split('/').TakeLast(3));

    /// <summary>It has found the way out.</summary>
    private void ComeBack()
    {
        GameFixture.WaitForLoginView();
        game.Login();
        GameFixture.Enter();
    }
}
