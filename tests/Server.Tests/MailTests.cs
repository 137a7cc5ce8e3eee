/*
 * Puts letters into the server's content and checks when they reach Wren, what claiming them
 * brings, and which faces and medals can then be worn. Write has to come before the first
 * ComeHome, which enters the map and refills mailbox with the letters in that answer. The tests
 * advance the clock to reach a Monday, an event or the next day. Where one calls Restart, Wren is
 * made and logged in anew, because a TestPlayer is bound to the address it was given.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>Letters, and what players make of themselves with what is in them.</summary>
public class MailTests : ServerTest
{
    /// <summary>
    /// Ids of several kinds: three letters, the neighbour Ada, a face and two medals.
    /// </summary>
    private const int Welcome = 1, FirstNews = 21, FromAda = 31, Ada = 2, AdasFace = 18011, Medal = 18100, Other = 18101;

    private readonly List<Mail> mailbox = [];

    /// <summary>
    /// Replaces what mailbox held. An answer without a list leaves it empty, so Assert.Empty holds
    /// for both.
    /// </summary>
    private async Task ComeHome()
    {
        mailbox.Clear();
        mailbox.AddRange((await Wren.Post("enter_map", new { map_id = 1 })).Get<MailList>("mail_list")?.Mails ?? []);
    }

    /// <summary>
    /// Replaces the whole table, so only the letters given here exist.
    /// </summary>
    private void Write(params LetterConfig[] letters) => TestContent.Replace(ContentFolder, "Letter", new LetterList { configs = [.. letters] });

    private static LetterConfig News(int id) => new() { id = id, title = $"news {id}", occasion = (int)LetterOccasion.Monday };

    [Fact]
    public async Task What_is_in_a_letter_is_taken_once_also_when_the_answer_is_lost()
    {
        Write(new LetterConfig { id = Welcome, title = "welcome", reward_id = TestContent.Bread, reward_num = 2 }, new LetterConfig { id = 2, title = "no more" });
        await ComeHome();
        Assert.Equal(["welcome", "no more"], mailbox.Select(static it => it.Title));
        var (full, empty) = (mailbox[0].Id, mailbox[1].Id);
        // Both rounds are answered as a success because they share a request_id; the two pieces of
        // Bread counted below show that only one of them paid.
        foreach (var _ in (int[])[1, 2])
        {
            var answer = await Wren.Post("mail_claim", new { id = full, request_id = "mine" });
            Assert.Equal((200, 1), (answer.Code, answer.Get<MailList>("mail_list")!.Mails.Single().IsGet));
        }
        // Under a new request the claimed letter fails, as do the one with nothing in it and an id
        // that does not exist.
        foreach (int id in (int[])[full, empty, 999]) Assert.Equal(400, (await Wren.Post("mail_claim", new { id })).Code);
        Assert.Equal(2, Wren.InBag(TestContent.Bread));
        await ComeHome();
        // Claiming does not remove a letter, it only marks it.
        Assert.Equal([(full, 1), (empty, 0)], mailbox.Select(static it => (it.Id, it.IsGet)));

        var robin = new TestPlayer(Server.ActionUrl);
        await robin.Login("Robin's device");
        Assert.Equal(400, (await robin.Post("mail_claim", new { id = empty })).Code);
    }

    [Fact]
    public async Task Each_Monday_brings_the_next_news_and_old_news_go()
    {
        Write(new LetterConfig { id = Welcome, title = "welcome" }, News(FirstNews), News(FirstNews + 1), News(FirstNews + 2));
        await ComeHome();
        // The second visit would show a letter that is delivered twice.
        await ComeHome();
        Assert.Equal(["welcome"], mailbox.Select(static it => it.Title));
        // Moves the clock to the very second at which the next week begins; up to then only the
        // welcome is there.
        Server.Clock.Advance(Calendar.EndOfWeek(1_800_000_000) - 1_800_000_000);
        var told = new List<string>();
        for (int week = 0; week < 4; week++, Server.Clock.Advance(Calendar.Week))
        {
            await ComeHome();
            await ComeHome();
            // The newest letter is the last one in the list.
            told.Add(mailbox[^1].Title);
        }
        // Three different news, then the first again. Which of them starts is left open. By the
        // fourth visit that first copy is three weeks old and gone, while the later three are
        // still there.
        Assert.Equal((3, told[0]), (told.Distinct().Count(), told[3]));
        // the welcome, and those of the last two weeks with the one of that very second
        Assert.Equal(4, mailbox.Count);
    }

    [Fact]
    public async Task A_task_brings_its_letter_at_once()
    {
        // What param means depends on the occasion: here the id of a task, and then a level.
        Write(new LetterConfig { id = 2, title = "done", occasion = (int)LetterOccasion.Task, param = 40101 }, new LetterConfig { id = 3, title = "grown", occasion = (int)LetterOccasion.Level, param = 2 });
        await ComeHome();
        Assert.Empty(mailbox);
        await Wren.Gets(TestContent.Wheat, 3);
        // The letter is in the answer to task_get itself, without a visit to the map. The one
        // about the level is fetched with the next visit.
        var answer = await Wren.Post("task_get", new { task_id = 40101 });
        Assert.Equal(["done"], answer.Get<MailList>("mail_list")!.Mails.Select(static it => it.Title));
        await Wren.Gets(ItemIds.Exp, 15);
        await ComeHome();
        Assert.Equal(["done", "grown"], mailbox.Select(static it => it.Title));
    }

    [Fact]
    public async Task A_letter_about_an_event_leaves_with_it_and_comes_once()
    {
        var fair = new TimedEventConfig { id = 7, weeks = 1 };
        TestContent.Replace(ContentFolder, "TimedEvent", new TimedEventList { configs = { fair } });
        Write(new LetterConfig { id = 41, title = "event", occasion = (int)LetterOccasion.Event, param = fair.id, level = 2 });
        await Restart();
        // Asks for the run of a week from now: a run of one week that covers that moment cannot
        // have begun before the present, so the clock is not sent backwards.
        Server.Clock.Advance(Calendar.RunOf(fair, Server.Clock.Now + Calendar.Week).Begins - Server.Clock.Now);
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
        await ComeHome();
        // The event is on, but the letter asks for level 2, which the 15 points bring.
        Assert.Empty(mailbox);
        await Wren.Gets(ItemIds.Exp, 15);
        await ComeHome();
        // At the first second of the event the whole week is left, and the client is told to count
        // down.
        Assert.Equal((Calendar.Week, 1), (mailbox.Single().LastTime, mailbox.Single().ShowCountDown));
        // Looks two and four weeks after the beginning: the letter has left with the event and has
        // not come again.
        foreach (int weeks in (int[])[2, 2])
        {
            Server.Clock.Advance(weeks * Calendar.Week);
            await ComeHome();
            Assert.Empty(mailbox);
        }
    }

    [Fact]
    public async Task A_friend_who_got_a_present_sends_their_face_and_only_then_it_can_be_worn()
    {
        // The first face has no condition. The second one's is not met here, and Ada's has to be
        // owned.
        TestContent.Replace(ContentFolder, "Avatar", new AvatarList { configs = { new() { id = 18000 }, new() { id = 18006, get_type = 2, get_param = 9 }, new() { id = AdasFace, get_type = 3 } } });
        Write(new LetterConfig { id = FromAda, title = "Ada", occasion = (int)LetterOccasion.Friendship, param = Ada, reward_id = AdasFace, reward_num = 1 });
        await Wren.Gets(ItemIds.Exp, 15);
        await Wren.Post("social_apply", new { apply_user_id = Ada });
        // Gives Ada the minute she may take to agree; only a friend can be given a present.
        Server.Clock.Advance(60);
        await Wren.Post("social_info");
        Assert.Equal(200, (await Wren.Post("social_give_gift", new { gift_user_id = Ada })).Code);
        await ComeHome();
        // The present alone brings nothing on the same day; the letter comes a day later.
        Assert.Empty(mailbox);
        Server.Clock.Advance(Calendar.Day);
        await ComeHome();
        // Ada's letter has arrived but is unclaimed, so her face is refused like the one with an
        // unmet condition and the one that is not in the table.
        foreach (int face in (int[])[AdasFace, 18006, 5]) Assert.Equal(400, (await Wren.Post("change_avatar", new { avatar_id = face })).Code);
        await Wren.Post("mail_claim", new { id = mailbox.Single().Id });
        Assert.Equal(200, (await Wren.Post("change_avatar", new { avatar_id = AdasFace })).Code);
        Assert.Equal(AdasFace, Wren.Record.Avatar);
    }

    [Fact]
    public async Task Medals_are_worn_once_and_where_there_is_a_place()
    {
        // Level 1 has two places, 0 and 1.
        TestContent.Replace(ContentFolder, "RoleLevel", new RoleLevelList { configs = { new() { id = 1, show_medal_count = 2 } } });
        TestContent.Replace(ContentFolder, "Medal", new MedalList { configs = { new() { id = Medal, type = 2, param = Medal }, new() { id = Other, type = 1, param = 1 } } });
        await Restart();
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
        // Medal has to be owned, so it is refused until Wren gets one. Other can be worn without
        // having been given.
        Assert.Equal(400, await Wear(Medal, 0));
        await Wren.Gets(Medal, 1);
        Assert.Equal((200, 200), (await Wear(Medal, 0), await Wear(Other, 1)));
        Assert.Equal([Medal, Other], Wren.Record.Medals!);
        // Moving Medal to place 1 pushes Other out and empties place 0, since a medal is worn in
        // one place at a time.
        await Wear(Medal, 1);
        Assert.Equal([0, Medal], Wren.Record.Medals!);
        // The id 0 clears a place.
        await Wear(0, 1);
        Assert.Equal([0, 0], Wren.Record.Medals!);
        // The first index past the two places, and one before them.
        Assert.Equal((400, 400), (await Wear(Medal, 2), await Wear(Medal, -1)));

        async Task<int> Wear(int id, int index) => (await Wren.Post("change_medal", new { id, index })).Code;
    }
}
