using System.Globalization;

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
    /// <summary>The game's page in the store; empty while it has none.</summary>
    public static string RatePage => GlobalConfig.GetRow("setting_rate_url")?.value ?? "";

    public virtual void GotoRatePage() { }

    /// <summary>Ties the account to one of a social network.</summary>
    public virtual void FaceBookBind() { }

    /// <summary>Shows something to others.</summary>
    /// <param name="name">what it is called</param>
    /// <param name="link">where it leads</param>
    /// <param name="picture">address of the picture's file</param>
    /// <param name="description">a few words</param>
    public virtual void Share(string name, string link, string picture, string description) { }

    /// <summary>Opens another game of the maker; false when this device does not have it.</summary>
    public virtual bool OpenAppByScheme(string scheme) => false;

    /// <summary>Adverts that pay in energy or gems.</summary>
    public virtual void ConnectTapjoyAds(string UserID) { }
    public virtual void TapJoyShowEnergy() { }
    public virtual void TapJoyShowDiamonds() { }

    /// <summary>Whether there is an advert of somebody else that pays when it has been watched.</summary>
    public virtual bool IsRewardedVideoAvailable => false;

    /// <summary>Once, before the first of them is wanted.</summary>
    public virtual void InitRewardedVideo() { }

    /// <param name="ended">gets whether it was watched to its end; may come from any thread</param>
    public virtual void ShowRewardedVideo(Action<bool> ended) => ended(false);

    /// <summary>Asks the store for its prices, which come through <see cref="PlatformCallBack.InitPaymentPriceInfoSuccess"/>.</summary>
    public virtual void InitPaymentInfo() { }

    /// <summary>Asks the store for a purchase. Its answer comes through <see cref="PlatformCallBack.PayResponse"/>, the goods from the server.</summary>
    /// <param name="referenceId">the store's name of the product</param>
    /// <param name="id">its row of the payment table</param>
    /// <param name="server_id">"0" on the test server, else "1"</param>
    /// <param name="type">"inapp" or "subs"</param>
    public virtual void SDKRecharge(string referenceId, string id, string server_id, string type) { }

    /// <summary>Prices as the player reads them: this one, and the one that is crossed out. Those of a store are in the player's own money.</summary>
    public virtual void GetPaymentPrice(PaymentConfig config, out string price, out string original_price)
    {
        if (config.price > 0 && PlatformCallBack.dict_price_string_info.TryGetValue(config.google_play_id, out price!))
        {
            decimal asked = PlatformCallBack.dict_price_info[config.google_play_id] / 1_000_000m;
            original_price = string.Create(CultureInfo.InvariantCulture, $"{asked * config.original_price_value / config.price:F2}");
            return;
        }
        price = Dollars(config.price);
        original_price = "US$" + config.original_price;
    }

    public static string Dollars(int cents) => string.Create(CultureInfo.InvariantCulture, $"US${cents / 100m:F2}");

    /// <summary>Lets the player write to the makers.</summary>
    /// <param name="user_name">who writes</param>
    /// <param name="serverId">"0" on the test server, else "1"</param>
    /// <param name="keys">names of what they should know about the player</param>
    /// <param name="values">one for each name</param>
    public virtual void SDKFeedBack(string user_name, string serverId, string[] keys, int[] values) { }
}
