using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Chests in three rows open one after the other; then what was in them flies home, from a few of them at a time.</summary>
internal static class ChestShow
{
    /// <summary>So many are seen together.</summary>
    public const int Seen = 9;

    private const float OpenSeconds = 0.5f, LookSeconds = 1, WaveSeconds = 0.3f, LandSeconds = 1.5f;

    // places whose goods fly at the same time
    private static readonly int[][] waves = [[0, 4, 6, 7], [1, 2, 3, 5], [8]];

    /// <param name="chests">by their numbers, from 0</param>
    /// <param name="open">opens one of them</param>
    /// <param name="fly_home">sends off what was in it</param>
    public static IEnumerator Play(IReadOnlyCollection<int> chests, Action<int> open, Action<int> fly_home)
    {
        foreach (int chest in chests)
        {
            open(chest);
            yield return Wait.Seconds(OpenSeconds);
        }
        yield return Wait.Seconds(LookSeconds);
        foreach (int[] wave in waves)
        {
            var flying = chests.Where(it => wave.Contains(it % Seen)).ToList();
            flying.ForEach(fly_home);
            if (flying.Count > 0) yield return Wait.Seconds(WaveSeconds);
        }
        yield return Wait.Seconds(LandSeconds);
    }
}
