/*
 * Offers the window of the event's presents while the event is open to this player, and has news
 * while one is due.
 */
namespace QuayMeadow.Game;

/// <summary>Leads to the presents of the event that runs.</summary>
[MenuButton("btn_singin", MenuPlace.Right, 4, Icon = "ui/parcel_special")]
public sealed class SignInMenuButton : MenuButton
{
    public override string[] RefreshAfter => [EventConfig.ACTIVITY_SIGN_INFO];

    protected override bool IsOpen => ActivitySignInRewardDataManager.Instance.IsOpen;
    protected override bool HasNews => ActivitySignInRewardDataManager.Instance.IsDue;
    /// <summary>
    /// IsOpen still holds in the last second, so the end lies one later: 100 gives 101.
    /// </summary>
    protected override int EndTime => ActivitySignInRewardDataManager.Instance.EndTime + 1;

    protected override void OnClick() => ActivitySignInRewardView.Show();
}
