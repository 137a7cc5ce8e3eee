namespace QuayMeadow.Engine;

/// <summary>
/// Rectangles whose content changed. They are arranged once a frame, and at once when somebody reads a place or a size
/// that may depend on them.
/// </summary>
internal static class PendingLayout
{
    private const int Patience = 20_000;

    // inner ones decide the size of outer ones, so the deepest go first
    private static readonly PriorityQueue<Rect, int> waiting = new();
    private static bool running;

    public static void Add(Rect rect, int depth) => waiting.Enqueue(rect, -depth);

    public static void Flush()
    {
        if (waiting.Count == 0 || running) return;
        running = true;
        int left = Patience;
        while (waiting.TryDequeue(out var rect, out _))
        {
            if (left-- > 0) rect.Arrange();
            else if (left == -1) Log.Error("Two layouts undo each other's work", rect);
            rect.Arranged();
        }
        running = false;
    }
}
