namespace QuayMeadow.Game;

/// <summary>Plays the animation of its node from the beginning; the clip calls <see cref="EndCallback"/> at its end.</summary>
public sealed class AnimationHelper : Component
{
    [Unbound] public Action? m_end_callback;

    public void Play(Action? end_callback = null)
    {
        m_end_callback = end_callback;
        Node.Active = false;
        Node.Active = true;
    }

    public void Stop() => Node.Active = false;

    public void EndCallback() => m_end_callback?.Invoke();
}
