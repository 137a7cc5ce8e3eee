namespace QuayMeadow.Game;

/// <summary>What a platform does for the game. One that does not know a service leaves it out.</summary>
public abstract class PlatformSDK
{
    /// <summary>Before anything else, at each start of the game.</summary>
    public virtual void Init() { }

    /// <summary>Answers through <see cref="StartUp.SDKInitFinish"/>.</summary>
    public virtual void SDKInit() { }

    public virtual void SDKLogin() { }
    public virtual void Logout() { }
    public virtual void UserCenter() { }
    public virtual void CopyToClipBoard(string content) { }
    public virtual void GotoRatePage() { }

    /// <summary>Lets the player write to the makers.</summary>
    /// <param name="user_name">who writes</param>
    /// <param name="serverId">"0" on the test server, else "1"</param>
    /// <param name="keys">names of what they should know about the player</param>
    /// <param name="values">one for each name</param>
    public virtual void SDKFeedBack(string user_name, string serverId, string[] keys, int[] values) { }
}
