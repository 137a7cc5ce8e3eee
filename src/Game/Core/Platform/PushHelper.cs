namespace QuayMeadow.Game;

/// <summary>Calls the player back while the game is minimised: a message that is due shows as the window's title.</summary>
public sealed class PushHelper : Component
{
    private const int ComeBackDelay = 259_200, LongGrowth = 9000;

    private string title = "";

    public static PushHelper? Instance { get; private set; }

    protected override void OnCreate() => (Instance, title) = (this, Host.Title);

    // nothing can be pushed to a desktop: places for patches
    public string GetRegistrationId() => "";
    public void SetAlias(string alias) { }
    public void SetTags(List<string> tags) { }
    public void AddTags(List<string> tags) { }

    /// <summary>At each pause: what will be worth coming back for.</summary>
    public void AddLocalNotification()
    {
        int ripe = CropsDataManager.Instance.GetLongestRemineTime();
        if (ripe > LongGrowth) Notify(ripe, "push.title.plant", "push.content.plant");
        int ship = OrderMerchantShipDataManager.Instance.GetNextShipTime();
        if (ship > 0) Notify(ship, "push.title.merchantship", "push.content.merchantship");
        Notify(ComeBackDelay, "push.title.back.reminder", "push.content.back.reminder");
    }

    public void ClearAllLocalNotification()
    {
        CancelCalls();
        Host.Title = title;
    }

    private void Notify(float delay, string titleKey, string contentKey) =>
        After(delay, () => Host.Title = $"{UtilsFunc.I18n(titleKey)}: {UtilsFunc.I18n(contentKey)}");
}
