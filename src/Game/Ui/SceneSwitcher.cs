using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Clouds that close over the screen while another scene takes the place of the one below.</summary>
public sealed class SceneSwitcher : Component
{
    public Animator animator;

    private Action? fadeInEndCallback, fadeOutEndCallback;

    public static SceneSwitcher? Instance { get; private set; }

    /// <summary>Covers the screen. Nobody can touch anything until the clouds part again.</summary>
    public static void PlayFadeIn(Action? endCallback)
    {
        if (Instance is not { } clouds) return;
        EventListener.handleEvent = false;
        clouds.fadeInEndCallback = endCallback;
        clouds.Play("FadeIn");
    }

    public static void PlayFadeOut(Action? endCallback)
    {
        if (Instance is not { } clouds) return;
        clouds.fadeOutEndCallback = endCallback;
        clouds.Node.Active = true;
        clouds.StartRoutine(clouds.Part());
    }

    /// <summary>The animation has come to its end.</summary>
    public void FadeInEndCallback() => Take(ref fadeInEndCallback)?.Invoke();

    /// <inheritdoc cref="FadeInEndCallback"/>
    public void FadeOutEndCallback()
    {
        Node.Active = false;
        Take(ref fadeOutEndCallback)?.Invoke();
    }

    protected override void OnStart()
    {
        Instance = this;
        Node.Active = false;
    }

    protected override void OnDestroy()
    {
        Instance = null;
        EventListener.handleEvent = true;
    }

    private static Action? Take(ref Action? callback)
    {
        var taken = callback;
        callback = null;
        return taken;
    }

    /// <summary>Pictures of a scene that was not seen for a while come back only when it is drawn.</summary>
    private IEnumerator Part()
    {
        do yield return null;
        while (Texture.AnyOnTheWay);
        EventListener.handleEvent = true;
        Play("FadeOut");
    }

    private void Play(string state)
    {
        Node.Active = true;
        animator.Play(state);
    }
}
