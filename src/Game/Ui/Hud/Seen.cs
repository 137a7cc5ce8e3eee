namespace QuayMeadow.Game;

/// <summary>Who makes room for whom: each for those before it.</summary>
public enum SeenAs { Thing, Arrow, Person, Words }

/// <summary>Something on the screen that the player has to see. What speaks or points stands beside it: see <see cref="ScreenRoom"/>.</summary>
public sealed class Seen : Component
{
    // by their roles, and among equals the newest last: each makes room for all before it
    private static readonly List<Seen> all = [];

    public SeenAs role;

    /// <summary>Something on the map that it is about, and that has to be seen with it.</summary>
    [Unbound] public BaseGameObject? about;

    private LayoutBase? view;

    /// <summary>Adds the areas of the canvas that have to stay free.</summary>
    /// <param name="areas">the list</param>
    /// <param name="who">for whom; null = for what stands on the map, which makes room for things alone</param>
    internal static void Collect(List<RectF> areas, Seen? who)
    {
        foreach (var it in all)
        {
            if (it == who || who == null && it.role != SeenAs.Thing) break;
            if (it.view is { IsClosing: true }) continue;
            areas.Add(ScreenRoom.AreaOf(it.Node));
            if (it.about.Alive()) areas.Add(it.about.GetUIArea());
        }
        // an arrow touches what it is about
        if (who is { role: not SeenAs.Arrow, about: { } subject } && subject.Alive()) areas.Add(subject.GetUIArea());
    }

    protected override void OnEnable()
    {
        view = Node.InParents<LayoutBase>();
        int place = all.FindIndex(it => it.role > role);
        all.Insert(place < 0 ? all.Count : place, this);
    }

    protected override void OnDisable() => all.Remove(this);
}
