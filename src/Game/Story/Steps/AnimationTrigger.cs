using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Somebody or something on the map moves as the story wants it.</summary>
public sealed class AnimationTrigger : StoryTrigger
{
    /// <summary>One object of the map; 0 = the first of <see cref="res_id"/>.</summary>
    public int id;
    public int res_id;

    /// <summary>Of an animal "eat" or "movement", of a building "work", of a person "idle", "walk" or "mine".</summary>
    public string ani_name = "";

    /// <summary>How often; then it is as before. 0 = from now on.</summary>
    public int loop_time = 1;

    /// <summary>Where it looks: else to the right, and at the player.</summary>
    public bool is_left, is_up;

    /// <summary>With which tool a person works; see MapResourceConfig.</summary>
    public int mine_type;

    /// <summary>The story does not wait for it.</summary>
    public bool end_on_enter;

    private Action? revert;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        var map = MapManager.Instance;
        var target = id != 0 ? map.GetGameObjectData(id) : map.GetBuildingBaseGameDataByResourceId(res_id).FirstOrDefault();
        if (target?.mBaseGameObject is { } shown && shown.Node.InChildren<Animator>() is { } animator) StartRoutine(Play(shown, animator));
        else GiveUp($"nothing moves at {id} {res_id}");
        if (end_on_enter) OnEndTrigger();
    }

    // a story that ends or breaks off leaves nobody in the middle of a movement
    protected override void OnDisable() => Revert();

    private IEnumerator Play(BaseGameObject target, Animator animator)
    {
        Revert();
        var before = target switch
        {
            LivestockBuildGameObject animal => Pose(animal, animator),
            ActorGameObject actor => Pose(actor, animator),
            _ => Pose(animator, ("work", ani_name == "work" ? 1 : 0)),
        };
        if (loop_time != 0) revert = before;
        yield return null;
        yield return Wait.Seconds(animator.State.Length * loop_time);
        Revert();
        OnEndTrigger();
    }

    private Action Pose(LivestockBuildGameObject animal, Animator animator)
    {
        animal.SetStopAI(true);
        bool eats = ani_name == "eat";
        Pose(animator, ("Eat", eats ? 1 : 0), ("Movement", eats ? 0 : 1), ("DirX", is_left ? -1 : 1), ("DirY", is_up ? -1 : 1), ("ScreenX", is_left ? -1 : 1));
        return () => animal.SetStopAI(false);
    }

    private Action Pose(ActorGameObject actor, Animator animator) => Pose(animator, ("f_x_axis", is_left ? -1 : 1), ("f_y_axis", is_up ? 1 : -1),
        ("f_mine_type", ActorGameObject.ToolOf(mine_type)), ("b_walk", ani_name == "walk" ? 1 : 0), ("b_mine", ani_name == "mine" ? 1 : 0));

    /// <returns>takes it back</returns>
    private static Action Pose(Animator animator, params (string Name, float Value)[] pose)
    {
        var before = Array.ConvertAll(pose, it => (it.Name, animator.GetFloat(it.Name)));
        Set(pose);
        return () => Set(before);

        void Set((string Name, float Value)[] values)
        {
            if (!animator.Alive()) return;
            foreach (var (name, value) in values) animator.SetFloat(name, value);
        }
    }

    private void Revert()
    {
        revert?.Invoke();
        revert = null;
    }
}
