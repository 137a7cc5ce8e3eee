namespace QuayMeadow.Game;

/// <summary>What a row of the chat is.</summary>
public enum ChatRow { Empty, Text, Goods, Help, Application, Emoji, Notice }

/// <summary>A row of the chat, whatever it comes from.</summary>
/// <param name="position">the sender's post; of a notice which one it is</param>
/// <param name="chatsContent">the text, or the emoji's name</param>
/// <param name="helpResID">what somebody asks for</param>
/// <param name="helpResNum">how many they have been given</param>
public readonly record struct StructChatInfo(
    int createTime, ChatRow type, int userId = 0, string userName = "", int position = 0, int avatar = 0, string chatsContent = "", int helpResID = 0, int helpResNum = 0);
