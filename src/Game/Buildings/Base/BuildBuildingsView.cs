namespace QuayMeadow.Game;

/// <summary>What the next step of a building takes.</summary>
public sealed class BuildBuildingsView : LayoutBase
{
    public static void Show(BaseGameObjectData data) => GUIManager.Instance.ShowLayout(LayoutType.BuildBuildingsView);
}
