using System.Numerics;
using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

[StructLayout(LayoutKind.Sequential)]
internal record struct Vertex(Vector2 Position, Vector2 Uv, uint Colour, uint Effect);

/// <summary>Quads that go to the graphics card in one call.</summary>
internal struct Run
{
    public Texture Texture;
    public Material? Material;
    public Camera Camera;
    public int Clip, FirstQuad, Quads;

    public readonly bool Matches(in Run other) =>
        Texture == other.Texture && Material == other.Material && Clip == other.Clip && Camera == other.Camera;
}

/// <summary>
/// The quads of a frame, gathered into few runs. A quad may join an earlier run when nothing was painted under it since:
/// the pictures of a list and the texts between them become two runs instead of hundreds.
/// </summary>
internal sealed class QuadBuffer
{
    // the picture is looked at as a raster of tiles, a bit for each
    private const int Columns = 64, Rows = 36, Reach = 12;

    // a full view of a large map: no frame of a journey across it pays for a larger buffer
    private const int UsualQuads = 24_576, UsualRuns = 256;

    private Vertex[] vertices = new Vertex[4 * UsualQuads], sorted = new Vertex[4 * UsualQuads];
    private ushort[] runOf = new ushort[UsualQuads];
    private Run[] runs = new Run[UsualRuns];
    private ulong[] touched = new ulong[UsualRuns * Rows];
    private int quads, runCount;
    private bool mixed;

    public ReadOnlySpan<Vertex> Vertices => (mixed ? sorted : vertices).AsSpan(0, quads * 4);
    public ReadOnlySpan<Run> Runs => runs.AsSpan(0, runCount);

    public void Clear() => (quads, runCount, mixed) = (0, 0, false);

    /// <summary>Corners to fill in, four a quad; <c>Place</c> takes them.</summary>
    public Span<Vertex> Next(int count = 1)
    {
        if (quads + count > runOf.Length)
        {
            int room = Math.Max(runOf.Length * 2, quads + count);
            Array.Resize(ref vertices, room * 4);
            Array.Resize(ref runOf, room);
        }
        return vertices.AsSpan(quads * 4, count * 4);
    }

    /// <param name="like">what the quad needs of its run</param>
    /// <param name="view">what the camera sees</param>
    public void Place(in Run like, in RectF view)
    {
        var corners = vertices.AsSpan(quads * 4, 4);
        var low = Vector2.Min(Vector2.Min(corners[0].Position, corners[1].Position), Vector2.Min(corners[2].Position, corners[3].Position));
        var high = Vector2.Max(Vector2.Max(corners[0].Position, corners[1].Position), Vector2.Max(corners[2].Position, corners[3].Position));
        Place(like, 1, Tiles.Under(low, high, view));
    }

    /// <param name="like">what the quads need of their run</param>
    /// <param name="count">of quads that stay together</param>
    /// <param name="area">all that they cover</param>
    /// <param name="view">what the camera sees</param>
    public void Place(in Run like, int count, in RectF area, in RectF view) =>
        Place(like, count, Tiles.Under(new(area.X, area.Y), new(area.Right, area.Top), view));

    private void Place(in Run like, int count, in Tiles tiles)
    {
        int run = Find(like, tiles);
        if (run < 0) run = Add(like);
        else if (run < runCount - 1) mixed = true;
        tiles.Mark(touched.AsSpan(run * Rows, Rows));
        runs[run].Quads += count;
        runOf.AsSpan(quads, count).Fill((ushort)run);
        quads += count;
    }

    /// <summary>Brings the quads of each run together.</summary>
    public void Finish()
    {
        int first = 0;
        for (int i = 0; i < runCount; i++)
        {
            runs[i].FirstQuad = first;
            first += runs[i].Quads;
        }
        if (!mixed) return;
        if (sorted.Length < vertices.Length) sorted = new Vertex[vertices.Length];
        Span<int> next = runCount <= 1024 ? stackalloc int[runCount] : new int[runCount];
        for (int i = 0; i < runCount; i++) next[i] = runs[i].FirstQuad * 4;
        for (int i = 0; i < quads; i++)
        {
            ref int to = ref next[runOf[i]];
            vertices.AsSpan(i * 4, 4).CopyTo(sorted.AsSpan(to));
            to += 4;
        }
    }

    private int Find(in Run like, in Tiles tiles)
    {
        for (int i = runCount - 1; i >= 0 && i >= runCount - Reach; i--)
        {
            if (runs[i].Matches(like)) return i;
            if (runs[i].Camera != like.Camera || tiles.Meet(touched.AsSpan(i * Rows, Rows))) return -1;
        }
        return -1;
    }

    private int Add(in Run like)
    {
        if (runCount == runs.Length)
        {
            Array.Resize(ref runs, runCount * 2);
            Array.Resize(ref touched, touched.Length * 2);
        }
        touched.AsSpan(runCount * Rows, Rows).Clear();
        runs[runCount] = like;
        runs[runCount].Quads = 0;
        return runCount++;
    }

    /// <summary>The tiles that a quad may touch.</summary>
    private readonly ref struct Tiles(int low, int high, ulong columns)
    {
        public static Tiles Under(Vector2 from, Vector2 to, in RectF view)
        {
            var scale = new Vector2(Columns / view.Width, Rows / view.Height);
            var corner = new Vector2(view.X, view.Y);
            var last = new Vector2(Columns - 1, Rows - 1);
            from = Vector2.Clamp((from - corner) * scale, Vector2.Zero, last);
            to = Vector2.Clamp((to - corner) * scale, Vector2.Zero, last);
            int left = (int)from.X, right = (int)to.X;
            return new Tiles((int)from.Y, (int)to.Y, ulong.MaxValue >> (Columns - 1 - (right - left)) << left);
        }

        public bool Meet(ReadOnlySpan<ulong> rows)
        {
            for (int i = low; i <= high; i++)
                if ((rows[i] & columns) != 0) return true;
            return false;
        }

        public void Mark(Span<ulong> rows)
        {
            for (int i = low; i <= high; i++) rows[i] |= columns;
        }
    }
}
