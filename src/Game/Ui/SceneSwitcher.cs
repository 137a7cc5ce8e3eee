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
        EventListener.handleEvent = true;
        clouds.fadeOutEndCallback = endCallback;
        clouds.Play("FadeOut");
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

    private void Play(string state)
    {
        Node.Active = true;
        animator.Play(state);
    }
}
