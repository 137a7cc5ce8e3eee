/*
 * Keeps no state of its own: whether it is open, has news and when it ends are read from
 * PassDataManager, whose Open chooses between announcement and pass on a click.
 */
namespace QuayMeadow.Game;

/// <summary>There while a season runs. Stars fly to it.</summary>
[MenuButton("btn_pass_battle", MenuPlace.Left, 5, Icon = "ui/pass")]
public sealed class PassMenuButton : MenuButton
{
    public override string[] RefreshAfter => [EventConfig.PASS_BATTLE_UPDATE];

    private static PassDataManager Pass => PassDataManager.Instance;

    protected override bool IsOpen => Pass.IsOpen;
    protected override bool HasNews => Pass.IsCanGetReward();
    protected override int EndTime => Pass.GetPassInfo()?.FinishTime ?? 0;

    protected override void OnClick() => Pass.Open();
}
