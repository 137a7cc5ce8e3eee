using Player;

namespace QuayMeadow.Game;

/// <summary>A line of the railway window: a train that is loaded, is away or is back, or the offer of a new one.</summary>
public sealed class RailwayItem : Component
{
    public Node obj_level, obj_train, obj_left_engine, trans_engine;
    public Label txt_level;
    public Animator anim_train;
    public RailwayOrderItem[] orders;
    public Node obj_return_in;
    public Label txt_target_name, txt_left_time;
    public SkipPanel skip;
    public Node obj_unlock, btn_unlock, icon_gold;
    public Label txt_unlock_in, txt_unlock_cost;

    private int train_index, left;
    // null until something has been shown: that comes without a drive
    private TrainPhase? shown;
    private bool is_lock;

    private static RailwayDataManager Data => RailwayDataManager.Instance;
    private static bool IsAtHome => !MapManager.Instance.is_current_visit;

    private Train? Train => Data.GetTrainInfoByIndex(train_index);
    private int Row => RailwayDataManager.Train_IDs[train_index];

    public void SetData(int index)
    {
        train_index = index;
        Follow();
    }

    /// <summary>The clip of a drive is over.</summary>
    public void OnDriven()
    {
        is_lock = false;
        Follow();
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_unlock).onClick = _ => Unlock();
        EventListener.Get(obj_left_engine).onClick = _ =>
        {
            if (shown == TrainPhase.Loading) Node.InParents<RailwayView>()!.ShowTrainTimeTips(trans_engine, train_index);
        };
        EventListener.Get(obj_level).onClick = _ =>
        {
            if (AcademyDataManager.Instance.getAllUnlockBuilding().Contains(Row)) AcademyUpgradeView.Show(Row, null);
        };
    }

    protected override void OnDisable() => (shown, is_lock) = (null, false);

    protected override void OnUpdate()
    {
        if (is_lock || shown != TrainPhase.Away || Train is not { } train) return;
        if (train.Phase != TrainPhase.Away) Follow();
        else ShowTimeLeft(train);
    }

    /// <summary>Shows what has become of the train, with the drives that lead there. News during a drive waits for its end.</summary>
    private void Follow()
    {
        if (is_lock) return;
        var before = shown;
        var now = before?.Towards(Train.Phase) ?? Train.Phase;
        shown = now;
        if (before is { Stands: true } && now == TrainPhase.Away)
        {
            Load(before == TrainPhase.Loading);
            Drive("run_out");
            return;
        }
        ShowFace(now);
        if (before is { Stands: false } && now.Stands) Drive("run_in");
    }

    private void Drive(string state)
    {
        is_lock = true;
        anim_train.Play(state);
    }

    /// <summary>What it takes along: the goods for a city, or nothing.</summary>
    private void Load(bool goods)
    {
        for (int i = 0; i < Train!.OrderHelps.Count; i++)
        {
            orders[i].Clear();
            if (!goods) continue;
            orders[i].SetOrder(Train.OrderHelps[i], Train.Id, i);
            if (IsAtHome) orders[i].helper.SendThankNote();
        }
    }

    private void ShowFace(TrainPhase phase)
    {
        var academy = AcademyDataManager.Instance;
        obj_train.Active = phase.Stands;
        obj_level.Active = phase.Stands && IsAtHome && academy.IsAcademyUnlocked();
        txt_level.Text = $"{academy.getBuildingLv(Row)}";
        obj_unlock.Active = phase == TrainPhase.Locked && IsAtHome;
        bool away = phase == TrainPhase.Away && IsAtHome;
        if (away && !obj_return_in.Active) TweenHelper.PopIn(obj_return_in, System.Numerics.Vector2.One);
        obj_return_in.Active = away;

        if (phase == TrainPhase.Locked) ShowOffer();
        else if (phase == TrainPhase.Away) ShowTrip(Train!);
        else ShowCars(Train!, phase);
    }

    private void ShowCars(Train train, TrainPhase phase)
    {
        for (int i = 0; i < orders.Length; i++)
        {
            bool loading = phase == TrainPhase.Loading;
            orders[i].Node.Active = i < (loading ? train.OrderHelps.Count : train.RewardsInfoes.Count);
            if (!orders[i].Node.Active) continue;
            if (loading) orders[i].SetOrder(train.OrderHelps[i], train.Id, i);
            else orders[i].SetRewards(train.RewardsInfoes[i], train.Id, i);
        }
    }

    private void ShowTrip(Train train)
    {
        txt_target_name.Text = UtilsFunc.I18n("train.away", UtilsFunc.I18n($"city.name.{train.CityId}"));
        skip.SetData(AdsUIType.Railway, train.Id, () => Train is { } away ? Data.GetSkipCost(away) : 0, payment => Data.RequestSpeedUp(train.Id, payment));
        left = 0;
        ShowTimeLeft(train);
    }

    private void ShowTimeLeft(Train train)
    {
        int now_left = train.BackTime - TimeManager.Instance.GetServerTime();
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
