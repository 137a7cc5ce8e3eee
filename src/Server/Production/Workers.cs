/*
 * Counts the workers of the home island and keeps the list of hired ones. The number of idle
 * workers is not stored: IdleWorkers works it out at each call from hired workers, huts, workshops
 * at work and crews away. Workshop.Begin asks for it before an idle workshop starts, and
 * OnAdvertSought uses it to offer an advert for a worker when none is free.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Who works on the home island: those who live in its huts, and those hired for a time.</summary>
internal static class Workers
{
    [ServerAction("worker_list")]
    public static void Show(Call call) => call.Reply("user_worker_list", call.Get<UserWorkerList>("user_worker_list"));

    /// <summary>All are busy, and the first workshop that gets ready takes a while: another one lacks them.</summary>
    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought)
    {
        if (call.IdleWorkers() > 0) return;
        var working = call.QueueOf(MapIds.Home).Where(it => it.EndTime > call.Now).ToList();
        var home = call.Map(MapIds.Home);
        var idle = home.FinishedBuildings.FirstOrDefault(it => home.IsInReach(it) && !working.Exists(piece => piece.ItemId == it.ItemId)
            && call.Tables.Find<MapBuildingConfig>(it.ResourceId) is { type: (int)BuildType.Compose, worker_num: > 0 });
        if (idle == null) return;
        // Each workshop gets free with its last piece, and the earliest of these counts: ends at
        // 100 and 160 in one and 130 in another give 130. With nothing at work it is now.
        int free = working.GroupBy(static it => it.ItemId)
            .Select(static pieces => pieces.Max(static it => it.EndTime)).DefaultIfEmpty(call.Now).Min();
        sought.Add(AdsUIType.Worker, idle.ItemId, free);
    }

    extension(Call call)
    {
        public void Hire(int seconds)
        {
            var workers = call.Get<UserWorkerList>("user_worker_list");
            workers.UserWorkers.RemoveAll(it => it.Timestamp <= call.Now);
            // Each hiring has an entry of its own, so its time runs out apart from the others.
            workers.UserWorkers.Add(new UserWorker { WorkerNum = 1, Timestamp = call.Now + seconds });
            call.Reply("user_worker_list", workers);
        }

        /// <summary>Workers whom neither a workshop nor a boat keeps busy.</summary>
        public int IdleWorkers()
        {
            var hired = call.Get<UserWorkerList>("user_worker_list").UserWorkers.Where(it => it.Timestamp > call.Now).Sum(it => it.WorkerNum);
            var working = call.QueueOf(MapIds.Home).Where(it => it.EndTime > call.Now).Select(it => it.ItemId).ToHashSet();
            // A workshop at work needs its workers once, however many pieces wait in it. With 1
            // hired, CrewsAway at 1, a hut of 2 and a working workshop of 2, the result is 1 - 1 +
            // 2 - 2 = 0.
            return hired - call.CrewsAway + call.Map(MapIds.Home).FinishedBuildings.Sum(building =>
                call.Tables.Find<MapBuildingConfig>(building.ResourceId) switch
                {
                    { type: (int)BuildType.Worker } hut => hut.worker_num,
                    { type: (int)BuildType.Compose } workshop when working.Contains(building.ItemId) => -workshop.worker_num,
                    _ => 0,
                });
        }
    }
}
