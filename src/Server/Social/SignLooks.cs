/*
 * Looks are items: Buy checks the price or condition and gives one, Wear accepts only what Owns
 * confirms and stores its id in the player's SocialLike. SignOf reads that choice back for any
 * owner, and falls back to a look worked out on the spot when there is none.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The looks of the Like Sign: bought, or earned, and then worn.</summary>
internal static class SignLooks
{
    [ServerAction("social_buy_appearance")]
    public static void Buy(Call call, int item_id)
    {
        var look = call.Tables.Find<HomeLikeAppearanceConfig>(item_id);
        call.Require(look != null && !call.Owns(look), $"{item_id} is no look that the player lacks");
        switch ((AppearanceUnlockType)look.unlock_type)
        {
            case AppearanceUnlockType.Diamond:
                call.Take(ItemIds.Gem, look.unlock_param);
                break;
            case AppearanceUnlockType.Gold:
                call.Take(ItemIds.Gold, look.unlock_param);
                break;
            // Likes are a threshold and not a price: at an unlock_param of 50, 50 likes are enough
            // and none are taken.
            case AppearanceUnlockType.Like:
                call.Require(call.Get<SocialLike>(Likes.Key).LikeCount >= look.unlock_param, $"{item_id} takes more likes");
                break;
            case AppearanceUnlockType.Level:
                call.Require(call.Player.Level >= look.unlock_param, $"{item_id} comes with a later level");
                break;
            default:
                throw new Refusal($"{item_id} is not for sale");
        }
        call.Give(item_id, 1);
    }

    [ServerAction("social_set_appearance")]
    public static void Wear(Call call, int item_id)
    {
        call.Require(call.Tables.Find<HomeLikeAppearanceConfig>(item_id) is { } look && call.Owns(look), $"The player does not have {item_id}");
        call.Get<SocialLike>(Likes.Key).Appearance = item_id;
        call.ShowLikes(call);
    }

    extension(Call call)
    {
        /// <summary>What somebody's sign wears. Neighbours have a taste of their own.</summary>
        public int SignOf(Call owner)
        {
            // 0 means nothing was chosen; what follows is worked out at each call and not stored.
            if (owner.Get<SocialLike>(Likes.Key).Appearance is var chosen and not 0) return chosen;
            if (Neighbours.Find(owner.UserId) == null) return call.Tables.Number("home_like_default_appearance");
            var looks = call.Tables.All<HomeLikeAppearanceConfig>().ToList();
            // With five looks, neighbour 2 wears the third row; adding or removing rows can change
            // that.
            return looks.Count == 0 ? 0 : looks[owner.UserId % looks.Count].id;
        }

        // Default looks count as owned without an item, so Buy refuses them and Wear takes them.
        private bool Owns(HomeLikeAppearanceConfig look) => look.unlock_type == (int)AppearanceUnlockType.Default || call.Count(look.id) > 0;
    }
}
