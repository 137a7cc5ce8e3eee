using System.Text.RegularExpressions;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A player has said something in the chat of their cooperative.</summary>
internal readonly record struct Spoke(CrewMember Who, string Text);

/// <summary>
/// What members whom the game plays make of a player's words. A greeting, thanks or a simple question is known by the words of
/// "voice.crew.hears.OCCASION" in <c>voices.json</c>, in English and in the player's language, and answered by those of "voice.crew.OCCASION".
/// </summary>
internal static class CrewEars
{
    private const string Words = "voice.crew.hears";

    [Hears]
    public static void OnSpoke(Call call, Spoke said)
    {
        string text = Spaced(said.Text);
        string? occasion = call.OccasionOf(text) ?? (said.Text.EndsWith('?') || said.Text.EndsWith('？') ? "puzzled" : null);
        string[] answer = occasion switch
        {
            null => [],
            "task" => call.TellTask(),
            "needs" => call.TellNeeds(said.Who.Crew),
            "where" => call.TellSource(text),
            _ => [occasion],
        };
        if (answer is [var fitting, .. var about]) call.Answer(said.Who.Crew, fitting, about: about);
    }

    /// <summary>In many languages longer words end in another way when somebody looks for them.</summary>
    private const int ShortWord = 4;

    /// <summary>Letters and digits, with a space around each word.</summary>
    private static string Spaced(string text) => $" {Regex.Replace(Regex.Replace(text.ToLowerInvariant(), "['’]", ""), @"\W+", " ").Trim()} ";

    /// <summary>Chinese has no spaces between words.</summary>
    private static bool Has(string text, string words) => words != "" && text.Contains(words[0] < 0x2E80 ? $" {words} " : words, StringComparison.Ordinal);

    extension(Call call)
    {
        /// <summary>The one whose longest words are in the text. Whoever greets and asks wants an answer to the question.</summary>
        private string? OccasionOf(string text) =>
            (from row in call.Tables.Voices[Words]
             from words in $"{row.en},{row.In(call.Language)}".Split(',', StringSplitOptions.TrimEntries)
             where Has(text, words)
             orderby row.id == $"{Words}.hello", words.Length descending
             select row.id[(Words.Length + 1)..]).FirstOrDefault();

        /// <summary>What the player has to do next on their island.</summary>
        private string[] TellTask() =>
            call.Get<TaskList>(TaskBook.Island).SubTasks.Find(it => !it.IsFinish && call.Tables.FindText($"task.desc.{it.ConfigId}") != null) is { } goal
                ? ["task", $"task.desc.{goal.ConfigId}"] : ["notask"];

        private string[] TellNeeds(int crew) =>
            call.OpenRequestsIn(crew).Find(it => it.UserId != call.UserId) is { } request
                ? ["needs", call.ProfileOf(request.UserId)!.Name, $"item.name.{request.Item}"] : ["noneeds"];

        /// <summary>Where an item comes from that the player has named.</summary>
        private string[] TellSource(string text)
        {
            string? name = (from row in call.Tables.Voices["item.name"]
                            from word in (string[])[Spaced(row.en).Trim(), Spaced(row.In(call.Language)).Trim()]
                            where Has(text, word) || Has(text, $"{word}s") || word.Length > ShortWord && call.Language != "en" && text.Contains($" {word[..^1]}", StringComparison.Ordinal)
                            orderby word.Length descending
                            select row.id).FirstOrDefault();
            if (name == null) return ["where"];
            int item = int.Parse(name[(name.LastIndexOf('.') + 1)..], null);
            var maker = call.Tables.MakersOf(item).Concat(call.Tables.SourcesOf(item).SelectMany(call.Tables.MakersOf)).FirstOrDefault();
            if (maker != null) return [maker.type == (int)BuildType.Plant ? "grows" : "made", name, $"building.name.{maker.id}"];
            int resource = call.Tables.SourcesOf(item).FirstOrDefault();
            return resource == 0 ? ["where"] : ["found", name, $"resource.name.{resource}"];
        }
    }
}
