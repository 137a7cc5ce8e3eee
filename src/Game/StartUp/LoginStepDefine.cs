namespace QuayMeadow.Game;

/// <summary>How far a start-up has come, as the server counts it.</summary>
public enum LoginStepDefine
{
    Startup = 1, CheckFileUpdate, CheckLocalVersionFinish, CheckServerVersionFinish, InitBundleManager, DownloadMapConfigList, AppInit,
    ShowLoginView, CheckNotice, CheckAgreenment, SDKLoginStart, SDKLoginEnd, GameLoginSuccess, GameLoginFailure, SDKInitFailed,
    SDKLoginCanceled, SDKLoginFailed, SDKInitStart, SDKInitSuccess,
}
