
namespace QuayMeadow.ContentBuilder;

/// <summary>Adds to the bundle "bg_sceneN" the ground that "maps/N/terrain.txt" draws.</summary>
internal static class GroundBuilder
{
    /// <summary>The bundle that every ground takes its pictures from.</summary>
    public const string Pictures = "ground";

    private const string Bundle = "bg_scene";

    /// <summary>The files that the ground in this bundle is made of.</summary>
    public static Source[] SourcesOf(string bundle, Source[] terrains) =>
        bundle.StartsWith(Bundle) ? Array.FindAll(terrains, it => it.Path.Split('/')[1] == bundle[Bundle.Length..]) : [];

    public static bool IsTerrain(Source source) => source.Path.Split('/') is ["maps", _, "terrain.txt" or "terrain.json"];

    public static void Add(BundleWriter bundle, Source[] sources, Problems problems)
    {
        if (Array.Find(sources, it => it.Path.EndsWith(".txt")) is not { } drawing) return;
        try
        {
            var terrain = new Drawing(drawing);
            var ground = new GroundPainter(terrain, GroundColours.Read(Array.Find(sources, it => it.Path.EndsWith(".json")), problems));
            bundle.Add("bytes", "ground", Write(ground, new GroundLitter(terrain, ground)));
        }
        catch (ContentException mistake)
        {
            problems.Add(drawing.Label, mistake.Line, mistake.Message);
        }
    }

    private static byte[] Write(GroundPainter ground, GroundLitter litter)
    {
        using var memory = new MemoryStream();
        using var writer = new BinaryWriter(memory);
        writer.Write(ground.Shores.Count);
        foreach (var shore in ground.Shores)
        {
            // to tell land from sea, every third corner is enough
            var corners = shore.Where((_, i) => i % 3 == 0).Select(GroundLayer.World).ToArray();
            writer.Write(corners.Length);
            foreach (var corner in corners)
            {
                writer.Write(corner.X);
                writer.Write(corner.Y);
            }
        }
        writer.Write(ground.Layers.Count);
        foreach (var layer in ground.Layers) layer.Write(writer);
        litter.Write(writer);
        return memory.ToArray();
    }
}
