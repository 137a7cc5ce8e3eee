namespace QuayMeadow.Game;

/// <summary>The class is what buildings of this kind are on the map, or the one building of a row: <c>[Building(Row = 24012)]</c>.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class BuildingAttribute(BuildType kind = 0) : Attribute
{
    public BuildType Kind => kind;

    /// <summary>In <c>MapBuilding.json</c>, for a building that needs a class but no kind of its own.</summary>
    public int Row { get; init; }
}
