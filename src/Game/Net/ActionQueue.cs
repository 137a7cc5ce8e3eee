using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Posts the game's actions one after the other, and hands each answer to the handlers and to the one who asked.</summary>
internal sealed class ActionQueue(NetworkManager network, ServerMessages messages)
{
    private readonly Queue<Request_info> waiting = [];
    private readonly List<Routine> work = [];
    private bool working;

    /// <summary>The one that is on its way or being answered.</summary>
    public Request_info? First => waiting.TryPeek(out var first) ? first : null;

    public bool IsPosting { get; private set; }

    public void Add(Request_info request)
    {
        waiting.Enqueue(request);
        if (working) return;
        working = true;
        Start(Work());
    }

    /// <summary>Reads an address that answers like the game server, past the queue.</summary>
    public void Get(string url, Request_info request, float patience)
    {
        Start(Run());

        IEnumerator Run()
        {
            var exchange = new Exchange(() => new WebRequest(url) { Read = Reader(request) }, patience);
            yield return exchange.Run();
            if (exchange.Offline) RestartDialog.Show("network.failure.tips");
            else csResponse(exchange, request);
        }
    }

    public void Stop()
    {
        work.ForEach(static it => it.Stop());
        waiting.Clear();
    }

    private void Start(IEnumerator steps)
    {
        work.RemoveAll(static it => !it.Running);
        work.Add(CoroutineManager.instance!.StartRoutine(steps));
    }

    private IEnumerator Work()
    {
        while (waiting.TryPeek(out var request))
        {
            HandleLocalSimulateData(request);
            IsPosting = true;
            var exchange = new Exchange(() => network.Post(request, Reader(request)));
            yield return exchange.Run();
            if (exchange.Offline)
            {
                RestartDialog.Show("network.failure.tips");
                break;
            }

            bool good = csResponse(exchange, request);
            // it leaves only now: handlers and callbacks ask which action they belong to
            waiting.Dequeue();
            if (!good && request.action == "mine") FailAll();
            // after a restart all is seen anew
            if (exchange.Reply == null && RestartDialog.Instance.Text == null) LookAgain();
        }
        IsPosting = false;
        // without a network only the restart leads on: what waits then is never posted
        working = waiting.Count > 0;
    }

    private Func<byte[], object?> Reader(Request_info request) =>
        body => Reply.Read(body, key =>
        {
            if (request.Ignores(key)) return [];
            var handlers = messages.FindReply(key);
            if (handlers.IsEmpty) Logger.LogWarning($"Nobody takes the reply \"{key}\" of {request.action}");
            return handlers;
        });

    private void HandleLocalSimulateData(Request_info request)
    {
        foreach (var (key, simulated) in request.localSimulateData)
        {
            if (!simulated.dispose()) continue;
            foreach (var handler in messages.FindReply(key)) handler.Handle(simulated.protoObject);
        }
    }

    /// <summary>False when the server has not done it, or nobody knows.</summary>
    private bool csResponse(Exchange exchange, Request_info request)
    {
        if (exchange.Reply is { Good: true } reply)
        {
            network.Recognise(reply.Envelope, exchange);
            foreach (var change in request.Pending) change.Confirm();
            reply.Handle();
            foreach (var change in request.Pending) change.Tell();
            Guard.Run(request.sc, request);
            return true;
        }
        if (exchange.Reply is { Envelope: var refusal })
        {
            string reason = $"{request.action} refused: {refusal.code} {refusal.msg}";
            if (refusal.code == AnswerCode.Fault) Logger.LogError(reason);
            else Logger.LogWarning(reason);
            network.HandleErrorCode(refusal.code, refusal.msg);
        }
        else if (request.fc == null) RestartDialog.Show("tips.need.restart.client");
        Fail(request);
        return false;
    }

    /// <summary>What was never answered may be done all the same, and the player see what is long gone.</summary>
    private void LookAgain()
    {
        network.Request("player");
        network.Request("package");
        if (MapManager.Instance is { CurMapId: > 0, is_loading: false, is_current_visit: false } map)
            network.Request("enter_map", new() { { "map_id", map.CurMapId }, { "again", 1 } });
    }

    private void Fail(Request_info request)
    {
        foreach (var change in request.Pending) change.Cancel();
        foreach (var simulated in request.localSimulateData.Values) network.Request(simulated.Restore);
        Guard.Run(request.fc, request);
    }

    /// <summary>A row of clearings stands on each step before.</summary>
    private void FailAll()
    {
        for (int count = waiting.Count; count > 0; count--) Fail(waiting.Dequeue());
    }
}
