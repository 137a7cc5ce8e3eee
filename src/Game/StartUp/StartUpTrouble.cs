namespace QuayMeadow.Game;

/// <summary>Why the game cannot start, in words that help the player.</summary>
/// <param name="textKey">a text that is there before the update</param>
/// <param name="place">fills the text: the file or folder that it is about</param>
/// <param name="cause">for the log</param>
public sealed class StartUpTrouble(string textKey, string place, Exception? cause = null) : Exception(cause?.Message, cause)
{
    public string Text => UtilsFunc.I18nLogin(textKey, place);
}
