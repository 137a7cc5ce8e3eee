using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A boat comes in over the sea, and lies where it has arrived until the story is over.</summary>
public sealed class BoatTrigger : StoryTrigger
{
    private const string Bundle = "place_building", Asset = "home_boat";

    /// <summary>One of those that its model has.</summary>
    public string boat = "";

    public Cell start_pos, end_pos;

    /// <summary>Units of the world a second.</summary>
    public float speed = 2.5f;

    private Node? shown;

    protected override bool NeedsRoom => true;

    private Node? Picture => shown?.Find($"hull/{boat}");

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        shown = ObjectPoolManager.Instance().GetObjectSync(Bundle, Asset, false);
        if (Picture is not { } picture)
        {
            GiveUp($"there is no boat {boat}");
            return;
        }
        picture.Active = true;
        StartRoutine(Sail(shown!));
    }

    // also when the story is broken off
    protected override void OnDisable()
    {
        if (shown.Alive())
        {
            Picture?.Active = false;
            ObjectPoolManager.Instance().ReturnObject(Bundle, Asset, shown, false);
        }
        shown = null;
    }

    private IEnumerator Sail(Node sailing)
    {
        var map = MapManager.Instance;
        Vector2 from = map.Logic2WorldPos(start_pos.x, start_pos.y), to = map.Logic2WorldPos(end_pos.x, end_pos.y);
        float way = Vector2.Distance(from, to);
        var wake = sailing.Find("wake");
        wake?.Active = true;
        for (float sailed = 0; sailed < way; sailed += speed * Time.Delta)
        {
            // it runs out before the shore
            float part = sailed / way;
            sailing.Position = new(Vector2.Lerp(from, to, part * (2 - part)), 0);
            yield return null;
        }
        wake?.Active = false;
        OnEndTrigger();
    }
}
