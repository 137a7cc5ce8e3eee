namespace QuayMeadow.Game;

/// <summary>
/// Makes a button answer the finger: its face gives way at once and springs back. The node itself keeps its size, so
/// that a press at the rim stays a press.
/// </summary>
public sealed class PressFeel : Component
{
    private const float Pressed = 0.92f, DownSeconds = 0.05f, UpSeconds = 0.25f;

    public Node face;

    // only what is its own: somebody else may be moving the face
    private Tween? scaling;

    /// <summary>Grey and out of reach when it is not.</summary>
    [Unbound]
    public bool Usable
    {
        get;
        set
        {
            field = value;
            Node.Get<HitArea>()?.Enabled = value;
            face.Get<Image>()?.SetGreyColor(!value);
        }
    } = true;

    public void Press()
    {
        scaling?.Kill();
        face.Scale = new(0.97f);
        scaling = Tween.Scale(face, Pressed, DownSeconds);
    }

    public void Release()
    {
        scaling?.Kill();
        scaling = Tween.Scale(face, 1, UpSeconds).Ease(Ease.OutBack);
    }

    protected override void OnDisable()
    {
        scaling?.Kill();
        face.Scale = new(1);
    }
}
