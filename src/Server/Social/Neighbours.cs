using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What somebody likes doing for others: they do it more often.</summary>
internal enum Temper { Generous, Helpful, Curious, Chatty }

/// <summary>Somebody on an island nearby whom the game plays. To players they are one of them.</summary>
/// <param name="First">Their level when the first player comes.</param>
/// <param name="Last">Where they stop.</param>
internal sealed record Neighbour(int UserId, string Name, int Avatar, Temper Temper, int First, int Last);

/// <summary>
/// Pip, who is everybody's friend, and the eight who want to become so. Nothing of them is simulated: what they are and do follows from
/// the day, whenever somebody looks. What they say stands in <c>voices.json</c>.
/// </summary>
internal static class Neighbours
{
    /// <summary>Days until they have reached their last level.</summary>
    private const int Growth = 60;

    public static readonly Neighbour Pip = new(1, "Pip Sorrel", 18002, Temper.Generous, 99, 99);

    public static readonly IReadOnlyList<Neighbour> All =
    [
        Pip,
        new(2, "Ada", 18011, Temper.Helpful, 5, 24),        // bees, and lists of bees
        new(3, "Bo", 18012, Temper.Generous, 6, 22),        // fishes, or sleeps beside the rod
        new(4, "Cleo", 18013, Temper.Curious, 8, 27),       // flowers, and paints them
        new(5, "Dov", 18014, Temper.Helpful, 9, 28),        // machines with a screw left over
        new(6, "Edda", 18015, Temper.Chatty, 12, 30),       // forty years at sea, knows the weather
        new(7, "Finn", 18016, Temper.Curious, 5, 20),       // races his goat, and loses
        new(8, "Gus", 18017, Temper.Chatty, 10, 29),        // cooks for twelve, lives alone
        new(9, "Hana", 18018, Temper.Generous, 7, 26),      // tea, and few words
    ];

    // of those who live farther away
    private static readonly int[] faces = [18005, 18006, 18003, 18004, 18008, 18007];

    public static Neighbour? Find(int userId) => All.FirstOrDefault(it => it.UserId == userId);

    /// <summary>What somebody looks like who lives farther away: members of cooperatives have all kinds of faces.</summary>
    public static int FaceOf(int place) => faces[place % faces.Length];

    /// <summary>Everybody finds them as they find each other.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        foreach (var one in All) call.Introduce(one);
    }

    extension(Call call)
    {
        /// <summary>Players find them, and see how far they have come.</summary>
        public void Introduce(Neighbour one) => call.Rows<Profile>().Keep(new(one.UserId, one.Name, call.LevelOf(one), one.Avatar, call.Now));

        /// <summary>How many days the neighbours have been there: their islands grow with them.</summary>
        public int NeighbourDays() => call.Today - Calendar.DayOf(call.NeighboursSince());

        public int LevelOf(Neighbour one) => one.First + (one.Last - one.First) * Math.Min(call.NeighbourDays(), Growth) / Growth;

        /// <summary>A line of their own, in the language of the player's client. It is another one each day until all have been said.</summary>
        /// <param name="occasion">As in the keys of the texts: "voice.2.day.1" is what Ada says first about her day.</param>
        /// <param name="about">For {0} and so on in the text.</param>
        public string Says(Neighbour one, string occasion, int day, params object[] about)
        {
            string key = $"voice.{one.UserId}.{occasion}";
            var lines = call.Tables.Voices[key].ToList();
            return lines.Count == 0 ? key : string.Format(null, lines[(day + one.UserId) % lines.Count].In(call.Language), about);
        }

        /// <summary>What a neighbour's die shows for this player, from 0 on. It is the same whenever and however often somebody looks.</summary>
        public int Throw(Neighbour one, int day, string about, int sides) => call.Throw(sides, [one.UserId, call.UserId, day, .. about]);

        /// <summary>The same for all players.</summary>
        /// <param name="about">What it is thrown for.</param>
        public int Throw(int sides, params int[] about) => Dice.Throw(call.NeighboursSince(), sides, about);

        /// <summary>When the first player came. No two servers have the same luck.</summary>
        private int NeighboursSince()
        {
            var since = call.Shared<KeptNumber>("neighbours_since");
            return since.Value == 0 ? since.Value = call.Now : since.Value;
        }
    }
}
