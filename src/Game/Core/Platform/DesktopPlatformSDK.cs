namespace QuayMeadow.Game;

/// <summary>A computer of its own: nobody but the player to ask who is playing.</summary>
public sealed class DesktopPlatformSDK : PlatformSDK
{
    private const string Ticket = "LOCAL_TICKET";

    public override void SDKInit() => PlatformCallBack.LoginResponse("initSuccess");

    public override void SDKLogin() => PlatformCallBack.LoginResponse("success", OwnTicket);

    public override void Logout() => PlatformCallBack.LogoutResponse("success");

    public override void CopyToClipBoard(string content) => Host.Clipboard = content;

    /// <summary>Made up once for each data folder; whoever has it is the player.</summary>
    private static string OwnTicket
    {
        get
        {
            if (Prefs.GetString(Ticket) == "") Prefs.SetString(Ticket, Convert.ToHexStringLower(System.Security.Cryptography.RandomNumberGenerator.GetBytes(32)));
            return Prefs.GetString(Ticket);
        }
    }
}
