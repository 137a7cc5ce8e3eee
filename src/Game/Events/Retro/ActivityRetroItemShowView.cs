using Player;

namespace QuayMeadow.Game;

/// <summary>Prizes that become coins on an event's map that is open again: the player chooses, or sees what they have got.</summary>
public sealed class ActivityRetroItemShowView : LayoutBase
{
    /// <summary>Items that share a page; a building has one of its own.</summary>
    private const int Together = 2;

    public Label tx_desc;
    public ActivityRetroTurningItem turning_item;

    private Action? hide_func;

    /// <param name="map_id">the event's map</param>
    /// <param name="buildings">that the player has already</param>
    /// <param name="chosen">gets for each of them whether it becomes coins; not called when the window is closed without an answer</param>
    public static void Show(int map_id, List<StructIDNum> buildings, Action<List<bool>> chosen) =>
        GUIManager.Instance.ShowLayout<ActivityRetroItemShowView>(view => view.SetData(map_id, buildings, chosen, null));

    /// <param name="map_id">the event's map</param>
    /// <param name="changed">what has become coins</param>
    /// <param name="closed">runs at once when there is nothing to be shown</param>
    public static void Show(int map_id, List<StructIDNum> changed, Action closed)
    {
        if (changed.Count == 0) closed();
        else GUIManager.Instance.ShowLayout<ActivityRetroItemShowView>(view => view.SetData(map_id, changed, null, closed));
    }

    public override void OnHide()
    {
        var next = hide_func;
        hide_func = null;
        if (next == null) return;
        turning_item.PayCoins();
        next();
    }

    private void SetData(int map_id, List<StructIDNum> prizes, Action<List<bool>>? chosen, Action? closed)
    {
        hide_func = closed;
        tx_desc.Text = UtilsFunc.I18n(chosen != null ? "RetroActivityChange.tips.1" : "RetroActivityChange.tips.2");
        turning_item.SetData(map_id, Group(prizes), chosen == null ? null : choices =>
        {
            // the task window goes on behind it
            Hide();
            chosen(choices);
        }, Hide);
    }

    private static List<List<StructIDNum>> Group(List<StructIDNum> prizes)
    {
        List<List<StructIDNum>> groups = [];
        List<StructIDNum>? items = null;
        foreach (var prize in prizes)
        {
            if (new BagItemData(prize.ItemId).type == BagItemType.building) groups.Add([prize]);
            else if (items?.Count < Together) items.Add(prize);
            else groups.Add(items = [prize]);
        }
        return groups;
    }
}
