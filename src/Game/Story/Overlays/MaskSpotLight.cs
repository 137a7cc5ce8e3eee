using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Darkness over the whole screen, around a hole where the player is to look. Touches pass through it.</summary>
public sealed class MaskSpotLight : Component
{
    private const float MAX_RADIUS = 1, MIN_RADIUS = 0.2f, NORMAL_ALPHA = 0.5f, TWEEN_DURATION = 0.8f;

    private static MaskSpotLight? _instance;

    public RawImage _rawImage;

    private Material _mat = null!;

    public static MaskSpotLight? Instance => _instance.Alive() ? _instance : null;

    public void FoucsOnWorldPos(Vector3 world_pos, Action? callback)
    {
        if (GUIManager.Instance.CameraUI is { } camera) FocusOn(camera.WorldToScreen(new(world_pos.X, world_pos.Y)), callback);
    }

    /// <param name="screenPoint">pixels from the lower left</param>
    /// <param name="callback">when only the hole is left</param>
    public void FocusOn(Vector2 screenPoint, Action? callback)
    {
        Node.Active = true;
        _mat.Set("_Center", new Vector4(screenPoint / Host.ScreenSize, 0, 0));
        Fade(NORMAL_ALPHA, MIN_RADIUS, Ease.OutQuad, callback);
    }

    public void FocusOn(float x, float y, Action? callback) => FocusOn(new(x, y), callback);

    /// <param name="callback">when all is light again</param>
    public void UnFocus(Action? callback) => Fade(0, MAX_RADIUS, Ease.InQuad, () =>
    {
        Node.Active = false;
        callback?.Invoke();
    });

    protected override void OnCreate()
    {
        _instance = this;
        _mat = _rawImage.OwnMaterial;
        _mat.Set("_Alpha", 0);
        _mat.Set("_Radius", MAX_RADIUS);
        Node.Active = false;
    }

    private void Fade(float alpha, float radius, Ease ease, Action? callback)
    {
        Tween.Kill(_mat);
        Tween.Material(_mat, "_Alpha", alpha, TWEEN_DURATION).Ease(ease);
        Tween.Material(_mat, "_Radius", radius, TWEEN_DURATION).Ease(ease).OnDone(() => callback?.Invoke());
    }
}
