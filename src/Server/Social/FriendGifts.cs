using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Friends send each other small things. A gift floats at its balloon until it is claimed; nobody has two in the air for the same friend.</summary>
internal static class FriendGifts
{
    private const int SentADay = 10, Contents = 1601;

    [ServerAction("social_give_gift")]
    public static void Send(Call call, int gift_user_id)
    {
        var friend = call.Social().FriendLists.Find(it => it.UserId == gift_user_id);
        call.Require(friend is { SendGift: false }, $"{gift_user_id} gets no gift today");
        call.Require(call.Social().GiftCount > 0, "All gifts of today are sent");
        call.Social().GiftCount--;
        (friend.SendGift, friend.SendGiftTime) = (true, call.Now);
        call.Of(gift_user_id).ReceiveGift(call.UserId, call.Now);
        call.TellFriends();
    }

    [ServerAction("social_claim_gift")]
    public static void Claim(Call call, int gift_user_id)
    {
        var gifts = call.Social().SocialGiftLists;
        var gift = gifts.Find(it => it.UserId == gift_user_id && !it.IsClaimed);
        call.Require(gift != null, $"There is no gift from {gift_user_id}");
        call.Require(IsFromPip(gift) || gifts.Count(static it => it.IsClaimed && !IsFromPip(it)) < call.FriendRules.gift_cap, "That is enough for one day");
        gift.IsClaimed = true;
        call.Drop(DropOutType.ClaimRewards, Random.Shared.GetItems(call.Tables.Find<OrderRewardConfig>(Contents)!.Contents.ToArray(), 1));
        call.TellFriends();
    }

    /// <summary>Generous ones bring something each day, the others every second time, or when they got something themselves.</summary>
    [Hears]
    public static void OnLookedIn(Call call, LookedIn deed)
    {
        if (call.IsFriend(deed.Who.UserId) && (deed.Who.Temper == Temper.Generous || call.Throw(deed.Who, deed.Day, "gift", 2) == 0 || call.HasSentGift(deed.Who, deed.Day - 1)))
            call.ReceiveGift(deed.Who.UserId, deed.Time);
    }

    private static bool IsFromPip(SocialGiftList gift) => gift.UserId == Neighbours.Pip.UserId;

    extension(Call call)
    {
        /// <summary>Whether the player's last gift to somebody was sent on this day.</summary>
        public bool HasSentGift(Neighbour to, int day) =>
            call.Social().FriendLists.Exists(it => it.UserId == to.UserId && it.SendGiftTime > 0 && Calendar.DayOf(it.SendGiftTime) == day);

        /// <summary>What is allowed once a day is allowed again.</summary>
        public void BeginDayOfGifts(Social social)
        {
            (social.GiftCount, social.GiftRefreshTime) = (SentADay, call.NextDay);
            foreach (var friend in social.FriendLists) friend.SendGift = false;
            social.SocialGiftLists.RemoveAll(static it => it.IsClaimed);
        }

        public void ReceiveGift(int from, int time)
        {
            var gifts = call.Social().SocialGiftLists;
            gifts.RemoveAll(it => it.UserId == from && !it.IsClaimed);
            var sender = call.ProfileOf(from)!;
            gifts.Add(new SocialGiftList { UserId = from, ReceiveTime = time, Avatar = sender.Avatar, UserName = sender.Name });
            call.HasNews(call.Now);
        }
    }
}
