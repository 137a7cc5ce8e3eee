/*
 * Opens the Clover House layout on a click, and keeps no state of its own.
 */
namespace QuayMeadow.Game;

/// <summary>Where clovers are worth something.</summary>
[Building(BuildType.CloverHouse)]
public sealed class BuildCloverHouseGameObject : BuildGameObject
{
    public override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.CloverHouseView);
}
