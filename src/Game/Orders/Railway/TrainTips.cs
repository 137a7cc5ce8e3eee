/*
 * Opens the loading tip for a car and turns its choices into railway requests. ShowFillTips must
 * run first, since it stores the train and car that Load, AskForHelp and CanAskForHelp refer to.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What a car wants and what loading it brings.</summary>
public sealed class TrainTips : CargoTips
{
    private int train_id, order_index;

    private static RailwayDataManager Data => RailwayDataManager.Instance;

    protected override bool CanAskForHelp => Data.CanTrainSendHelp(train_id);

    protected override Queue<Vector3> AnimStartPos => RailwayView.AnimStartPos;

    /// <summary>Neighbours load only what they are asked for.</summary>
    /// <param name="over">the car's picture</param>
    /// <param name="train_id">its train</param>
    /// <param name="order_index">which car, from 0</param>
    public void ShowFillTips(Node over, int train_id, int order_index)
    {
        // Full cars, with ItemNum 0, and trains that are not found open nothing.
        if (Data.GetTrainInfoByID(train_id) is not { } train || train.OrderHelps[order_index] is not { ItemNum: > 0 } car) return;
        if (MapManager.Instance.is_current_visit && !car.SendHelp) return;
        (this.train_id, this.order_index) = (train_id, order_index);
        Open(over, car, below: Data.GetTrainIndexByID(train_id) == 0, gold: 0, Data.GetLoadingExp(train, car));
    }

    protected override void Load(CargoPay pay, Action done)
    {
        // Copied, because Send may run after a purchase, when the tip may already point at another
        // car.
        var (train, index) = (train_id, order_index);
        // Gems buy what the bag lacks and then load: 10 wanted and 4 in the bag buys 6, while 12
        // in the bag gives 0.
        if (pay != CargoPay.Gems) Send();
        else if (Data.GetTrainInfoByID(train)?.OrderHelps[index] is { } car)
            BagDataManager.Instance.RequestBuyItem(car.ItemId, Math.Max(0, car.ItemNum - BagDataManager.Instance.GetItemCountById(car.ItemId)), Send);

        void Send() => Data.RequestLoad(train, index, pay == CargoPay.Voucher, done);
    }

    protected override void AskForHelp() => Data.RequestHelp(train_id, order_index);
}
