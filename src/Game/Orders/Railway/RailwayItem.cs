/*
 * Draws one train of the railway window by comparing what the line shows now (status) with the
 * train's phase from the data manager. SetData picks a step for that phase, which either refreshes
 * the picture or starts a drive. A drive locks the line until OnDriven clears the lock and calls
 * SetData again, so one change can take several rounds. While a train is away, OnUpdate counts its
 * time down and calls SetData once the phase is no longer Away. Disabling the line resets status
 * and lock.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>A line of the railway window: a train that is loaded, is away or is back, or the offer of a new one.</summary>
public sealed class RailwayItem : Component
{
    /// <summary>What the line shows. Locked trains have not returned either.</summary>
    public enum TrainStatus { None, Empty, NotReturn, Reward }

    public Image img_bg;
    public Sprite spr_unlocked, spr_locked;
    public Node obj_level, obj_train, obj_left_engine, trans_engine;
    public Label txt_level;
    public Animator anim_train;
    public RailwayOrderItem[] orders;
    public Node obj_return_in;
    public Label txt_target_name, txt_left_time;
    public SkipPanel skip;
    public Node obj_unlock, btn_unlock, icon_gold;
    public Label txt_unlock_in, txt_unlock_cost;

    private Train? train_info;
    /// <summary>
    /// left holds the seconds last written to the label, so ShowTimeLeft can skip frames in which
    /// the second has not changed.
    /// </summary>
    private int train_index, left;
    // what is shown first comes without a drive
    private TrainStatus status;
    private bool is_lock, is_trip_shown;

    private static RailwayDataManager Data => RailwayDataManager.Instance;
    private static bool IsAtHome => !MapManager.Instance.is_current_visit;

    private int Row => RailwayDataManager.Train_IDs[train_index];

    /// <summary>Shows what has become of the train, with the drives that lead there. News during a drive waits for its end.</summary>
    public void SetData(int index)
    {
        // Stored before the lock check, because OnDriven passes this index back to SetData after
        // the drive.
        train_index = index;
        if (is_lock) return;
        train_info = Data.GetTrainInfoByIndex(index);
        img_bg.Sprite = train_info == null ? spr_locked : spr_unlocked;
        var academy = AcademyDataManager.Instance;
        obj_level.Active = train_info != null && IsAtHome && academy.IsAcademyUnlocked();
        txt_level.Text = $"{academy.getBuildingLv(Row)}";
        obj_unlock.Active = train_info == null && IsAtHome;
        // Phase is an extension on a nullable train, so a null train_info gives Locked here rather
        // than an exception.
        switch (train_info.Phase)
        {
            case TrainPhase.Locked:
                SetUnlockInfo();
                break;
            case TrainPhase.Loading:
                SetOrderInfo();
                break;
            case TrainPhase.Away:
                SetReturnBackInfo();
                break;
            default:
                SetRewardInfo();
                break;
        }
    }

    /// <summary>The clip of a drive is over.</summary>
    public void OnDriven()
    {
        is_lock = false;
        SetData(train_index);
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_unlock).onClick = _ => Unlock();
        EventListener.Get(obj_left_engine).onClick = _ =>
        {
            if (status == TrainStatus.Empty) Node.InParents<RailwayView>()!.ShowTrainTimeTips(trans_engine, train_index);
        };
        EventListener.Get(obj_level).onClick = _ =>
        {
            if (AcademyDataManager.Instance.getAllUnlockBuilding().Contains(Row)) AcademyUpgradeView.Show(Row, null);
        };
    }

    protected override void OnDisable()
    {
        (status, is_lock) = (TrainStatus.None, false);
        // Flag and node are reset together, since Show compares with the flag to decide whether a
        // pop is due.
        obj_return_in.Active = is_trip_shown = false;
    }

    protected override void OnUpdate()
    {
        // A locked train is NotReturn as well, but has no train_info and so stops here.
        if (is_lock || status != TrainStatus.NotReturn || train_info is not { } train) return;
        if (train.Phase == TrainPhase.Away) ShowTimeLeft();
        else SetData(train_index);
    }

    private void SetUnlockInfo()
    {
        status = TrainStatus.NotReturn;
        Show(train: false, trip: false);
        ShowOffer();
    }

    /// <summary>It waits for goods. What has been unloaded drives off first.</summary>
    private void SetOrderInfo()
    {
        // After unloading, the round goes: Reward, run_out with status NotReturn, OnDriven, then
        // Stand with run_in and status Empty, and a last OnDriven that refills the cars without a
        // drive.
        if (status == TrainStatus.Reward)
        {
            // An empty reward clears the pictures and stops the cars from taking touches while
            // they drive off.
            for (int i = 0; i < orders.Length; i++) orders[i].SetRewards(new(), train_info!.Id, i);
            PlayMoveAnim(false);
        }
        else Stand(TrainStatus.Empty, train_info!.OrderHelps, static (slot, order, train, i) => slot.SetOrder(order, train, i));
    }

    /// <summary>It is on its way, and leaves before the player's eyes if it has stood there.</summary>
    private void SetReturnBackInfo()
    {
        if (status is TrainStatus.Empty or TrainStatus.Reward)
        {
            Leave();
            return;
        }
        status = TrainStatus.NotReturn;
        Show(train: false, trip: IsAtHome);
        txt_target_name.Text = UtilsFunc.I18n($"city.name.{train_info!.CityId}");
        skip.SetData(AdsUIType.Railway, train_info.Id, () => train_info is { } away ? Data.GetSkipCost(away) : 0, payment => Data.RequestSpeedUp(train_info.Id, payment));
        // An away train has at least one second left, so 0 forces the first write of the label.
        left = 0;
        ShowTimeLeft();
    }

    /// <summary>It has brought something.</summary>
    private void SetRewardInfo()
    {
        // Cars still shown as loading must drive off first; the SetData after that drive finds
        // NotReturn and brings the rewards in.
        if (status == TrainStatus.Empty) Leave();
        else Stand(TrainStatus.Reward, train_info!.RewardsInfoes, static (slot, reward, train, i) => slot.SetRewards(reward, train, i));
    }

    /// <summary>Its cars take along what is in them, and thanks for who has helped.</summary>
    private void Leave()
    {
        var goods = train_info!.OrderHelps;
        for (int i = 0; i < Math.Min(goods.Count, orders.Length); i++)
        {
            orders[i].SetFullStatus();
            if (IsAtHome) orders[i].SendThankNote(goods[i]);
        }
        PlayMoveAnim(false);
    }

    /// <summary>It stands there with so many cars. It drives in, unless it is the first thing that is seen.</summary>
    private void Stand<T>(TrainStatus now, List<T> cars, Action<RailwayOrderItem, T, int, int> fill)
    {
        // Read before status is overwritten. NotReturn means the track was empty, so the train
        // drives in; None, as after opening, and a mere refresh start no drive.
        bool comes = status == TrainStatus.NotReturn;
        status = now;
        Show(train: true, trip: false);
        for (int i = 0; i < orders.Length; i++)
        {
            orders[i].Node.Active = i < cars.Count;
            if (i < cars.Count) fill(orders[i], cars[i], train_info!.Id, i);
        }
        if (comes) PlayMoveAnim(true);
    }

    private void Show(bool train, bool trip)
    {
        obj_train.Active = train;
        // Popping on a change alone keeps repeated SetData calls from restarting the tween.
        if (trip != is_trip_shown) SetObjReturnInShow(trip);
    }

    private void SetObjReturnInShow(bool is_show)
    {
        is_trip_shown = is_show;
        if (is_show) TweenHelper.PopIn(obj_return_in, System.Numerics.Vector2.One);
        else TweenHelper.PopOut(obj_return_in);
    }

    private void PlayMoveAnim(bool is_in)
    {
        is_lock = true;
        // The track counts as empty from here on, which lets the next SetData drive a train in.
        if (!is_in) status = TrainStatus.NotReturn;
        anim_train.Play(is_in ? "run_in" : "run_out");
    }

    private void ShowTimeLeft()
    {
        int now_left = train_info!.BackTime - TimeManager.Instance.GetServerTime();
        if (now_left == left) return;
        left = now_left;
        txt_left_time.Text = UtilsFunc.formatH2M2S2Timer(left);
    }

    /// <summary>They come one after the other.</summary>
    private void ShowOffer()
    {
        var row = MapBuildingConfig.GetRow(Row)!;
        bool is_next = train_index == 0 || Data.GetTrainInfoByIndex(train_index - 1) != null, is_ready = PlayerDataManager.Instance.Player!.Level >= row.unlock[0];
        string name = UtilsFunc.I18n($"building.name.{Row}");
        // The level is checked first. The last text reads the id at train_index - 1, which is in
        // range because is_next is true for index 0.
        txt_unlock_in.Text = !is_ready ? UtilsFunc.I18n("train.unlock", name, row.unlock[0])
            : is_next ? UtilsFunc.I18n("train.unlock.already", name)
            : UtilsFunc.I18n("train.unlock.after", name, UtilsFunc.I18n($"building.name.{RailwayDataManager.Train_IDs[train_index - 1]}"));
        btn_unlock.Active = is_next && is_ready;
        icon_gold.Active = row.price[0] > 0;
        txt_unlock_cost.Text = icon_gold.Active ? $"{row.price[0]}" : UtilsFunc.I18n("btn.free");
    }

    private void Unlock()
    {
        if (PlayerDataManager.Instance.GetGoldNum() < MapBuildingConfig.GetRow(Row)!.price[0]) PaymentView.Show(PaymentView.GoldPage);
        else Data.RequestUnlock();
    }
}
