using System.Collections;

namespace QuayMeadow.Game;

/// <summary>
/// One step of a story. Its parameters stand in the story's template. It ends once for each time that it is entered: by
/// <see cref="OnEndTrigger"/>, or when all that it waits for is done (see <see cref="StoryDataManager.CheckEndTrigger"/>).
/// </summary>
public abstract class StoryTrigger : Component
{
    /// <summary>Seconds until something that should have come is not waited for any more.</summary>
    private const float Patience = 10;

    /// <summary>The story counts as told when this step is over.</summary>
    public bool save_end_trigger;

    /// <summary>The step is left out once such a building stands, or is finished: who hears the story again has done it.</summary>
    public int unless_placed, unless_finished;

    /// <summary>The step is left out for who has less of an item than it takes.</summary>
    public int needs_item, needs_count;

    /// <summary>The step is left out unless, or while, such a workshop makes something: who comes back to the story may have begun.</summary>
    public int needs_making, unless_making;

    /// <summary>The step is left out unless something grows on this field: who comes back to the story may find it ripe.</summary>
    public int needs_growing;

    /// <summary>The step is left out when the story begins anew for what is still to be done: nobody is told the same twice in a row.</summary>
    public bool is_once;

    private bool is_end;

    // how often; see WhileCurrent
    private int entered;
    private StoryTriggerManager? trigger_manager;

    /// <summary>The player has something to do: in a scene the menu comes back for it.</summary>
    protected virtual bool NeedsPlayer => false;

    /// <summary>The player is to look or to listen: in a scene the menu makes room for it, and so does all else.</summary>
    protected virtual bool NeedsRoom => false;

    public virtual void OnEnterTrigger(StoryTriggerManager manager)
    {
        var (is_talk, needs_menu) = manager.is_scene ? (NeedsRoom, NeedsPlayer) : (this is NPCTalkTrigger, this is not NPCTalkTrigger);
        if (is_talk && !manager.IsTalking())
        {
            // what is to be seen would lie behind a window that is still open
            if (manager.is_scene) GUIManager.Instance.HideLayouts([]);
            else GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        }
        if (needs_menu && manager.IsTalking()) GUIManager.Instance.ShowLayout(LayoutType.MainMenuView);
        if (is_talk || needs_menu) manager.SetTalking(is_talk);
        trigger_manager = manager;
        is_end = false;
        entered++;
    }

    /// <summary>Whether there is anything in it for the player to do.</summary>
    public bool IsNeeded() =>
        !(is_once && is_end)
        && (unless_placed == 0 || !MapManager.Instance.DictSceneObjData.Values.Any(it => it.resource_id == unless_placed && it.mBaseGameObject != MapCameraController.instance?.CurEditingObj))
        && (unless_finished == 0 || MapManager.Instance.GetBuildingFinishCountByResourceId(unless_finished) == 0)
        && (needs_item == 0 || BagDataManager.Instance.GetItemCountById(needs_item) >= needs_count)
        && (needs_making == 0 || ComposeDataManager.Instance.IsMaking(needs_making))
        && (unless_making == 0 || !ComposeDataManager.Instance.IsMaking(unless_making))
        && (needs_growing == 0 || CropsDataManager.Instance.GetCropsData(needs_growing) is { IsPlanted: true } && !CropsDataManager.Instance.IsRipe(needs_growing));

    /// <summary>Asked of the last step: whether the story begins anew.</summary>
    public virtual bool NeedRepeat() => false;

    public virtual void OnEndTrigger()
    {
        if (is_end) return;
        is_end = true;
        StartRoutine(CheckNextTrigger());
    }

    public virtual void OnTriggerDragStart() { }
    public virtual void OnTriggerDragEnd() { }

    /// <summary>The story is broken off in this step: what it has put on the screen has to go.</summary>
    public virtual void Clear() { }

    public bool IsTriggerEnd() => is_end;
    public void ResetEnd() => is_end = false;

    /// <summary>Whether the next step is one of this kind.</summary>
    protected bool IsFollowedBy<T>() where T : StoryTrigger => trigger_manager is { } story && story.triggers.ElementAtOrDefault(story.current_trigger_index + 1) is T;

    public void DelayEndTrigger(float delay_time) => StartRoutine(DelayEnd(delay_time));

    /// <summary>Where something happens that the player has chosen the place for.</summary>
    /// <param name="place">counted from the first such building, or from where one arrives when it has been put away; without a building it is a cell of the map</param>
    protected static Cell PlaceBeside(int building, Cell place)
    {
        if (building == 0) return place;
        var map = MapManager.Instance;
        return place + (map.GetBuildingBaseGameDataByResourceId(building).FirstOrDefault()?.logic_pos ?? (MapConfig.GetRow(map.CurMapId) is { } row ? new(row.x_pos, row.y_pos) : default));
    }

    /// <summary>Where somebody can stand and is seen: the player may have built there since, or in front of it.</summary>
    protected static Cell StandingRoom(Cell place)
    {
        var room = FreeGround.ForPerson(place);
        return room == FreeGround.None ? place : room;
    }

    /// <summary>What the step is about is not there, or was refused. The story goes on without it: nobody may be caught in one.</summary>
    protected void GiveUp(string why)
    {
        Logger.LogWarning($"{StoryDataManager.Instance.current_story_config?.res_name}, step {trigger_manager?.current_trigger_index}: {why}");
        OnEndTrigger();
    }

    /// <summary>Waits for what should come by itself. The step is given up when it does not.</summary>
    protected IEnumerator Expect(Func<bool> is_there, string what, float patience = Patience)
    {
        for (float waited = 0; !is_there(); waited += Time.Delta)
        {
            if (waited > patience)
            {
                GiveUp($"\"{what}\" does not come");
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>What an answer does that comes while the story may have been broken off, and even begun again.</summary>
    protected Action WhileCurrent(Action action)
    {
        int now = entered;
        return () => { if (now == entered && Node.ActiveInTree && !is_end) action(); };
    }

    private IEnumerator CheckNextTrigger()
    {
        yield return null;
        trigger_manager!.CheckNextTrigger();
    }

    private IEnumerator DelayEnd(float delay_time)
    {
        yield return Wait.Seconds(delay_time);
        OnEndTrigger();
    }
}
