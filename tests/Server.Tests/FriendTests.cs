/*
 * Plays the social actions over HTTP as two or more accounts and checks the Social message in the
 * answers: applications, friendships, recommendations, gifts, likes and cards. Ask posts an
 * action, checks the code and files the Social it got under the player in told, which the
 * assertions then read. What one player does reaches the other's entry only when that other one
 * asks again, hence the many plain "player" requests. Meet has to run before robin is used, and
 * time passes only where a test advances the server's clock.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

/// <summary>What friends are to each other: two accounts take turns, and the neighbours whom the game plays.</summary>
public class FriendTests : ServerTest
{
    /// <summary>
    /// The first three are user ids of neighbours; the other four are reply codes that a refused
    /// application or agreement comes back with.
    /// </summary>
    private const int Pip = 1, Ada = 2, Bo = 3, Unknown = 6001, AskedAlready = 6002, OwnListIsFull = 6003, TheirListIsFull = 6004;

    /// <summary>
    /// The latest Social each player was sent. It is as old as that player's last answer that
    /// carried one.
    /// </summary>
    private readonly Dictionary<TestPlayer, Social> told = [];
    private TestPlayer robin = null!;

    [Fact]
    public async Task Two_players_become_friends_and_part_and_each_hears_of_it_with_the_next_answer()
    {
        await Meet();
        await Ask(Wren, "social_apply", new { apply_user_id = robin.UserId });
        Assert.Equal([robin.UserId], Ids(told[Wren].ApplyToes));
        // Robin has done nothing yet, so any request will do to fetch what Wren's application
        // changed.
        await Ask(robin, "player");
        Assert.Equal([Wren.UserId], Ids(told[robin].ApplyFroms));
        Assert.Equal(("Wren", 18000), (told[robin].ApplyFroms[0].UserName, told[robin].ApplyFroms[0].Avatar));
        // An application that is still open is not simply accepted again: it has a code of its
        // own.
        await Ask(Wren, "social_apply", new { apply_user_id = robin.UserId }, AskedAlready);

        // the answer is lost, and the client asks again
        foreach (var _ in (int[])[1, 2]) await Ask(robin, "social_agree", new { agree_user_id = Wren.UserId, request_id = "yes" });
        // Pip is a friend from the start and comes first in the lists. The repeated request_id got
        // the same success and added no second entry.
        Assert.Equal([Pip, Wren.UserId], Ids(told[robin].FriendLists));
        await Ask(Wren, "player");
        Assert.Equal([Pip, robin.UserId], Ids(told[Wren].FriendLists));
        Assert.Empty(told[Wren].ApplyToes);
        Assert.Null((await Wren.Post("player")).Get<Social>("social"));        // once is enough

        await Ask(Wren, "social_delete", new { delete_user_id = robin.UserId, type = "friend" });
        await Ask(robin, "player");
        Assert.Equal([Pip], Ids(told[robin].FriendLists));
        // Pip cannot be dismissed. The next line finds the application already used up by the
        // first agreement, so agreeing anew fails too.
        await Ask(Wren, "social_delete", new { delete_user_id = Pip, type = "friend" }, 400);
        await Ask(robin, "social_agree", new { agree_user_id = Wren.UserId }, 400);
    }

    [Fact]
    public async Task Two_who_ask_each_other_at_the_same_moment_are_friends()
    {
        await Meet();
        await Ask(Wren, "social_apply", new { apply_user_id = robin.UserId });
        // An application that meets one coming the other way counts as agreement, so nobody calls
        // social_agree here. Both open applications must vanish from both sides.
        await Ask(robin, "social_apply", new { apply_user_id = Wren.UserId });
        await Ask(Wren, "player");
        foreach (var (one, other) in ((TestPlayer, TestPlayer)[])[(Wren, robin), (robin, Wren)])
        {
            Assert.Equal([Pip, other.UserId], Ids(told[one].FriendLists));
            Assert.Empty(told[one].ApplyToes.Concat(told[one].ApplyFroms));
        }
    }

    [Fact]
    public async Task Nobody_is_asked_by_more_than_they_could_befriend()
    {
        // A list holds three friends and Pip has one of the places, so two applications (i = 0 and
        // 1) are taken and the third gets 400.
        for (int i = 0; i < 3; i++)
        {
            var other = new TestPlayer(Server.ActionUrl);
            await other.Login($"device {i}");
            await Ask(other, "social_apply", new { apply_user_id = Wren.UserId }, i < 2 ? 200 : 400);
        }
        // those who have waited in vain make room
        Server.Clock.Advance(7 * Calendar.Day + 1);
        await Meet();
        await Ask(robin, "social_apply", new { apply_user_id = Wren.UserId });
    }

    [Fact]
    public async Task An_application_can_be_taken_back_refused_or_forgotten()
    {
        await Meet();
        await Ask(Wren, "social_apply", new { apply_user_id = robin.UserId });
        // The type tells whose side the entry is on: apply_to takes back one's own application,
        // apply_from refuses somebody else's.
        await Ask(Wren, "social_delete", new { delete_user_id = robin.UserId, type = "apply_to" });
        await Ask(robin, "social_info");
        Assert.Empty(told[robin].ApplyFroms);

        await Ask(Wren, "social_apply", new { apply_user_id = robin.UserId });
        await Ask(robin, "social_delete", new { delete_user_id = Wren.UserId, type = "apply_from" });
        // This would give AskedAlready if the refusal had cleared only Robin's side.
        await Ask(Wren, "social_apply", new { apply_user_id = robin.UserId });
        // One second more than the seven days an application lasts; it must then be gone for the
        // one who asked as well as for the one who was asked.
        Server.Clock.Advance(7 * Calendar.Day + 1);
        await Ask(robin, "social_info");
        await Ask(Wren, "social_info");
        Assert.Equal((0, 0), (told[robin].ApplyFroms.Count, told[Wren].ApplyToes.Count));
    }

    [Fact]
    public async Task Nobody_has_more_friends_than_they_can_remember()
    {
        await Meet();
        // No user, an id that nobody has, and oneself are answered alike.
        foreach (int nobody in (int[])[0, 77, Wren.UserId]) await Ask(Wren, "social_apply", new { apply_user_id = nobody }, Unknown);
        // Robin's application stays open while the neighbours fill the list. It holds no place, so
        // Wren's later attempt to agree finds none left.
        await Ask(robin, "social_apply", new { apply_user_id = Wren.UserId });
        foreach (int neighbour in (int[])[Ada, Bo]) await Ask(Wren, "social_apply", new { apply_user_id = neighbour });
        Server.Clock.Advance(59);
        await Ask(Wren, "player");
        Assert.Equal([Pip, Ada, Bo], Ids(told[Wren].FriendLists));             // they have said yes within a minute
        // Pip, Ada and Bo make three, which is the limit. It holds for agreeing and for asking,
        // and a third player who asks Wren is told that the other's list is full.
        await Ask(Wren, "social_agree", new { agree_user_id = robin.UserId }, OwnListIsFull);
        await Ask(Wren, "social_apply", new { apply_user_id = 4 }, OwnListIsFull);

        var third = new TestPlayer(Server.ActionUrl);
        await third.Login("Nell's device");
        await Ask(third, "social_apply", new { apply_user_id = Wren.UserId }, TheirListIsFull);
    }

    [Fact]
    public async Task Strangers_are_recommended_and_the_list_looks_again_when_somebody_answers()
    {
        await Meet();
        await Ask(Wren, "social_info");
        var first = told[Wren];
        Assert.Equal((6, true, false), (first.RecommendLists.Count, Ids(first.RecommendLists).Contains(robin.UserId), Ids(first.RecommendLists).Contains(Wren.UserId)));
        // Neighbours have small ids; the test takes those below 100 for theirs, as only a
        // neighbour answers without a request of its own.
        int neighbour = Ids(first.RecommendLists).First(static it => it < 100);
        await Ask(Wren, "social_apply", new { apply_user_id = neighbour });
        // RecommendTime is when the client should look again. With an answer on its way that is
        // the moment of the answer, less than a minute off.
        int wait = told[Wren].RecommendTime - Now;
        Assert.InRange(wait, 1, 59);
        Server.Clock.Advance(wait);
        await Ask(Wren, "social_info");
        Assert.Contains(neighbour, Ids(told[Wren].FriendLists));
        Assert.DoesNotContain(neighbour, Ids(told[Wren].RecommendLists));
        // With no answer pending, the next look is more than an hour away.
        Assert.True(told[Wren].RecommendTime > Now + 3600);
    }

    [Fact]
    public async Task A_gift_reaches_a_friend_once_a_day_and_is_claimed_once()
    {
        await Meet();
        // They are not friends yet, so the gift is refused.
        await Ask(Wren, "social_give_gift", new { gift_user_id = robin.UserId }, 400);
        await BecomeFriends(Wren, robin);
        foreach (var _ in (int[])[1, 2]) await Ask(Wren, "social_give_gift", new { gift_user_id = robin.UserId, request_id = "gift" });
        // GiftCount is what is left for today: one gift went out although the request came twice.
        // Robin is at index 1 because Pip is at 0.
        Assert.Equal((9, true), (told[Wren].GiftCount, told[Wren].FriendLists[1].SendGift));
        // Without the earlier request_id this is a second gift to the same friend on one day, and
        // not a repetition.
        await Ask(Wren, "social_give_gift", new { gift_user_id = robin.UserId }, 400);

        await Ask(robin, "player");
        Assert.Equal((Wren.UserId, false), (told[robin].SocialGiftLists[0].UserId, told[robin].SocialGiftLists[0].IsClaimed));
        foreach (var _ in (int[])[1, 2]) await Ask(robin, "social_claim_gift", new { gift_user_id = Wren.UserId, request_id = "claim" });
        // One claim brings two of Flour; had the repeated request counted, there would be four.
        Assert.Equal((2, true), (robin.InBag(Flour), told[robin].SocialGiftLists[0].IsClaimed));
        await Ask(robin, "social_claim_gift", new { gift_user_id = Wren.UserId }, 400);

        Server.Clock.Advance(Calendar.Day);
        await Ask(Wren, "social_give_gift", new { gift_user_id = robin.UserId });
        await Ask(robin, "social_info");
        // The new day gave Wren the full number again, of which one is spent. Robin's claimed gift
        // of yesterday has left the list, so only the new one is there.
        Assert.Equal((9, 1), (told[Wren].GiftCount, told[robin].SocialGiftLists.Count));
    }

    [Fact]
    public async Task An_island_is_liked_once_a_day()
    {
        await Meet();
        await Ask(Wren, "social_like", new { like_user_id = Wren.UserId }, 400);
        using var socket = new TestSocket(Server.GamePort);
        await socket.Send(SOCKET_REQUEST_ID.LOGIN, new LoginProToBuf { UserId = robin.UserId, Token = robin.Token });
        // Waiting for the reply to the login makes sure that the socket belongs to Robin before
        // the like is sent; otherwise the push could be missed.
        await socket.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test);
        Assert.Equal((1, true), await Like());
        await Ask(Wren, "social_like", new { like_user_id = robin.UserId }, 400);
        // the owner sees it at once
        Assert.Equal(1, (await socket.Receive<SocialLike>(SOCKET_REQUEST_ID.SOCIAL_LIKE)).LikeCount);
        Server.Clock.Advance(Calendar.Day);
        // IsLike speaks of the asker and of today, so it falls back to false with the new day
        // while the count stays.
        Assert.False((await Wren.Post("social_like_info", new { like_user_id = robin.UserId })).Get<SocialLike>("social_like")!.IsLike);
        Assert.Equal((2, true), await Like());
        // Without like_user_id the action is about one's own island.
        Assert.Equal((2, false), (await robin.Post("social_like_info")).Get<SocialLike>("social_like") is { } own ? (own.LikeCount, own.IsLike) : default);

        async Task<(int, bool)> Like() => (await Wren.Post("social_like", new { like_user_id = robin.UserId })).Get<SocialLike>("social_like") is { } like ? (like.LikeCount, like.IsLike) : default;
    }

    /// <summary>
    /// The likes are 3 + 4 for each day counted: one day gives 7, and thirty days give 31 and not
    /// 123, because no more than seven are counted.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(30, 7)]      // who was away for long finds what a week has brought
    public async Task Neighbours_bring_gifts_and_likes_each_day_also_to_who_is_away(int days, int counted)
    {
        await Wren.Gets(ItemIds.Exp, 15);
        await Ask(Wren, "social_apply", new { apply_user_id = Bo });
        // A neighbour agrees within a minute, so Bo is a friend by the next request.
        Server.Clock.Advance(60);
        await Ask(Wren, "player");
        Server.Clock.Advance(days * Calendar.Day);
        await Ask(Wren, "player");
        Assert.Equal([Pip, Bo], Ids(told[Wren].SocialGiftLists).Order());       // one each
        // the curious two like it too; and all but Bo have been there on the day before
        Assert.Equal(3 + 4 * counted, (await Wren.Post("social_like_info")).Get<SocialLike>("social_like")!.LikeCount);

        // Pip's do not count
        foreach (int from in (int[])[Pip, Bo]) await Ask(Wren, "social_claim_gift", new { gift_user_id = from });
        Server.Clock.Advance(Calendar.Day);
        // Gifts claimed yesterday are gone. An answer without any Social passes as well, since
        // then nothing is found.
        Assert.Null((await Wren.Post("player")).Get<Social>("social")?.SocialGiftLists.Find(static it => it.IsClaimed));
    }

    [Fact]
    public async Task Everybody_has_a_card()
    {
        await Meet();
        await Wren.Gets(Wheat, 12);
        var card = (await robin.Post("social_user_info", new { other_user_id = Wren.UserId })).Get<SocialUserInfo>("social_user_info")!;
        // The 12 of Wheat given above show up as progress of the first achievement.
        Assert.Equal((Wren.UserId, 12), (card.UserId, card.AchievementInfoes[0].Progress));
        // Ada has no account that plays, so her progress is made up by the server and only its
        // range is checked.
        Assert.InRange((await robin.Post("social_user_info", new { other_user_id = Ada })).Get<SocialUserInfo>("social_user_info")!.AchievementInfoes[0].Progress, 7, 13);
        Assert.Equal(400, (await robin.Post("social_user_info", new { other_user_id = 77 })).Code);
    }

    private int Now => Server.Clock.Now;

    private static int[] Ids(IEnumerable<SocialUserList> players) => [.. players.Select(static it => it.UserId)];

    private static int[] Ids(IEnumerable<SocialGiftList> gifts) => [.. gifts.Select(static it => it.UserId)];

    /// <summary>
    /// Checks the code before it touches told. An answer without a Social keeps the previous one,
    /// so an assertion may see an older state; a player who never got one has null there.
    /// </summary>
    private async Task Ask(TestPlayer player, string action, object? fields = null, int code = 200)
    {
        var reply = await player.Post(action, fields);
        Assert.Equal(code, reply.Code);
        told[player] = reply.Get<Social>("social") ?? told.GetValueOrDefault(player)!;
    }

    /// <summary>
    /// The first asks and the second agrees. Afterwards told still shows the first one's state from
    /// before the agreement, until they ask again.
    /// </summary>
    private async Task BecomeFriends(TestPlayer one, TestPlayer other)
    {
        await Ask(one, "social_apply", new { apply_user_id = other.UserId });
        await Ask(other, "social_agree", new { agree_user_id = one.UserId });
    }

    private async Task Meet()
    {
        robin = new TestPlayer(Server.ActionUrl);
        await robin.Login("Robin's device");
    }
}
