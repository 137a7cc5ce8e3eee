using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A step of the painting lesson: a finger points at what to touch, and the step ends once the player has done so.</summary>
public abstract class PaintingLessonTrigger(string done) : StoryTrigger
{
    private UIFingerAnim? ef_finger;

    /// <summary>Name of the node to point at.</summary>
    protected abstract string Target { get; }

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        EventManager.Instance.RegisterEvent(done, OnDone);
        StartRoutine(Point());
    }

    public override void OnEndTrigger()
    {
        Clear();
        GUIManager.Instance.HideLayout(LayoutType.NPCAssistantView);
        base.OnEndTrigger();
    }

    public override void Clear()
    {
        EventManager.Instance.UnRegisterEvent(done, OnDone);
        ef_finger?.Return();
        ef_finger = null;
    }

    private IEnumerator Point()
    {
        yield return Expect(() => Node.FindActive(Target) != null, Target);
        while (GUIManager.Instance.IsHaveOpenAnimteLayout()) yield return null;
        if (IsTriggerEnd() || Node.FindActive(Target) is not { } target) yield break;
        ef_finger = UIFingerAnim.Take();
        ef_finger?.PointAt(target);
        ef_finger?.SetShowFinger(is_drag: false, is_finger_up: false, draging_item_id: 0);
    }

    private void OnDone(object[] _) => OnEndTrigger();
}

/// <summary>The player chooses a hue.</summary>
public sealed class ColorPickerHueTrigger() : PaintingLessonTrigger(PSColorPanel.EventColorPickerHueSet)
{
    public string colorPickerName = "";
    protected override string Target => colorPickerName;
}

/// <summary>The player chooses a shade.</summary>
public sealed class ColorPickerSatTrigger() : PaintingLessonTrigger(PSColorPanel.EventColorPickerSatSet)
{
    public string colorPickerName = "";
    protected override string Target => colorPickerName;
}

/// <summary>The player paints.</summary>
public sealed class PaintingTextureTrigger() : PaintingLessonTrigger(PaintTexture.EventUserPainted)
{
    public string paintingTextureName = "";
    protected override string Target => paintingTextureName;
}
