namespace QuayMeadow.Shared;

// What the content build knows about a column beyond its type. 0 and "" stand for "none" and are never checked.

/// <summary>The column holds keys of another table, or of any one of several.</summary>
[AttributeUsage(AttributeTargets.Property)]
public abstract class RefersToAttribute(params Type[] rows) : Attribute
{
    public IReadOnlyList<Type> Rows => rows;

    /// <summary>There must be a reference: 0 is a mistake.</summary>
    public bool Required { get; init; }
}

public sealed class RefersToAttribute<T>() : RefersToAttribute(typeof(T));

public sealed class RefersToAttribute<T1, T2>() : RefersToAttribute(typeof(T1), typeof(T2));

public sealed class RefersToAttribute<T1, T2, T3>() : RefersToAttribute(typeof(T1), typeof(T2), typeof(T3));

/// <summary>The column holds ids of what the bag can hold.</summary>
public sealed class GoodsAttribute() : RefersToAttribute(typeof(ItemConfig), typeof(MapBuildingConfig), typeof(MapChestConfig));

/// <summary>The column holds ids of what can stand on a map.</summary>
public sealed class MapObjectAttribute()
    : RefersToAttribute(typeof(MapBuildingConfig), typeof(MapResourceConfig), typeof(MapChestConfig), typeof(NPCConfig));

/// <summary>The column holds ids of what the server can put on a map, where something else has been.</summary>
public sealed class LeftBehindAttribute() : RefersToAttribute(typeof(MapBuildingConfig), typeof(MapResourceConfig), typeof(MapChestConfig));

/// <summary>The column holds values of an enum.</summary>
[AttributeUsage(AttributeTargets.Property)]
public abstract class HoldsAttribute(Type kind) : Attribute
{
    public Type Kind => kind;

    /// <summary>Only its first number does; the others say more about that.</summary>
    public bool First { get; init; }
}

public sealed class HoldsAttribute<T>() : HoldsAttribute(typeof(T)) where T : struct, Enum;

/// <summary>The column has one value for each value of another column of its row.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ParallelToAttribute(string column) : Attribute
{
    public string Column => column;
}

/// <summary>
/// The column holds the key of a text. Left out, it is made from the pattern and the row's key. On a class with a column for each
/// language: these are filled with the text of that key.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Class)]
public sealed class TextKeyAttribute(string pattern = "") : Attribute
{
    public string Pattern => pattern;
}

/// <summary>The column names an asset: [bundle, asset]. Left out, it is made from the patterns and the row's key.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AssetAttribute(string bundle = "", string asset = "") : Attribute
{
    public IReadOnlyList<string> Pattern { get; } = bundle == "" ? [] : [bundle, asset];
}

/// <summary>Left out, the column has what another property makes of its row.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class FollowsAttribute(string property) : Attribute
{
    public string Property => property;
}

/// <summary>The column names bundles.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class BundleAttribute : Attribute;

/// <summary>The column names a view of the client.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ViewAttribute : Attribute;
