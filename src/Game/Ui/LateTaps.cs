using System.Collections;

namespace QuayMeadow.Game;

/// <summary>What opens by itself comes under a finger that is busy elsewhere: this takes its taps until the player can have seen what is there now.</summary>
public sealed class LateTaps : Component
{
    private const float Seconds = 0.8f;

    /// <summary>Called by whoever opens something that nobody has asked for.</summary>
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
