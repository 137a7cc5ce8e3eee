namespace QuayMeadow.Engine;

/// <summary>
/// What has been seen below it may be seen again at any moment: its pictures stay on the graphics card until another scene comes,
/// also while something covers it, or while the camera looks elsewhere.
/// </summary>
public sealed class KeepsPictures : Component, ISubtreeState
{
    void ISubtreeState.Apply(ref DrawState state, DrawList list) => state.KeepsPictures = true;
}
