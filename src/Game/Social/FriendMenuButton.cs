namespace QuayMeadow.Game;

/// <summary>The friends' window, from the level on that opens it. One rows over to them from home.</summary>
[MenuButton("btn_friend", MenuPlace.People, 1, Icon = "ui/friends")]
public sealed class FriendMenuButton : MenuButton
{
    public override string[] RefreshAfter => [EventConfig.FRIEND_INFO_UPDATE];

    protected override bool IsOpen => MapManager.Instance.CurMapId == MapIds.Home && PlayerDataManager.Instance.Player?.Level >= FriendConfig.Instance?.open_lv;
    protected override bool HasNews => FriendDataManager.is_have_new;
    protected override int NewsCount => FriendDataManager.Instance.NewApplications;

    protected override void OnClick() => FriendView.Show();
}
