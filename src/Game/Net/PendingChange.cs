namespace QuayMeadow.Game;

/// <summary>
/// Something shown to the player before the server has confirmed it: less gold, an egg fewer. It lies on top of the server's
/// record until the answer is there. A count is taken back then, whatever the answer is: the record itself tells the truth.
/// </summary>
/// <param name="takeBack">silent: the answer's messages come next</param>
/// <param name="tell">lets everybody look again</param>
/// <param name="keep">where it is not taken back once the server has done it: what remains unless the answer's messages say otherwise</param>
public sealed class PendingChange(Action takeBack, Action tell, Action? keep = null)
{
    private bool over;

    /// <summary>For a change that the server has not made, or that no request takes back.</summary>
    public void Cancel()
    {
        End(takeBack);
        Tell();
    }

    /// <summary>The server has done it.</summary>
    internal void Confirm() => End(keep ?? takeBack);

    internal void Tell() => Guard.Run(tell, this);

    private void End(Action how)
    {
        if (over) return;
        over = true;
        how();
    }
}
