/*
 * Plays tweens and calls at set times within one pass, and is itself a tween that Tweens steps.
 * The building methods place parts and stretch Length. As it plays, Place turns its share of the
 * pass into seconds and seeks the parts touched since the time last shown.
 */
namespace QuayMeadow.Engine;

/// <summary>Tweens and calls on one line of time.</summary>
public sealed class Sequence : Tween
{
    private readonly record struct Part(float Start, Tween? Tween, Action? Call)
    {
        public float End => Start + (Tween?.Total ?? 0);
    }

    private readonly List<Part> parts = [];
    /// <summary>
    /// shown starts below 0 so that a call at time 0 counts as reached.
    /// </summary>
    private float lastStart, shown = -1;

    public Sequence() => Tweens.Add(this);

    /// <summary>After all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(Length, tween);

    /// <summary>Together with what was appended last.</summary>
    public Sequence Join(Tween tween) => Add(lastStart, tween);

    public Sequence Insert(float time, Tween tween)
    {
        lastStart = time;
        return Add(time, tween);
    }

    /// <summary>
    /// Moves lastStart too, so a Join after it starts when the pause ends.
    /// </summary>
    public Sequence Interval(float seconds)
    {
        lastStart = Length += seconds;
        return this;
    }

    public Sequence Call(Action action)
    {
        parts.Add(new Part(Length, null, action));
        return this;
    }

    internal void KillSteps(object target, bool complete)
    {
        foreach (var part in parts)
        {
            if (part.Tween?.Target == target) part.Tween.Kill(complete);
            else if (part.Tween is Sequence inner) inner.KillSteps(target, complete);
        }
    }

    private protected override void Place(float t)
    {
        float now = t * Length;
        if (now >= shown)
        {
            // A part that ended since the last time shown still counts, so that it reaches its
            // end: going from 0.95 to 1.1, a tween ending at 1 is sought to its Total. Calls run
            // only on this way forward, when time passes their start.
            foreach (var part in parts)
                if (part.Start <= now && part.End >= shown) Show(part, now, part.Start > shown);
        }
        else
        {
            // backwards, or a new pass: what came last is taken back first
            for (int i = parts.Count - 1; i >= 0; i--)
                if (parts[i].Start <= shown && parts[i].End >= now) Show(parts[i], now, false);
        }
        shown = now;
    }

    private void Show(Part part, float now, bool reached)
    {
        // what is over is over, whatever the difference of two rounded times says
        if (part.Tween != null) part.Tween.Seek(now >= part.End ? part.Tween.Total : Math.Max(0, now - part.Start));
        else if (reached) Guard.Run(part.Call, this);
    }

    /// <summary>
    /// Takes the tween off the running list, or it would be stepped twice a frame. Its delay and
    /// loops must be set before, since Length is worked out here; an endless tween counts as one
    /// pass.
    /// </summary>
    private Sequence Add(float time, Tween tween)
    {
        Tweens.Release(tween);
        parts.Add(new Part(time, tween, null));
        Length = Math.Max(Length, time + (float.IsInfinity(tween.Total) ? tween.Length : tween.Total));
        return this;
    }
}
