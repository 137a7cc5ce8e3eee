namespace QuayMeadow.Game;

/// <summary>One action that opens fog.</summary>
internal sealed record FogActionCache(
    string action, Form form, Action? unlockFogFunc, Action? successFunc, Action? failedFunc, PendingChange[] pending)
{
    /// <summary>Objects that the opening took from their tiles.</summary>
    public List<BaseGameObjectData> taken { get; } = [];

    /// <summary>The fog before the opening.</summary>
    public byte[] before { get; set; } = [];
}

/// <summary>Sends the actions that open fog one after the other: each begins with the fog that those before have left.</summary>
internal sealed class FogRequests
{
    private readonly Queue<FogActionCache> fogActionCachedQueue = [];
    private FogActionCache? sent;

    public void Add(FogActionCache request)
    {
        fogActionCachedQueue.Enqueue(request);
        if (sent == null) SendNext();
    }

    /// <summary>An opening counts an object as gone; if the server refuses, it must stand in the way again.</summary>
    public void Took(BaseGameObjectData data) => sent?.taken.Add(data);

    /// <summary>Takes everything back that is not answered. What is on its way may still be done by the server, but for a map that is no longer shown.</summary>
    public void GiveUp()
    {
        var waiting = fogActionCachedQueue.ToArray();
        fogActionCachedQueue.Clear();
        if (sent is { } on_its_way) TakeBack(on_its_way);
        sent = null;
        foreach (var request in waiting)
        {
            foreach (var change in request.pending) change.Cancel();
            Guard.Run(request.failedFunc, request.action);
        }
    }

    private void SendNext()
    {
        if (!fogActionCachedQueue.TryDequeue(out sent)) return;
        var request = sent;
        request.before = [.. FogManager.Instance.GetFogData() ?? []];
        Guard.Run(request.unlockFogFunc, request.action);
        NetworkManager.Instance.Request(request.action, request.form, () => OnAnswer(request, true), () => OnAnswer(request, false), pending: request.pending);
    }

    private void OnAnswer(FogActionCache request, bool good)
    {
        if (sent != request) return;
        if (good)
        {
            Guard.Run(request.successFunc, request.action);
            MapGridDataManager.Instance.Update();
        }
        else
        {
            TakeBack(request);
            FogManager.Instance.UpdateFogEdgeEffect();
        }
        SendNext();
    }

    private static void TakeBack(FogActionCache request)
    {
        Guard.Run(request.failedFunc, request.action);
        request.before.CopyTo(FogManager.Instance.GetFogData() ?? [], 0);
        foreach (var data in request.taken)
            if (MapManager.Instance.GetGameObjectData(data.id) == data)
                FogManager.Instance.GetFogGridData(data.logic_pos.x, data.logic_pos.y)?.RegisterObject(data);
    }
}
