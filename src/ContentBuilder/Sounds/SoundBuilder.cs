using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>Turns a score into a clip that the engine plays.</summary>
internal static class SoundBuilder
{
    /// <exception cref="ContentException">The score cannot be read.</exception>
    public static byte[] Build(string scoreFile) =>
        Qoa.Encode(Mixdown.Play(new ScoreReader().Read(File.ReadAllLines(scoreFile))), channels: 2, AudioClip.Rate);
}
