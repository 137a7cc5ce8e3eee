namespace QuayMeadow.Game;

/// <summary>A window in which the player writes to others. It goes once the server has the words: what is refused is still there.</summary>
public abstract class WritingView : LayoutBase
{
    /// <summary>For a request that brings the words.</summary>
    protected void Refused()
    {
        // of two quick taps the first has been enough
        if (isShow && !IsClosing) Explain();
    }

    /// <summary>Tells the player why.</summary>
    protected virtual void Explain() => HUDController.Tell("ui.words.refused");
}
