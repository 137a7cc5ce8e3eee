/*
 * Lets a chest appear on the sea, keeps its place in Prefs and claims it when tapped. RefreshChest
 * runs on island news and on a timer of one second; it decides whether the chest drifts and finds
 * or picks its place. ChestRequest hides the chest while the server is asked, with is_taking
 * keeping refreshes from showing it again. The answer clears that flag and refreshes.
 */
using System.Globalization;
using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>A chest that drifts by, near an island that is open. It stays in its place until it is taken.</summary>
public sealed class Island3dBoxObj : Island3dBaseObj
{
    /// <summary>
    /// The values count: GetChestID takes them, and 1 - value names the other chest, so they must
    /// stay 0 and 1.
    /// </summary>
    public enum Box_type { drift_bottle = 0, ornate_box = 1 }

    public Box_type boxType;
    public Node chest;
    /// <summary>Plays where it was taken.</summary>
    public Node clickEffects;

    private readonly Listening listening = new();
    private IslandChestConfig config = null!;
    private bool is_taking;

    private static IslandDataManager Data => IslandDataManager.Instance;

    public override void OnClick()
    {
        if (!chest.Active) return;
        if (boxType == Box_type.drift_bottle) ChestRequest(PierChest.Free);
        else BuyOrderItemView.Show(config.icon, config.cost[0].num, () => ChestRequest(PierChest.Bought), () => ChestRequest(PierChest.LeftAlone));
    }

    protected override void OnCreate() => config = Data.GetChestID((int)boxType);

    protected override void OnEnable()
    {
        listening.To(EventConfig.ISLAND_INFO_UPDATE, _ => RefreshChest());
        clickEffects.Active = chest.Active = false;
        Every(1, RefreshChest);
        // only the server knows whether another bottle has come since
        if (boxType == Box_type.drift_bottle && Data.GetChestInfo(config.id) is { ClaimTime: not 0 }) Data.RequestRefreshInfo();
    }

    protected override void OnDisable()
    {
        listening.Stop();
        CancelCalls();
    }

    private void RefreshChest()
    {
        // A bottle drifts while it is unclaimed and its count is below max. The ornate box also
        // waits out the time stored on this device: with an interval of 3600, a claim 600 seconds
        // ago hides it, one 3601 seconds ago no longer does.
        int now = TimeManager.Instance.GetServerTime();
        bool drifts = Data.GetChestInfo(config.id) is { } record && (boxType == Box_type.drift_bottle ? record.ClaimTime == 0 && record.Count < config.max
            : record.Drifts(config, now) && !(now - Prefs.GetInt(TimeKey) is var since && since >= 0 && since <= config.interval));
        if (drifts && chest.Active) return;
        // A forgotten place makes the next chest pick a new one.
        if (!drifts) Prefs.Delete(PlaceKey(config.id));
        else if (PlaceOf(config.id) is { } known) Node.LocalPosition = new(known, 0);
        // not where the other one is
        else if (Data.RandomChestPos(PlaceOf(Data.GetChestID(1 - (int)boxType).id)) is { } place)
        {
            // Written without the device's culture, as PlaceOf splits at the bar and parses the
            // same way.
            Prefs.SetString(PlaceKey(config.id), FormattableString.Invariant($"{place.X}|{place.Y}"));
            Node.LocalPosition = new(place, 0);
        }
        else drifts = false;
        chest.Active = drifts && !is_taking;
    }

    /// <summary>Gone at once, and back if the server does not give it.</summary>
    private void ChestRequest(int _c)
    {
        if (is_taking || Data.GetChestInfo(config.id) is not { } record) return;
        is_taking = true;
        chest.Active = false;
        // Off and on again, so that the effect starts anew.
        clickEffects.Active = false;
        clickEffects.Active = true;
        // A changed ClaimTime is the sign that the claim went through; otherwise no time is stored
        // and the chest can return.
        int before = record.ClaimTime;
        Data.RequestClaimChest(record.Id, _c, () =>
        {
            is_taking = false;
            if (Data.GetChestInfo(config.id)?.ClaimTime is { } taken && taken != before) Prefs.SetInt(TimeKey, taken);
            if (Node.ActiveInTree) RefreshChest();
        });
    }

    /// <summary>When it was taken last on this device.</summary>
    private string TimeKey => $"lastOpenTime{config.id}{PlayerDataManager.Instance.Player!.UserId}";

    private static string PlaceKey(int chest_id) => $"chestPos{chest_id}{PlayerDataManager.Instance.Player!.UserId}";

    private static Vector2? PlaceOf(int chest_id) =>
        Prefs.GetString(PlaceKey(chest_id)).Split('|') is [var x, var y]
            && float.TryParse(x, CultureInfo.InvariantCulture, out float right) && float.TryParse(y, CultureInfo.InvariantCulture, out float up) ? new(right, up) : null;
}
