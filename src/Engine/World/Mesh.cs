using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A small solid thing: flat faces, each of one colour. x runs right, y up, z away from the viewer, where it heads.</summary>
public sealed class Mesh
{
    internal readonly record struct Face(int A, int B, int C, int D, Colour Colour);

    internal Vector3[] Corners { get; private init; } = [];
    internal Face[] Faces { get; private init; } = [];
    /// <summary>Four for each face. Faces that meet have one in common.</summary>
    internal int[] Edges { get; private init; } = [];

    /// <param name="text">an OBJ file as modelling programs write it, heading to -z; its materials are named after their colour: "usemtl #b5763a"</param>
    /// <param name="file">for messages</param>
    public static Mesh Parse(string text, string file)
    {
        var corners = new List<Vector3>();
        var faces = new List<Face>();
        var colour = Colour.White;
        int line = 0;
        foreach (string row in text.Split('\n'))
        {
            line++;
            var words = row.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            bool read = words switch
            {
                ["v", var x, var y, var z, ..] => Corner(x, y, z),
                ["f", _, _, _, ..] => Polygon(words),
                ["usemtl", var name] => Colour.TryParse(name, out colour),
                // remarks, names, normals and places in a texture
                _ => words is not ["v" or "f" or "usemtl", ..],
            };
            if (!read) throw new FormatException($"{file}:{line}: \"{row.Trim()}\" makes no sense");
        }
        return new Mesh { Corners = [.. corners], Faces = [.. faces], Edges = EdgesOf(faces) };

        bool Corner(string x, string y, string z)
        {
            if (!ValueParser.TryFloat(x, out float right) || !ValueParser.TryFloat(y, out float up) || !ValueParser.TryFloat(z, out float back)) return false;
            corners.Add(new(right, up, -back));
            return true;
        }

        bool Polygon(string[] words)
        {
            var at = new int[words.Length - 1];
            for (int i = 0; i < at.Length; i++)
            {
                if (!int.TryParse(words[i + 1].Split('/')[0], out int number)) return false;
                at[i] = number < 0 ? corners.Count + number : number - 1;
                if (at[i] < 0 || at[i] >= corners.Count) return false;
            }
            // a quad is drawn as one; a triangle repeats its last corner
            for (int i = 1; i + 1 < at.Length; i += 2) faces.Add(new(at[0], at[i], at[i + 1], at[Math.Min(i + 2, at.Length - 1)], colour));
            return true;
        }
    }

    private static int[] EdgesOf(List<Face> faces)
    {
        var known = new Dictionary<(int, int), int>();
        return [.. faces.SelectMany(it => (int[])[Edge(it.A, it.B), Edge(it.B, it.C), Edge(it.C, it.D), Edge(it.D, it.A)])];

        int Edge(int from, int to)
        {
            var ends = (Math.Min(from, to), Math.Max(from, to));
            if (!known.TryGetValue(ends, out int edge)) known[ends] = edge = known.Count;
            return edge;
        }
    }
}
