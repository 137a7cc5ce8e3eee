namespace QuayMeadow.Shared;

/// <summary>What the client lends to its tables; set before the first lookup, used on the main thread alone.</summary>
public static class TableHost
{
    /// <summary>Gives the bytes of a file such as "GDS/Item.dat", or null when no file root has it.</summary>
    public static Func<string, byte[]?> ReadFile { get; set; } = _ => null;

    /// <summary>The language of the texts, as their tables name its column: "en", "zh_TW".</summary>
    public static Func<string> Language { get; set; } = () => "en";

    /// <summary>The text of a key, filled with arguments.</summary>
    public static Func<string, object[], string> Text { get; set; } = static (key, _) => key;

    /// <summary>The first building that makes an item, or null.</summary>
    public static Func<int, MapBuildingConfig?> MakerOf { get; set; } = static _ => null;

    /// <summary>Tells whether an asset can be loaded: row id, [bundle, asset], table name.</summary>
    public static Func<int, IList<string>, string, bool> CheckAsset { get; set; } = (_, _, _) => true;

    /// <summary>The tables of the start are there, for whoever makes an index of them.</summary>
    public static Action Loaded { get; set; } = static () => { };

    public static Action<Exception> LogError { get; set; } = Console.Error.WriteLine;
}
