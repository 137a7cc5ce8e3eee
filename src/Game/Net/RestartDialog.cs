namespace QuayMeadow.Game;

/// <summary>The end of a session that cannot go on: it says why, and its only way out is a restart.</summary>
public sealed class RestartDialog : SessionSingleton<RestartDialog>
{
    /// <summary>What the player reads; null while all is well.</summary>
    public string? Text { get; private set; }

    public static void Show(string textKey) => ShowText(UtilsFunc.I18n(textKey));

    /// <summary>The first reason stays: what fails after it follows from it.</summary>
    public static void ShowText(string text)
    {
        if (Instance.Text != null) return;
        Instance.Text = text;
        Logger.LogWarning(text);
        // it would let nobody tap the dialog
        StoryDataManager.Instance.ForceTriggerEnd();
        ConfirmView.Tell(UtilsFunc.I18n("title.system.error"), text, static () => EventManager.Instance.PostEvent(EventConfig.EVENT_RESTART));
    }
}
