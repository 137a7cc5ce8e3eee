namespace QuayMeadow.Engine;

/// <summary>
/// Pictures of the content are on the graphics card as long as somebody draws them. Those that nobody has drawn for a while leave
/// it, as the title does, and are read again when they are wanted again, which takes a few frames.
/// </summary>
internal sealed class IdlePictures
{
    private const float Patience = 30, Pause = 5;

    private readonly List<Texture> there = [];
    private double nextLook;

    public void Add(Texture texture)
    {
        texture.LastDrawn = Time.Now;
        there.Add(texture);
    }

    /// <summary>Once a frame, before anything is drawn.</summary>
    public void Step()
    {
        if (Time.Now < nextLook) return;
        nextLook = Time.Now + Pause;
        for (int i = there.Count - 1; i >= 0; i--)
        {
            var texture = there[i];
            if (!texture.Destroyed && Time.Now - texture.LastDrawn < Patience) continue;
            there.RemoveAt(i);
            if (texture.Destroyed) continue;
            Gpu.Current.Release(texture);
            texture.Ready = false;
            texture.Away = true;
        }
    }

    /// <summary>Somebody wants to draw it.</summary>
    public static void Use(Texture texture)
    {
        texture.LastDrawn = Time.Now;
        if (!texture.Away) return;
        texture.Away = false;
        BundlePixels.Want(texture);
    }
}
