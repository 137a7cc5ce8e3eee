/*
 * Lets members see, take, reserve, drop and claim the regatta tasks of their cooperative. An
 * action fetches the race, finds the task in it, checks state and rights, and stores an altered
 * copy through Change. A task goes from Open, perhaps by way of Reserved, to Doing and Done, and
 * may end as GivenUp or Deleted. Its Time depends on the state: for an open task it is when it can
 * first be taken, for a reserved or running one when that began.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The board of the week's tasks: a dozen to choose from, and those that members are busy with.</summary>
internal static class RegattaBoard
{
    [ServerAction("coop_task_list")]
    public static void Show(Call call)
    {
        // Once the race is over the board is left out, and the player is told only their own
        // tasks.
        var race = call.Race();
        if (!race.IsOver)
        {
            call.ToldTasks.AddRange(call.TasksOf(race).Select(call.Show));
            // Tasks of played members are worked out afresh and have no rows. One that lasts from
            // 1000 to 1600 shows from 1000 on and is gone at 1600.
            call.ToldTasks.AddRange(call.DeedsIn(race).Where(it => it.Begins <= call.Now && call.Now < it.Ends).Select(call.Show));
        }
        call.TellOwnTasks(race);
    }

    /// <summary>The time of a task has run out, says the client: what follows from it is on the board by itself.</summary>
    [ServerAction("coop_task_refresh")]
    public static void Refresh(Call call) => Show(call);

    [ServerAction("coop_task_accept")]
    public static void Take(Call call, int id)
    {
        var race = call.RequireRace();
        var (task, all) = call.TaskOf(race, id);
        // Either the task is open and has cooled down, or this player has reserved it. In the
        // second case Time is when it was reserved and is not checked.
        call.Require(task.State == RegattaTasks.Open && task.Time <= call.ClientNow || call.IsOwn(task, RegattaTasks.Reserved), "Nobody can take it now");
        call.RequireLevelFor(task);
        // A finished task blocks the next one too, until it is claimed.
        call.Require(!all.Exists(it => call.IsOwn(it, RegattaTasks.Doing) || call.IsOwn(it, RegattaTasks.Done)), "One task after the other");
        call.Require(call.TakenIn(race.Week).Count < call.TasksAllowedIn(race), "The player has had all tasks of this week");
        task = task with { State = RegattaTasks.Doing, UserId = call.UserId, Time = call.Now };
        call.Watch(task);
        // The taken task leaves its place on the board, and a new one is drawn for that same
        // place.
        call.Change(task, call.Draw(race, task.Place, all));
        call.TellOwnTasks(race);
    }

    [ServerAction("coop_task_reserve")]
    public static void Reserve(Call call, int id)
    {
        var race = call.RequireRace();
        var (task, all) = call.TaskOf(race, id);
        // Posts count down from the founder at 1, so a Reserve of 2 lets posts 1 and 2 reserve.
        call.Require(call.CrewOf(race.Crew).Reserve >= call.RequireMembership().Post, "This post reserves nothing");
        call.Require(task.State == RegattaTasks.Open && task.Time <= call.ClientNow, "Nobody can reserve it now");
        // Counts for every member, and only for reserving: in the meantime Take still accepts the
        // task. If coop_task_reserve_cd is 10, it can be reserved again ten minutes after
        // Released.
        call.Require(task.Released + call.Tables.Number("coop_task_reserve_cd") * TaskBoard.Minute <= call.ClientNow, "It was reserved not long ago");
        call.RequireLevelFor(task);
        call.Require(call.TakenIn(race.Week).Count < call.TasksAllowedIn(race), "The player has had all tasks of this week");
        // the player keeps one at a time, and it takes the place of the last
        var last = all.FindAll(it => call.IsOwn(it, RegattaTasks.Reserved)).Select(it => TaskBoard.Release(it, call.Now));
        // The new reservation and the release of the old one are stored in one change. The task
        // itself was open when the list was read, so it cannot be among those released.
        call.Change([task with { State = RegattaTasks.Reserved, UserId = call.UserId, Time = call.Now }, .. last]);
        call.TellOwnTasks(race);
    }

    [ServerAction("coop_task_cancel_reserve")]
    public static void Release(Call call, int id)
    {
        var race = call.RunningRace();
        var (task, _) = call.TaskOf(race, id);
        // Only whoever holds the reservation can give it back, whatever their post.
        call.Require(call.IsOwn(task, RegattaTasks.Reserved), "The player has not reserved it");
        call.Change(TaskBoard.Release(task, call.Now));
        call.TellOwnTasks(race);
    }

    /// <summary>Takes a task off the board that nobody wants. Another one comes.</summary>
    [ServerAction("coop_task_delete")]
    public static void Delete(Call call, int id)
    {
        var race = call.RunningRace();
        var (task, all) = call.TaskOf(race, id);
        call.Require(call.RightsOf(call.RequireMembership().Post).delete_task == 1, "This post deletes nothing");
        // Reserved and running tasks cannot be deleted, nor can one that is still cooling down.
        call.Require(task.State == RegattaTasks.Open && task.Time <= call.ClientNow, "It is not there to be deleted");
        call.RequireLevelFor(task);
        // The replacement gets the same place, so the board keeps its size.
        call.Change(task with { State = RegattaTasks.Deleted }, call.Draw(race, task.Place, all));
        call.TellOwnTasks(race);
    }

    [ServerAction("coop_task_give_up")]
    public static void GiveUp(Call call, int id)
    {
        var race = call.RunningRace();
        var (task, _) = call.TaskOf(race, id);
        call.Require(call.IsOwn(task, RegattaTasks.Doing), "The player is not busy with it");
        // No new task is drawn, since Take has already filled the place. The row keeps its user,
        // and ShowMembers counts it as accepted and as given up.
        call.Change(task with { State = RegattaTasks.GivenUp });
        call.TellOwnTasks(race);
    }

    /// <summary>The cooperative gets its points, and the player the coins.</summary>
    [ServerAction("coop_task_claim")]
    public static void Claim(Call call, int id)
    {
        var race = call.RunningRace();
        var (task, _) = call.TaskOf(race, id);
        call.Require(call.IsOwn(task, RegattaTasks.Done), "The player has not done it");
        // Comes before the week's row is kept below, so that AsOfNow can take the new points in.
        call.Credit(task);
        // the world ranking shows it to others
        call.Rows<CrewWeek>().Keep(call.AsOfNow(race));
        call.TellOwnTasks(race);
        call.TellScore(race);
        call.Answer(race.Crew, "claim");
    }

    /// <summary>Has a new task cool down at once.</summary>
    [ServerAction("coop_task_speed")]
    public static void Hurry(Call call, int id)
    {
        var race = call.RunningRace();
        var (task, _) = call.TaskOf(race, id);
        // Only for an open task is this the cooling time that is left, so the state is checked
        // along with it.
        int left = task.Time - call.Now;
        call.Require(task.State == RegattaTasks.Open && left > 0, "It has cooled down");
        // This takes gems from the player and is not the action that takes a task. The price is
        // worked out from the time left, the whole cool-down and coop_task_speed_gem.
        call.Take(ItemIds.Gem, Prices.OfShare(left, call.CoolDown, call.Tables.Number("coop_task_speed_gem")));
        call.Change(task with { Time = call.Now });
    }

    /// <summary>One task more than the division allows, once a week.</summary>
    [ServerAction("coop_task_buy")]
    public static void BuyOne(Call call)
    {
        var race = call.RequireRace();
        // Can be bought only when the allowance is used up: with 8 tasks allowed, a player who has
        // taken 7 is refused and one who has taken 8 may buy.
        call.Require(!call.HasBoughtTask(race.Week) && call.TakenIn(race.Week).Count >= call.TasksAllowedIn(race), "The player needs no more tasks");
        call.Take(ItemIds.Gem, call.Tables.Number("coop_task_buy_gem"));
        call.BuyTask(race.Week);
        call.TellOwnTasks(race);
    }

    /// <summary>What each member has done this week.</summary>
    [ServerAction("coop_task_record_coop")]
    public static void ShowMembers(Call call)
    {
        var race = call.Race();
        call.Require(call.CrewOf(race.Crew).ShowsStatistics, "Its members do not show what they have done");
        var told = call.Reply<CooperativeActivityTaskStatisticsList>("cooperative_activity_task_statistics_list");
        told.ActivityLevel = race.Division;
        // A lookup gives an empty list for an unknown id, so members who have done nothing still
        // appear, with zeros.
        var taken = call.TakenFrom(race).ToLookup(static it => it.UserId);
        // Includes tasks that are still running. One from 1000 to 1600 counts as accepted at 1300,
        // but its score is added only from 1600 on.
        var deeds = call.DeedsIn(race).Where(it => it.Begins <= call.Now).ToLookup(static it => it.UserId);
        told.CooperativeActivityTaskStatistics.AddRange(
            from member in call.MembersOf(race.Crew)
            let own = taken[member.UserId].ToList()
            let played = deeds[member.UserId].ToList()
            select new CooperativeActivityTaskStatistics
            {
                // Real and played tasks are added up because a member whom the game plays may have
                // both. Given up tasks come only from stored rows.
                UserId = member.UserId, AcceptNum = own.Count + played.Count, GiveUpNum = own.Count(static it => it.State == RegattaTasks.GivenUp),
                BuyTask = member.UserId >= Accounts.FirstId && call.Of(member.UserId).HasBoughtTask(race.Week),
                Score = own.Where(static it => it.Counted > 0).Sum(static it => it.Score) + played.Where(it => it.Ends <= call.Now).Sum(static it => it.Score),
            });
    }
}
