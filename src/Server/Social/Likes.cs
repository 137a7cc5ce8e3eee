using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Somebody likes an island. They may do so again the next day.</summary>
/// <param name="Day">When they last did.</param>
[Rows(key: $"{nameof(Owner)}, {nameof(UserId)}")]
internal sealed record HomeLike(int Owner, int UserId, int Day);

/// <summary>What guests see of an island at a glance. The owner keeps it as "social_like".</summary>
internal static class Likes
{
    public const string Key = "social_like";

    [ServerAction("social_like")]
    public static void Like(Call call, int like_user_id)
    {
        var owner = call.Of(like_user_id);
        call.Require(owner != call && !call.HasLiked(like_user_id), "An island is liked once a day, and not by its owner");
        call.Rows<HomeLike>().Keep(new(like_user_id, call.UserId, call.Today));
        owner.GainLike();
        call.ShowLikes(owner);
    }

    /// <param name="like_user_id">Whose island is shown; 0 = the player's own.</param>
    [ServerAction("social_like_info")]
    public static void Show(Call call, int like_user_id = 0)
    {
        call.ShowLikes(like_user_id == 0 ? call : call.Of(like_user_id));
        // nobody asks for more on the way to Pip
        if (like_user_id != Neighbours.Pip.UserId) return;
        call.Reply("npc_ship_info", call.ShipAt(Neighbours.Pip));
        call.TellOfPipsFields();
        call.TellCardsOf(call.Of(like_user_id));
    }

    /// <summary>Friends like the island each day, the curious do without having met its owner.</summary>
    [Hears]
    public static void OnLookedIn(Call call, LookedIn deed)
    {
        if (deed.Who.Temper == Temper.Curious || call.IsFriend(deed.Who.UserId)) call.GainLike();
    }

    extension(Call call)
    {
        public void ShowLikes(Call owner) => call.Reply(Key, call.LikesOf(owner));

        /// <summary>Whoever is at home sees it on their sign.</summary>
        public void TellOwnLikes()
        {
            call.Pushes.RemoveAll(static it => it.Id == SOCKET_REQUEST_ID.SOCIAL_LIKE);
            call.Pushes.Add(new(SOCKET_REQUEST_ID.SOCIAL_LIKE, call.LikesOf(call)));
        }

        private SocialLike LikesOf(Call owner)
        {
            var (kept, profile, neighbour) = (owner.Get<SocialLike>(Key), call.ProfileOf(owner.UserId)!, Neighbours.Find(owner.UserId));
            return new()
            {
                // others have liked a neighbour's island long before the player came
                LikeCount = kept.LikeCount + (neighbour == null ? 0 : 3 * profile.Level + call.NeighbourDays()),
                IsLike = call.HasLiked(owner.UserId), IsNewMessage = kept.IsNewMessage, Introduction = neighbour == null ? kept.Introduction : call.Says(neighbour, "island", 0),
                Appearance = call.SignOf(owner),
                UserName = profile.Name, Avatar = profile.Avatar, Level = profile.Level,
            };
        }

        private void GainLike()
        {
            call.Get<SocialLike>(Key).LikeCount++;
            call.TellOwnLikes();
        }

        private bool HasLiked(int owner) => call.Rows<HomeLike>().Find($"Owner = {owner} AND UserId = {call.UserId}")?.Day == call.Today;
    }
}
