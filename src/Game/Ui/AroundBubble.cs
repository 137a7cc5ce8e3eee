namespace QuayMeadow.Game;

/// <summary>
/// What lies around a bubble, beside it in its layout. A touch there is a tap on this, which closes the bubble, and still does what it was meant
/// for. It has no size of its own, and stops no finger.
/// </summary>
public sealed class AroundBubble : Component
{
    private static readonly List<AroundBubble> open = [];
    private long shown_at;

    /// <summary>Whether there is a bubble that the next touch closes.</summary>
    public static bool IsAny => open.Count > 0;

    public void Close() => EventListener.Get(Node).onClick?.Invoke(Node);

    protected override void OnEnable()
    {
        open.Add(this);
        shown_at = Time.Frame;
    }

    protected override void OnDisable() => open.Remove(this);

    protected override void OnUpdate()
    {
        // the touch that has opened it is not over yet
        if (Input.Phase != TouchPhase.Began || shown_at == Time.Frame) return;
        var touched = Input.UiHits(Input.Position).FirstOrDefault();
        while (touched != null && touched != Node.Parent) touched = touched.Parent;
        if (touched == null) Close();
    }
}
