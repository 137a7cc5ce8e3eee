namespace QuayMeadow.Game;

/// <summary>The corners between the cells, and the ways over them.</summary>
public sealed class MapGrid
{
    public void Init(int width, int height) => throw new NotImplementedException();
    public void Refresh() => throw new NotImplementedException();
    public void SetBlock(int x, int y) => throw new NotImplementedException();
    public void SetBlock(int x, int y, bool value) => throw new NotImplementedException();
    public bool GetIsBlock(int x, int y) => throw new NotImplementedException();
    public void UpdateOneByNBuild(BaseGameObjectData obj) => throw new NotImplementedException();
    public bool IsBlock(int x, int y) => throw new NotImplementedException();

    /// <summary>From the first corner to the last, both included; null when there is no way.</summary>
    public List<AStarNode>? FindPath(int x_start, int y_start, int x_end, int y_end) => throw new NotImplementedException();
}

/// <summary>One step of a way.</summary>
public sealed class AStarNode
{
    public int x, y, g, h, f;
    public AStarNode? parent;
}
