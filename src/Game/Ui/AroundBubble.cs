namespace QuayMeadow.Game;

/// <summary>
/// What lies around a bubble, beside it in its layout. A touch there is a tap on this, which closes the bubble, and still does what it was meant
/// for. It has no size of its own, and stops no finger.
/// </summary>
public sealed class AroundBubble : Component
{
    private static AroundBubble? last;
    private long shown_at;

    /// <summary>Whether there is a bubble that the next touch closes.</summary>
    public static bool IsAny => last.Alive() && last.Node.ActiveInTree;

    public void Close() => EventListener.Get(Node).onClick?.Invoke(Node);

    protected override void OnEnable() => (last, shown_at) = (this, Time.Frame);

    protected override void OnUpdate()
    {
        // the touch that has opened it is not over yet
        if (Input.Phase != TouchPhase.Began || shown_at == Time.Frame) return;
        var touched = Input.UiHits(Input.Position).FirstOrDefault();
        while (touched != null && touched != Node.Parent) touched = touched.Parent;
        if (touched == null) Close();
    }
}
