using System.Numerics;

namespace QuayMeadow.Game;

// Cells, points of the world and points of the screen.
public sealed partial class MapManager
{
    private const float x_axis = 2, y_axis = 1.0666668f;

    // a point that belongs to a cell may lie this far beside it after a way there and back
    private const float Rounding = 0.001f;

    private static readonly float sqrt_x_y = MathF.Sqrt(x_axis * x_axis + y_axis * y_axis);

    /// <summary>From a cell to the next one, in the world.</summary>
    private static readonly Vector2 x_dir = new(x_axis / sqrt_x_y, y_axis / sqrt_x_y), y_dir = new(x_axis / sqrt_x_y, -y_axis / sqrt_x_y);

    /// <summary>And back.</summary>
    private static readonly Vector2 x_w_dir = new(sqrt_x_y / x_axis * 0.5f), y_w_dir = new(sqrt_x_y / y_axis * 0.5f, -(sqrt_x_y / y_axis * 0.5f));

    private static readonly List<HitShape> touched = [];

    /// <summary>The corner of a cell, in the world.</summary>
    public Vector2 Logic2WorldPos(int x, int y) => Logic2WorldPos((float)x, y);
    public Vector2 Logic2WorldPos(float x, float y) => map_data.isIsometric ? x * x_dir + y * y_dir : new(x, -y);

    public Cell World2LogicPos(Vector3 world_pos)
    {
        var (x, y) = (world_pos.X, world_pos.Y);
        return map_data.isIsometric ? new(Whole(x * x_w_dir.X + y * y_w_dir.X), Whole(x * x_w_dir.Y + y * y_w_dir.Y)) : new(Whole(x), Whole(-y));

        static int Whole(float at) => (int)(at + MathF.CopySign(Rounding, at));
    }

    public Cell GetLogicPosByScreenPos(Vector2 screen_pos) => Camera.Main is { } camera ? World2LogicPos(new(camera.ScreenToWorld(screen_pos), 0)) : default;

    /// <summary>What a finger touches there: the uppermost object, but a gift's balloon before all that lies below it.</summary>
    public BaseGameObject? GetObjectByScreenPos(Vector2 screen_pos)
    {
        if (Camera.Main is not { } camera) return null;
        HitShape.At(camera.ScreenToWorld(screen_pos), MapLayer.MapUnit, touched);
        BaseGameObject? best = null;
        for (int i = touched.Count - 1; i >= 0; i--)
        {
            if (touched[i].Node.InParents<BaseGameObject>() is not { IsHideModel: false } found || found.render_order < (best?.render_order ?? 0)) continue;
            if (found.GetObjectType() == OBJECT_TYPE.BalloonGift) return found;
            best = found;
        }
        return best;
    }

    /// <summary>Whether a finger touches the sea around the home island, beyond all land.</summary>
    public bool IsClickSeaByScreenPos(Vector2 screen_pos, out Vector3 world_pos)
    {
        world_pos = default;
        if (CurMapId != HomeMap || Camera.Main is not { } camera || GetObjectByScreenPos(screen_pos) != null) return false;
        world_pos = new(camera.ScreenToWorld(screen_pos), 0);
        HitShape.At(new(world_pos.X, world_pos.Y), MapLayer.MapBackground, touched);
        return touched.Count == 0;
    }

    /// <summary>Whether a point between the cells lies on the map, its edge included.</summary>
    public bool IsInMap(Vector2 pos) => pos.X >= 0 && pos.X <= GetMapWidth() && pos.Y >= 0 && pos.Y <= GetMapHeight();

    public Cell Index2Pos(int pos) => new(pos % GetMapWidth(), pos / GetMapWidth());
    public int Pos2Index(Cell pos) => Pos2Index(pos.x, pos.y);
    public int Pos2Index(int x, int y) => x + y * GetMapWidth();

    /// <summary>The smallest id that no object of the map has or had: nothing made here may be taken for something that the server removed.</summary>
    public int GetUniqueID()
    {
        int id = 1;
        while (m_dict_scene_obj_datas.ContainsKey(id) || cached_delete_ids.Contains(id)) id++;
        return id;
    }
}
