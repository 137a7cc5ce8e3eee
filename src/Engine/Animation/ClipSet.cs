namespace QuayMeadow.Engine;

/// <summary>The clips that play on the same nodes, and all the places that they change between them. Shared by all copies.</summary>
internal sealed class ClipSet
{
    public readonly record struct Place(string Node, NodeValue Value);

    private readonly List<Place> places = [];
    private readonly int[][] changed;

    public ClipSet(IReadOnlyList<Clip> clips)
    {
        Clips = clips;
        changed = [.. clips.Select(clip => clip.Tracks.Select(Index).ToArray())];
    }

    public IReadOnlyList<Clip> Clips { get; }
    public IReadOnlyList<Place> Places => places;

    public bool Loops(int clip) => clip >= 0 && Clips[clip].Loop;

    /// <summary>For each track of a clip, the index of its place.</summary>
    public ReadOnlySpan<int> Changed(int clip) => clip < 0 ? [] : changed[clip];

    private int Index(Track track)
    {
        track.Load();
        var place = new Place(track.Node, track.Value);
        if (!places.Contains(place)) places.Add(place);
        return places.IndexOf(place);
    }
}
