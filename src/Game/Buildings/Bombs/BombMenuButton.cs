namespace QuayMeadow.Game;

/// <summary>The poppers in the bag. A tap takes one out to place it on the map; it can be dragged there, too.</summary>
[MenuButton("btn_bomb", MenuPlace.LowerRight, 2, Layout = nameof(BombMenuButton))]
public sealed class BombMenuButton : MenuButton
{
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

    public void Tick(int seconds)
    {
        seconds_left = seconds;
        Refresh();
        if (seconds > 0) After(1, () => Tick(seconds - 1));
    }

    protected override void OnClick() => MapCameraController.instance?.PreCreateBomb(Host.ScreenSize / 2);
}
