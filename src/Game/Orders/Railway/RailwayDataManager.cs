using Player;

namespace QuayMeadow.Game;

/// <summary>The trains of the island on the screen, and what the player does with the own ones.</summary>
public sealed class RailwayDataManager : SessionSingleton<RailwayDataManager>
{
    /// <summary>The rows of the trains, by their places.</summary>
    public static readonly int[] Train_IDs = Trains.Rows;

    // a visit changes nothing of what the player has
    private readonly List<Train> _info = [], visited_info = [], npc_info = [];
    private readonly RequestGate gate = new();
    private readonly HashSet<StructIDNum> claiming = [];

    /// <summary>The player has a railway, though perhaps no train yet.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>A finger draws across the window: it unloads each car that it comes to.</summary>
    public bool IsEnter { get; set; }

    private List<Train> Shown => MapManager.Instance switch
    {
        { is_current_visit: false } => _info,
        var map => map.IsVisitNPC() ? npc_info : visited_info,
    };

    [Reply("order_train_list", order: 1)]
    public void RpRailwayInfo(OrderTrainList data)
    {
        bool is_own = !MapManager.Instance.is_current_visit;
        IsOpen |= is_own;
        Merge(is_own ? _info : visited_info, data);
    }

    [Reply("npc_train_info", order: 7)]
    public void RpRailwayNpcInfo(OrderTrainList data) => Merge(npc_info, data);

    /// <summary>The next island is somebody else's.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void ClearData() => visited_info.Clear();

    public Train? GetTrainInfoByIndex(int index) => index < Shown.Count ? Shown[index] : null;
    public Train? GetTrainInfoByID(int train_id) => Shown.Find(it => it.Id == train_id);
    public int GetTrainIndexByID(int train_id) => Shown.FindIndex(it => it.Id == train_id);

    /// <summary>Friends help with one car of a train.</summary>
    public bool CanTrainSendHelp(int train_id) => GetTrainInfoByID(train_id)?.OrderHelps.Exists(static it => it.SendHelp) != true;

    /// <summary>Somebody waits for help.</summary>
    public bool IsHaveAskHelp() => Shown.Exists(static it => it.BackTime == 0 && it.OrderHelps.Exists(static car => car is { SendHelp: true, ItemNum: not 0 }));

    /// <summary>Gems that bring a train back now.</summary>
    public int GetSkipCost(Train train) =>
        Prices.OfTime(Math.Max(0, train.BackTime - TimeManager.Instance.GetServerTime()), Math.Max(1, GlobalConfig.Number("train_return_skip_cost")));

    /// <summary>Seconds that a trip takes.</summary>
    public int GetTripSeconds(Train train) => Trains.TripSeconds(train.CostTime, AcademyDataManager.Instance.GetAdditionResultTime(RowOf(train), 2));

    /// <summary>What loading a car brings.</summary>
    public int GetLoadingExp(Train train, OrderHelp car)
    {
        var (academy, row) = (AcademyDataManager.Instance, ItemOrderConfig.GetRow(car.ItemId)!);
        const int Exp = (int)AcademyUpgrade.Exp;
        return Trains.ExpFor(row, car.ItemNum, academy.GetItemOrderAddition(car.ItemId, Exp), academy.getBuildingExpAndGoldAdditionValue(RowOf(train), Exp));
    }

    public void RequestUnlock() => gate.Request("train_unlock", null);

    /// <param name="done">called when it is loaded</param>
    public void RequestLoad(int train_id, int index, bool voucher, Action done)
    {
        var form = Place(train_id, index);
        if (voucher) form.Add("use_voucher", 1);
        if (MapManager.Instance is { is_current_visit: true } map) form.Add("help_user_id", map.current_visit_user_id);
        gate.Request("train_loading", form, done);
    }

    public void RequestHelp(int train_id, int index) => gate.Request("send_help_train", Place(train_id, index));

    /// <summary>Thanks a friend. Several may go at once, when a train leaves.</summary>
    public void RequestNote(int train_id, int index) => NetworkManager.Instance.Request("send_note_train", Place(train_id, index));

    /// <param name="payment">how it is paid</param>
    public void RequestSpeedUp(int train_id, Form payment)
    {
        payment.Insert(0, new("id", $"{train_id}"));
        gate.Request("train_speed", payment);
    }

    /// <summary>Unloads a car; one after the other, but none twice.</summary>
    /// <param name="done">called when the player has what was in it</param>
    public void RequestClaim(int train_id, int index, Action done)
    {
        if (GetTrainInfoByID(train_id)?.RewardsInfoes.ElementAtOrDefault(index) is not { ItemNum: > 0 } reward || !claiming.Add(reward)) return;
        NetworkManager.Instance.Request("train_claim", Place(train_id, index), () =>
        {
            claiming.Remove(reward);
            done();
        }, () => claiming.Remove(reward));
    }

    private static Form Place(int train_id, int index) => new() { { "id", train_id }, { "index", index } };

    private int RowOf(Train train) => Train_IDs[GetTrainIndexByID(train.Id)];

    private static void Merge(List<Train> known, OrderTrainList data)
    {
        foreach (var train in data.Trains)
        {
            known.RemoveAll(it => it.Id == train.Id);
            known.Add(train);
        }
        known.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        EventManager.Instance.PostEvent(EventConfig.RAILWAY_INFO_UPDATE);
    }
}
