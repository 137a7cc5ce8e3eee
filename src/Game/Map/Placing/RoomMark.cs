namespace QuayMeadow.Game;

/// <summary>Shows where there is room for what cannot stand where it is. A tap there takes it along.</summary>
internal static class RoomMark
{
    private static Footprint room;

    public static bool IsShown => Outline?.Node.Active == true;

    private static SelectObjGridRenderer? Outline => MapManager.Instance.Shown.Stage?.Room;

    /// <param name="building">what cannot stand where it is</param>
    /// <param name="leads_there">also when that takes the view away from what is in the way</param>
    /// <returns>whether there is any</returns>
    public static bool Show(BaseGameObject building, bool leads_there)
    {
        var size = building.GetSize();
        room = new(FreeGround.ForBuilding(building.GetLogicPosition(), 0, size), size);
        if (room.At == FreeGround.None) return false;
        Outline?.UpdateGrid(room.At, size, (int)BlockType.None, result_only: false, force_update_mesh: true);
        Outline?.Node.Active = true;
        // what the player has just put down stays under their finger
        var middle = MapManager.Instance.Logic2WorldPos(room.At.x + size.x / 2f, room.At.y + size.y / 2f);
        if (leads_there && CameraController.Instance is { } camera && !camera.ShowsSign(middle)) camera.TweenIntoSight(room);
        return true;
    }

    public static void Hide() => Outline?.Node.Active = false;

    /// <summary>The tap may have hit what hides that ground.</summary>
    /// <returns>whether it was into the room</returns>
    public static bool Tap(BaseGameObject building, Cell tapped)
    {
        if (!IsShown || !room.Cells.Contains(tapped)) return false;
        building.PreviewLogicPos(room.At);
        return true;
    }
}
