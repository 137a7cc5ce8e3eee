using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A ring of all hues around a triangle with the shades of one: white at its upper left, full at its upper right, black below.</summary>
public sealed class PSColorPanel : Component, IPointerDown, IDrag, IPointerUp
{
    public const string EventColorPickerHueSet = "EventColorPickerHueSet", EventColorPickerSatSet = "EventColorPickerSatSet";

    /// <summary>The ring's thickness as a share of its radius.</summary>
    private const float RingLen = 0.27f;

    /// <summary>Of the triangle in a square as wide as itself, and what is left below it.</summary>
    private const float Height = 0.8660254f, Below = 1 - Height;

    private const string Hue = "_Hue";

    private enum EditType { None, Hue, Sature }

    public Node hueThumb, svThumb, hueRect, svRect;
    public Image pickColor;

    /// <summary>From 0 to 1.</summary>
    public float currentHue, currentSat, currentBright;

    [Unbound] public Action<Colour>? OnColorChanged;

    private EditType curType;

    public Colour GetColor() => Hsv.ToColour(currentHue, currentSat, currentBright);

    public void SetColor(float hue, float saturation, float brightness)
    {
        (currentHue, currentSat, currentBright) = (hue, saturation, brightness);
        Show();
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (IsInHueRing(e.In(hueRect))) curType = EditType.Hue;
        else if (IsInSVTriangle(e.In(svRect))) curType = EditType.Sature;
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (curType == EditType.Hue) currentHue = HueAt(e.In(hueRect), currentHue);
        else if (curType == EditType.Sature) (currentSat, currentBright) = ShadeAt(e.In(svRect));
        else return;
        Show();
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (curType != EditType.None && StoryDataManager.Instance.IsCurrentStoryPlaying())
            EventManager.Instance.PostEvent(curType == EditType.Hue ? EventColorPickerHueSet : EventColorPickerSatSet);
        curType = EditType.None;
    }

    protected override void OnStart() => Show();

    private bool IsInHueRing(Vector2 point) => (InSquare(point, hueRect) * 2 - Vector2.One).Length() is >= 1 - RingLen and <= 1;

    private bool IsInSVTriangle(Vector2 point)
    {
        var at = InSquare(point, svRect);
        return at.Y < 1 && at.Y > Below && Math.Abs(at.X - 0.5f) < (at.Y - Below) / Height / 2;
    }

    /// <summary>To the right is red, and on against the clock. The middle has none: the last one stays.</summary>
    private float HueAt(Vector2 point, float last)
    {
        var way = InSquare(point, hueRect) - new Vector2(0.5f);
        return way == default ? last : (MathF.Atan2(way.Y, way.X) / MathF.Tau + 1) % 1;
    }

    /// <summary>Beside the triangle the nearest shade of the same height.</summary>
    private (float Saturation, float Brightness) ShadeAt(Vector2 point)
    {
        var at = InSquare(point, svRect);
        float brightness = (Math.Clamp(at.Y, Below, 1) - Below) / Height, left = 0.5f - brightness / 2;
        return (brightness == 0 ? 0 : (Math.Clamp(at.X, left, 1 - left) - left) / brightness, brightness);
    }

    private static Vector2 InSquare(Vector2 point, Node square)
    {
        var area = square.Rect!.Area;
        return (point - new Vector2(area.X, area.Y)) / new Vector2(area.Width, area.Height);
    }

    private void Show()
    {
        var (sin, cos) = MathF.SinCos(currentHue * MathF.Tau);
        Put(hueThumb, hueRect, new Vector2(cos, sin) * ((1 - RingLen / 2) / 2) + new Vector2(0.5f));
        Put(svThumb, svRect, new(currentSat * currentBright + 0.5f - currentBright / 2, currentBright * Height + Below));
        svRect.Get<Image>()!.OwnMaterial.Set(Hue, currentHue * 360);
        var colour = GetColor();
        pickColor.Colour = colour;
        OnColorChanged?.Invoke(colour);
    }

    private static void Put(Node thumb, Node square, Vector2 at)
    {
        var area = square.Rect!.Area;
        thumb.LocalPosition = new(area.X + at.X * area.Width, area.Y + at.Y * area.Height, 0);
    }
}
