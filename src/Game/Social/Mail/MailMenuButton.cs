/*
 * Shows the mail button while there are friend notes or visible letters, and marks it when a note,
 * an unread letter or an unclaimed gift waits.
 */
namespace QuayMeadow.Game;

[MenuButton("btn_mail", MenuPlace.People, 2, Icon = "ui/mail")]
public sealed class MailMenuButton : MenuButton
{
    public override string[] RefreshAfter => [EventConfig.MAIN_MENU_MAIL_RED_NODE_REFRESH, EventConfig.FRIEND_THANKS_INFO_UPDATE];

    /// <summary>
    /// GetMails also drops outdated letters, so asking can itself post the refresh event.
    /// </summary>
    protected override bool IsOpen => HasNotes || MailDataManager.Instance.GetMails().Count > 0;
    protected override bool HasNews => HasNotes || MailDataManager.Instance.UnclaimedOrUnreadExist();

    private static bool HasNotes => FriendDataManager.Instance.GetNotes().Count > 0;

    protected override void OnClick() => MailView.Show(MailView.TglType.Auto);
}
