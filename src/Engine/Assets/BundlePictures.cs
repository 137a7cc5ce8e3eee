namespace QuayMeadow.Engine;

/// <summary>The pictures of an open bundle: textures, and sprites that lie on them.</summary>
internal sealed class BundlePictures
{
    private readonly string bundle;
    private readonly Func<string, Stream> open;
    private readonly BundlePictureList list;
    private readonly Texture?[] textures;
    private readonly Dictionary<string, Sprite> sprites = [];

    /// <param name="bundle">For messages.</param>
    /// <param name="list">Null when the bundle has no pictures.</param>
    /// <param name="open">Gives the pixels of a texture, on any thread.</param>
    public BundlePictures(string bundle, Stream? list, Func<string, Stream> open)
    {
        this.bundle = bundle;
        this.open = open;
        this.list = list == null ? new() : BundlePictureList.Read(list);
        textures = new Texture?[this.list.Textures.Count];
    }

    public Sprite? Sprite(string name)
    {
        if (sprites.TryGetValue(name, out var sprite)) return sprite;
        int index = list.Sprites.BinarySearch(default(BundlePictureList.SpriteEntry) with { Name = name }, ByName);
        if (index < 0) return null;
        var entry = list.Sprites[index];
        return sprites[name] = new Sprite
        {
            Name = name, Texture = Texture(entry.Texture), Source = new RectF(entry.X, entry.Y, entry.Width, entry.Height),
            Size = entry.Size, Offset = entry.Offset, Pivot = entry.Pivot, Slice = entry.Slice, Density = entry.Density,
            Silhouette = new(entry.Silhouette),
        };
    }

    /// <summary>One that shares its pixels with others is drawn from where it lies.</summary>
    public Texture? Texture(string name)
    {
        int index = list.Textures.FindIndex(it => it.Name == name);
        if (index >= 0) return Texture(index);
        return Sprite(name) is { } sprite ? Engine.Texture.Within(sprite) : null;
    }

    public void Destroy()
    {
        foreach (var texture in textures) texture?.Destroy();
    }

    private static Comparer<BundlePictureList.SpriteEntry> ByName { get; } =
        Comparer<BundlePictureList.SpriteEntry>.Create((a, b) => string.CompareOrdinal(a.Name, b.Name));

    private Texture Texture(int index)
    {
        var entry = list.Textures[index];
        return textures[index] ??= Engine.Texture.FromContent(
            $"{bundle}/{entry.Name}", entry.Width, entry.Height, entry.Mipmaps, entry.Repeat, () => open(entry.Name));
    }
}
