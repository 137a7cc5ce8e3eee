/*
 * Keeps the player's hired workers as entries that carry their end time; Show replies with the
 * list as it stands, while Hire prunes it first.
 */
using Player;

namespace QuayMeadow.Server;

/// <summary>Workers hired for a time.</summary>
internal static class Workers
{
    [ServerAction("worker_list")]
    public static void Show(Call call) => call.Reply("user_worker_list", call.Get<UserWorkerList>("user_worker_list"));

    extension(Call call)
    {
        public void Hire(int seconds)
        {
            var workers = call.Get<UserWorkerList>("user_worker_list");
            // An entry ending exactly now goes too: hired at 1000 for 60, it is dropped from 1060
            // on.
            workers.UserWorkers.RemoveAll(it => it.Timestamp <= call.Now);
            workers.UserWorkers.Add(new UserWorker { WorkerNum = 1, Timestamp = call.Now + seconds });
            call.Reply("user_worker_list", workers);
        }
    }
}
