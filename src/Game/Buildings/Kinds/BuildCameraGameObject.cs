namespace QuayMeadow.Game;

/// <summary>A view that the player brings into focus and takes home as a picture.</summary>
[Building(BuildType.Camera)]
public sealed class BuildCameraGameObject : BuildGameObject
{
    public override void OnClick()
    {
        CameraController.Instance?.MoveToTarget(m_data, CameraView.CameraSpeed, open_building: true);
        GUIManager.Instance.ShowLayout<CameraView>(view => view.SetData(m_data));
    }
}
