using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The player clears things of a kind, one after the other, until they have enough of what these yield.</summary>
public sealed class GatherTrigger : MapObjectTrigger
{
    private const string Cost = "hud_cost_info";

    // until the player has seen what it gave, and where it went
    private const float PauseSeconds = 1.2f;

    /// <summary>What is cleared, what for, and how many of that are enough.</summary>
    public int resource_id, item_id, count;

    private UIFingerAnim? finger;
    private Phase phase;

    private enum Phase { Over, Choosing, Clearing }

    /// <summary>What the chosen resource costs: others around it tell it too.</summary>
    private static Node? Sign => GUIManager.Instance.HUDController.CostPanel.Find(Cost) is { Active: true } sign ? sign : null;

    private bool HasEnough => BagDataManager.Instance.GetItemCountById(item_id) >= count;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        phase = Phase.Over;
        base.OnEnterTrigger(manager);
    }

    /// <summary>Called whenever the player has done what was awaited: that is one part of the step.</summary>
    public override void OnEndTrigger()
    {
        switch (phase)
        {
            case Phase.Choosing:
                phase = Phase.Clearing;
                StoryDataManager.Instance.Await(new(TapTarget.Clearing, resource_id, Cost));
                StartRoutine(Point());
                break;
            case Phase.Clearing:
                phase = Phase.Over;
                Clear();
                StartRoutine(GoOn());
                break;
            default:
                base.OnEndTrigger();
                break;
        }
    }

    public override void Clear()
    {
        finger?.Return();
        finger = null;
    }

    protected override bool IsMeant(BaseGameObjectData it) => it.resource_id == resource_id && PlayerDataManager.Instance.GetCurPower() >= it.GetMineLeftCost();

    protected override void Await(StoryDataManager story)
    {
        if (HasEnough)
        {
            OnEndTrigger();
            return;
        }
        phase = Phase.Choosing;
        story.Await(new(TapTarget.Kind, resource_id));
        TaskDataManager.Instance.GotoBuilding(resource_id);
        // a tree says by itself neither what it is good for nor how many it will be
        GUIManager.Instance.HUDController.AddStaticTips($"{new BagItemData(item_id).Name}: {BagDataManager.Instance.GetItemCountById(item_id)}/{count}", nameof(GatherTrigger), false);
    }

    protected override void OnLateUpdate()
    {
        if (finger == null) return;
        if (Sign is { } sign) finger.PointAt(sign);
        else Clear();
    }

    private IEnumerator Point()
    {
        while (phase == Phase.Clearing && Sign == null) yield return null;
        if (phase != Phase.Clearing || Sign is not { } sign) yield break;
        // the finger must not point at what lies behind the menu
        if (sign.Get<hud_res_cost_info>()?.Resource is { } resource) CameraController.Instance?.TweenBeside(resource, sign.Rect!.Size, null);
        finger = UIFingerAnim.Take();
        finger?.PointAt(sign);
        finger?.SetShowFinger(is_drag: false, is_finger_up: false, 0);
    }

    private IEnumerator GoOn()
    {
        yield return Wait.Seconds(PauseSeconds);
        Seek();
    }
}
