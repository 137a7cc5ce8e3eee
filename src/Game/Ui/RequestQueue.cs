using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Lets one request at a time through: the next one begins a frame after the one before it has ended.</summary>
internal sealed class RequestQueue<T>(Action<T> begin)
{
    private readonly Queue<T> waiting = [];
    private T? running;
    private bool busy;

    public bool IsBusy => busy || waiting.Count > 0;

    public void Add(T request)
    {
        if (busy) waiting.Enqueue(request);
        else
        {
            running = request;
            busy = true;
            begin(request);
        }
    }

    /// <summary>The running request is through with everything, its callbacks too.</summary>
    public void End()
    {
        busy = false;
        if (waiting.Count > 0 && CoroutineManager.instance.Alive()) CoroutineManager.instance.StartRoutine(BeginNext());
    }

    /// <summary>Whether one like this runs or waits.</summary>
    public bool Has(Predicate<T> match) => busy && match(running!) || waiting.Any(it => match(it));

    public void Clear()
    {
        busy = false;
        waiting.Clear();
    }

    private IEnumerator BeginNext()
    {
        yield return null;
        if (waiting.TryDequeue(out var next)) Add(next);
    }
}
