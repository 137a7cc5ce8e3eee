namespace QuayMeadow.Engine;

/// <summary>A sound that can be played, by any number of sources at once. It stays compressed in memory.</summary>
public sealed class AudioClip
{
    /// <summary>Samples a second of every clip, so that nothing has to be converted while it plays.</summary>
    public const int Rate = 32000;

    internal readonly byte[] Data;
    internal readonly int Samples;
    internal readonly int Channels;

    /// <exception cref="InvalidDataException">The data are no QOA file, cut off, or of another rate.</exception>
    public AudioClip(string name, byte[] qoa)
    {
        Name = name;
        Data = qoa;
        (Samples, Channels, var rate) = Qoa.ReadHead(qoa);
        if (rate != Rate)
            throw new InvalidDataException($"{name} has {rate} samples a second, not {Rate}");
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)Samples / Rate;
}
