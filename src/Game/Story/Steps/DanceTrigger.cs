/*
 * Looks up both actors, starts the tune, then runs one walking loop on each actor and a timer that
 * ends the step. Both loops circle the same square, whose origin is where the first actor stood,
 * and they stop once the step ends or is_playing falls. OnDisable clears that flag and brings back
 * the map's own tune.
 */
using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Two people dance, round and round, always opposite each other. The music of the map comes back with the end of the story.</summary>
public sealed class DanceTrigger : StoryTrigger
{
    private const float Speed = 2.8f;

    private static readonly Vector2[] square = [new(0, 0), new(1.4f, 0), new(1.4f, 1.4f), new(0, 1.4f)];

    /// <summary>Who dances with whom.</summary>
    public int resource_id, partner_id;

    /// <summary>What to, and how long.</summary>
    public string tune = "";
    public float second = 10;

    private bool is_playing;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        var map = MapManager.Instance;
        if (map.GetActorObjectData(resource_id)?.mBaseGameObject is not ActorGameObject one || map.GetActorObjectData(partner_id)?.mBaseGameObject is not ActorGameObject other)
        {
            GiveUp($"{resource_id} and {partner_id} are not both there");
            return;
        }
        is_playing = true;
        SoundManager.Instance().PlayBGM(tune);
        var floor = one.FloatActorPos;
        one.StartRoutine(Dance(one, floor, first: 0));
        // Starting two corners ahead keeps them diagonal: 0 and 2, then 1 and 3.
        other.StartRoutine(Dance(other, floor, first: 2));
        DelayEndTrigger(second);
    }

    protected override void OnDisable()
    {
        // is_playing is set only after both dancers were found, so a step that gave up leaves the
        // music alone.
        if (is_playing && MapConfig.GetRow(MapManager.Instance.CurMapId) is { bgm: not "" } map) SoundManager.Instance().PlayBGM(map.bgm);
        is_playing = false;
    }

    private IEnumerator Dance(ActorGameObject dancer, Vector2 floor, int first)
    {
        // The count runs on and the remainder wraps it: corner 5 is square[1].
        for (int corner = first; is_playing && !IsTriggerEnd(); corner++)
            yield return dancer.MoveCoroutine(dancer.FloatActorPos, floor + square[corner % square.Length], Speed, simple: true);
    }
}
