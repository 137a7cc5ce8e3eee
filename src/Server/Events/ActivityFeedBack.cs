using System.Text;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>How a player liked an event's map.</summary>
/// <param name="Marks">1 to 5 for each question, joined by "|"; empty for who would not say.</param>
[Rows(key: $"{nameof(MapId)}, {nameof(UserId)}")]
internal sealed record MapRating(int MapId, int UserId, string Marks, string Comment, int Time);

/// <summary>Asks how an event was that is over. Whoever answers is told what the others thought.</summary>
internal static class ActivityFeedBack
{
    private const int Questions = 4, LongestComment = 500;

    /// <summary>So many neighbours have been there, and their average lies between 4.1 and 4.8.</summary>
    private const int Neighbours = 20, Lowest = 41, Steps = 8;

    /// <summary>The client asks by itself, when the player comes home and nothing else is to be told.</summary>
    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        if (!call.CanRate(deed.Run.Event.map_id) || call.KnownMap(deed.Run.Event.map_id)!.BeginTime != deed.Run.Begins) return;
        call.Get<Greetings>("greetings").AskedUntil = deed.Run.Ends + EvaluateScoreInfo.Fresh;
    }

    /// <param name="content">What else there is to say: UTF-8 in Base64.</param>
    [ServerAction("evaluate")]
    public static void Rate(Call call, int map_id, int[] score, string content = "")
    {
        call.Require(score.Length == Questions && score.All(static it => it is >= 1 and <= 5), "Each question has a mark from 1 to 5");
        var comment = new byte[content.Length];
        call.Require(Convert.TryFromBase64String(content, comment, out int length), "The comment cannot be read");
        string text = Encoding.UTF8.GetString(comment, 0, length);
        call.Require(text.Length <= LongestComment, "The comment is too long");
        call.Keep(map_id, string.Join('|', score), text);

        var votes = call.Rows<MapRating>().Where($"MapId = {map_id} AND Marks <> ''").ConvertAll(static it => it.Marks.Split('|'));
        call.Reply("evaluate_score_info", new EvaluateScoreInfo
        {
            MapId = map_id,
            Scores = [.. Enumerable.Range(0, Questions).Select(question =>
                (Neighbours * (Lowest + Dice.Throw(map_id, Steps, question)) / 10f + votes.Sum(it => int.Parse(it[question], null))) / (Neighbours + votes.Count))],
        });
    }

    /// <summary>The player would rather not say, and sees no averages, not even those of the last event.</summary>
    [ServerAction("add_wait_evaluate_num")]
    public static void Decline(Call call, int map_id)
    {
        call.Keep(map_id, "", "");
        call.Reply("evaluate_score_info", new EvaluateScoreInfo { MapId = map_id });
    }

    private static void Keep(this Call call, int map, string marks, string comment)
    {
        call.Require(call.CanRate(map), $"The player has not been to an event on {map}");
        call.Rows<MapRating>().Keep(new(map, call.UserId, marks, comment, call.Now));
    }

    extension(Call call)
    {
        /// <summary>The player has come home.</summary>
        /// <returns>Whether they are asked now.</returns>
        public bool IsAskedHowItWas()
        {
            var greetings = call.Get<Greetings>("greetings");
            bool isAsked = greetings.AskedUntil > call.Now;
            greetings.AskedUntil = 0;
            return isAsked;
        }

        private bool CanRate(int map) => call.Tables.Find<MapConfig>(map) is { activity_evaluation_switch: not 0 } && call.HasEntered(map);
    }
}
