namespace QuayMeadow.Engine;

/// <summary>Plays a clip as long as its node is active. Any number may play, also the same clip.</summary>
public sealed class AudioSource : Component
{
    public AudioClip? Clip;
    public bool Loop;

    private Voice? voice;

    /// <summary>From 0 to 1; follows at once while the clip plays.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value;
            if (voice != null) voice.Volume = value;
        }
    } = 1;

    /// <summary>Seconds that the clip takes.</summary>
    public float Length => Clip?.Length ?? 0;

    /// <summary>From the beginning, in place of what this source was playing.</summary>
    public void Play()
    {
        Stop();
        if (Clip == null || !Running) return;
        voice = new Voice(Clip, Loop, Volume);
        Speakers.Current.Play(voice);
    }

    public void Stop()
    {
        voice?.Stop();
        voice = null;
    }

    protected override void OnDisable() => Stop();
}
