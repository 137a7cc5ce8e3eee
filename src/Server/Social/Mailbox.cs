using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A letter that has reached a player.</summary>
/// <param name="Row">What it says.</param>
/// <param name="IsTaken">Nothing is left in it.</param>
/// <param name="Count">How much it tells of, where its row does not say that.</param>
[Rows(key: nameof(Id), nameof(UserId))]
internal sealed record Letter(int Id, int UserId, int Row, int SentAt, bool IsTaken, int Count);

/// <summary>Letters tell of what has happened, and some have a small thing in them.</summary>
internal static class Mailbox
{
    private const int NewsLast = 2 * Calendar.Week;

    /// <summary>Letters with a face and postcards look different.</summary>
    private const int PlainLayout = 1, PostcardLayout = 2;

    /// <summary>The client never asks for them, and it may begin on any island.</summary>
    [Hears]
    public static void OnEntered(Call call, Entered _)
    {
        call.SendLetters();
        foreach (var letter in call.Letters) call.Tell(letter);
    }

    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        if (deed.Kind == GoalKind.FinishTask) call.SendLetters();
    }

    /// <summary>Whoever looks at the window finds all that were ever written.</summary>
    [Hears]
    public static void Begin(Call call, LoggedIn deed)
    {
        if (!deed.IsNew || !call.Options.Plenty) return;
        foreach (var row in call.Tables.All<LetterConfig>()) call.Send(row);
    }

    [ServerAction("mail_claim")]
    public static void Claim(Call call, int id)
    {
        var letter = call.Letters.Find(it => it.Id == id);
        call.Require(letter is { IsTaken: false } && call.Tables.Find<LetterConfig>(letter.Row) is { reward_num: > 0 }, $"There is nothing in letter {id}");
        var row = call.Tables.Find<LetterConfig>(letter.Row)!;
        letter = letter with { IsTaken = true };
        call.Rows<Letter>().Keep(letter);
        call.Award(row.reward_id, row.reward_num);
        call.Tell(letter);
    }

    extension(Call call)
    {
        /// <summary>All that still lie there.</summary>
        private List<Letter> Letters => call.Sent.FindAll(it => call.Tables.Find<LetterConfig>(it.Row) is { } row && call.EndOf(it, row) >= call.Now);

        private List<Letter> Sent => [.. call.Rows<Letter>().Where($"UserId = {call.UserId} ORDER BY Id")];

        private void SendLetters()
        {
            var sent = call.Sent;
            foreach (var row in call.Tables.All<LetterConfig>())
                if (!IsNews(row) && !sent.Exists(it => it.Row == row.id) && call.HasHappened(row)) call.Tell(call.Send(row));

            // whoever has come this week has no news to catch up with
            int monday = Calendar.EndOfWeek(call.Now) - Calendar.Week;
            if (sent.Count == 0 || sent[0].SentAt >= monday) return;
            var news = call.Tables.All<LetterConfig>().Where(IsNews).ToList();
            if (news.Count > 0 && !sent.Exists(it => it.SentAt >= monday && news.Exists(row => row.id == it.Row))) call.Tell(call.Send(news[monday / Calendar.Week % news.Count]));
        }

        private bool HasHappened(LetterConfig row) => (LetterOccasion)row.occasion switch
        {
            LetterOccasion.Level => call.Player.Level >= row.param,
            LetterOccasion.Task => call.HasFinished(row.param),
            // they need a night to draw it
            LetterOccasion.Friendship => call.Social().FriendLists.Exists(it => it.UserId == row.param && it.SendGiftTime > 0 && Calendar.DayOf(it.SendGiftTime) < call.Today),
            LetterOccasion.Event => call.Player.Level >= row.level && call.RunningEvents.Any(run => run.Event.id == row.param),
            LetterOccasion.Swap or LetterOccasion.Late => false,
            _ => true,
        };

        /// <summary>Something has happened in an event that the player may not have seen.</summary>
        /// <param name="occasion">what it was</param>
        /// <param name="timed">the event</param>
        /// <param name="count">what the player has got by it already</param>
        public void Write(LetterOccasion occasion, int timed, int count = 0)
        {
            if (call.Tables.All<LetterConfig>().FirstOrDefault(it => it.occasion == (int)occasion && it.param == timed) is { } row)
                call.Tell(call.Send(row, isTaken: count > 0, count));
        }

        /// <summary>News grow old, some within a day, and events end. All others are kept for good.</summary>
        private int EndOf(Letter letter, LetterConfig row) => (LetterOccasion)row.occasion switch
        {
            LetterOccasion.Monday or LetterOccasion.Swap => letter.SentAt + NewsLast,
            LetterOccasion.Late => letter.SentAt + Calendar.Day,
            LetterOccasion.Event when call.Tables.Find<TimedEventConfig>(row.param) is { } timed => Calendar.RunOf(timed, letter.SentAt).Ends,
            _ => int.MaxValue,
        };

        private Letter Send(LetterConfig row, bool isTaken = false, int count = 0)
        {
            var letter = new Letter(call.NewId<Letter>(), call.UserId, row.id, call.Now, isTaken, count);
            call.Rows<Letter>().Keep(letter);
            return letter;
        }

        private void Tell(Letter letter)
        {
            var row = call.Tables.Find<LetterConfig>(letter.Row)!;
            int end = call.EndOf(letter, row);
            var (name, face) = call.Tables.Find<NPCConfig>(row.npc_id) is { } person ? (person.name, person.icon_round)
                : call.Tables.Find<ItemConfig>(Neighbours.Find(row.param)?.Avatar ?? 0) is { } avatar ? (avatar.name, avatar.icon) : ("", []);
            var told = call.Reply<MailList>("mail_list").Mails;
            told.RemoveAll(it => it.Id == letter.Id);
            told.Add(new Mail
            {
                Id = letter.Id, Title = row.title, TitleParagraph = name, Outline = "letter.outline", Content = row.text,
                OutlineIcon = string.Join('|', face), DescImg = string.Join('|', row.picture.Count > 0 ? row.picture : face),
                Layout = row.picture.Count > 0 ? PostcardLayout : PlainLayout, GotoType = row.goto_type, GotoId = row.goto_id,
                RewardId = row.reward_id, RewardNum = Math.Max(row.reward_num, letter.Count), IsGet = letter.IsTaken ? 1 : 0, Sort = letter.Id,
                StartTime = letter.SentAt, LastTime = end - letter.SentAt, ShowCountDown = end < int.MaxValue ? 1 : 0,
            });
        }
    }

    private static bool IsNews(LetterConfig row) => row.occasion == (int)LetterOccasion.Monday;
}
