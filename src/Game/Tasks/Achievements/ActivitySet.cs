using Player;

namespace QuayMeadow.Game;

/// <summary>Things to be found while an event runs: those of its map, or those of a contest.</summary>
public sealed class ActivitySet
{
    public const string Map = "map_id", Contest = "act_id";

    private ActivitySet(string name, string desc, List<string> icon, int[] targets, int reward, ActivityAchievementInfo? info) =>
        (Name, Desc, Icon, Targets, Reward, Info) = (name, desc, icon, targets, reward, info);

    public string Name { get; }
    /// <summary>Only maps have one.</summary>
    public string Desc { get; }
    public List<string> Icon { get; }
    public int[] Targets { get; }
    public int Reward { get; }

    /// <summary>What the player has found; null before the event begins.</summary>
    public ActivityAchievementInfo? Info { get; }

    public int Found => Targets.Count(Has);
    public float Progress => Targets.Length == 0 ? 0 : (float)Found / Targets.Length;
    public bool IsClaimable => Info?.CanClaim(Targets) == true;

    /// <summary>Null when there is no such event.</summary>
    /// <param name="id">the map or the contest</param>
    /// <param name="id_type"><see cref="Map"/> or <see cref="Contest"/></param>
    public static ActivitySet? Find(int id, string id_type)
    {
        var player = AchievementDataManager.Instance;
        if (id_type == Map && MapConfig.GetRow(id) is { } map)
            return new(map.name, map.desc, map.icon, map.achieve_ids, map.achieve_reward, player.GetActivityAchievementInfoByMapId(id));
        if (id_type == Contest && RankActivityConfig.GetRow(id) is { } contest)
            return new(contest.name, "", contest.icon, contest.achieve_ids, contest.achieve_reward, player.GetActivityAchievementInfoByActId(id));
        return null;
    }

    public static ActivitySet? Of(ActivityAchievementInfo info) => Find(IdOf(info), KindOf(info));
    public static int IdOf(ActivityAchievementInfo info) => info.ActId != 0 ? info.ActId : info.MapId;
    public static string KindOf(ActivityAchievementInfo info) => info.ActId != 0 ? Contest : Map;

    public bool Has(int item) => Info?.Has(item) == true;
}
