using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Does all that there is to do before they take a reward, and only then looks what is asked for next.</summary>
internal sealed class Dawdler : IDisposable
{
    private const int Fair = 100, Plenty = 99_999;

    private readonly Session session;
    private readonly Explorer explorer;
    private readonly Riddler riddler;

    public Dawdler(string content)
    {
        session = new Session(content);
        explorer = new Explorer(session, new Rewards(session));
        riddler = new Riddler(session, explorer);
    }

    private Call Look => session.Look;

    /// <param name="task">the last on this map</param>
    /// <returns>the tasks for which there is nothing left to be done; none when the player has come to the last one</returns>
    public IReadOnlyList<string> Reach(int task)
    {
        int map = Look.Tables.Find<TaskMainConfig>(task)!.map_id;
        Type($"give {ItemIds.Exp} {Look.Tables.Find<RoleLevelConfig>(Look.Tables.Find<MapConfig>(map)!.unlock)!.exp_sum}");
        Type($"give {ItemIds.Energy} {Plenty}");
        if (Look.RunOn(map) is { } run) session.Wait(Math.Max(0, run.Begins - Look.Now));
        else Type($"open {map}");
        while (!Look.HasFinished(task))
        {
            explorer.ClearAll(map);
            if (map == Fair) riddler.Play();
            session.Do("task_list");
            if (Open(map).Find(it => Look.HasReached(it.ConfigId)) is not { } done) return [.. Open(map).Select(static it => Names.Of(it.ConfigId)), .. session.Diary.Refused];
            session.Do("task_get", ("task_id", done.Id));
        }
        return session.Diary.Refused;
    }

    public void Dispose() => session.Dispose();

    private List<MainTask> Open(int map) => Look.Get<TaskList>(TaskBook.Island).MainTasks.FindAll(it => it.MapId == map);

    private void Type(string line) => session.Do("gm", ("gm", line));
}
