using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Lies over a dark map and lets it be seen where there is light.</summary>
public sealed class LightMask : Component
{
    public const int MAX_POINT_LIGHT = 20;

    /// <summary>Pixels between two points at which the light is worked out.</summary>
    private const int Grid = 20;

    private const float FadeStep = 0.05f, SmallestChange = 0.01f;
    private const int FadeSteps = 10;

    /// <summary>What lights measure themselves by, in the world.</summary>
    public static readonly float UNIT = MathF.Sqrt(5);

    private readonly float[] _pointLightColors = new float[MAX_POINT_LIGHT * 4], _pointLightPositions = new float[MAX_POINT_LIGHT * 4];
    private readonly float[] _pointLightRadius = new float[MAX_POINT_LIGHT], _pointLightIntensity = new float[MAX_POINT_LIGHT];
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
        fade?.Stop();
        if (is_fade)
        {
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
        if (instance == this) instance = null;
    }

    // when the camera has moved for this frame
    protected override void OnLateUpdate()
    {
        if (_lastScreen != CanvasScalerEx.screenSize) RefreshMesh();
        _lightMaterial.Set("_BgBrightness", bgBrightness);
        _lightMaterial.Set("_MaxBrightness", maxBrightness);
        _lightMaterial.Set("_PointLightNum", GatherLights());
        _lightMaterial.Set("_PointLightColors", _pointLightColors);
        _lightMaterial.Set("_PointLightPositions", _pointLightPositions);
        _lightMaterial.Set("_PointLightRadius", _pointLightRadius);
        _lightMaterial.Set("_PointLightIntensity", _pointLightIntensity);
    }

    /// <summary>Those that reach into the screen. Where they are too many, the smallest go out.</summary>
    private int GatherLights()
    {
        if (Camera.Main is not { } camera) return 0;
        float unit = Vector2.Distance(camera.WorldToScreen(default), camera.WorldToScreen(new(1, 2)));
        int count = 0;
        foreach (var light in PointLightComponent.Shining)
        {
            var place = light.Node.Position;
            var at = camera.WorldToScreen(new Vector2(place.X, place.Y) + light.pos_offset * UNIT);
            float radius = unit * light.point_light_radius;
            if (radius <= 0 || at.X < -radius || at.Y < -radius || at.X > _lastScreen.X + radius || at.Y > _lastScreen.Y + radius) continue;
            int slot = count < MAX_POINT_LIGHT ? count++ : SmallerThan(radius);
            if (slot < 0) continue;
            light.point_light_color.Vector.CopyTo(_pointLightColors, slot * 4);
            at.CopyTo(_pointLightPositions, slot * 4);
            _pointLightRadius[slot] = radius;
            _pointLightIntensity[slot] = light.point_light_intensity;
        }
        return count;
    }

    /// <summary>The smallest light of all, or -1 when even that is no smaller.</summary>
    private int SmallerThan(float radius)
    {
        int smallest = -1;
        for (int i = 0; i < MAX_POINT_LIGHT; i++)
        {
            if (_pointLightRadius[i] >= radius) continue;
            (smallest, radius) = (i, _pointLightRadius[i]);
        }
        return smallest;
    }

    private IEnumerator Fade(float target)
    {
        float from = bgBrightness, way = target - from;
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
