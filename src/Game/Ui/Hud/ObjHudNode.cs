namespace QuayMeadow.Game;

/// <summary>Marks the point of a model over which its signs hang.</summary>
public sealed class ObjHudNode : Component
{
    /// <summary>Whether the camera aims at this point when it goes to the object.</summary>
    public bool applyToGoto;
}
