namespace QuayMeadow.Game;

/// <summary>Something that the game tells in the chat, once for each occasion, and where it leads.</summary>
/// <param name="Marker">Keeps for which occasion it was told last.</param>
/// <param name="Occasion">The time that its latest occasion is known by; 0 = there is none.</param>
/// <param name="Goto">Null when there is nowhere to go.</param>
internal sealed record ChatNotice(string Marker, Func<int, int> Occasion, string Icon, string Title, string Text, string GotoText = "", LayoutType? Goto = null)
{
    public const string Bundle = "sprite_cooperative";
    private const string Warning = "CHAT_SAFETY_WARNING";

    /// <summary>Rows of the chat name them by their places.</summary>
    public static IReadOnlyList<ChatNotice> All { get; } =
    [
        new(Warning, static now => now - UtilsFunc.GetInt(Warning) > Calendar.Day ? now : 0, "ca_chat_icon2", "system_information.2", "system_information.7"),
        new("LAST_COOP_COMPETITION_TIME", static _ => Week, "ca_chat_icon1", "system_information.1", "system_information.6"),
        new("LAST_COOP_SEASON_TIME", SeasonAt, "ca_chat_icon3", "system_information.3", "system_information.8", "system_information.9", LayoutType.CoopShopView),
        new("LAST_COOP_REWARD_TIME", static _ => Regatta.GetCurWeekCanClaimRewards() ? Week : 0, "ca_chat_icon1", "system_information.1", "system_information.4", "system_information.5", LayoutType.CoopActivityView),
    ];

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;
    private static int Week => Regatta.GetActivityDate()?.ActivityStartDate ?? 0;

    /// <summary>A season is told of when it has begun, and once more on its last day.</summary>
    private static int SeasonAt(int now) => Regatta.GetActivityDate() is not { } date ? 0 : now < date.SeasonEndDate - Calendar.Day ? date.SeasonStartDate : date.SeasonEndDate - Calendar.Day;
}
