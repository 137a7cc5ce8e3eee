/*
 * Puts one component on a node that outlasts scene loads; InitCoroutineManager is itself a routine
 * and ends only once OnStart has set the instance.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Runs the routines of everything that is no scene component itself.</summary>
public sealed class CoroutineManager : Component
{
    public static CoroutineManager? instance { get; private set; }

    public static IEnumerator InitCoroutineManager()
    {
        var node = new Node("CoroutineManager", Node.Root);
        Host.KeepOnLoad(node);
        // The instance is set in OnStart, not here, hence the wait below.
        node.GetOrAdd<CoroutineManager>();
        while (!instance.Alive()) yield return null;
    }

    public static void DestroyCoroutineManager()
    {
        if (instance.Alive()) instance.Node.DestroyNow();
        instance = null;
    }

    protected override void OnStart() => instance = this;
}
