namespace QuayMeadow.Game;

/// <summary>Over the regatta's stand: the player's task is done, or a new race has begun.</summary>
public sealed class CoopActivityBubble : hud_object_info
{
    /// <summary>Says that there is a new race.</summary>
    public Node activity_start;
    /// <summary>What the finished task was about.</summary>
    public RawImage icon;
    public Node done;

    public static CoopActivityBubble? Show(BaseGameObject target) => HangOver<CoopActivityBubble>("coop_activity_bubble", target);

    public void SetData()
    {
        var regatta = CoopActivityDataManager.Instance;
        icon.Node.Active = done.Active = regatta.have_task_finish;
        activity_start.Active = !regatta.have_task_finish;
        if (regatta.have_task_finish) icon.SetTexture(regatta.GetFinishTaskIcon());
    }
}
