/*
 * Each score file goes through ScoreReader, Mixdown and Qoa.Encode to become one clip. Add builds
 * the clips with InParallel and puts them into the bundle in its own loop, where a name already
 * taken is reported as a problem.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>Turns scores into clips that the engine plays.</summary>
internal static class SoundBuilder
{
    public static void Add(BundleWriter bundle, IReadOnlyList<Source> scores, Problems problems)
    {
        foreach (var (score, clip) in scores.InParallel(it => (it, Build(it, problems))))
            if (clip != null && !bundle.Add("sound", score.Name, clip))
                problems.Add(score.Label, 0, $"there is another sound {score.Name}");
    }

    /// <exception cref="ContentException">The score cannot be read.</exception>
    public static byte[] Build(string scoreFile) =>
        Qoa.Encode(Mixdown.Play(new ScoreReader().Read(File.ReadAllLines(scoreFile))), channels: 2, AudioClip.Rate);

    private static byte[]? Build(Source score, Problems problems)
    {
        try
        {
            return Build(score.File);
        }
        catch (ContentException mistake)
        {
            // The mistake is noted here and null tells Add to skip this score, so the others still
            // get built.
            problems.Add(score.Label, mistake.Line, mistake.Message);
            return null;
        }
    }
}
