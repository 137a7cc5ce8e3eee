namespace QuayMeadow.Shared;

/// <summary>What client and server must agree on about the tasks that members of a cooperative take from its board.</summary>
public static class RegattaTasks
{
    /// <summary>What can be taken or reserved fills the board; what somebody works on stands beside it.</summary>
    public const int Places = 12;

    /// <summary>How far a task is, on the board and in the list of those that the player has had.</summary>
    public const int Open = 1, Reserved = 2, Doing = 3, OutOfTime = 4, Done = 5, Deleted = 6, GivenUp = 7, Claimed = 8;

    /// <param name="reward">points or coins</param>
    /// <param name="bonus">percent for one of the season's own tasks</param>
    public static int WithBonus(int reward, int bonus) => reward * (100 + bonus) / 100;
}
