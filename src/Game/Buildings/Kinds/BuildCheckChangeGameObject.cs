namespace QuayMeadow.Game;

/// <summary>A building that turns into another one when the player wants it.</summary>
[Building(BuildType.CheckChange)]
public sealed class BuildCheckChangeGameObject : BuildGameObject
{
    public override void OnClick() => ConfirmView.Ask(UtilsFunc.I18n("building.change.confirm.title"), UtilsFunc.I18n("building.change.confirm.tips"),
        () => NetworkManager.Instance.Request("building_change", new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", GetID() } }));
}
