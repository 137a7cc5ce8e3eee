using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>A computer of its own: nobody but the player to ask who is playing.</summary>
public sealed class DesktopPlatformSDK : PlatformSDK
{
    private const string StorePage = "https://play.google.com/store/apps/details?id=com.tavro.qm.android.googleplay";

    public override void SDKInit() => PlatformCallBack.LoginResponse("initSuccess");

    public override void SDKLogin() => UserAgreementView.Require(static () =>
    {
        LoginView.s_SetBtnsActive(false);
        LogIn();
    });

    /// <summary>Begins to play, whether the rules are accepted or not: for runs without a player.</summary>
    public static void LogIn()
    {
        LoginView.s_UpdateConnectProgress();
        try
        {
            PlatformCallBack.LoginResponse("success", DeviceTicket.Read());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Logger.LogError(error);
            RestartDialog.ShowText(UtilsFunc.I18n("data.unwritable.tips", FileManager.Instance.GetWriteablePath()));
        }
    }

    public override void Logout() => PlatformCallBack.LogoutResponse("success");

    public override void UserCenter() => Tell("ui.user.center", "tips.user.center");

    // there is no other account that this one could be tied to
    public override void FaceBookBind() => UserCenter();

    /// <summary>The player chooses where to show it: the place of the picture is ready to be pasted.</summary>
    public override void Share(string name, string link, string picture, string description)
    {
        string file = Uri.TryCreate(picture, UriKind.Absolute, out var address) && address.IsFile ? address.LocalPath : picture;
        CopyToClipBoard(file);
        ConfirmView.Tell(UtilsFunc.I18n("ui.share"), UtilsFunc.I18n("tips.share", file));
    }

    public override void TapJoyShowEnergy() => OfferWall.Instance.Watch(AdvertOffers.WallEnergy);
    public override void TapJoyShowDiamonds() => OfferWall.Instance.Watch(AdvertOffers.WallGems);

    public override void GotoRatePage() => Host.OpenUrl(RatePage == "" ? StorePage : RatePage);

    public override void CopyToClipBoard(string content) => Host.Clipboard = content;

    /// <summary>There is no store: a test shop stands in for it, which says so and takes no money.</summary>
    public override void SDKRecharge(string referenceId, string id, string server_id, string type) => TestShopView.Show(int.Parse(id, CultureInfo.InvariantCulture));

    /// <summary>There is no page for letters: what belongs into one is put where the player can paste it.</summary>
    public override void SDKFeedBack(string user_name, string serverId, string[] keys, int[] values)
    {
        CopyToClipBoard(string.Join('\n', [$"name: {user_name}", $"version: {FileUpdateManager.version_string}", .. keys.Zip(values, (key, value) => $"{key}: {value}")]));
        Tell("ui.feedback", "tips.feedback");
    }

    private static void Tell(string title, string text) => ConfirmView.Tell(UtilsFunc.I18n(title), UtilsFunc.I18n(text));
}
