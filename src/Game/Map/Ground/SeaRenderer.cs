/*
 * Builds the sea as one flat mesh of quads centred on its node, once at the start. Later changes
 * to the public fields show only after another call of UpdateMesh. The corner tints carry wave
 * values and the fading, while the sea's colour goes to the material.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The sea around an island: a large surface of waves, fainter towards the player.</summary>
public sealed class SeaRenderer : Component
{
    private const int Quad = 100;
    private const float WaveShape = 0.2470588f, RippleSeconds = 5;
    private const string Ripple = "dianjishuibo";

    /// <summary>In quads.</summary>
    public int seaWidth = 30, seaHeight = 15;

    /// <summary>Lost by each row towards the player.</summary>
    public float seaAttenuation = 0.03f;
    public float seaWaveAmplitude = 0.5372549f, seaWaveM = 0.5019608f;
    public Colour seaColor = new(0, 0.45f, 0.63f, 1);
    public Material? seaMaterial;

    /// <summary>Plays a ripple where the water was touched.</summary>
    public static void ShowClickEffect(Vector3 pos, bool is_home) => MapEffect.Play(Ripple, is_home ? Ripple + "_home" : Ripple, pos, RippleSeconds);

    protected override void OnStart() => UpdateMesh();

    public void UpdateMesh()
    {
        var surface = Node.GetOrAdd<MeshRenderer>();
        int quads = seaWidth * seaHeight;
        var corners = new Vector2[quads * 4];
        var tints = new Colour[quads * 4];
        var triangles = new int[quads * 6];
        var middle = new Vector2(seaWidth * Quad / 2, seaHeight * Quad / 2);
        for (int quad = 0; quad < quads; quad++)
        {
            var (column, row, first) = (quad / seaHeight, quad % seaHeight, quad * 4);
            for (int i = 0; i < 4; i++)
            {
                // Corners run lower left, lower right, upper right, upper left: i = 2 gives right
                // 1 and up 1.
                int right = i is 1 or 2 ? 1 : 0, up = i / 2;
                corners[first + i] = new Vector2((column + right) * Quad, (row + up) * Quad) - middle;
                // With 15 rows and 0.03 lost by each, alpha is 0.55 at the lowest edge and 1 at
                // the topmost. Counting up along with row gives quads that touch the same value on
                // their shared edge.
                tints[first + i] = new(seaWaveAmplitude, WaveShape, seaWaveM, 1 - seaAttenuation * (seaHeight - row - up));
            }
            ((ReadOnlySpan<int>)[first, first + 2, first + 1, first, first + 3, first + 2]).CopyTo(triangles.AsSpan(quad * 6));
        }
        surface.Set(corners, triangles, tints);
        surface.Material = seaMaterial;
        if (seaMaterial != null) surface.OwnMaterial.Set("_SeaColor", seaColor);
    }
}
