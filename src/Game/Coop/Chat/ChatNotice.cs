namespace QuayMeadow.Game;

/// <summary>Something that the game tells in the chat, and where it leads.</summary>
/// <param name="Goto">null when there is nowhere to go</param>
internal sealed record ChatNotice(string Icon, string Title, string Text, string GotoText = "", Action? Goto = null)
{
    public const string Bundle = "sprite_cooperative";

    /// <summary>The number of each, as rows of the chat carry it.</summary>
    public const int Safety = 1;

    private static readonly ChatNotice[] all = [new("ca_chat_icon2", "system_information.2", "system_information.7")];

    public static ChatNotice Of(int kind) => all[kind - 1];
}
