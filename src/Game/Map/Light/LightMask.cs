/*
 * Covers the screen with a mesh of squares and hands its material the brightness and lights of
 * each frame. The node stays off until a brightness below 1 or a fade asks for it. OnLateUpdate
 * rebuilds the mesh when the screen has changed size, gathers what shines into two ShownLights and
 * tells the material everything anew. Fan directions lie in an array of their own, which has to
 * follow the places that ShownLights gives out.
 */
using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Lies over a dark map and lets it be seen where there is light.</summary>
public sealed class LightMask : Component
{
    /// <summary>Of each kind.</summary>
    public const int MAX_LIGHT = 20;

    /// <summary>Pixels between two points at which the light is worked out.</summary>
    private const int Grid = 20;

    private const float FadeStep = 0.05f, SmallestChange = 0.01f;
    /// <summary>
    /// 10 steps of 0.05 seconds make the half second of a full fade.
    /// </summary>
    private const int FadeSteps = 10;

    /// <summary>What lights measure themselves by, in the world.</summary>
    public static readonly float UNIT = MathF.Sqrt(5);

    private readonly ShownLights _pointLights = new("Point"), _fanLights = new("Fan");
    // where each shines, and half its angle
    private readonly float[] _fanLightDirections = new float[MAX_LIGHT * 4];
    private readonly Material _lightMaterial = new("light mask", "light");
    private MeshRenderer mesh = null!;
    private Vector2 _lastScreen;
    private Routine? fade;

    public static LightMask? instance { get; private set; }

    /// <summary>Of everything that no lamp reaches; 1 = day.</summary>
    public float bgBrightness { get; private set; } = 0.5f;

    /// <summary>Where many lights meet.</summary>
    public float maxBrightness { get; private set; } = 1;

    /// <param name="brightness">from now on</param>
    /// <param name="is_fade">or within half a second</param>
    public void SetBgBrightness(float brightness, bool is_fade)
    {
        // A fade still running would write its own values over the new brightness.
        fade?.Stop();
        if (is_fade)
        {
            // By day the node is off, and a fade down from 1 must show from its first step.
            Node.Active = true;
            fade = StartRoutine(Fade(brightness));
            return;
        }
        bgBrightness = brightness;
        CheckActive();
    }

    public void SetMaxBrightness(float brightness) => maxBrightness = brightness;

    /// <summary>By day it is not there.</summary>
    public void CheckActive() => Node.Active = bgBrightness < 1;

    /// <summary>Covers the screen, and a pixel more on each side.</summary>
    public void RefreshMesh()
    {
        _lastScreen = CanvasScalerEx.screenSize;
        // 1920 by 1080 gives 96 columns and 54 rows, so 97 points in a line and 5335 in all. Any
        // remainder only widens the squares, since the points are spread from edge to edge.
        int columns = (int)_lastScreen.X / Grid, rows = (int)_lastScreen.Y / Grid, line = columns + 1;
        var low = GUIManager.Instance.ScreenPosToUIPos(new(-1, -1, 0));
        var high = GUIManager.Instance.ScreenPosToUIPos(new(_lastScreen + Vector2.One, 0));
        var corners = new Vector2[line * (rows + 1)];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = new(float.Lerp(low.X, high.X, (float)(i % line) / columns), float.Lerp(low.Y, high.Y, (float)(i / line) / rows));
        List<int> triangles = [];
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                int a = row * line + column, b = a + line;
                triangles.AddRange([a, b + 1, a + 1, b + 1, a, b]);
            }
        mesh.Set(corners, [.. triangles]);
    }

    protected override void OnCreate()
    {
        instance = this;
        mesh = Node.GetOrAdd<MeshRenderer>();
        mesh.Material = _lightMaterial;
        Node.Active = false;
    }

    protected override void OnDestroy()
    {
        // A newer mask may have taken the place already.
        if (instance == this) instance = null;
    }

    // when the camera has moved for this frame
    protected override void OnLateUpdate()
    {
        if (_lastScreen != CanvasScalerEx.screenSize) RefreshMesh();
        _lightMaterial.Set("_BgBrightness", bgBrightness);
        _lightMaterial.Set("_MaxBrightness", maxBrightness);
        GatherLights();
        _pointLights.Tell(_lightMaterial);
        _fanLights.Tell(_lightMaterial);
        _lightMaterial.Set("_FanLightDirections", _fanLightDirections);
    }

    private void GatherLights()
    {
        _pointLights.Clear();
        _fanLights.Clear();
        if (Camera.Main is not { } camera) return;
        // From 0,0 to 1,2 is the root of 5, just one UNIT, so this is how many pixels a UNIT
        // covers: with 100 pixels to a world unit about 224, and a radius of 5 becomes some 1118
        // pixels.
        float unit = Vector2.Distance(camera.WorldToScreen(default), camera.WorldToScreen(new(1, 2)));
        foreach (var light in PointLightComponent.Shining)
            _pointLights.Add(PlaceOf(light.Node, light.pos_offset), unit * light.point_light_radius, light.point_light_color, light.point_light_intensity);
        foreach (var light in FanLight.Shining)
        {
            var way = light.Way;
            int place = _fanLights.Add(PlaceOf(light.Node, light.offset), unit * way.Length() / UNIT, light.color, light.intensity);
            // A light that was left out has no place. One that got a place has a radius above 0,
            // so its way has a length and can be normalized.
            if (place >= 0) new Vector3(Vector2.Normalize(way), float.DegreesToRadians(light.angle / 2)).CopyTo(_fanLightDirections, place * 4);
        }

        Vector2 PlaceOf(Node node, Vector2 offset) => camera.WorldToScreen(new Vector2(node.Position.X, node.Position.Y) + offset * UNIT);
    }

    private IEnumerator Fade(float target)
    {
        float from = bgBrightness, way = target - from;
        // From 0.5 to 0.53 takes 3 steps, from 0.5 to 1 all 10; a change under 0.005 takes none
        // and goes straight to the target.
        int steps = Math.Min(FadeSteps, (int)MathF.Round(Math.Abs(way) / SmallestChange));
        for (int i = 1; i <= steps; i++)
        {
            bgBrightness = from + way * i / steps;
            yield return Wait.Seconds(FadeStep);
        }
        bgBrightness = target;
        CheckActive();
    }
}
