namespace QuayMeadow.Engine;

/// <summary>Where finished quads go. This one draws nothing: tests and machines without a window use it.</summary>
internal class Gpu
{
    public static Gpu Current { get; set; } = new();

    public virtual void Draw(Painter painter, DrawList list) { }

    /// <summary>A picture of the content may be drawn from now on.</summary>
    public virtual void Prepare(Texture texture) { }

    /// <summary>Takes some rows of a picture of the content.</summary>
    public virtual void Upload(Texture texture, in PixelPiece piece) { }

    public virtual void Release(Texture texture) { }

    /// <summary>Lets go of the content's pictures that the next frame does not show.</summary>
    public virtual void ForgetUnseen() { }

    /// <summary>Tells a texture that is there already whether it repeats.</summary>
    public virtual void Wrap(Texture texture) { }

    /// <summary>The picture as drawn so far, RGBA, row 0 is the bottom; null when there is none.</summary>
    public virtual byte[]? Capture() => null;
}
