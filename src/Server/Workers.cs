using Player;

namespace QuayMeadow.Server;

/// <summary>Workers hired for a time.</summary>
internal static class Workers
{
    [ServerAction("worker_list")]
    public static void Show(Call call) => call.Reply("user_worker_list", call.Get<UserWorkerList>("user_worker_list"));
}
