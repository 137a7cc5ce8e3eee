/*
 * Holds each row of Story against the files in content/stories and the keys in content/texts, and
 * reports all mistakes of a row on its line, since Mistakes yields them one by one and does not
 * stop at the first.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Finds stories of which nothing would be seen, and lines that nobody has written.</summary>
internal static class StoryChecks
{
    /// <summary>Players tap through a story. More than this is a speech.</summary>
    private const int LongestTalk = 5;

    public static Step Step(Source[] sources)
    {
        Source[] read = [.. sources.Where(static it => it.IsIn("tables") || it.IsIn("texts") || it.IsIn("stories"))];
        return new Step("stories", read, output =>
        {
            var texts = TextBuilder.Read(read).Keys;
            HashSet<string> steps = [.. read.Where(static it => it.IsIn("stories")).Select(static it => it.Name)];
            foreach (var (line, row) in TableSource.Read<StoryConfig>(read).Rows.Values)
                foreach (string mistake in Mistakes((StoryConfig)row, texts, steps)) output.Problems.Add("content/tables/Story.json", line, mistake);
        });
    }

    private static IEnumerable<string> Mistakes(StoryConfig story, IReadOnlySet<string> texts, HashSet<string> steps)
    {
        if (story.res_name != "" && !steps.Contains(story.res_name)) yield return $"there is no content/stories/{story.res_name}.xml";
        // An empty res_name passes the check above and is right only with a talk; a story that has
        // both is checked for both.
        if (story.res_name == "" && story.talk.Length == 0) yield return $"{story.id} needs a res_name or a talk";
        if (story.talk.Length > LongestTalk) yield return $"{story.id} has more than {LongestTalk} lines";
        // Lines count from 1, so a talk of 3 asks for KeyOf(1), KeyOf(2) and KeyOf(3), and an
        // empty talk asks for none.
        foreach (string key in Enumerable.Range(1, story.talk.Length).Select(story.KeyOf).Where(it => !texts.Contains(it))) yield return $"there is no text {key}";
    }
}
