using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What somebody shows of what they have achieved.</summary>
internal static class ProfileCards
{
    [ServerAction("social_user_info")]
    public static void Show(Call call, int other_user_id)
    {
        var other = call.Of(other_user_id);
        var card = call.Reply<SocialUserInfo>("social_user_info");
        card.UserId = other_user_id;
        if (Neighbours.Find(other_user_id) is { } neighbour)
        {
            int level = call.LevelOf(neighbour);
            // they have done as much as others of their level
            card.AchievementInfoes.AddRange(call.Tables.All<AchievementConfig>().Select(row => new AchievementInfo { AchId = row.id, Progress = row.stage[0].num * level / 5 }));
            card.Medals = [.. call.Tables.All<MedalConfig>().Select(static it => it.id).Skip(neighbour.UserId % 4).Take(level / 10)];
        }
        else
        {
            card.AchievementInfoes.AddRange(other.Get<Player.AchievementList>("achievement_list").AchievementInfoes);
            card.Medals = [.. (other.Player.Medals ?? []).Where(static it => it != 0)];
        }
    }
}
