/*
 * Runs actions later, from one list that all components share. Add puts a call in and Step runs
 * those that are due. Cancel only empties the Action, so the call stays listed until Step sweeps
 * out whatever is no longer Running, which includes calls of destroyed owners.
 */
namespace QuayMeadow.Engine;

/// <summary>A delayed or repeating call of a component.</summary>
public sealed class DelayedCall
{
    internal Component Owner = null!;
    internal Action? Action;
    internal double Due;
    internal float Every;

    public bool Running => Action != null && !Owner.Destroyed;
    public void Cancel() => Action = null;
}

internal static class DelayedCalls
{
    private static readonly List<DelayedCall> all = [];

    public static DelayedCall Add(Component owner, float seconds, Action action, bool repeat)
    {
        // A repeating call is due at once and first runs in the next Step. The minimum keeps Every
        // above 0, by which Run tells it from a single call.
        var call = new DelayedCall { Owner = owner, Action = action, Due = repeat ? Time.Now : Time.Now + seconds, Every = repeat ? Math.Max(seconds, 0.001f) : 0 };
        all.Add(call);
        return call;
    }

    public static void Step()
    {
        // calls made by a call wait for the next step
        int count = all.Count, left = 0;
        for (int i = 0; i < count; i++)
        {
            var call = all[i];
            if (call.Running && Time.Now >= call.Due) Run(call);
        }
        for (int i = 0; i < all.Count; i++)
            if (all[i].Running) all[left++] = all[i];
        all.RemoveRange(left, all.Count - left);
    }

    public static void CancelAll(Component owner)
    {
        foreach (var call in all)
            if (call.Owner == owner) call.Cancel();
    }

    public static void Reset() => all.Clear();

    private static void Run(DelayedCall call)
    {
        var action = call.Action;
        // Missed turns are not made up for: due at 10, every 0.5 and run at 12, it is next due at
        // 12, not 10.5.
        if (call.Every > 0) call.Due = Math.Max(call.Due + call.Every, Time.Now);
        else call.Action = null;
        Guard.Run(action, call.Owner);
    }
}
