using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>How a picture is coloured: a program of the graphics card and its values by name.</summary>
public sealed class Material
{
    private readonly Dictionary<string, float[]> values = [];

    /// <param name="program">One of the names in <see cref="ShaderProgram"/>.</param>
    public Material(string name, string program)
    {
        Name = name;
        Program = ShaderProgram.Named(program);
        Look = PlainLook.Named(program);
    }

    public string Name { get; }

    internal ShaderProgram Program { get; }
    /// <summary>What the shared program does with the picture; such materials break no batch.</summary>
    internal PlainLook Look { get; private set; }
    internal Dictionary<string, float[]> Values => values;
    internal Dictionary<string, Texture>? Textures { get; private set; }

    /// <summary>Materials are shared: whoever changes a value for one picture alone copies first.</summary>
    public Material Copy()
    {
        var copy = new Material(Name, Program.Name == ShaderProgram.Plain.Name ? Look.Name : Program.Name);
        foreach (var (name, value) in values) copy.Set(name, value);
        if (Textures != null) copy.Textures = new(Textures);
        return copy;
    }

    public void Set(string name, float value) => Set(name, [value]);
    public void Set(string name, Vector2 value) => Set(name, [value.X, value.Y, 0, 0]);
    public void Set(string name, Vector4 value) => Set(name, [value.X, value.Y, value.Z, value.W]);
    public void Set(string name, Colour value) => Set(name, value.Vector);
    public void Set(string name, Texture value) => (Textures ??= [])[name] = value;

    public void Set(string name, ReadOnlySpan<float> value)
    {
        // programs know single numbers and groups of four
        int length = value.Length == 1 ? 1 : (value.Length + 3) / 4 * 4;
        if (!values.TryGetValue(name, out var old) || old.Length != length) values[name] = old = new float[length];
        value.CopyTo(old);
        if (name == "_Multiplier" && Program == ShaderProgram.Plain) Look = Look with { Multiplier = new Colour(value[0], value[1], value[2], value[3]) };
    }

    /// <summary>The value's parts; none when it was never set.</summary>
    public ReadOnlySpan<float> Get(string name) => values.TryGetValue(name, out var value) ? value : [];
}

/// <summary>The looks that one shared program can give through numbers in the vertices.</summary>
/// <param name="Grey">how much of the colour is gone, from 0 to 1</param>
/// <param name="Flat">how much of the picture is gone, and only its outline left</param>
internal readonly record struct PlainLook(string Name, Colour Multiplier, float Grey = 0, float Flat = 0, bool Pulse = false)
{
    public static readonly PlainLook Normal = new("normal", Colour.White);

    private const float ShineShare = 75;
    private static readonly Colour Shine = new(1, 0.93f, 0.5f);

    private static readonly PlainLook[] All =
    [
        Normal,
        new("grey", Colour.White, Grey: 1),
        new("flat", Colour.White, Flat: 1),
        new("asleep", new Colour(0.72f, 0.8f, 1), Grey: 0.3f, Flat: 0.5f),
        new("fade", Colour.White, Pulse: true),
        new("fade_dark", new Colour(0.6f, 0.6f, 0.6f), Pulse: true),
    ];

    public static PlainLook Named(string name) => Array.Find(All, it => it.Name == name) is { Name: not null } look ? look : Normal;

    public bool IsNormal => Multiplier == Colour.White && Grey == 0 && Flat == 0 && !Pulse;

    /// <summary>A pulse of light runs over the picture each second. It stays solid: what is pale lies in the fog.</summary>
    public Colour Tint(Colour colour)
    {
        if (Multiplier != Colour.White) colour *= Multiplier;
        return Pulse ? colour * Colour.Lerp(Colour.White, Shine, Wave) : colour;
    }

    /// <summary>Effect bytes of a vertex: grey share, flat share.</summary>
    public uint Effect => (uint)(Grey * 0xff) | (uint)(Pulse ? Wave * ShineShare : Flat * 0xff) << 8;

    private static float Wave => 0.5f - 0.5f * MathF.Cos((float)(Time.SceneNow % 1) * MathF.Tau);
}
