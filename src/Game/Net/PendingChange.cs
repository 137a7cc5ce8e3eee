namespace QuayMeadow.Game;

/// <summary>
/// Something shown to the player before the server has confirmed it: less gold, an egg fewer. It lies on top of the server's
/// record and is taken back once, whatever the answer is: from then on the record itself tells the truth.
/// </summary>
/// <param name="takeBack">silent: the answer's messages come next</param>
/// <param name="tell">lets everybody look again</param>
public sealed class PendingChange(Action takeBack, Action tell)
{
    private bool over;

    /// <summary>For a change that no request takes back.</summary>
    public void Cancel()
    {
        TakeBack();
        Tell();
    }

    internal void TakeBack()
    {
        if (over) return;
        over = true;
        takeBack();
    }

    internal void Tell() => tell();
}
