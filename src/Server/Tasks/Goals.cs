using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The player has done something that can be asked for. Tasks, achievements and whatever else counts hear this one deed.</summary>
/// <param name="Kind">What was done.</param>
/// <param name="Target">The row that it was done to, or with.</param>
/// <param name="Count">How often, or how much.</param>
/// <param name="Group">The group of the resource that was cleared.</param>
/// <param name="MapId">Where, if a goal may ask for it on one map alone; else 0.</param>
internal readonly record struct Did(GoalKind Kind, int Target, int Count = 1, int Group = 0, int MapId = 0)
{
    /// <param name="map">Where the goal has to be reached; 0 = wherever.</param>
    public bool IsOn(int map) => MapId == 0 || map == 0 || MapId == map;

    /// <param name="target">A row or a group; 0 = any.</param>
    public bool IsAbout(int target) => target == 0 || target == Target || target == Group;

    /// <param name="goal">What somebody asks for.</param>
    public bool IsFor((GoalKind Kind, int Target) goal) => Kind == goal.Kind && IsAbout(goal.Target);

    /// <param name="targets">Rows or groups; none = any.</param>
    public bool IsAboutAny(ReadOnlySpan<int> targets)
    {
        foreach (var target in targets)
        {
            if (IsAbout(target))
                return true;
        }
        return targets.IsEmpty;
    }
}

/// <summary>Tells in one way what the features tell in theirs.</summary>
internal static class Goals
{
    [Hears]
    public static void OnMined(Call call, Mined deed) =>
        call.Happened(new Did(GoalKind.Clear, deed.ResourceId, Group: call.Tables.Find<MapResourceConfig>(deed.ResourceId)?.group ?? 0, MapId: deed.MapId));

    [Hears]
    public static void OnBuilt(Call call, Built deed)
    {
        if (deed.Building.Status != 0)
            return;
        // one that has stood there from the start is repaired, one from the shop is built: a goal asks for either
        call.Happened(new Did(GoalKind.Repair, deed.Building.ResourceId));
        call.Happened(new Did(GoalKind.Build, deed.Building.ResourceId));
    }

    [Hears]
    public static void OnPlaced(Call call, Placed deed)
    {
        // put up and stored again and again, one fence would pay for a village
        if (!deed.IsNew)
            return;
        call.Happened(new Did(GoalKind.Place, deed.Building.ResourceId));
        if (deed.Building.Status == 0)
            call.Happened(new Did(GoalKind.Build, deed.Building.ResourceId));
    }

    [Hears]
    public static void OnHandedIn(Call call, HandedIn deed) => call.Happened(new Did(GoalKind.BuildForNeighbour, deed.PersonId));

    [Hears]
    public static void OnGained(Call call, Gained deed) => call.Happened(new Did(GoalKind.Gain, deed.ItemId, deed.Count));

    [Hears]
    public static void OnSpent(Call call, Spent deed) => call.Happened(new Did(GoalKind.Spend, deed.ItemId, deed.Count));

    [Hears]
    public static void OnHarvested(Call call, Harvested deed)
    {
        call.Happened(new Did(GoalKind.Harvest, deed.CropId, deed.Count));
        call.Happened(new Did(GoalKind.Collect, deed.CropId, deed.Count));
    }

    [Hears]
    public static void OnChestOpened(Call call, ChestOpened deed) => call.Happened(new Did(GoalKind.OpenChest, deed.ChestId, MapId: deed.MapId));

    [Hears]
    public static void OnLevel(Call call, LevelReached _) => call.Happened(new Did(GoalKind.ReachLevel, 0));

    [Hears]
    public static void OnJoined(Call call, JoinedCrew _)
    {
        // those whom the game plays have no tasks
        if (call.UserId >= Accounts.FirstId)
            call.Happened(new Did(GoalKind.Join, Cooperatives.Hall));
    }

    [Hears]
    public static void OnEntered(Call call, Entered deed) => call.Happened(new Did(GoalKind.EnterMap, deed.MapId));
}
