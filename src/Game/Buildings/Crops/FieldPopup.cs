/*
 * Base of the seed and sickle windows: Open places the window over a field and highlights it,
 * OnHide takes the highlight off, and in between a story event can start a finger that shows the
 * drag.
 */
namespace QuayMeadow.Game;

/// <summary>The window from which something is dragged over the fields.</summary>
public abstract class FieldPopup : BuildingPopup
{
    private const float Large = 1.2f, ShrinkSeconds = 0.25f, FirstWay = 0.5f, Way = 0.3f;

    /// <summary>Shows in a story how it is done.</summary>
    public Node trans_finger;

    private Sequence? sequence;

    /// <summary>Where the finger begins.</summary>
    protected abstract Node FingerStart { get; }

    public override void OnShow()
    {
        base.OnShow();
        Listen(CropsTrigger.EVENT_FTE_GUIDE_ANIMATE, OnFteGuideAnimate);
        trans_finger.Active = false;
    }

    public override void OnHide()
    {
        if (current_build_obj.Alive()) current_build_obj.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        sequence?.Kill();
        trans_finger.Active = false;
        StoryDataManager.Instance.LeaveToFields();
    }

    protected void Open(PlantBuildGameObject field)
    {
        StandOver(field);
        field.SetRenderStyle(OBJ_RENDER_STYLE.HIGHLIGHTED, BaseGameObject.HIGHLIGHT_YELLOW);
    }

    private void OnFteGuideAnimate(object[] fields)
    {
        // The event may come again while the finger is moving, and two sequences would pull at the
        // same node.
        sequence?.Kill();
        trans_finger.Active = true;
        trans_finger.Position = FingerStart.Position;
        trans_finger.Scale = new(Large);
        sequence = new Sequence().Append(Tween.Scale(trans_finger, 1, ShrinkSeconds));
        // The first way gets more time: with three fields a round takes 0.25 + 0.5 + 0.3 + 0.3 =
        // 1.35 seconds.
        float seconds = FirstWay;
        foreach (BuildGameObject field in fields)
        {
            sequence.Append(Tween.LocalMove(trans_finger, field.GetUIPosition(false, is_base: true, 0), seconds));
            seconds = Way;
        }
        sequence.Loops(-1);
    }
}
