using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The player presses, or drags, one thing of the UI. A finger points at it.</summary>
public sealed class UIButtonTrigger : StoryTrigger
{
    private const string DragHint = "tips_drag";
    private const float PauseSeconds = 0.3f;

    /// <summary>Name of the awaited node; empty for an item in the storehouse.</summary>
    public string button_name = "";

    /// <summary>The item in the storehouse.</summary>
    public int item_id;

    /// <summary>It has to be dragged to where it belongs.</summary>
    public bool is_dragging;

    /// <summary>The finger comes from above, where there is no room below.</summary>
    public bool is_finger_up;

    /// <summary>All else lies in the dark.</summary>
    public bool use_spot_light;

    /// <summary>An item that the finger carries; 0 = none.</summary>
    public int draging_item_id;

    private UIFingerAnim? ef_finger;
    private bool is_over;

    // the name belongs to this play: the next time the item may lie elsewhere
    private string awaited = "";

    protected override bool NeedsPlayer => true;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        (awaited, is_over) = (button_name, false);
        StartRoutine(Point());
    }

    public override void OnEndTrigger()
    {
        if (is_over) return;
        is_over = true;
        if (use_spot_light && MaskSpotLight.Instance is { } light) light.UnFocus(() => StartRoutine(EndCo()));
        else StartRoutine(EndCo());
    }

    public override void Clear()
    {
        is_over = true;
        if (use_spot_light) MaskSpotLight.Instance?.UnFocus(null);
        ReturnFinger();
    }

    // when lists and signs have moved
    protected override void OnLateUpdate()
    {
        if (is_over || ef_finger == null) return;
        if (Node.FindActive(awaited) is { } button)
        {
            // what is dragged away leaves the finger where it was
            if (!is_dragging) ef_finger.PointAt(button);
            return;
        }
        if (is_dragging) return;
        // its window has gone: the player has found another way
        StoryDataManager.Instance.EndAwaitedClick();
    }

    private IEnumerator Point()
    {
        if (awaited == "")
        {
            yield return Expect(static () => GUIManager.IsShow(LayoutType.BagView), nameof(BagView));
            if (is_over) yield break;
            awaited = FindItem();
            if (awaited == "")
            {
                GiveUp($"the storehouse shows no item {item_id}");
                yield break;
            }
        }
        StoryDataManager.Instance.Await(new(Button: awaited, IsDrag: is_dragging));
        yield return Expect(() => Node.FindActive(awaited) != null, awaited);
        while (GUIManager.Instance.IsHaveOpenAnimteLayout()) yield return null;
        if (is_over || Node.FindActive(awaited) is not { } button) yield break;
        // whoever has just opened a window could neither close it now nor reach the menu below it
        if (button.InParents<MainMenuView>() != null && GUIManager.Instance.IsAnyOpen) GUIManager.Instance.HideLayouts([LayoutType.MainMenuView, LayoutType.NPCAssistantView]);

        ef_finger = UIFingerAnim.Take();
        if (is_dragging) ef_finger?.Hold(button);
        else ef_finger?.PointAt(button);
        ef_finger?.SetShowFinger(is_dragging, is_finger_up, draging_item_id);
        ef_finger?.SpareWords(button);
        if (use_spot_light) MaskSpotLight.Instance?.FoucsOnWorldPos(UIFingerAnim.MiddleOf(button), null);
        button.Parent?.Find(DragHint)?.Active = true;
    }

    /// <returns>the name of its cell</returns>
    private string FindItem()
    {
        List<BagLayoutUIItem> cells = [];
        GUIManager.Live<BagView>()?.gvItems.Node.InChildren(cells, inactive: false);
        return cells.Find(it => it.id == item_id)?.Node.Name ?? "";
    }

    private IEnumerator EndCo()
    {
        GUIManager.Instance.HideLayout(LayoutType.NPCAssistantView);
        ReturnFinger();
        yield return Wait.Seconds(PauseSeconds);
        base.OnEndTrigger();
        StoryDataManager.Instance.PopButtonCallback();
    }

    private void ReturnFinger()
    {
        ef_finger?.Return();
        ef_finger = null;
    }
}
