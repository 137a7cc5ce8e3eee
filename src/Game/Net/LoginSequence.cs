/*
 * Logs the player in, then asks a fixed row of questions one at a time. A good login answer leads
 * to OnLogin, which connects the socket, sets up push messages and payment and calls Ask(0); each
 * good answer then calls Ask with the next index. A refused or unanswered step ends the row with
 * the restart dialog.
 */
namespace QuayMeadow.Game;

/// <summary>The way from a ticket to a player: the login, and what is asked after it in a fixed order.</summary>
internal sealed class LoginSequence(NetworkManager network)
{
    private static readonly string[] laterLoginRequest =
    [
        "player", "fte_read", "package", "get_sign_data", "worker_list", "rank_info", "rift_map_data", "laboratory_info", "activity_calendar",
        "adventure_info", "input_user_info",
    ];

    /// <summary>From the login's answer on: the share of the questions that is answered.</summary>
    public float Progress { get; private set; }

    public void Login(string channel, string ticket, string fbToken, string fbName)
    {
        var form = new Form
        {
            { "channel", channel }, { "ticket", ticket }, { "fbToken", fbToken }, { "fbName", fbName },
            { "device_model", Device.Model }, { "operating_system", Device.OperatingSystem }, { "system_memory_size", Device.MemoryMegabytes },
            { "processor_type", Device.Processor }, { "graphics_device_type", Device.Graphics },
            { "screen_width", (long)Host.ScreenSize.X }, { "screen_height", (long)Host.ScreenSize.Y },
            { "device_id", Device.Id }, { "lang", SettingManager.Instance.CurLanguage.ToString() },
        };
        if (PushHelper.Instance?.GetRegistrationId() is { Length: > 0 } push_id) form.Add("push_id", push_id);
        network.Request("login", form, OnLogin, OnLoginFailed);
    }

    private void OnLogin()
    {
        // NetworkManager.Recognise has run before this callback, so the user id, token and server
        // address from the answer are already in place.
        network.Connect(network.GetCurGameSeverUrl(), network.server_config.game_socket_port);
        PushHelper.Instance?.SetAlias($"{network.UserID}");
        PushHelper.Instance?.AddTags([$"{SettingManager.Instance.CurLanguage}"]);
        PlatformManager.Instance.PlatformSDK.InitPaymentInfo();
        PlatformManager.Instance.PlatformSDK.ConnectTapjoyAds($"{network.UserID}");
        PlayerDataManager.LoginStep(LoginStepDefine.GameLoginSuccess);
        Ask(0);
    }

    private static void OnLoginFailed()
    {
        PlayerDataManager.LoginStep(LoginStepDefine.GameLoginFailure);
        RestartDialog.Show("tips.need.restart.client");
    }

    private void Ask(int index)
    {
        // The cast keeps the fraction: with eleven questions, Ask(3) gives about 0.27. Ask(11)
        // sets 1 and asks nothing more.
        Progress = (float)index / laterLoginRequest.Length;
        LoginView.s_UpdateProgress(Progress);
        // The empty form is not null, so Request still adds the energy fields.
        if (index < laterLoginRequest.Length)
            network.Request(laterLoginRequest[index], [], () => Ask(index + 1), static () => RestartDialog.Show("tips.need.restart.client"));
    }
}
