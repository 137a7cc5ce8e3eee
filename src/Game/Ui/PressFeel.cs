using System.Numerics;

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
    // as it is laid out
    private Vector2 scale;

    /// <summary>Grey and out of reach when it is not.</summary>
    [Unbound]
    public bool Usable
    {
        get;
        set
        {
            field = value;
            Node.Get<HitArea>()?.Enabled = value;
            IsGrey = !value;
        }
    } = true;

    /// <summary>Grey, but within reach: a tap says why.</summary>
    [Unbound]
    public bool IsGrey
    {
        get;
        set
        {
            field = value;
            (face.Get<Image>() ?? face.Find("icon")?.Get<Image>())?.SetGreyColor(value);
        }
    }

    /// <summary>Red instead of green: what it takes away doesn't come back. For buttons with a word.</summary>
    [Unbound]
    public bool Destroys
    {
        get;
        set
        {
            field = value;
            face.Get<Image>()!.SetSprite("ui", value ? "btn_red" : "btn_green");
            face.Find("label")!.Get<Label>()!.Look = value ? "button_red" : "button";
        }
    }

    public void Press()
    {
        scaling?.Kill();
        face.Scale = scale * 0.97f;
        scaling = Tween.Scale(face, scale * Pressed, DownSeconds);
    }

    public void Release()
    {
        scaling?.Kill();
        scaling = Tween.Scale(face, scale, UpSeconds).Ease(Ease.OutBack);
    }

    protected override void OnCreate() => scale = face.Scale;

    protected override void OnDisable()
    {
        scaling?.Kill();
        face.Scale = scale;
    }
}
