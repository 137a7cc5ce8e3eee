using System.Numerics;

namespace QuayMeadow.Game;

// Cells, points of the world and points of the screen.
public sealed partial class MapManager
{
    public Vector2 Logic2WorldPos(int x, int y) => Logic2WorldPos((float)x, y);
    public Vector2 Logic2WorldPos(float x, float y) => throw new NotImplementedException();
    public Cell World2LogicPos(Vector3 world_pos) => throw new NotImplementedException();
    public Cell GetLogicPosByScreenPos(Vector2 screen_pos) => throw new NotImplementedException();
    public BaseGameObject? GetObjectByScreenPos(Vector2 screen_pos) => throw new NotImplementedException();
    public bool IsClickSeaByScreenPos(Vector2 screen_pos, out Vector3 world_pos) => throw new NotImplementedException();
    public bool IsInMap(Vector2 pos) => throw new NotImplementedException();
    public Cell Index2Pos(int pos) => throw new NotImplementedException();
    public int Pos2Index(Cell pos) => throw new NotImplementedException();
    public int Pos2Index(int x, int y) => throw new NotImplementedException();

    /// <summary>An id that no object of the map has or had.</summary>
    public int GetUniqueID() => throw new NotImplementedException();
}
