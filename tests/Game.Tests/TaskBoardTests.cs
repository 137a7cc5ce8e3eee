using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What becomes of the regatta's board when the server tells of it.</summary>
public class TaskBoardTests
{
    private const int Me = 100, Robin = 101;

    // "id state who@time": o open, r reserved, d in progress, f done, x deleted, g given up, c claimed; a task's id is its place
    [Theory]
    [InlineData("", "2o 1o", "1o 2o|")]                                                      // the first message is taken as it comes
    [InlineData("1o 2o", "", "1o 2o|")]
    [InlineData("1o 2o", "2r robin", "1o 2r robin|")]
    [InlineData("1o 2r robin", "2x 3o", "1o 3o|")]
    [InlineData("1o 2o", "2r stranger 3o", "1o 3o|")]                                        // who has left holds nothing
    [InlineData("1o 2d me", "2g me 3o", "1o 3o|")]
    [InlineData("1o 2f me", "2c me", "1o|")]
    [InlineData("1o 4d robin@5 5d robin@9", "1d me@7 2o", "2o|1d me@7 5d robin@9 4d robin@5")]    // the player's own first, then the latest
    [InlineData("1o 2d me 3d robin", "9o 8o 7o 6o 5o 4o 3o 2o 1o 10o 11o 12r robin", "1o 2o 3o 4o 5o 6o 7o 8o 9o 10o 11o 12r robin|")]    // a whole board replaces it
    public void What_is_told_changes_the_board(string before, string told, string after)
    {
        var board = Read(before).After(Tasks(told), Me, static it => it is Me or Robin);
        Assert.Equal(after, $"{Show(board.Open)}|{Show(board.Taken)}");
    }

    [Theory]
    [InlineData("1o 2o", "1d me", true)]
    [InlineData("1r me 2o", "1d me", true)]
    [InlineData("1d me 2o", "1d me", false)]     // it has only got further
    [InlineData("1o 2o", "1d robin", false)]
    [InlineData("2o", "1d me", false)]           // another device has taken it
    public void A_task_that_the_player_takes_is_noticed_once(string before, string told, bool taken) =>
        Assert.Equal(taken, Read(before).After(Tasks(told), Me, static _ => true).HasTakenSince(Read(before)));

    private static TaskBoard Read(string text) => TaskBoard.Empty.After(Tasks(text), Me, static _ => true);

    private static List<CooperativeActivityTask> Tasks(string text)
    {
        List<CooperativeActivityTask> tasks = [];
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (char.IsDigit(word[0]))
            {
                int id = int.Parse(word[..^1]);
                tasks.Add(new() { Id = id, Index = id, Status = States[word[^1]] });
                continue;
            }
            string[] parts = word.Split('@');
            tasks[^1].UserId = parts[0] switch { "me" => Me, "robin" => Robin, _ => 999 };
            tasks[^1].Time = parts.Length > 1 ? int.Parse(parts[1]) : 0;
        }
        return tasks;
    }

    private static readonly Dictionary<char, int> States = new()
    {
        ['o'] = RegattaTasks.Open, ['r'] = RegattaTasks.Reserved, ['d'] = RegattaTasks.Doing, ['f'] = RegattaTasks.Done,
        ['x'] = RegattaTasks.Deleted, ['g'] = RegattaTasks.GivenUp, ['c'] = RegattaTasks.Claimed,
    };

    private static string Show(List<CooperativeActivityTask> tasks) => string.Join(' ', tasks.Select(static it =>
        $"{it.Id}{States.First(state => state.Value == it.Status).Key}{it.UserId switch { 0 => "", Me => " me", _ => " robin" }}{(it.Time > 0 ? $"@{it.Time}" : "")}"));
}
