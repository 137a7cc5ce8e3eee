using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The buttons around the main menu: those of each place come and go together.</summary>
public sealed class MenuButtons : Component
{
    private const float SlideSeconds = 0.15f, SlideStep = 0.0334f, SinkDelay = 0.1334f;

    private static readonly (MenuButtonAttribute Mark, Type Type)[] marked =
        [.. Marked.Types<MenuButtonAttribute>().OrderBy(static it => it.Mark.Order).ThenBy(static it => it.Mark.Name, StringComparer.Ordinal)];

    /// <summary>Where they come from, by place.</summary>
    private static readonly Vector2[] outside = [new(0, -350), new(0, -350), new(-350, 0), new(350, 0), new(0, 350)];

    /// <summary>By place.</summary>
    public Node[] places;

    private readonly List<(MenuButton Button, Node Face, Vector2 Outside)> all = [];
    private int counted_at;

    /// <summary>Seconds until the last one is gone.</summary>
    public static float CloseSeconds => SinkDelay + SlideSeconds;

    public IEnumerable<MenuButton> All => all.Select(static it => it.Button);

    public void Refresh()
    {
        foreach (var (button, _, _) in all) button.Refresh();
    }

    /// <summary>One after the other comes in.</summary>
    public void Open()
    {
        float delay = 0;
        foreach (var (button, face, from) in all)
        {
            Tween.Kill(face);
            face.Rect!.Anchored = from;
            Tween.Anchored(face, Vector2.Zero, SlideSeconds).Delay(delay);
            if (button.Node.ActiveInTree) delay += SlideStep;
        }
    }

    /// <summary>They leave together.</summary>
    public void Close()
    {
        foreach (var (_, face, to) in all)
        {
            Tween.Kill(face);
            Tween.Anchored(face, to, SlideSeconds).Delay(SinkDelay);
        }
    }

    protected override void OnCreate()
    {
        foreach (var (mark, type) in marked) all.Add(Build(mark, type));
    }

    protected override void OnUpdate()
    {
        int now = TimeManager.Instance.GetServerTime();
        if (counted_at == now) return;
        counted_at = now;
        foreach (var (button, _, _) in all) button.CountDown();
    }

    private (MenuButton, Node, Vector2) Build(MenuButtonAttribute mark, Type type)
    {
        int place = (int)mark.Place;
        var node = Assets.FindTemplate(mark.Layout ?? nameof(MenuButton))!.Build(places[place]);
        node.Name = mark.Name;
        // a row begins at the left: the one in the right corner is its last
        if (mark.Place == MenuPlace.LowerRight) node.SiblingIndex = 0;
        if (mark.Icon != "") node.Find("face/icon")!.Get<Image>()!.Sprite = Assets.Load<Sprite>(mark.Icon);
        var button = node.Get<MenuButton>() ?? (MenuButton)node.Add((Component)Activator.CreateInstance(type)!);
        return (button, node.Find("face")!, outside[place]);
    }
}
