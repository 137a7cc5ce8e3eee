namespace QuayMeadow.Engine;

/// <summary>What the engine asks of a sound device. This one is silent and remembers what it was to play, for tests.</summary>
internal class Speakers
{
    public static Speakers Current { get; set; } = new();

    /// <summary>Names of the clips, in the order of playing.</summary>
    public List<string> Played { get; } = [];

    public virtual void Play(Voice voice) => Played.Add(voice.Clip.Name);

    public virtual void Close() { }
}
