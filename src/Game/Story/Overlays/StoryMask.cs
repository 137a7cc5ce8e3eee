using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The dark over the map, below the windows: all around a light, or everywhere.</summary>
public sealed class StoryMask : Component
{
    private const float Wide = 0.42f;

    private static StoryMask? instance;
    private static Animator? _animator;

    /// <summary>Has the hole.</summary>
    public Image dark;

    private static Animator? animator => _animator ??= instance?.Node.Get<Animator>();

    /// <summary>Leaves a light in the middle of the screen.</summary>
    /// <param name="speed">1 = within a second</param>
    public static void FadeIn(float speed)
    {
        LightUp(default, Wide);
        Play("fade_in", speed);
    }

    public static void FadeOut(float speed) => Play("fade_out", speed);
    public static void BlackFadeIn(float speed) => Play("black_in", speed);
    public static void BlackFadeOut(float speed) => Play("black_out", speed);

    /// <summary>Who has brought the dark cannot take it away any more.</summary>
    public static void TakeAway() => instance?.Node.Active = false;

    /// <summary>Moves the light.</summary>
    /// <param name="middle">from the middle of the screen, as shares of its width and height</param>
    /// <param name="radius">as a share of the height</param>
    public static void LightUp(Vector2 middle, float radius)
    {
        if (instance?.dark.OwnMaterial is not { } light) return;
        light.Set("_Center", new Vector4(middle + new Vector2(0.5f), 0, 0));
        light.Set("_Radius", radius);
    }

    /// <summary>The end of a clip after which nothing is left to be seen.</summary>
    public void OnPlayEnd() => Node.Active = false;

    protected override void OnCreate()
    {
        instance = this;
        Node.Active = false;
    }

    protected override void OnDestroy()
    {
        if (instance == this) (instance, _animator) = (null, null);
    }

    private static void Play(string clip, float speed)
    {
        if (instance == null) return;
        // also one that has just played begins anew
        instance.Node.Active = false;
        instance.Node.Active = true;
        animator?.Speed = speed;
        animator?.Play(clip);
    }
}
