using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Bends a strip: its items leave the line, and grow, by where they stand along it.</summary>
public sealed class CurveTransformHelper : Component
{
    public enum Arrangement { Horizontal, Vertical }

    public Arrangement arrangement;
    public Node transStart, transEnd;
    public float maxOffset;
    public bool PosOffset = true, ScaleOffset = true;
    /// <summary>From the place, 0 to 1, to the share of the offset.</summary>
    public Curve PosCurve = new();
    /// <summary>From the place to the size.</summary>
    public Curve ScaleCurve = new();

    public void SetTransform(Node transChild)
    {
        if (!Enum.IsDefined(arrangement)) return;
        bool across = arrangement == Arrangement.Horizontal;
        int along = across ? 0 : 1;
        float start = transStart.Position[along], place = (transChild.Position[along] - start) / (transEnd.Position[along] - start);
        if (PosOffset)
        {
            float offset = PosCurve.At(place) * maxOffset;
            var at = transChild.LocalPosition;
            transChild.LocalPosition = across ? at with { Y = offset } : at with { X = offset };
        }
        if (ScaleOffset) transChild.Scale = new Vector2(ScaleCurve.At(place));
    }
}

/// <summary>An item of such a strip.</summary>
public sealed class CurveTransformItem : Component
{
    public CurveTransformHelper curveSetting;

    protected override void OnUpdate()
    {
        if (curveSetting.Alive()) curveSetting.SetTransform(Node);
    }
}
