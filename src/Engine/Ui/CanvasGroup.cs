namespace QuayMeadow.Engine;

/// <summary>Fades everything below it. It does not stop touches.</summary>
public sealed class CanvasGroup : Component, ISubtreeState
{
    public float Alpha = 1;

    void ISubtreeState.Apply(ref DrawState state, DrawList list) => state.Alpha *= Alpha;
}
