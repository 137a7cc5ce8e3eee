namespace QuayMeadow.Game;

/// <summary>The player is to do something with an object of the map. Where there is none within reach, the story goes on.</summary>
public abstract class MapObjectTrigger : StoryTrigger
{
    protected override bool NeedsPlayer => true;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        Seek();
    }

    /// <summary>Begins the step, or begins it again.</summary>
    public void Seek()
    {
        if (MapManager.Instance.Search.Nearest(IsMeant, find_in_fog: false, fog_first: false, out _) == null) GiveUp("nothing of that kind is there");
        else Await(StoryDataManager.Instance);
    }

    protected abstract bool IsMeant(BaseGameObjectData it);

    /// <summary>Names the target, and leads the player there.</summary>
    protected abstract void Await(StoryDataManager story);
}
