using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Trains take what the island makes to four cities, and come back with what the academy works with.</summary>
internal static class Railway
{
    private const int Cities = 4;

    /// <summary>Each train goes further than the last one, and brings more.</summary>
    private static readonly Trip[] trips = [new(Cars: 3, Hours: 1, Haul: 2), new(Cars: 4, Hours: 3, Haul: 3), new(Cars: 5, Hours: 6, Haul: 4)];

    [Hears]
    public static void OnEntered(Call call, Entered deed)
    {
        if (deed.MapId != MapIds.Home) return;
        var trains = call.Get<OrderTrainList>("order_train_list");
        // one that came while the farm made nothing has waited for that
        foreach (var train in trains.Trains.Where(static it => it.OrderHelps.Count == 0)) Write(call, train);
        // the client knows by the first list that the player has a railway
        if (trains.Trains.Count > 0) call.Reply("order_train_list", trains);
    }

    /// <summary>Guests who have trains themselves see those of their host: others could not load them.</summary>
    [Hears]
    public static void OnShown(Call call, Shown shown)
    {
        if (shown.IsVisit && call.Get<OrderTrainList>("order_train_list").Trains.Count > 0) call.Reply("order_train_list", shown.Owner.Get<OrderTrainList>("order_train_list"));
    }

    /// <summary>Whoever looks at the window finds a train to load, one on its way, and one that is back.</summary>
    [Hears]
    public static void Begin(Call call, LoggedIn deed)
    {
        if (!deed.IsNew || !call.Options.Plenty) return;
        for (int i = 0; i < trips.Length; i++)
        {
            var train = Add(call);
            if (i == 0) continue;
            foreach (var car in train.OrderHelps) car.ItemNum = 0;
            train.RewardsInfoes.Add(new StructIDNum { ItemId = ItemIds.Gold, ItemNum = 240 });
            SendOff(call, train);
            if (i == 2) train.BackTime = call.Now;
        }
    }

    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought)
    {
        foreach (var train in call.Get<OrderTrainList>("order_train_list").Trains) sought.Add(AdsUIType.Railway, train.Id, train.BackTime);
    }

    [ServerAction("train_unlock")]
    public static void Unlock(Call call)
    {
        var trains = call.Get<OrderTrainList>("order_train_list").Trains;
        call.Require(trains.Count < Trains.Rows.Length && call.StandsAtHome(Trains.Station), "There is no room for another train");
        var row = call.Tables.Find<MapBuildingConfig>(Trains.Rows[trains.Count])!;
        call.Require(call.Player.Level >= row.unlock[0], $"Train {row.id} comes at level {row.unlock[0]}");
        call.Take(ItemIds.Gold, row.price[0]);
        Tell(call, Add(call));
    }

    /// <summary>Loads one car. The last one sends the train off.</summary>
    [ServerAction("train_loading")]
    public static void Load(Call call, int id, int index, int use_voucher = 0, int help_user_id = 0)
    {
        var owner = call.OwnerOfCargo(help_user_id);
        var train = owner.StandingTrain(id);
        var car = owner.CarOf(train, index);
        var loaded = call.Load(car, use_voucher == 1);
        var (worth, row) = (call.Tables.Find<ItemOrderConfig>(loaded.ItemId)!, RowOf(train));
        int exp = Trains.ExpFor(worth, loaded.ItemNum, call.AcademyFactor(MakerOf(call, loaded), AcademyUpgrade.Exp), call.AcademyFactor(row, AcademyUpgrade.Exp));
        Store(owner, train, loaded);
        call.HandOver(owner, car);
        Tell(call, train);
        call.Give(ItemIds.Exp, exp);
    }

    /// <param name="status">1 = an advert pays, not gems or an item.</param>
    [ServerAction("train_speed")]
    public static void Hurry(Call call, int id, int status, int ad_id = 0, int cost_id = 0)
    {
        var train = call.TrainOf(id);
        call.Require(train.BackTime > call.Now, $"Train {id} is not away");
        call.PayToSkip(Prices.OfTime(train.BackTime - call.Now, call.Tables.Number("train_return_skip_cost")), status, cost_id, ad_id, AdsUIType.Railway, id);
        train.BackTime = call.Now;
        Tell(call, train);
    }

    /// <summary>Unloads one car. After the last one the train can be loaded again.</summary>
    [ServerAction("train_claim")]
    public static void Claim(Call call, int id, int index)
    {
        var train = call.TrainOf(id);
        call.Require(train.BackTime > 0 && train.BackTime <= call.ClientNow, $"Train {id} is not back");
        var reward = train.RewardsInfoes.ElementAtOrDefault(index);
        call.Require(reward is { ItemNum: > 0 }, $"There is nothing in car {index}");
        call.Give(reward.ItemId, reward.ItemNum);
        reward.ItemNum = 0;
        if (train.RewardsInfoes.TrueForAll(static it => it.ItemNum == 0))
        {
            (train.BackTime, train.CityId) = (0, 0);
            train.RewardsInfoes.Clear();
            Write(call, train);
        }
        Tell(call, train);
    }

    /// <summary>Asks friends to load a car. One in each train.</summary>
    [ServerAction("send_help_train")]
    public static void AskForHelp(Call call, int id, int index)
    {
        var train = call.StandingTrain(id);
        var car = call.CarOf(train, index);
        call.Require(car.ItemNum > 0 && !train.OrderHelps.Exists(static it => it.SendHelp), $"No help can come to car {index}");
        car.SendHelp = true;
        call.Happened(new AskedForHelp());
        Tell(call, train);
    }

    /// <summary>Thanks a friend who has loaded a car.</summary>
    [ServerAction("send_note_train")]
    public static void Thank(Call call, int id, int index)
    {
        var train = call.TrainOf(id);
        call.ThankFor(call.CarOf(train, index));
        Tell(call, train);
    }

    public static bool WantsHelp(Call call) => OpenCar(call).Car != null;

    /// <summary>A neighbour loads a car that the player has asked help for.</summary>
    /// <returns>Whether there was one.</returns>
    public static bool GetHelp(Call call, LookedIn deed)
    {
        var (train, car) = OpenCar(call);
        if (car == null) return false;
        var loaded = new StructIDNum { ItemId = car.ItemId, ItemNum = car.ItemNum };
        car.LoadedBy(call.ProfileOf(deed.Who.UserId)!);
        Store(call, train!, loaded);
        return true;
    }

    private static (Train? Train, OrderHelp? Car) OpenCar(Call call)
    {
        var train = call.Get<OrderTrainList>("order_train_list").Trains.Find(static it => it.BackTime == 0 && it.OrderHelps.Exists(static car => car.IsOpen));
        return (train, train?.OrderHelps.Find(static it => it.IsOpen));
    }

    /// <summary>The city pays the train's owner for the goods, when it has them. The last car sends the train off.</summary>
    private static void Store(Call owner, Train train, StructIDNum loaded)
    {
        if (train.RewardsInfoes.Count == 0) train.RewardsInfoes.Add(new StructIDNum { ItemId = ItemIds.Gold });
        float laboratory = Buffs.OutputFactor(owner.RunningBuffs, owner.Tables.Find<LaboratoryConfig>, Trains.Rows[0]);
        float academy = owner.AcademyFactor(MakerOf(owner, loaded), AcademyUpgrade.Gold) - 1 + owner.AcademyFactor(RowOf(train), AcademyUpgrade.Gold);
        train.RewardsInfoes[0].ItemNum += Orders.GoldFor(owner.Tables.Find<ItemOrderConfig>(loaded.ItemId)!, loaded.ItemNum, academy, laboratory, vip: 0).Total;
        if (train.OrderHelps.TrueForAll(static it => it.ItemNum == 0)) SendOff(owner, train);
    }

    private static int MakerOf(Call player, StructIDNum goods) => player.MakerOn(player.Map(MapIds.Home), goods.ItemId);

    private static Train Add(Call call)
    {
        var trains = call.Get<OrderTrainList>("order_train_list").Trains;
        var train = new Train { Id = trains.Count + 1, CostTime = trips[trains.Count].Hours * Calendar.Hour };
        trains.Add(train);
        Write(call, train);
        return train;
    }

    private static int RowOf(Train train) => Trains.Rows[train.Id - 1];

    private static void Tell(Call call, Train train) => call.Reply("order_train_list", new OrderTrainList { Trains = { train } });

    /// <summary>What the next city wants.</summary>
    private static void Write(Call call, Train train) => call.WriteCargo(train.OrderHelps, trips[train.Id - 1].Cars);

    private static void SendOff(Call call, Train train)
    {
        var trip = trips[train.Id - 1];
        foreach (int material in AcademyNeedsConfig.Materials.Shuffle().Take(trip.Cars - 1)) train.RewardsInfoes.Add(new StructIDNum { ItemId = material, ItemNum = trip.Haul });
        train.CityId = Random.Shared.Next(Cities) + 1;
        train.BackTime = call.Now + Trains.TripSeconds(train.CostTime, call.AcademyOf(RowOf(train))?.TripTimeFactor(call.Tables.Find<AcademyConfig>(RowOf(train))) ?? 1);
        call.Happened(new Did(GoalKind.FillOrder, Trains.Station));
    }

    extension(Call call)
    {
        private Train TrainOf(int id)
        {
            var train = call.Get<OrderTrainList>("order_train_list").Trains.Find(it => it.Id == id);
            call.Require(train != null, $"There is no train {id}");
            return train;
        }

        private Train StandingTrain(int id)
        {
            var train = call.TrainOf(id);
            call.Require(train.BackTime == 0, $"Train {id} is not there to be loaded");
            return train;
        }

        private OrderHelp CarOf(Train train, int index)
        {
            var car = train.OrderHelps.ElementAtOrDefault(index);
            call.Require(car != null, $"Train {train.Id} has no car {index}");
            return car;
        }
    }

    /// <param name="Cars">How many it has.</param>
    /// <param name="Hours">How long it is away.</param>
    /// <param name="Haul">Pieces of a material in each car but the first.</param>
    private sealed record Trip(int Cars, int Hours, int Haul);
}
