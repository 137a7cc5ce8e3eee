namespace QuayMeadow.Game;

/// <summary>The platform's answers. They may come from any thread, and take effect on the main thread.</summary>
public static class PlatformCallBack
{
    public static void LoginResponse(string responseType, string ticket = "", string fbToken = "", string fbName = "") => OnMainThread(() =>
    {
        switch (responseType)
        {
            case "success":
                LoginView.s_SDKLogin(ticket, fbToken, fbName);
                return;
            case "initSuccess":
                PlayerDataManager.LoginStep(LoginStepDefine.SDKInitSuccess);
                StartUp.Instance?.SDKInitFinish();
                break;
            case "initFailed":
                PlayerDataManager.LoginStep(LoginStepDefine.SDKInitFailed);
                StartUp.Instance?.SDKInitFinish();
                break;
            case "cancel":
                PlayerDataManager.LoginStep(LoginStepDefine.SDKLoginCanceled);
                break;
            case "failed":
                PlayerDataManager.LoginStep(LoginStepDefine.SDKLoginFailed);
                break;
        }
        LoginView.s_SetBtnsActive(true);
    });

    public static void LogoutResponse(string responseType) => OnMainThread(() =>
    {
        if (responseType == "success") EventManager.Instance.PostEvent(EventConfig.EVENT_RESTART);
    });

    public static void PayResponse(string responseType, string msg = "") =>
        OnMainThread(() => PlayerDataManager.Instance.OnRechargeCallback(responseType));

    private static void OnMainThread(Action action) => TaskManager.instance?.AddMainThreadTasks(action);
}
