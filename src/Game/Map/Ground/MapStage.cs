namespace QuayMeadow.Game;

/// <summary>The part of the scene that a map takes: its ground, the marks for placing, and all that features hang below it.</summary>
internal sealed class MapStage
{
    private readonly MapBgObj ground;

    public MapStage(int scene_id)
    {
        Root = new Node("MapRootObj", Node.Root);
        Root.Add<KeepsPictures>();
        ground = new Node("MapBgObject", Root).Add<MapBgObj>();
        ground.Init(scene_id);
        PlacingMarks = new Node("MapGridRendererObject", Root);
        Outline = AddOutline("SelectObjGridRenderer");
        Room = AddOutline("RoomOutline");
    }

    public Node Root { get; }

    /// <summary>What marks the ground while something is being placed.</summary>
    public Node PlacingMarks { get; }
    public SelectObjGridRenderer Outline { get; }

    /// <summary>Where there would be room.</summary>
    public SelectObjGridRenderer Room { get; }

    public void Clear()
    {
        ground.Clear();
        Outline.Clear();
        Root.Destroy();
    }

    private SelectObjGridRenderer AddOutline(string name)
    {
        var outline = new Node(name, PlacingMarks).Add<SelectObjGridRenderer>();
        outline.Init();
        return outline;
    }
}
