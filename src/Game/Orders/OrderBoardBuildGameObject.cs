using Player;

namespace QuayMeadow.Game;

/// <summary>The order board by the jetty. What can be delivered is marked on it, and one sees from afar that there is something.</summary>
[Building(BuildType.OrderBoard)]
public sealed class OrderBoardBuildGameObject : BuildGameObject
{
    /// <summary>Seconds that the board is left alone until new players are reminded of it, up to this level.</summary>
    private const int Forgotten = 60, Ignored = 300, LastHintLevel = 9;

    private readonly List<OrderBoardSlot> slots = [];
    private int click_time_elapsed;
    private bool has_finished;

    public OrderBoardBuildGameObject() => AddSign(hud_ads_orderboard.Show, static () => AdsDataManager.Instance.GetAdsByType(AdsUIType.OrderBoard) != null);

    /// <summary>The one on this map.</summary>
    public static OrderBoardBuildGameObject? instance { get; private set; }

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        instance = this;
        click_time_elapsed = 0;
    }

    /// <summary>It waves while an order can be delivered.</summary>
    public override bool IsWorking() => has_finished;

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        slots.Clear();
        Node.InChildren(slots, inactive: true);
        UpdateOrderSlots();
    }

    public override void UpdatePerSecond()
    {
        UpdateOrderSlots();
        base.UpdatePerSecond();
    }

    /// <summary>Shows as many notes as there are orders.</summary>
    public void UpdateOrderSlots()
    {
        var orders = OrderBoardDataManager.Instance.GetOrderItemData();
        // the board of a neighbour has orders of their own, which nobody else can fill
        bool is_mine = !MapManager.Instance.is_current_visit, changed = false;
        has_finished = false;
        foreach (var order in orders) has_finished |= CanDeliver(order);
        foreach (var slot in slots)
        {
            bool shown = slot.slot_index < orders.Count;
            changed |= shown != slot.Node.Active;
            slot.Node.Active = shown;
            slot.finish_icon.Active = shown && CanDeliver(orders[slot.slot_index]);
        }
        if (changed) SetRenderSortingOrder(render_order);
        SetIsWorking(IsWorking(), false);

        bool CanDeliver(OrderBoardItemData order) => is_mine && order.CanDeliver;
    }

    public override void OnClick()
    {
        click_time_elapsed = 0;
        GuideArrow.Hide(true);
        if (OrderBoardDataManager.Instance.GetOrderItemData().Count > 0) GUIManager.Instance.ShowLayout(LayoutType.OrderBoardView);
        else Tell("tips.ordertask.clear");
    }

    /// <summary>It stands where everybody looks for it.</summary>
    public override void OnEdit() { }

    public override void Clear()
    {
        base.Clear();
        if (instance == this) instance = null;
    }

    /// <summary>Reminds new players of an order that can be delivered.</summary>
    protected override void LookAfter()
    {
        if (MapManager.Instance.CurMapId != MapIds.Home || PlayerDataManager.Instance.Player!.Level > LastHintLevel || StoryDataManager.Instance.IsCurrentStoryPlaying()
            || !StoryDataManager.Instance.HasRevealed(StoryDataManager.FirstOrder, last_level: 2)) return;
        click_time_elapsed++;
        if (!has_finished || click_time_elapsed < Forgotten || !GuideArrow.IsFree) return;
        GuideArrow.Remind(this);
        // who has seen it and does something else knows
        click_time_elapsed = Forgotten - Ignored;
    }
}
