namespace QuayMeadow.Game;

/// <summary>The poppers in the bag. A tap takes one out to place it on the map; it can be dragged there, too.</summary>
[MenuButton("btn_bomb", MenuPlace.LowerRight, 2, Layout = nameof(BombMenuButton))]
public sealed class BombMenuButton : MenuButton
{
    /// <summary>Posted when one is lit.</summary>
    public const string BOMB_TICK = nameof(BOMB_TICK);

    private const int Fuse = 3;

    public Node obj_bomb_num, obj_bomb_tick, spr_add_bumb;
    public Label lbl_bomb_num, lbl_bomb_tick;

    // until the one that was placed goes off
    private int seconds_left;

    public override string[] RefreshAfter => [EventConfig.BAG_INFO_UPDATE];

    protected override bool IsOpen => PlayerDataManager.Instance.PlayerSingleUse is { BombUnlock: 1 } || StoryDataManager.Instance.is_skip_fte;

    public override void Refresh()
    {
        base.Refresh();
        int count = BagDataManager.Instance.GetBombCount();
        bool ticks = seconds_left > 0;
        obj_bomb_tick.Active = ticks;
        obj_bomb_num.Active = !ticks && count > 0;
        spr_add_bumb.Active = !ticks && count < 1;
        lbl_bomb_num.Text = count.ToString();
        lbl_bomb_tick.Text = seconds_left.ToString();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.Instance.RegisterEvent(BOMB_TICK, OnLit);
    }

    protected override void OnDestroy() => EventManager.Instance.UnRegisterEvent(BOMB_TICK, OnLit);

    /// <summary>Nobody counts while the menu is away.</summary>
    protected override void OnDisable() => seconds_left = 0;

    private void OnLit(object[] args)
    {
        if (Node.ActiveInTree) Tick(Fuse);
    }

    private void Tick(int seconds)
    {
        seconds_left = seconds;
        Refresh();
        if (seconds > 0) After(1, () => Tick(seconds - 1));
    }

    protected override void OnClick() => MapCameraController.instance?.PreCreateBomb(Host.ScreenSize / 2);
}
