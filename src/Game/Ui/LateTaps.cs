using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Takes the taps that are still meant for what has just gone. What opens by itself, or lies behind it, would answer them.</summary>
public sealed class LateTaps : Component
{
    private const float Seconds = 0.6f;

    /// <summary>Until the player has seen for a moment what comes instead.</summary>
    public static void Take()
    {
        var taps = GUIManager.Instance.LateTaps;
        taps.StopRoutines();
        taps.Node.Active = true;
        taps.StartRoutine(taps.LetGo());
    }

    private IEnumerator LetGo()
    {
        yield return Wait.Until(static () => !GUIManager.Instance.IsChanging && !Texture.AnyOnTheWay);
        yield return Wait.Seconds(Seconds);
        Node.Active = false;
    }
}
