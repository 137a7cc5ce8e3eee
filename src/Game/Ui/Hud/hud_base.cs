using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A sign that hangs over something on the map and moves with the camera.</summary>
public abstract class hud_base : Component
{
    // canvas units that a sign keeps from the upper edge at least
    private const int LeastRoom = 300;

    public enum HudFollowType { None, ByGameObject, ByWorldPos }

    [Unbound] public BaseGameObjectData? targetObj;
    [Unbound] public Vector3 worldPos;
    [Unbound] public HudFollowType followType;

    private readonly Listening listening = new();
    private Node? tail;

    /// <summary>Whether it comes down from behind the main menu, at most to the ground of its object.</summary>
    protected virtual bool IsKeptBelowMenu => targetObj?.type is OBJECT_TYPE.RESOURCE or OBJECT_TYPE.CHEST;

    /// <summary>Whether it is there to be read: then it stays clear of the main menu, even if it covers what it hangs over.</summary>
    protected virtual bool IsToRead => false;

    /// <summary>What it needs at the upper edge to be seen whole.</summary>
    private int Room => Math.Max(LeastRoom, ScreenRoom.MenuHeight + (int)Node.Rect!.Height);

    /// <summary>Hangs over an object from now on.</summary>
    public virtual void UpdatePosition(BaseGameObjectData target_obj)
    {
        targetObj = target_obj;
        followType = HudFollowType.ByGameObject;
        UpdatePosition();
    }

    /// <summary>Hangs over a point of the map from now on.</summary>
    public virtual void UpdatePosition(Vector3 world_pos)
    {
        worldPos = world_pos;
        followType = HudFollowType.ByWorldPos;
        UpdatePosition();
    }

    public virtual void UpdatePosition()
    {
        if (followType == HudFollowType.ByWorldPos) Node.LocalPosition = GUIManager.Instance.WorldPosToUIPos(worldPos);
        else if (followType == HudFollowType.ByGameObject && targetObj?.mBaseGameObject is { } shown && shown.Alive())
            Node.LocalPosition = shown.GetUIPosition(IsKeptBelowMenu, false, Room);
        if (followType != HudFollowType.None) StayOnScreen();
    }

    /// <summary>All signs are asked to go.</summary>
    public virtual void Hide() { }

    protected override void OnEnable()
    {
        tail ??= Node.Find("frame/tail");
        Listen(EventConfig.EVENT_CAMERA_MOVE, _ => UpdatePosition());
        Listen(EventConfig.EVENT_HUD_HIDE, _ => Hide());
    }

    protected override void OnDisable() => listening.Stop();

    /// <summary>Hears an event for as long as it is shown; to be asked for in <see cref="OnEnable"/>.</summary>
    protected void Listen(string event_name, EventManager.EventHandler handler) => listening.To(event_name, handler);

    /// <summary>Leaves the screen no sooner than what it hangs over; its tail goes on pointing there.</summary>
    private void StayOnScreen()
    {
        const float RoundCorner = 44;
        var (place, canvas) = (Node.LocalPosition, GUIManager.Instance.canvasScaler);
        if (IsToRead) place.Y = Math.Min(place.Y, canvas.height / 2 - Room);
        float half = Node.Rect!.Width / 2, edge = Math.Max(0, canvas.width / 2 - half - (IsToRead ? ScreenRoom.MenuWidth : 0));
        float shift = Math.Clamp(Math.Clamp(place.X, -edge, edge) - place.X, -half, half);
        Node.LocalPosition = place with { X = place.X + shift };
        float reach = Math.Max(0, half - RoundCorner);
        if (tail?.Rect is { } tip) tip.Anchored = tip.Anchored with { X = Math.Clamp(-shift, -reach, reach) };
    }
}
