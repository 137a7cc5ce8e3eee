using Player;

namespace QuayMeadow.Game;

/// <summary>A page for each building, or for two other things, that become coins.</summary>
public sealed class ActivityRetroTurningItem : PageTurningItem
{
    public ActivityRetroChangePanel[] change_panels;
    public Node btn_confirm;

    private List<List<StructIDNum>> items = [];
    // for each page whether the player takes the coins; null before they have said so
    private bool?[] selected_arr = [];
    private bool is_select_build;
    private int map_id;

    /// <param name="map">the event's map</param>
    /// <param name="groups">what each page shows</param>
    /// <param name="chosen">gets what the player takes; null when there is nothing to choose</param>
    /// <param name="done">the player has seen it all</param>
    public void SetData(int map, List<List<StructIDNum>> groups, Action<List<bool>>? chosen, Action done)
    {
        map_id = map;
        items = groups;
        is_select_build = chosen != null;
        SetData();
        EventListener.Get(btn_confirm).onClick = _ =>
        {
            if (chosen == null) done();
            else if (Array.TrueForAll(selected_arr, static it => it != null)) chosen([.. selected_arr.Select(static it => it!.Value)]);
            else HUDController.Tell("RetroActivityChange.tips.3");
        };
    }

    public override void InitView()
    {
        base.InitView();
        len = Math.Min(items.Count, go_pages.Length);
        selected_arr = new bool?[len];
        for (int i = 0; i < len; i++) change_panels[i].SetData(map_id, items[i], is_select_build ? Choose(i) : null);
        for (int i = 0; i < points.Length; i++) points[i].obj.Parent!.Active = len > 1 && i < len;
        btn_left.Active = btn_right.Active = len > 1;
        SetGrey(is_select_build);
    }

    /// <summary>The coins of all pages fly to where they are spent.</summary>
    public void PayCoins()
    {
        if (ActivityRetroDataManager.Instance.GetRetroCoin(map_id) is not { } coin) return;
        var from = change_panels[page_index].coin.Node.Position;
        UIItemAnimationManager.Instance.PlayItemFlyRewards(coin.Id, items.Sum(it => ActivityRetroChangePanel.WorthOf(map_id, it)), from, FlyTargets.Rewarded(coin, false).Position);
    }

    /// <summary>It still says what is missing.</summary>
    private void SetGrey(bool grey) => btn_confirm.Get<PressFeel>()!.face.Get<Image>()!.SetGreyColor(grey);

    private Action<bool> Choose(int page) => coins =>
    {
        selected_arr[page] = coins;
        bool all = Array.TrueForAll(selected_arr, static it => it != null);
        SetGrey(!all);
        // the next one waits
        if (!all && selected_arr[(page + 1) % len] == null) RightPageTurning();
    };
}
