using Player;

namespace QuayMeadow.Game;

/// <summary>Which maps are open, and the way between them.</summary>
public sealed class MapChapterDataManager : SessionSingleton<MapChapterDataManager>
{
    public MapInfo? GetMapInfo(int map_id) => throw new NotImplementedException();
    public MapStatus GetMapStatusByID(int map_id) => throw new NotImplementedException();
    public void RequestSwitchMap(int map_id, bool isShowLoadingView) => throw new NotImplementedException();
}
