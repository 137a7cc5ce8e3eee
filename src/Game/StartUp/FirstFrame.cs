namespace QuayMeadow.Game;

/// <summary>Notes when the player sees the window filled for the first time.</summary>
public sealed class FirstFrame : Component
{
    protected override void OnStart() => StartRoutine(Watch());

    private static System.Collections.IEnumerator Watch()
    {
        yield return Wait.EndOfFrame;
        Milestones.Reach(Milestones.Window);
    }
}
