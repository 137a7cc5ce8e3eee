namespace QuayMeadow.Engine;

/// <summary>What hangs below it is seen only within its rectangle.</summary>
public sealed class ClipArea : Component, ISubtreeState
{
    void ISubtreeState.Apply(ref DrawState state, DrawList list) =>
        state.Clip = list.AddClip(state.Clip, Node.Rect!.AreaNow.Around(Node.World));
}
