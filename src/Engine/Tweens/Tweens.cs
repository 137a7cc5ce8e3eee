/*
 * Keeps the list of tweens that are moved each frame. Tween's factories and Sequence's constructor
 * add to it, Release hands a tween over to a sequence, and Step advances the rest by Time.Delta
 * before sweeping out those that ended.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>All tweens that run by themselves.</summary>
internal static class Tweens
{
    private static readonly List<Tween> all = [];

    public static Tween Add(object target, TweenValue value, Vector4 end, float seconds) => Add(new Tween(target, value, end, seconds));

    public static Tween Add(Tween tween)
    {
        all.Add(tween);
        return tween;
    }

    /// <summary>A sequence moves it from now on.</summary>
    public static void Release(Tween tween) => all.Remove(tween);

    public static void Step()
    {
        // those that a callback makes wait for the next step
        int count = all.Count, left = 0;
        // The second bound matters when a callback shortens the list.
        for (int i = 0; i < count && i < all.Count; i++)
        {
            // A tween that throws is logged and killed, and the loop goes on with the others.
            try { all[i].Step(Time.Delta); }
            catch (Exception e)
            {
                Log.Error(e, all[i].Target);
                all[i].Kill();
            }
        }
        for (int i = 0; i < all.Count; i++)
            if (all[i].Running) all[left++] = all[i];
        all.RemoveRange(left, all.Count - left);
    }

    /// <summary>
    /// Killing marks a tween without removing it, so the indices hold; Step drops it later.
    /// </summary>
    public static void Kill(object target, bool complete)
    {
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i].Target == target) all[i].Kill(complete);
            else if (all[i] is Sequence sequence) sequence.KillSteps(target, complete);
        }
    }

    public static void Reset() => all.Clear();
}
