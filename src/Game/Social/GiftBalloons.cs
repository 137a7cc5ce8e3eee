using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Over the player's own island floats a balloon for each gift that waits, as long as it does.</summary>
public sealed class GiftBalloons : SessionSingleton<GiftBalloons>
{
    /// <summary>In cells: how far from the cottage they float, how far where there is no room nearer, and how far from each other where there is room.</summary>
    private const int Reach = 7, Farthest = 4 * Reach, Apart = 4;

    /// <summary>Of the world: to the picture of who has sent it.</summary>
    private const float Height = 1.5f;

    /// <summary>Rather close together, or between trees, than behind a button of the menu.</summary>
    private const int OutOfSight = 100;

    /// <summary>They are tall: with more room than they need they hide no building.</summary>
    private static readonly Cell room = new(2, 2);

    /// <summary>Of the world: what one covers of another that floats behind it.</summary>
    private static readonly Vector2 picture = new(1.5f, 2.5f);

    // by sender: who comes home finds them where they were
    private readonly Dictionary<int, Cell> places = [];

    /// <summary>The gifts are known before the island is there, or after it.</summary>
    [Hears(EventConfig.EVENT_MAP_SWITCH_FINISH)]
    [Hears(EventConfig.FRIEND_INFO_UPDATE)]
    public static void Check() => Instance.CheckFriendsGifts();

    public void CheckFriendsGifts()
    {
        var map = MapManager.Instance;
        if (!map.Alive() || !map.IsAtHome || map.CurPlayerGameobject == null) return;
        var waiting = FriendDataManager.Instance.GetGiftLists().FindAll(static it => !it.IsClaimed).ConvertAll(static it => it.UserId);
        var floating = map.DictSceneObjData.Values.Where(static it => it.type == OBJECT_TYPE.BalloonGift).ToList();
        foreach (var balloon in floating.FindAll(it => !waiting.Contains(it.resource_id)))
        {
            places.Remove(balloon.resource_id);
            map.DestroyGameObject(balloon.id, now: true);
        }
        foreach (int sender in waiting.Except(floating.ConvertAll(static it => it.resource_id)))
        {
            if (!places.TryGetValue(sender, out var place) && (place = FindPlace()) == FreeGround.None) continue;
            places[sender] = place;
            map.CreateGameObject(new() { id = map.GetUniqueID(), type = OBJECT_TYPE.BalloonGift, resource_id = sender, logic_pos = place }, static balloon => balloon?.Appear());
        }
    }

    private Cell FindPlace()
    {
        var home = MapConfig.GetRow(MapIds.Home) is { } row ? new Cell(row.x_pos, row.y_pos) : default;
        for (int reach = Reach; reach <= Farthest; reach *= 2)
            if (FindPlace(home, reach) is var place && place != FreeGround.None) return place;
        return FreeGround.Near(home, Reach, room);
    }

    /// <summary>On clear ground and beside all other balloons; where no building hides it either, as far as that can be had.</summary>
    private Cell FindPlace(Cell home, int reach)
    {
        var free =
            from x in Enumerable.Range(-reach, 2 * reach + 1)
            from y in Enumerable.Range(-reach, 2 * reach + 1)
            let place = new Footprint(home + new Cell(x, y), room)
            where FreeGround.IsFree(place) && !Sight.HidesOrders(place) && !places.Values.Any(it => IsBehind(it, place.At))
            select place;
        var (best, least) = (FreeGround.None, int.MaxValue);
        foreach (var place in free.Shuffle())
        {
            int hidden = Crowding(place.At) + Sight.Covered(place) + (IsShown(place.At) ? 0 : OutOfSight);
            if (hidden < least) (best, least) = (place.At, hidden);
            if (least == 0) return best;
        }
        return best;
    }

    /// <summary>Whether one of two balloons would hide the other.</summary>
    private static bool IsBehind(Cell one, Cell other)
    {
        var between = Vector2.Abs(MapManager.Instance.Logic2WorldPos(one.x, one.y) - MapManager.Instance.Logic2WorldPos(other.x, other.y));
        return between.X < picture.X && between.Y < picture.Y;
    }

    private static bool IsShown(Cell place)
    {
        var ground = MapManager.Instance.Logic2WorldPos(place.x, place.y);
        return CameraController.Instance is not { } camera || camera.ShowsSign(ground) && camera.ShowsSign(ground + new Vector2(0, Height));
    }

    private int Crowding(Cell place) => places.Values.Select(it => Apart * Apart - it.DistanceTo(place)).Append(0).Max();
}
