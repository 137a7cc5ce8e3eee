namespace QuayMeadow.Engine;

/// <summary>
/// Pictures of the content are on the graphics card as long as somebody draws them. Those that nobody has drawn for a while leave
/// it, as those of a closed window do, and are read again when they are wanted again, which takes a few frames. What stands in the
/// open scene stays: <see cref="KeepsPictures"/>.
/// </summary>
internal sealed class IdlePictures
{
    private const float Usual = 30, Pause = 5;

    private readonly List<Texture> there = [];
    private double nextLook, patience = Usual;

    public void Add(Texture texture)
    {
        texture.LastDrawn = Time.Now;
        there.Add(texture);
    }

    /// <summary>Another scene has come: the next look is at once, and waits for none that is not seen then.</summary>
    public void Hurry()
    {
        foreach (var texture in there) texture.IsKept = false;
        (nextLook, patience) = (0, 0);
    }

    /// <summary>Once a frame, when it is known what it draws.</summary>
    public void Step()
    {
        if (Time.Now < nextLook) return;
        nextLook = Time.Now + Pause;
        for (int i = there.Count - 1; i >= 0; i--)
        {
            var texture = there[i];
            if (!texture.Destroyed && (texture.IsKept || Time.Now - texture.LastDrawn <= patience)) continue;
            there.RemoveAt(i);
            if (texture.Destroyed) continue;
            Gpu.Current.Release(texture);
            texture.Ready = false;
            texture.Away = true;
        }
        patience = Usual;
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
