using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The player is led to a field, and taps it.</summary>
public sealed class GotoCropsTrigger : FieldTrigger
{
    /// <summary>From the field's sign.</summary>
    public Vector3 arrow_offset;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        var story = StoryDataManager.Instance;
        story.is_crops_plant = is_plant;
        if (FindFields() is not [var first, ..])
        {
            GiveUp("no field waits for it");
            return;
        }
        story.Await(new(TapTarget.Field, first.GetID()));
        GuideArrow.Show(first, true, arrow_offset);
    }
}
