namespace QuayMeadow.Game;

/// <summary>Leads to the packs on offer, and tells how long they still are.</summary>
[MenuButton("btn_gift", MenuPlace.Right, 1, Layout = nameof(MainMenuGiftButton))]
public sealed class MainMenuGiftButton : MenuButton
{
    public const string GIFT_DATA_UPDATE = nameof(GIFT_DATA_UPDATE);

    public Label lbl_remain_time;

    private int shown;

    public override string[] RefreshAfter => [GIFT_DATA_UPDATE];

    protected override bool IsOpen => PlayerDataManager.Instance.GetGiftData() != null;

    protected override void OnClick() => GiftView.Show();

    protected override void OnUpdate()
    {
        int left = (PlayerDataManager.Instance.GetGiftData()?.EndTime ?? 0) - TimeManager.Instance.GetServerTime();
        if (left == shown) return;
        shown = left;
        if (left > 0) lbl_remain_time.Text = UtilsFunc.formatH2M2S2Timer(left);
        else Refresh();
    }
}
