using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>How players show themselves: their face, their medals, and what they have achieved.</summary>
internal static class ProfileCards
{
    /// <summary>Of a hundred that others do, neighbours have done so many of what they care least for, and up to so many more.</summary>
    private const int LeastDone = 70, Liking = 61;

    [ServerAction("change_avatar")]
    public static void ChangeAvatar(Call call, int avatar_id)
    {
        call.Require(call.Tables.Find<AvatarConfig>(avatar_id)?.IsLocked(call.Player.Level, call.Count) == false, $"Avatar {avatar_id} is not the player's");
        call.Player.Avatar = avatar_id;
        call.RenewProfile();
        call.Reply("player", call.Player);
    }

    /// <param name="id">The medal; 0 takes off what is worn there.</param>
    /// <param name="index">The place on the card.</param>
    [ServerAction("change_medal")]
    public static void ChangeMedal(Call call, int id, int index)
    {
        int places = call.Tables.Find<RoleLevelConfig>(call.Player.Level)!.show_medal_count;
        call.Require(index >= 0 && index < places, $"There is no place {index} yet");
        call.Require(id == 0 || call.Tables.Find<MedalConfig>(id)?.IsEarned(call.Player.Level, call.Count) == true, $"Medal {id} is not the player's");
        var worn = new int[places];
        // nobody wears the same one twice
        foreach (var (place, medal) in (call.Player.Medals ?? []).Take(places).Index()) worn[place] = medal == id ? 0 : medal;
        worn[index] = id;
        call.Player.Medals = worn;
        call.Reply("player", call.Player);
    }

    [ServerAction("social_user_info")]
    public static void Show(Call call, int other_user_id)
    {
        var other = call.Of(other_user_id);
        var card = call.Reply<SocialUserInfo>("social_user_info");
        card.UserId = other_user_id;
        if (Neighbours.Find(other_user_id) is { } neighbour)
        {
            int level = call.LevelOf(neighbour);
            // they have done about as much as others of their level, and more of what they like
            card.AchievementInfoes.AddRange(call.Tables.All<AchievementConfig>().Select(row =>
                new AchievementInfo { AchId = row.id, Progress = row.stage[0].num * level * (LeastDone + call.Throw(Liking, neighbour.UserId, row.id)) / 500 }));
            card.Medals = [.. call.Tables.All<MedalConfig>().Select(static it => it.id).Skip(neighbour.UserId % 4).Take(level / 10)];
        }
        else
        {
            card.AchievementInfoes.AddRange(other.Get<Player.AchievementList>("achievement_list").AchievementInfoes);
            card.Medals = [.. (other.Player.Medals ?? []).Where(static it => it != 0)];
        }
    }
}
