/*
 * Runs iterators in pieces, each up to its next wait. Routines.Start runs the first piece at once,
 * and Routines.Step later resumes each routine whose awaited object allows it. Within a routine,
 * nested iterators lie on a stack and only the top one advances. The shared list decides what is
 * stepped, while the chain from LastRoutine through Older finds the routines of one owner; Step
 * removes finished ones from both.
 */
using System.Collections;

namespace QuayMeadow.Engine;

/// <summary>What a routine can wait for, beside null (the next frame).</summary>
public static class Wait
{
    /// <summary>Until the picture of this frame is drawn: only then can it be captured.</summary>
    public static readonly object EndOfFrame = new();
    public static IWaitable Seconds(float seconds) => new Pause(Time.Now + seconds);
    public static IWaitable Until(Func<bool> condition) => new Condition(condition);

    /// <summary>Until an animator has played a state to its end. A model that never gets there keeps nobody waiting for long.</summary>
    public static IWaitable Played(Animator? animator, string state, float limit = 2)
    {
        // Counted from this call, not from the moment a routine begins to wait.
        double end = Time.Now + limit;
        bool entered = false;
        return Until(() =>
        {
            if (Time.Now >= end || animator is not { Running: true }) return true;
            // Before the state is entered this is false and the wait goes on; afterwards, having
            // left the state counts as played.
            if (animator.State.Name != state) return entered;
            entered = true;
            return animator.State.Time >= 1;
        });
    }

    private sealed class Pause(double end) : IWaitable { public bool Done => Time.Now >= end; }
    private sealed class Condition(Func<bool> met) : IWaitable { public bool Done => met(); }
}

/// <summary>A sequence of steps that a component runs over several frames.</summary>
public sealed class Routine : IWaitable
{
    private readonly Stack<IEnumerator> steps = [];
    private object? awaited;
    private long frame = -1;
    /// <summary>
    /// True while the routine's own code runs. It keeps Step from being entered again and makes
    /// Stop leave the disposing to Step, as an iterator cannot be disposed while it executes.
    /// </summary>
    private bool stepping;

    internal Routine(Component owner, IEnumerator first, string? name)
    {
        Owner = owner;
        Name = name;
        steps.Push(first);
    }

    public bool Running { get; private set; } = true;
    bool IWaitable.Done => !Running;
    internal Component Owner { get; }
    internal string? Name { get; }

    /// <summary>The one that its owner started before.</summary>
    internal Routine? Older { get; set; }

    public void Stop()
    {
        if (!Running) return;
        Running = false;
        // a routine may stop itself: its code still runs then and ends at its next wait
        if (!stepping) Dispose();
    }

    internal void Step(bool endOfFrame)
    {
        // Reads as (awaited == EndOfFrame) != endOfFrame: those waiting for the end of the frame
        // go on only in that pass, all others only in the other one.
        if (!Running || stepping || awaited == Wait.EndOfFrame != endOfFrame) return;
        // After a null the routine rests until the frame number changes, so one started in this
        // frame is not advanced twice in it.
        if (awaited is IWaitable { Done: false } || awaited == null && frame == Time.Frame) return;
        stepping = true;
        try { Advance(); }
        catch (Exception e)
        {
            Running = false;
            Log.Error(e, Owner);
        }
        stepping = false;
        if (!Running) Dispose();
    }

    private void Advance()
    {
        while (Running)
        {
            if (!steps.Peek().MoveNext())
            {
                (steps.Pop() as IDisposable)?.Dispose();
                // The outer sequence goes on at once, without losing a frame to the end of the
                // nested one.
                if (steps.Count > 0) continue;
                Running = false;
                return;
            }
            awaited = steps.Peek().Current;
            frame = Time.Frame;
            if (awaited is IEnumerator nested) steps.Push(nested);    // its first segment runs now
            else if (awaited is not IWaitable { Done: true }) return;
        }
    }

    /// <summary>
    /// From the innermost sequence outwards, so that finally blocks run in the order they would in
    /// nested code.
    /// </summary>
    private void Dispose()
    {
        while (steps.TryPop(out var step)) Guard.Run(step, static it => (it as IDisposable)?.Dispose());
    }
}

internal static class Routines
{
    private static readonly List<Routine> all = [];

    public static Routine Start(Component owner, IEnumerator steps, string? name)
    {
        var routine = new Routine(owner, steps, name);
        if (owner.Destroyed || !owner.Node.ActiveInTree)
        {
            Log.Warning($"{steps.GetType().Name} not started: its owner is inactive", owner);
            routine.Stop();
            return routine;
        }
        // Listed and linked before its first step, so that code in that step can already stop it
        // by owner or name.
        all.Add(routine);
        routine.Older = owner.LastRoutine;
        owner.LastRoutine = routine;
        routine.Step(false);
        return routine;
    }

    public static void Step(bool endOfFrame)
    {
        int count = all.Count, left = 0;
        for (int i = 0; i < count; i++) all[i].Step(endOfFrame);
        // Up to the present Count, so routines started during the pass are kept, though it did not
        // step them.
        for (int i = 0; i < all.Count; i++)
            if (all[i].Running) all[left++] = all[i];
            else Forget(all[i]);
        all.RemoveRange(left, all.Count - left);
    }

    /// <param name="owner">whose</param>
    /// <param name="name">null for all</param>
    public static void Stop(Component owner, string? name)
    {
        for (var routine = owner.LastRoutine; routine != null; routine = routine.Older)
            if (name == null || routine.Name == name) routine.Stop();
    }

    private static void Forget(Routine over)
    {
        // With C, B and A from newest to oldest, forgetting C makes B the last, and forgetting B
        // links C to A.
        if (over.Owner.LastRoutine == over) over.Owner.LastRoutine = over.Older;
        else
            for (var routine = over.Owner.LastRoutine; routine != null; routine = routine.Older)
                if (routine.Older == over) routine.Older = over.Older;
    }

    public static void Reset()
    {
        // Over a copy, because stopping runs finally blocks, and one that starts a routine would
        // change the list during the loop.
        foreach (var routine in all.ToArray()) routine.Stop();
        all.Clear();
    }
}
