namespace QuayMeadow.Game;

/// <summary>Why the game cannot start, in words that help the player.</summary>
/// <param name="textKey">a text that is there before the update</param>
/// <param name="places">fill the text: the file or folder that it is about</param>
/// <param name="cause">for the log</param>
/// <param name="agreed">when the text is a question: called when the player says yes, before the next try</param>
public sealed class StartUpTrouble(string textKey, object[] places, Exception? cause = null, Action? agreed = null) : Exception(cause?.Message, cause)
{
    public string Text => UtilsFunc.I18nLogin(textKey, places);

    public void Agree() => agreed?.Invoke();
}
