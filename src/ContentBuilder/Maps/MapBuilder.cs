/*
 * Makes one build step for each map folder and, when it runs, writes the map's scene, its blocked
 * cells and its fog. Drawn things are read first, then the list that adds to them, and only then
 * are gates and groups worked out from the fog. The checks come after that, because they play the
 * map with its locks in place. Mistakes gather in the step's problems, while a missing or
 * unreadable file ends the build of that map.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Turns the drawn maps into the files that the game reads.</summary>
internal static class MapBuilder
{
    /// <summary>
    /// Each blocked letter is a ground letter too. A letter in neither string is reported by Build,
    /// yet counts as not blocked.
    /// </summary>
    private const string Ground = "~s.,:=crpbmw-^q#M", Blocked = "~w^M";

    /// <summary>One step for each folder "maps/N".</summary>
    public static IEnumerable<Step> Steps(Source[] sources)
    {
        var common = Array.FindAll(sources, MapKinds.Needs);
        // The pattern wants exactly three parts, so "maps/letters.txt" makes no map of its own; it
        // comes in through the common sources.
        return sources.Where(it => it.Path.Split('/') is ["maps", _, _]).GroupBy(it => it.Path.Split('/')[1])
            .Select(map => new Step($"map {map.Key}", [.. map, .. common], output => Build(map.Key, map.ToDictionary(it => it.Name + Path.GetExtension(it.Path)), common, output)));
    }

    private static void Build(string id, Dictionary<string, Source> files, Source[] common, StepOutput output)
    {
        var problems = output.Problems;
        try
        {
            Drawing ground = Draw("terrain.txt"), fog = Draw("fog.txt");
            var kinds = new MapKinds(common);
            var things = new MapThings(kinds, problems);
            things.Draw(Draw("objects.txt"));
            things.List(new JsonFile(files["objects.json"].Label, File.ReadAllBytes(files["objects.json"].File), problems.Add));
            things.LockBehindGates(fog);
            if (kinds.Find<RiftMapConfig>(int.Parse(id)) != null) things.GroupByArea(fog);
            foreach (var cell in ground.Cells.Where(cell => !Ground.Contains(ground[cell])))
                ground.Tell(problems, cell, $"there is no ground {ground[cell]}");
            new MapChecks(ground, fog, things, kinds, problems, IsBlocked).Run();

            output.Write($"SavedMap/scene_map_{id}", JsonSerializer.SerializeToUtf8Bytes(Scene(files["settings.json"], int.Parse(id), ground, things)));
            // One byte a cell, row after row, while the fog below has one byte a tile: 8 x 8 cells
            // give 64 bytes here and 4 there.
            output.Write($"SavedMap/block_data_{id}", [.. ground.Cells.Select(cell => (byte)(IsBlocked(ground[cell]) ? 1 : 0))]);
            output.Write($"SavedMap/fog_data_{id}", [.. fog.Cells.Select(tile => (byte)(MapChecks.IsClear(fog[tile]) ? 0 : 2))]);
        }
        catch (KeyNotFoundException missing)
        {
            problems.Add($"content/maps/{id}", 0, missing.Message);
        }

        Drawing Draw(string name)
        {
            try
            {
                return new Drawing(files[name]);
            }
            catch (ContentException mistake)
            {
                problems.Add(files[name].Label, mistake.Line, mistake.Message);
                // Turned into the exception that a missing file raises, so that one catch ends the
                // build for both; the exact line has been told by then.
                throw new KeyNotFoundException($"{name} cannot be read");
            }
        }
    }

    public static bool IsBlocked(char ground) => Blocked.Contains(ground);

    private static JsonObject Scene(Source settings, int id, Drawing ground, MapThings things)
    {
        var scene = JsonNode.Parse(File.ReadAllBytes(settings.File))!.AsObject();
        (scene["width"], scene["height"], scene["scene_id"]) = (ground.Width, ground.Height, id);
        // A JSON node can have only one parent, so the things can go into a scene just once.
        scene["obj_json_data"] = new JsonArray([.. things.All.Select(it => it.Json)]);
        return scene;
    }
}
