namespace QuayMeadow.Game;

/// <summary>The class is what buildings of this kind are on the map.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class BuildingAttribute(BuildType kind) : Attribute
{
    public BuildType Kind => kind;
}
