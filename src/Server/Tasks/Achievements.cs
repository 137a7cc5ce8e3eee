using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What players become known for. All of it counts from the first day, also what is not shown yet.</summary>
internal static class Achievements
{
    private const string Key = "achievement_list";

    /// <summary>All of them, also those that have not begun: what is new later can be told from these.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        foreach (var row in call.Tables.All<AchievementConfig>())
            call.Achievement(row.id);
        call.Reply(Key, call.Get<Player.AchievementList>(Key));
    }

    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        foreach (var row in call.Tables.All<AchievementConfig>())
        {
            if (row.Kind != deed.Kind || !deed.IsAboutAny(row.target_ids))
                continue;
            var achievement = call.Achievement(row.id);
            achievement.Progress += deed.Count;
            call.Tell(achievement);
        }
    }

    /// <param name="ach_id">One whose next stage is reached.</param>
    [ServerAction("claim_achievement_rewards")]
    public static void Claim(Call call, int ach_id)
    {
        var row = call.Tables.Find<AchievementConfig>(ach_id);
        call.Require(row != null, $"There is no achievement {ach_id}");
        var achievement = call.Achievement(ach_id);
        call.Require(row.CanClaim(achievement), $"Achievement {ach_id} has no reward to be taken");

        var stage = row.stage[achievement.ClaimedStage++];
        call.Tell(achievement);
        call.Drop(DropOutType.AchievementRewards, call.Tables.Find<AchievementStageConfig>(stage.reward_id)!.reward
            .Select(static it => new StructIDNum { ItemId = it.ids, ItemNum = it.nums }));
    }

    extension(Call call)
    {
        private AchievementInfo Achievement(int id)
        {
            var all = call.Get<Player.AchievementList>(Key).AchievementInfoes;
            if (all.Find(it => it.AchId == id) is { } known)
                return known;
            var begun = new AchievementInfo { AchId = id };
            all.Add(begun);
            return begun;
        }

        private void Tell(AchievementInfo changed) => call.Reply<Player.AchievementList>(Key).AchievementInfoes.AddOnce(changed);
    }
}
