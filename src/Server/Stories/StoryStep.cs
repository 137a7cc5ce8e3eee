using System.Globalization;
using System.IO.Compression;
using System.Xml.Linq;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A step of a story that changes something on the server: only what it names is done.</summary>
internal sealed class StoryStep(StoryConfig story, XElement parameters)
{
    private const string Bundle = FileList.Bundles + "story_config", FogUnlock = "CheckFogUnlockTrigger", MapSwitch = "SwitchMapTrigger", Wish = "NPCSubmitItemTrigger";

    public StoryConfig Story => story;

    /// <summary>The tile whose fog it lifts; null for all other steps.</summary>
    public Cell? Fog => Is(FogUnlock) && Object == 0 ? Place("unlock_pos").FogTile : null;

    /// <summary>What it clears out of the way, with the fog around it; 0 for all other steps.</summary>
    public int Object => Is(FogUnlock) ? Math.Max(0, Number("ID")) : 0;

    /// <summary>Whom it has lead on a map.</summary>
    public (int MapId, string Actors) Leads => Is(MapSwitch) ? (Number("mapID"), $"{Number("actorID")}") : default;

    /// <summary>Who waits for goods from then on; 0 for all other steps.</summary>
    public int Asks => Is(Wish) ? Number("npc_id") : 0;

    public static StoryStep[] ReadAll(Func<string, byte[]?> readFile, IEnumerable<StoryConfig> stories)
    {
        if (readFile(Bundle) is not { } bytes)
            return [];
        using var bundle = new ZipArchive(new MemoryStream(bytes));
        return [.. stories.SelectMany(story => Read(bundle, story))];
    }

    private static List<StoryStep> Read(ZipArchive bundle, StoryConfig story)
    {
        if (bundle.GetEntry("template/" + story.res_name) is not { } entry)
            return [];
        using var text = entry.Open();
        return [.. XDocument.Load(text).Descendants().Select(it => new StoryStep(story, it)).Where(it => it.Is(FogUnlock) || it.Is(MapSwitch) || it.Is(Wish))];
    }

    private bool Is(string kind) => parameters.Name.LocalName == kind;

    private Cell Place(string name) => Cell.TryParse((string?)parameters.Attribute(name), CultureInfo.InvariantCulture, out var cell) ? cell : default;

    private int Number(string name) => int.TryParse((string?)parameters.Attribute(name), CultureInfo.InvariantCulture, out var number) ? number : 0;
}
