using System.Globalization;
using System.IO.Compression;
using System.Xml.Linq;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The fog that stories lift to show what lies far away: the places that the steps of a map's stories name.</summary>
internal static class StoryFog
{
    private const string Bundle = FileList.Bundles + "story_config", Step = "CheckFogUnlockTrigger";

    /// <returns>The tiles of each map.</returns>
    public static ILookup<int, Cell> Read(Func<string, byte[]?> readFile, IEnumerable<StoryConfig> stories)
    {
        if (readFile(Bundle) is not { } bytes)
            return Array.Empty<int>().ToLookup(it => it, _ => default(Cell));
        using var bundle = new ZipArchive(new MemoryStream(bytes));
        return stories.SelectMany(story => PlacesIn(bundle, story.res_name).Select(place => (story.map_id, place.FogTile))).ToLookup(it => it.map_id, it => it.FogTile);
    }

    private static List<Cell> PlacesIn(ZipArchive bundle, string story)
    {
        if (bundle.GetEntry("template/" + story) is not { } entry)
            return [];
        using var text = entry.Open();
        // a step with an object lifts the fog from there, as far as clearing it does
        return [.. XDocument.Load(text).Descendants(Step).Where(step => Number((string?)step.Attribute("ID") ?? "") < 1).Select(step => PlaceOf(step))];
    }

    private static Cell PlaceOf(XElement step) => ((string?)step.Attribute("unlock_pos"))?.Split(',') is [var x, var y] ? new(Number(x), Number(y)) : default;

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
