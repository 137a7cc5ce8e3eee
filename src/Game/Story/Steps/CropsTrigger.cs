using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The player drags seeds, or the sickle, over the fields. As the last step it has the story begin anew until none is left.</summary>
public sealed class CropsTrigger : FieldTrigger
{
    /// <summary>Shows a finger that passes these fields (BuildGameObject[]).</summary>
    public const string EVENT_FTE_GUIDE_ANIMATE = nameof(EVENT_FTE_GUIDE_ANIMATE);

    private const string Tool = "item1";

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        if (FindFields().Count == 0)
        {
            GiveUp("no field waits for it");
            return;
        }
        StoryDataManager.Instance.Await(new(Button: Tool, IsDrag: true));
        StartRoutine(Guide());
    }

    public override bool NeedRepeat() => FindFields().Count > 0;

    public override void OnTriggerDragEnd()
    {
        StoryDataManager.Instance.Await(AwaitedTap.Nothing);
        base.OnTriggerDragEnd();
        OnEndTrigger();
    }

    /// <summary>The field's window has been asked for, but it may still be on its way.</summary>
    private IEnumerator Guide()
    {
        yield return Expect(static () => Node.FindActive(Tool) != null, Tool);
        if (!IsTriggerEnd()) EventManager.Instance.PostEvent(EVENT_FTE_GUIDE_ANIMATE, [.. FindFields()]);
    }
}
