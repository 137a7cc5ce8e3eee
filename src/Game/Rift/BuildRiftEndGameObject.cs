/*
 * Asks before the player leaves the rift, and on a yes sends rift_exit first and then sets off for
 * the home map.
 */
namespace QuayMeadow.Game;

/// <summary>The way up, out of the rift for good.</summary>
[Building(BuildType.RiftEnd)]
public sealed class BuildRiftEndGameObject : BuildGameObject
{
    public override void OnClick() => ConfirmView.Ask(UtilsFunc.I18n("mystery.out.tittle"), UtilsFunc.I18n("mystery.out.tips"), static () =>
    {
        NetworkManager.Instance.Request("rift_exit");
        ChangingIsland.LeaveFor(MapIds.Home);
    }, yes: UtilsFunc.I18n("mystery.out.select1"), no: UtilsFunc.I18n("mystery.out.select2"));
}
