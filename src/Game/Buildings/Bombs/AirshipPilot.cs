/*
 * Creates the pilot as an actor on a free cell near the airship and removes her again. The field
 * pilot tells whether she is out, so repeated calls of StepOut or StepIn do no harm. Follow does
 * both in turn, because her cell is searched only when she steps out.
 */
namespace QuayMeadow.Game;

/// <summary>She waits beside her airship while it stands.</summary>
internal sealed class AirshipPilot(BaseGameObject airship)
{
    private const int OdalysCrane = 266;
    private const string AdvertBubble = "incentivead_bubble_ad";

    private BaseGameObjectData? pilot;

    public void StepOut()
    {
        if (pilot != null) return;
        var (map, place) = (MapManager.Instance, FindPlace());
        pilot = new() { id = map.GetUniqueID(), type = OBJECT_TYPE.ACTOR, resource_id = OdalysCrane, logic_pos = place };
        map.CreateGameObject(pilot, it =>
        {
            if (it is not ActorGameObject person) return;
            person.SpeaksFor = airship;
            it.SetLogicPosition(it.GetLogicPosition(), updateRegister: true, updateFog: true);
            it.StartRoutine(it.LateCreateGameObjectCo());
            if (it.Node.Child(0).Find(AdvertBubble) is { } bubble) bubble.Active = AdsHelper.IsAdOpen(AdsHelper.AdsType.Bomb);
        });
    }

    public void StepIn()
    {
        if (pilot != null) MapManager.Instance.DestroyGameObject(pilot.id, now: false);
        // Forgotten at once, though the object is not destroyed immediately, so that StepOut can
        // create a new one right after.
        pilot = null;
    }

    /// <summary>The airship stands elsewhere now.</summary>
    public void Follow()
    {
        StepIn();
        StepOut();
    }

    /// <summary>In front of the airship, where it does not hide her.</summary>
    private Cell FindPlace()
    {
        var (at, size) = (airship.GetLogicPosition(), airship.GetSize());
        // Tries the row of cells at y + size.y: an airship at (10, 5) of size 3 by 2 tests (10,
        // 7), (11, 7) and (12, 7).
        for (int x = 0; x < size.x; x++)
            if (FreeGround.IsFree(new(at + new Cell(x, size.y), new(1, 1)))) return at + new Cell(x, size.y);
        return FreeGround.Near(at, size.x, new(1, 1));
    }
}
