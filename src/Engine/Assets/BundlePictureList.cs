using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>The list of a bundle's pictures: enough to lay them out before any pixel is read.</summary>
public sealed class BundlePictureList
{
    /// <param name="Name">Its pixels are the bundle's entry of this name.</param>
    /// <param name="Width">In pixels.</param>
    /// <param name="Height">In pixels.</param>
    /// <param name="Mipmaps">Whether it is seen from afar too.</param>
    /// <param name="Repeat">Whether it goes on beyond its edges.</param>
    public readonly record struct TextureEntry(string Name, int Width, int Height, bool Mipmaps, bool Repeat);

    /// <summary>All lengths are pixels of the texture; see <see cref="Sprite"/>. The silhouette is that of the visible part.</summary>
    public readonly record struct SpriteEntry(
        string Name, int Texture, int X, int Y, int Width, int Height, Vector2 Size, Vector2 Offset, Vector2 Pivot, Vector4 Slice, float Density, uint[] Silhouette);

    public List<TextureEntry> Textures { get; } = [];
    public List<SpriteEntry> Sprites { get; } = [];

    public void Write(Stream stream)
    {
        using var writer = new BinaryWriter(stream);
        writer.Write(Textures.Count);
        foreach (var it in Textures)
        {
            writer.Write(it.Name);
            writer.Write(it.Width);
            writer.Write(it.Height);
            writer.Write(it.Mipmaps);
            writer.Write(it.Repeat);
        }
        writer.Write(Sprites.Count);
        foreach (var it in Sprites)
        {
            writer.Write(it.Name);
            foreach (int number in (ReadOnlySpan<int>)[it.Texture, it.X, it.Y, it.Width, it.Height]) writer.Write(number);
            foreach (float number in (ReadOnlySpan<float>)
                [it.Size.X, it.Size.Y, it.Offset.X, it.Offset.Y, it.Pivot.X, it.Pivot.Y, it.Slice.X, it.Slice.Y, it.Slice.Z, it.Slice.W, it.Density])
                writer.Write(number);
            foreach (uint row in it.Silhouette) writer.Write(row);
        }
    }

    public static BundlePictureList Read(Stream stream)
    {
        using var reader = new BinaryReader(stream);
        var result = new BundlePictureList();
        for (int i = reader.ReadInt32(); i > 0; i--)
            result.Textures.Add(new(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadBoolean(), reader.ReadBoolean()));
        for (int i = reader.ReadInt32(); i > 0; i--)
            result.Sprites.Add(new(reader.ReadString(),
                reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(),
                Pair(reader), Pair(reader), Pair(reader), new(Pair(reader), reader.ReadSingle(), reader.ReadSingle()), reader.ReadSingle(), Rows(reader)));
        return result;
    }

    private static uint[] Rows(BinaryReader reader)
    {
        var rows = new uint[Silhouette.Side];
        for (int i = 0; i < rows.Length; i++) rows[i] = reader.ReadUInt32();
        return rows;
    }

    private static Vector2 Pair(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());
}
