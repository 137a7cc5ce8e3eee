/*
 * Shows either the closed gate with its countdown or the list of keys, never both. Refresh decides
 * by comparing server time with the locked time, on opening and at each RIFT_INFO_UPDATE. While
 * the gate is closed, OnUpdate runs the countdown, and when it reaches zero Refresh is called once
 * more and switches to the keys. Each list cell is a RiftKeyItem that looks after its own waiting
 * time.
 */
namespace QuayMeadow.Game;

/// <summary>The keys to the rift. While the gate is shut, how long it still is.</summary>
public sealed class RiftView : LayoutBase
{
    public Node canvas_locked, btn_speedup_locked, canvas_select_key;
    public Label lock_time, speedup_gem_num;
    public ListView lv_keys;

    private List<RiftDataManager.RiftKeyInfo> list_keys = [];
    private int shown_left;

    private static RiftDataManager Rift => RiftDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.RiftView);

    public override void OnShow()
    {
        Listen(EventConfig.RIFT_INFO_UPDATE, Refresh);
        lv_keys.item_temp.Active = false;
        EventListener.Get(btn_speedup_locked).onClick = static _ => RequestSkipMapCD();
        InitKeyListView();
        // Comes after InitKeyListView, because an open gate reloads the list at once and that
        // needs both handlers.
        Refresh([]);
    }

    public void Refresh(object[] param)
    {
        // Forgets the last second shown, so the time and the price are written again even if an
        // update arrives within the same second.
        shown_left = 0;
        canvas_locked.Active = TimeManager.Instance.GetServerTime() < Rift.GetLockedTime();
        canvas_select_key.Active = !canvas_locked.Active;
        if (canvas_locked.Active) RefreshLockInfos();
        else RefreshKeys();
    }

    protected override void OnUpdate()
    {
        if (canvas_locked.Active) RefreshLockInfos();
    }

    private static void RequestSkipMapCD() => CostGemConfirmView.Show(Rift.GetLockSkipCost(), UtilsFunc.I18n("gems.for.wait"), Rift.RequestSkipLock);

    private void InitKeyListView()
    {
        lv_keys.getItemCountHandler = () => list_keys.Count;
        lv_keys.updateItemHandler = (cell, index) => cell.Get<RiftKeyItem>()!.SetData(list_keys[index]);
    }

    private void RefreshKeys()
    {
        // The list is replaced as a whole. The handlers read the field and not a captured list, so
        // the reload after this line works with the new keys.
        list_keys = Rift.GetKeyList();
        lv_keys.ReloadData();
    }

    private void RefreshLockInfos()
    {
        int left = Rift.GetLockedTime() - TimeManager.Instance.GetServerTime();
        if (left == shown_left) return;
        shown_left = left;
        if (left <= 0)
        {
            Refresh([]);
            return;
        }
        lock_time.Text = UtilsFunc.formatH2M2S2Timer(left);
        speedup_gem_num.Text = $"{Rift.GetLockSkipCost()}";
    }
}
