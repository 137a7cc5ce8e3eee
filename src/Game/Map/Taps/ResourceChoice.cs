namespace QuayMeadow.Game;

/// <summary>The resource that a first tap chooses and a second one clears.</summary>
internal sealed class ResourceChoice(MapManager map)
{
    private BaseGameObject? chosen;
    private bool is_offered;

    /// <summary>What the last clearing has led on to. The player has not chosen it yet, and a tap clears it.</summary>
    public BaseGameObject? Offered => is_offered && chosen.Alive() ? chosen : null;

    public bool Is(BaseGameObject target) => target == chosen;

    /// <summary>Chooses a resource, or clears the one that is chosen already. Null chooses none.</summary>
    public void Tap(BaseGameObject? target, bool show_nearby)
    {
        if (chosen.Alive() && chosen.render_style != OBJ_RENDER_STYLE.TRANSPARENT) chosen.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        if (target != null && (map.CurPlayerGameobject != null && map.IsTargetMining(target.Data) || !target.Data.IsCanMine())) target = null;
        is_offered = false;
        if (target == null)
        {
            ResourceGameObject.HideResCostInfo();
            chosen = null;
        }
        else if (target == chosen)
        {
            map.NoticeActorMine(target.Data);
            // a story says itself what comes next
            bool is_led = StoryDataManager.Instance.IsCurrentStoryPlaying();
            if (is_led) ResourceGameObject.HideResCostInfo();
            chosen = is_led ? null : ResourceGameObject.ShowNextCostInfo()?.mBaseGameObject;
            is_offered = chosen != null;
        }
        else
        {
            target.SetRenderStyle(OBJ_RENDER_STYLE.FADE_IN_FADE_OUT);
            ResourceGameObject.SetResCostInfo(target.Data, show_nearby);
            chosen = target;
        }
    }
}
