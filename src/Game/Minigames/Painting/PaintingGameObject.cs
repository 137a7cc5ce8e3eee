/*
 * Opens the painting view on a click, with this building's id as itemId.
 */
namespace QuayMeadow.Game;

/// <summary>An easel.</summary>
[Building(BuildType.Painting)]
public sealed class PaintingGameObject : BuildGameObject
{
    public override void OnClick() => GUIManager.Instance.ShowLayout<PaintingView>(view => view.itemId = m_data.id);
}
