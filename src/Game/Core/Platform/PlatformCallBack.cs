/*
 * Hands the answers of the login service and the store on to the game. Apart from the price
 * failure, which is only logged, each answer is wrapped in an action for OnMainThread, so the
 * caller gets control back without a result. Prices end up in two dictionaries that
 * PlatformSDK.GetPaymentPrice reads.
 */
using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>The platform's answers. They may come from any thread, and take effect on the main thread.</summary>
public static class PlatformCallBack
{
    /// <summary>What the store asks for a product: in millionths, and as the player reads it.</summary>
    public static Dictionary<string, ulong> dict_price_info { get; } = [];
    public static Dictionary<string, string> dict_price_string_info { get; } = [];

    public static void LoginResponse(string responseType, string ticket = "", string fbToken = "", string fbName = "") => OnMainThread(() =>
    {
        switch (responseType)
        {
            case "success":
                LoginView.s_SDKLogin(ticket, fbToken, fbName);
                // Returns instead of breaking, so the buttons stay as they are; each other answer,
                // an unknown one included, makes them active again below.
                return;
            case "initSuccess":
                PlayerDataManager.LoginStep(LoginStepDefine.SDKInitSuccess);
                StartUp.Instance?.SDKInitFinish();
                break;
            case "initFailed":
                PlayerDataManager.LoginStep(LoginStepDefine.SDKInitFailed);
                // Called after a failure too, because the start waits for this answer whichever
                // way it turns out.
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

    /// <param name="result">"gems_small:1,09 €:1090000|…"; several answers add up</param>
    public static void InitPaymentPriceInfoSuccess(string result) => OnMainThread(() =>
    {
        foreach (string product in result.Split('|'))
        {
            // Takes exactly three parts, so a price text with a colon in it is skipped, as is a
            // number that does not parse. The example gives "1,09 €" and 1090000, which
            // GetPaymentPrice divides by 1,000,000 to get 1.09.
            if (product.Split(':') is not [var id, var text, var millionths] || !ulong.TryParse(millionths, CultureInfo.InvariantCulture, out ulong price)) continue;
            // Fill both under the same id: GetPaymentPrice looks only here and then indexes the
            // other one unchecked.
            dict_price_string_info[id] = text;
            dict_price_info[id] = price;
        }
    });

    /// <summary>The prices of the payment table stay.</summary>
    public static void InitPaymentPriceInfoFailed(string error) => Logger.LogWarning("The store tells no prices: " + error);

    /// <summary>
    /// Without a TaskManager the answer is dropped.
    /// </summary>
    private static void OnMainThread(Action action) => TaskManager.instance?.AddMainThreadTasks(action);
}
