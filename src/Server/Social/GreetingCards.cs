/*
 * Keeps one card for each kind of easel a player has written on, and sends cards to whoever should
 * read them. Players get their own stored list at login, and a guest gets the host's on a visit.
 * Save checks a card against the design of its easel, stores it and answers with that card alone.
 * Neighbours' cards are not stored but worked out from the host and the week.
 */
using System.Globalization;
using Player;
using QuayMeadow.Shared;
using Calendar = QuayMeadow.Shared.Calendar;

namespace QuayMeadow.Server;

/// <summary>Cards that stand on easels for guests to read. All easels of a kind show the same card.</summary>
internal static class GreetingCards
{
    private const string Key = "greeting_card_list";
    private const int LongestName = 20;

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.Reply(Key, call.Get<Player.GreetingCardList>(Key));

    /// <summary>Guests read the cards of their host.</summary>
    [Hears]
    public static void OnShown(Call call, Shown shown)
    {
        if (shown.IsVisit) call.TellCardsOf(shown.Owner);
    }

    [ServerAction("save_card")]
    public static void Save(Call call, int item_id, int map_id, string label, string content)
    {
        var easel = call.Map(map_id).Reach(item_id, OBJECT_TYPE.BUILD);
        var design = call.Tables.Find<GreetingCardConfig>(call.Tables.Find<MapBuildingConfig>(easel.ResourceId)!.greeting_card_id);
        call.Require(design != null && easel.Status == 0, $"{item_id} holds no card");
        // Only the LineCount entries after the first must be chosen: with 3 lines, entries 1 to 3
        // may not be negative.
        call.Require(design.Read(content) is { } chosen && chosen.Skip(1).Take(design.LineCount).All(static line => line >= 0), "Something is missing on the card");
        // The last bar parts name from date, so a name may hold bars itself: in "A|B|date" end is
        // 3 and the writer "A|B".
        int end = Math.Max(0, label.LastIndexOf('|'));
        string writer = call.Readable(label[..end]);
        call.Require(writer.Length <= LongestName && DateOnly.TryParseExact(label[(end + 1)..], "d/M/yyyy", CultureInfo.InvariantCulture, DateTimeStyles.None, out _), "Nobody signs like that");

        var card = new GreetingCard { ResourceId = easel.ResourceId, Label = $"{writer}{label[end..]}", Content = content };
        var cards = call.Get<Player.GreetingCardList>(Key).GreetingCards;
        // Without this, a second save would leave two cards for one ResourceId.
        cards.RemoveAll(it => it.ResourceId == card.ResourceId);
        cards.Add(card);
        call.Reply(Key, new Player.GreetingCardList { GreetingCards = { card } });
    }

    extension(Call call)
    {
        public void TellCardsOf(Call owner) =>
            call.Reply(Key, Neighbours.Find(owner.UserId) is { } host ? call.CardsOf(host) : owner.Get<Player.GreetingCardList>(Key));

        /// <summary>Neighbours write theirs anew each week.</summary>
        private Player.GreetingCardList CardsOf(Neighbour host)
        {
            // The start of the current week. Its day number stays the same until the next one, and
            // so does what goes into the throws.
            int written = Calendar.EndOfWeek(call.Now) - Calendar.Week, week = Calendar.DayOf(written);
            var date = DateTimeOffset.FromUnixTimeSeconds(written);
            var cards = new Player.GreetingCardList();
            foreach (var easel in call.Tables.All<MapBuildingConfig>().Where(static it => it.greeting_card_id != 0))
            {
                var design = call.Tables.Find<GreetingCardConfig>(easel.greeting_card_id)!;
                int[] choices = [.. design.Choices.Select(static it => it.Count), design.icon_list.Count];
                // A part without choices still takes its place, as -1: counts 3, 0, 5 with throws
                // 2 and 4 give "2|-1|4".
                var chosen = choices.Select((most, part) => most == 0 ? -1 : call.Throw(host, week, $"card{part}", most));
                cards.GreetingCards.Add(new GreetingCard { ResourceId = easel.id, Label = $"{host.Name}|{date.Day}/{date.Month}/{date.Year}", Content = string.Join('|', chosen) });
            }
            return cards;
        }
    }
}
