using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Lets the animations of a group begin one after the other, in the order in which they were first seen.</summary>
public sealed class AnimationDelayActiveHelper : Component
{
    /// <summary>The next free place of each group; counts on for as long as the game runs.</summary>
    public static readonly Dictionary<string, int> static_delay_time = [];

    /// <summary>Without one the animation begins at once.</summary>
    public string group = "";
    /// <summary>Seconds from one to the next.</summary>
    public float delaytime = 5;
    /// <summary>The place in the group; -1 for the next free one.</summary>
    public int delay_muti = -1;

    protected override void OnStart()
    {
        if (group == "" || Node.Get<Animator>() is not { } animator) return;
        animator.Enabled = false;
        if (delay_muti == -1)
        {
            delay_muti = static_delay_time.GetValueOrDefault(group);
            static_delay_time[group] = delay_muti + 1;
        }
        StartRoutine(Begin(animator));
    }

    private IEnumerator Begin(Animator animator)
    {
        yield return Wait.Seconds(delaytime * delay_muti);
        animator.Enabled = true;
    }
}
