namespace QuayMeadow.Game;

/// <summary>A window in which the player writes to others. It goes once the server has the words: what is refused is still there.</summary>
public abstract class WritingView : LayoutBase
{
    /// <summary>What a request that brings the words calls. Of two quick taps the first is enough, and other words may be begun by then.</summary>
    protected Action Sent => WhileOpen(Hide);

    /// <inheritdoc cref="Sent"/>
    protected Action Refused => WhileOpen(Explain);

    /// <summary>Tells the player why.</summary>
    protected virtual void Explain() => HUDController.Tell("ui.words.refused");
}
