using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The view passes over the map, as slowly as the player is to look.</summary>
public sealed class CameraMoveTrigger : StoryTrigger
{
    /// <summary>From a cell; 0,0 = from where the view is.</summary>
    public Cell start_pos;

    public Cell end_pos;

    /// <summary>The building that <see cref="end_pos"/> is counted from; 0 = the map's corner.</summary>
    public int beside;

    /// <summary>Units of the world a second.</summary>
    public float speed = 5;

    private Vector2 current_pos, current_end_pos;
    private float total_move_time;

    protected override bool NeedsRoom => true;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        if (CameraController.Instance is not { } camera || speed <= 0)
        {
            GiveUp("the view cannot move");
            return;
        }
        camera.StopFreeMove();
        var map = MapManager.Instance;
        var here = camera.Node.Position;
        current_pos = start_pos == default ? new(here.X, here.Y) : map.Logic2WorldPos(start_pos.x, start_pos.y);
        var end = PlaceBeside(beside, end_pos);
        current_end_pos = map.Logic2WorldPos(end.x, end.y);
        total_move_time = Vector2.Distance(current_pos, current_end_pos) / speed;
        DelayEndTrigger(total_move_time);
    }

    // after the map's own moves
    protected override void OnLateUpdate()
    {
        if (total_move_time <= 0) return;
        current_pos = Vector2.Lerp(current_pos, current_end_pos, Math.Min(1, Time.Delta / total_move_time));
        total_move_time -= Time.Delta;
        CameraController.Instance?.MoveCameraTo(current_pos.X, current_pos.Y);
    }
}
