using System.IO.Compression;
using System.Xml;

namespace QuayMeadow.Engine;

/// <summary>An open file of named assets. Each is read when it is first asked for, and shared from then on.</summary>
public sealed class Bundle
{
    private static readonly Dictionary<string, Bundle> open = [];

    /// <summary>Turns an asset's file into the object that is asked for, by its type; all other types are records.</summary>
    private static readonly Dictionary<Type, (string Kind, Func<byte[], string, object> Read)> kinds = new()
    {
        [typeof(byte[])] = ("bytes", static (bytes, _) => bytes),
        [typeof(AudioClip)] = ("sound", static (bytes, path) => new AudioClip(Path.GetFileName(path), bytes)),
        [typeof(Template)] = ("template", static (bytes, path) => new Template(Text(bytes), path)),
        [typeof(Clip)] = ("clip", static (bytes, path) => Clip.Parse(Text(bytes), path)),
        [typeof(Mesh)] = ("mesh", static (bytes, path) => Mesh.Parse(Text(bytes), path)),
        [typeof(Material)] = ("material", static (bytes, path) => BundleRecord.ReadMaterial(Text(bytes), path, LogProblem)),
        [typeof(BundleManifest)] = ("manifest", static (bytes, _) => new BundleManifest(Text(bytes))),
    };

    private readonly string path;
    private readonly BundleFile file;
    private readonly ZipArchive zip;
    private readonly BundlePictures pictures;
    private readonly Dictionary<(Type, string), object?> loaded = [];

    private Bundle(string path)
    {
        Name = Path.GetFileName(path);
        this.path = path;
        file = new BundleFile(path);
        zip = file.Open();
        using var list = zip.GetEntry("pictures/list")?.Open();
        pictures = new BundlePictures(Name, list, OpenPixels);
    }

    public string Name { get; }

    /// <summary>A file that is open already is shared. Null, with the reason logged, when it is missing or damaged.</summary>
    public static Bundle? Open(string path) =>
        open.GetValueOrDefault(Path.GetFileName(path)) is { } same && same.path == path ? same : Use(Read(path));

    /// <summary>Reads the file on another thread.</summary>
    public static BundleOpening OpenAsync(string path) => new(path);

    /// <summary>Null when there is no such asset; one that is damaged is logged too.</summary>
    public T? Load<T>(string name) where T : class => (T?)Load(typeof(T), name);

    /// <param name="destroyAssets">Its pictures can no longer be drawn then; else they last as long as someone uses them.</param>
    public void Close(bool destroyAssets)
    {
        if (open.GetValueOrDefault(Name) == this) open.Remove(Name);
        zip.Dispose();
        if (destroyAssets) pictures.Destroy();
    }

    /// <summary>What files mean that name an asset as "bundle/name".</summary>
    internal static object? Find(Type type, string bundle, string name) => open.GetValueOrDefault(bundle)?.Load(type, name);

    internal static Bundle? Read(string path)
    {
        try
        {
            return new Bundle(path);
        }
        catch (Exception error) when (IsDamage(error))
        {
            Log.Error($"The bundle {path} cannot be opened: {error.Message}");
            return null;
        }
    }

    internal static Bundle? Use(Bundle? bundle) => bundle == null ? null : open[bundle.Name] = bundle;

    private object? Load(Type type, string name)
    {
        if (loaded.TryGetValue((type, name), out var asset)) return asset;
        try
        {
            asset = type == typeof(Sprite) ? pictures.Sprite(name) : type == typeof(Texture) ? pictures.Texture(name) : ReadFile(type, name);
        }
        catch (Exception error) when (IsDamage(error))
        {
            Log.Error($"{type.Name} {Name}/{name} is damaged: {error.Message}");
        }
        // who reads bytes makes something of them and keeps that
        return type == typeof(byte[]) ? asset : loaded[(type, name)] = asset;
    }

    private object? ReadFile(Type type, string name)
    {
        var (kind, read) = kinds.GetValueOrDefault(type, ("record", (bytes, path) => BundleRecord.ReadRecord(type, Text(bytes), path, LogProblem)));
        if (zip.GetEntry($"{kind}/{name}") is not { } entry) return null;
        var bytes = new byte[entry.Length];
        using (var stream = entry.Open()) stream.ReadExactly(bytes);
        return read(bytes, $"{Name}/{name}");
    }

    /// <summary>On any thread.</summary>
    private Stream OpenPixels(string texture) =>
        file.Open("texture/" + texture) ?? throw new InvalidDataException($"{Name} has no {texture}");

    private static string Text(byte[] bytes) => System.Text.Encoding.UTF8.GetString(bytes);

    private static void LogProblem(Element element, string message) => Log.Error($"{element}: {message}");

    private static bool IsDamage(Exception error) => error is IOException or InvalidDataException or UnauthorizedAccessException
        or XmlException or FormatException or ArgumentException or OverflowException;
}
