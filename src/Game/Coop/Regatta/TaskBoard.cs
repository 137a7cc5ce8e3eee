using Player;

namespace QuayMeadow.Game;

/// <summary>The tasks of a cooperative, as its board shows them. What the server tells makes a new one.</summary>
public sealed class TaskBoard
{
    public const int PerRow = 3;

    public static readonly TaskBoard Empty = new([], 0);

    private readonly int me;

    private TaskBoard(IEnumerable<CooperativeActivityTask> tasks, int me)
    {
        this.me = me;
        All = [.. tasks.OrderBy(static it => it.Index)];
        Open = All.FindAll(static it => !IsTaken(it));
        Taken = [.. All.Where(IsTaken).OrderByDescending(IsOwn).ThenByDescending(static it => it.Time)];
    }

    /// <summary>By their places.</summary>
    public List<CooperativeActivityTask> All { get; }

    /// <summary>Those that can be taken or reserved, now or after a wait.</summary>
    public List<CooperativeActivityTask> Open { get; }

    /// <summary>Those that somebody works on or has done: first the player's own, then the latest.</summary>
    public List<CooperativeActivityTask> Taken { get; }

    /// <summary>The task that the player works on or has done.</summary>
    public CooperativeActivityTask? Own => Taken is [var first, ..] && IsOwn(first) ? first : null;

    public int OpenRows => Rows(Open);
    public int TakenRows => Rows(Taken);

    /// <param name="told">a whole board, or only what has changed on it</param>
    /// <param name="user">the player</param>
    /// <param name="is_member">whose tasks still count</param>
    public TaskBoard After(List<CooperativeActivityTask> told, int user, Predicate<int> is_member)
    {
        if (All.Count == 0 || told.Count >= RegattaTasks.Places) return new(told, user);
        var changed = told.Select(static it => it.Id).ToHashSet();
        return new(All.Where(it => !changed.Contains(it.Id)).Concat(told.Where(it => IsOnBoard(it) && (it.UserId == 0 || is_member(it.UserId)))), user);
    }

    public CooperativeActivityTask? Find(int id) => All.Find(it => it.Id == id);

    /// <summary>The player has taken a task that lay open on the board before.</summary>
    public bool HasTakenSince(TaskBoard before) =>
        Own is { Status: RegattaTasks.Doing } own && before.Find(own.Id) is { Status: RegattaTasks.Open or RegattaTasks.Reserved };

    private static int Rows(List<CooperativeActivityTask> tasks) => (tasks.Count + PerRow - 1) / PerRow;

    private static bool IsTaken(CooperativeActivityTask task) => task.Status is RegattaTasks.Doing or RegattaTasks.Done;

    private static bool IsOnBoard(CooperativeActivityTask task) => task.Status is not (RegattaTasks.Deleted or RegattaTasks.GivenUp or RegattaTasks.Claimed);

    private bool IsOwn(CooperativeActivityTask task) => task.UserId == me;
}
