/*
 * Builds the ground of a map from one binary stream and works out how far a view is from land. On
 * creation it reads the shores, then the coloured layers, then the litter, and hangs them below
 * its node. Nothing in the stream marks where a part begins, so each read must keep the order and
 * width in which the data was written.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace QuayMeadow.Game;

/// <summary>Shows the ground of a map: coloured sheets that lie on each other, and small things strewn over them.</summary>
public sealed class MapGround : Component
{
    /// <summary>What the content build made of the map's terrain.</summary>
    public string data = "";

    private HitShape[] shores = [];

    /// <summary>How far a view has to move until land is in it.</summary>
    /// <param name="middle">of the view, in the world</param>
    /// <param name="half">its size from there to its edges</param>
    public Vector2 WayToLand(Vector2 middle, Vector2 half)
    {
        if (shores.Length == 0 || Array.Exists(shores, it => it.Contains(middle))) return default;
        var nearest = new Vector2(float.MaxValue);
        foreach (var shore in shores)
            foreach (var corner in shore.Points)
            {
                // Shore points are compared with a world place without any transform, so the
                // ground has to stay unmoved and unscaled at the world's origin.
                var way = corner - middle;
                // Only what lies beyond the view counts: with half (5, 3), a corner at (8, -2)
                // from the middle leaves (3, 0), and one in view leaves zero.
                way -= Vector2.Clamp(way, -half, half);
                if (way.LengthSquared() < nearest.LengthSquared()) nearest = way;
            }
        return nearest;
    }

    protected override void OnCreate()
    {
        if (Assets.Load<byte[]>(data) is not { } bytes) return;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        shores = new HitShape[reader.ReadInt32()];
        for (int i = 0; i < shores.Length; i++)
        {
            shores[i] = Part("shore", Node).Add<HitShape>();
            shores[i].Points = Read<Vector2>(reader, reader.ReadInt32());
        }
        for (int layers = reader.ReadInt32(); layers > 0; layers--) ReadLayer(reader);
        ReadLitter(reader);
    }

    private Node Part(string name, Node parent) => new(name, parent) { Layer = Node.Layer };

    /// <summary>
    /// An empty picture name leaves a layer with its corner colours alone. With a picture, 100
    /// pixels cover one world unit, so a texture 200 wide spans 2 units.
    /// </summary>
    private void ReadLayer(BinaryReader reader)
    {
        var layer = Part(reader.ReadString(), Node);
        string picture = reader.ReadString();
        var texture = picture == "" ? null : Assets.Load<Texture>(picture);
        for (int pieces = reader.ReadInt32(); pieces > 0; pieces--)
        {
            int corners = reader.ReadInt32();
            var places = Read<Vector2>(reader, corners);
            var colours = Array.ConvertAll(Read<uint>(reader, corners), Colour.Unpack);
            var triangles = Array.ConvertAll(Read<ushort>(reader, reader.ReadInt32()), static it => (int)it);
            // the picture lies on the world as large as it was drawn
            var uvs = texture == null ? [] : Array.ConvertAll(places, it => it * 100 / new Vector2(texture.Width, texture.Height));
            var mesh = Part("piece", layer).Add<MeshRenderer>();
            mesh.Texture = texture;
            mesh.Set(places, triangles, colours, uvs);
        }
    }

    /// <summary>
    /// The sprite table comes first, since each thing names its sprite by a one-byte index into it.
    /// A mesh takes one texture, so a piece is split into one mesh per texture.
    /// </summary>
    private void ReadLitter(BinaryReader reader)
    {
        var litter = Part("litter", Node);
        var sprites = new Sprite?[reader.ReadInt32()];
        for (int i = 0; i < sprites.Length; i++) sprites[i] = Assets.Load<Sprite>("ground/" + reader.ReadString());
        for (int pieces = reader.ReadInt32(); pieces > 0; pieces--)
        {
            var quads = new List<(Sprite Sprite, Vector2 Place, float Size)>();
            for (int things = reader.ReadInt32(); things > 0; things--)
                quads.Add((sprites[reader.ReadByte()]!, new(reader.ReadSingle(), reader.ReadSingle()), reader.ReadSingle()));
            foreach (var page in quads.GroupBy(it => it.Sprite.Texture)) Strew(Part("piece", litter).Add<MeshRenderer>(), page.Key, [.. page]);
        }
    }

    private static void Strew(MeshRenderer mesh, Texture texture, List<(Sprite Sprite, Vector2 Place, float Size)> things)
    {
        var (places, uvs, triangles) = (new Vector2[things.Count * 4], new Vector2[things.Count * 4], new int[things.Count * 6]);
        var page = new Vector2(texture.Width, texture.Height);
        ReadOnlySpan<Vector2> corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
        ReadOnlySpan<int> halves = [0, 1, 2, 0, 2, 3];
        for (int i = 0; i < things.Count; i++)
        {
            var (sprite, place, size) = things[i];
            // low is the picture's lower left corner seen from the pivot, in pixels: offset 10,
            // pivot 0.5 and size 100 give -40.
            var (source, low) = (sprite.Source, sprite.Offset - sprite.Pivot * sprite.Size);
            float unit = 1 / (sprite.PxPerUnit * sprite.Density);
            for (int corner = 0; corner < 4; corner++)
            {
                var at = corners[corner] * new Vector2(source.Width, source.Height);
                // A negative size mirrors the thing left to right, while Abs keeps it upright.
                places[i * 4 + corner] = place + (low + at) * unit * new Vector2(size, Math.Abs(size));
                uvs[i * 4 + corner] = (new Vector2(source.X, source.Y) + at) / page;
            }
            // Each thing owns four corners, so the second one gets 4, 5, 6, 4, 6, 7.
            for (int corner = 0; corner < 6; corner++) triangles[i * 6 + corner] = i * 4 + halves[corner];
        }
        mesh.Texture = texture;
        mesh.Set(places, triangles, places: uvs);
    }

    /// <summary>
    /// Copies raw bytes into the array, so the data must have the machine's own byte order; three
    /// Vector2 take 24 bytes. A stream that ends early throws.
    /// </summary>
    private static T[] Read<T>(BinaryReader reader, int count) where T : unmanaged
    {
        var items = new T[count];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
