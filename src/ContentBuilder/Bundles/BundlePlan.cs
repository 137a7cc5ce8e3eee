/*
 * Sorts the content's sources into bundles and turns each bundle into one build step. The
 * constructor groups the sources once; Names derives the sorted bundle names from these groups,
 * and both Steps and ManifestText follow it. Steps yields lazily, and a bundle is packed and
 * zipped only when its step's lambda runs. The last step writes the manifest, worked out from the
 * references in the XML files and from the terrains.
 */
using System.Text;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Which files go into which bundle, and which bundles need which others.</summary>
internal sealed class BundlePlan
{
    /// <summary>The bundle that tells the dependencies of all others.</summary>
    private const string manifestBundle = "assets", manifestAsset = "AssetBundleManifest";

    private const string soundBundle = "sound", meshBundle = "mesh";

    /// <summary>Folders of which much is on the screen at once, where many small textures would take longer to draw.</summary>
    private static readonly string[] seenTogether = ["ui", "nature", "mere", "quarry"];

    private readonly Dictionary<string, Source[]> drawings;
    private readonly ILookup<string, AssetFile> files;
    private readonly Source[] scores, terrains, meshes;

    public BundlePlan(IReadOnlyList<Source> sources, IEnumerable<AssetFile> files)
    {
        drawings = sources.Where(IsDrawing).GroupBy(BundleOf).ToDictionary(it => it.Key, it => it.ToArray());
        // XML files that lie in no folder go into no bundle.
        this.files = files.Where(it => it.Source.Path.Contains('/')).ToLookup(it => it.Bundle);
        scores = [.. sources.Where(it => it.IsIn("sounds") && it.Path.EndsWith(".score"))];
        meshes = [.. sources.Where(IsMesh)];
        terrains = [.. sources.Where(GroundBuilder.IsTerrain)];
    }

    /// <summary>
    /// Three parts are the least: art/UI/coin.svg goes into the bundle ui, while art/coin.svg is no
    /// drawing. BundleOf relies on this when it takes the second part.
    /// </summary>
    public static bool IsDrawing(Source source) => source.Path.EndsWith(".svg") && source.Path.Split('/') is ["art", _, _, ..];

    public static bool IsMesh(Source source) => source.IsIn("meshes") && source.Path.EndsWith(".obj");

    /// <summary>The pictures of a folder go together, whatever folders are below it.</summary>
    public static string BundleOf(Source drawing) => drawing.Path.Split('/')[1].ToLowerInvariant();

    /// <summary>
    /// Terrains add no name here, so ground only joins a bundle that exists for another reason.
    /// </summary>
    private IEnumerable<string> Names =>
        drawings.Keys.Union(files.Select(it => it.Key)).Union(scores.Select(_ => soundBundle)).Union(meshes.Select(_ => meshBundle)).Order(StringComparer.Ordinal);

    /// <summary>One step for each bundle, and the manifest.</summary>
    public IEnumerable<Step> Steps()
    {
        foreach (string name in Names)
        {
            var pictures = drawings.GetValueOrDefault(name, []);
            var sounds = name == soundBundle ? scores : [];
            var solids = name == meshBundle ? meshes : [];
            var ground = GroundBuilder.SourcesOf(name, terrains);
            // The list holds the sources that the lambda packs, so a new kind of asset belongs in
            // both.
            yield return new Step("bundle " + name, [.. pictures, .. sounds, .. solids, .. ground, .. files[name].Select(it => it.Source)], output =>
            {
                var bundle = new BundleWriter();
                // Without the check, a bundle that has no pictures would still get an empty
                // picture list. Folders outside seenTogether get shared pages of at most 1024
                // pixels a side instead of 2048.
                if (pictures.Length > 0) Atlas.Add(bundle, pictures, fewSeen: !seenTogether.Contains(name), output.Problems);
                SoundBuilder.Add(bundle, sounds, output.Problems);
                GroundBuilder.Add(bundle, ground, output.Problems);
                foreach (var solid in solids) bundle.Add("mesh", solid.Name, File.ReadAllText(solid.File));
                // The first asset of a kind and name stays, later ones are reported. A layout and
                // a model clash too, as both are of the kind template.
                foreach (var file in files[name])
                    if (!bundle.Add(file.Kind, file.Name, file.Text))
                        output.Problems.Add(file.Source.Label, 1, $"the bundle {name} has another {file.Kind} of this name");
                Write(output, name, bundle);
            });
        }
        string manifest = ManifestText();
        yield return new Step("bundle " + manifestBundle, [], output =>
        {
            var bundle = new BundleWriter();
            bundle.Add("manifest", manifestAsset, manifest);
            Write(output, manifestBundle, bundle);
        }, Also: manifest);
    }

    private static void Write(StepOutput output, string name, BundleWriter bundle) => output.Write(FileList.Bundles + name, bundle.ToZip());

    private string ManifestText()
    {
        // A value such as 3/4 also reads as a reference, so the filter drops names that are no
        // bundle of drawings or XML files, nor the mesh bundle.
        var direct = Names.ToDictionary(it => it, it => files[it].SelectMany(file => file.References).Select(found => found.Bundle)
            .Concat(GroundBuilder.SourcesOf(it, terrains).Length > 0 ? [GroundBuilder.Pictures] : [])
            .Where(found => found != it && (drawings.ContainsKey(found) || files.Contains(found) || found == meshBundle)).Distinct().Order(StringComparer.Ordinal).ToArray());
        var text = new StringBuilder();
        foreach (string name in Names)
        {
            var all = new List<string>();
            Collect(name, all);
            text.AppendJoin(' ', [name, .. all.Where(it => it != name)]).Append('\n');
        }
        return text.ToString();

        // Notes a bundle before following it, so circles end: if a needs b and b needs a, the list
        // for a becomes b, a. The caller then drops a itself and writes "a b".
        void Collect(string name, List<string> all)
        {
            foreach (string needed in direct[name])
            {
                if (all.Contains(needed)) continue;
                all.Add(needed);
                Collect(needed, all);
            }
        }
    }
}
