namespace QuayMeadow.Engine;

/// <summary>Takes the pointer over the whole rectangle without showing anything.</summary>
public sealed class HitArea : Graphic
{
    public HitArea() => Colour = Colour.Clear;

    internal override void Draw(Painter painter) { }
}
