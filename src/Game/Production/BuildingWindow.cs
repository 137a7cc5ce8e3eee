using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>
/// A window around the building that it belongs to. The camera comes near, everything else of the map lies in the dark, and what
/// the player drops into the light is dropped on the building.
/// </summary>
public abstract class BuildingWindow : LayoutBase
{
    private const int CameraSpeed = 4, FadeSpeed = 4;
    // of the light; the last one leaves the panels at its sides free
    private const float LeastRadius = 200, MostOfHeight = 0.245f, MostRadius = 304;

    /// <summary>Lies over the building.</summary>
    public Node drag_root;
    public Node btn_close;
    public Label lbl_title;

    /// <summary>The building.</summary>
    public BaseGameObjectData? m_building_data { get; protected set; }

    /// <summary>Brings the camera to a building before its window opens.</summary>
    /// <param name="building">the building</param>
    /// <param name="below">units of the world from the middle of the screen down to it</param>
    public static void Approach(BaseGameObjectData building, int below = 4) => CameraController.Instance?.MoveToTarget(building, CameraSpeed, open_building: true, below);

    public override void OnShow()
    {
        Listen(EventConfig.EVENT_CAMERA_MOVE, FollowBuilding);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        GUIManager.Instance.SetUpdateBuildingItemHud(false);
        // nothing else of the map asks for attention
        GUIManager.Instance.HUDController.CostPanel.Active = false;
        StoryMask.FadeIn(FadeSpeed);
    }

    public override void OnHide()
    {
        m_building_data = null;
        StoryMask.FadeOut(FadeSpeed);
        MainMenuView.Show(false);
        CameraController.Instance?.MoveZPosRevert(CameraSpeed);
        GUIManager.Instance.SetUpdateBuildingItemHud(true);
        GUIManager.Instance.HUDController.CostPanel.Active = true;
    }

    protected void SetBuilding(BaseGameObjectData building)
    {
        m_building_data = building;
        lbl_title.Text = UtilsFunc.I18n(MapBuildingConfig.GetRow(building.resource_id)!.name);
        FollowBuilding();
    }

    /// <summary>The building stands in the light, wherever the camera brings it.</summary>
    private void FollowBuilding()
    {
        if (m_building_data?.mBaseGameObject is not { } building) return;
        Vector3 ground = building.GetUIPosition(false, is_base: true, 0), top = building.GetUIPosition(false, is_base: false, 0);
        var canvas = GUIManager.Instance.canvasScaler;
        // in a high window the map is larger
        float radius = Math.Clamp((top.Y - ground.Y) * 1.5f, LeastRadius, Math.Min(MostOfHeight * canvas.height, MostRadius));
        drag_root.LocalPosition = Vector3.Lerp(ground, top, 0.36f);
        drag_root.Rect!.Size = new(2 * radius);
        StoryMask.LightUp(new(drag_root.LocalPosition.X / canvas.width, drag_root.LocalPosition.Y / canvas.height), radius / canvas.height);
    }
}
