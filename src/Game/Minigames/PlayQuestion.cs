namespace QuayMeadow.Game;

/// <summary>The question at the entrance of a game.</summary>
internal static class PlayQuestion
{
    /// <summary>While a story plays, that stays in front.</summary>
    private const int BelowStory = 9990;

    /// <param name="entrance">the building that was tapped; its picture is shown</param>
    /// <param name="game">its texts begin with it: "….title" and "….word.01"</param>
    /// <param name="start">begins the game</param>
    public static void Ask(BuildGameObject entrance, string game, Action start) => ConfirmView.Show(
        UtilsFunc.I18n(game + ".title"), UtilsFunc.I18n(game + ".word.01"), false, start, false, UtilsFunc.I18n("ui.play"), UtilsFunc.I18n("ui.later"), null,
        [.. entrance.build_config.icon], false, false, StoryDataManager.Instance.IsCurrentStoryPlaying() ? BelowStory : ConfirmView.Top);
}
