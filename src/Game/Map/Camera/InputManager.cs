using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Tells fingers on the map from fingers on the windows, and a drag from a finger that rests.</summary>
public sealed class InputManager
{
    // of the screen; how far a finger may stray before it drags
    private const float DragPixels = 5;
    private const float ZoomOfPixel = 0.02f;

    private Vector2 pressed_at;
    private bool is_move;

    public static InputManager Instance { get; } = new();

    /// <summary>Where the finger is, or the middle of the screen while there is none.</summary>
    public static Vector2 CurTouchPosition => Input.Phase == TouchPhase.None ? Host.ScreenSize / 2 : Input.Position;

    /// <summary>Once a frame.</summary>
    public void Tick(float delta_time)
    {
        switch (Input.Phase)
        {
            case TouchPhase.Began: OnTouchPressed(Input.Position); break;
            case TouchPhase.Moved or TouchPhase.Stationary: OnTouchMoved(Input.Position, Input.Delta); break;
            case TouchPhase.Ended: OnTouchReleased(Input.Position, Input.Delta / delta_time); break;
            // taken away, not lifted: it taps nothing, but what it held must know
            case TouchPhase.Cancelled: Release(EventConfig.EVENT_UI_TOUCH_UP, Input.Position, default); break;
        }
        if (Input.Pinch != 0) OnScrollChanged(Input.Position, Input.Pinch * ZoomOfPixel);
        if (Input.Back) EventManager.Instance.PostEvent(EventConfig.EVENT_ESCAPE);
        if (Input.Enter) EventManager.Instance.PostEvent(EventConfig.EVENT_CONFIRM);
    }

    /// <summary>Whether something of the UI lies there, or a scene change keeps the player out.</summary>
    public bool IsInputHandledByUI(Vector2 position) => !EventListener.handleEvent || Input.UiHits(position).Count > 0;

    private void OnTouchPressed(Vector2 position)
    {
        pressed_at = position;
        is_move = false;
        if (!IsInputHandledByUI(position)) EventManager.Instance.PostEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, position);
    }

    private void OnTouchMoved(Vector2 position, Vector2 delta)
    {
        if (IsInputHandledByUI(position)) return;
        // from the press on: the more frames a second, the shorter the way in each
        if (!is_move && Vector2.DistanceSquared(position, pressed_at) >= DragPixels * DragPixels) is_move = true;
        if (is_move) EventManager.Instance.PostEvent(EventConfig.EVENT_SCENE_MOVE, position, delta);
        else EventManager.Instance.PostEvent(EventConfig.EVENT_SCENE_HOLD, position);
    }

    private void OnTouchReleased(Vector2 position, Vector2 end_speed) =>
        Release(IsInputHandledByUI(position) ? EventConfig.EVENT_UI_TOUCH_UP : EventConfig.EVENT_SCENE_TOUCH_UP, position, end_speed);

    private void Release(string event_name, Vector2 position, Vector2 end_speed)
    {
        is_move = false;
        EventManager.Instance.PostEvent(event_name, position, end_speed);
    }

    private void OnScrollChanged(Vector2 position, float delta)
    {
        if (IsInputHandledByUI(position) || StoryDataManager.Instance.IsCurrentStoryPlaying()) return;
        EventManager.Instance.PostEvent(EventConfig.EVENT_SCENE_SCROLL_CHANGED, delta, position);
    }
}
