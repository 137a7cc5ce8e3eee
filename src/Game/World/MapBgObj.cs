namespace QuayMeadow.Game;

/// <summary>The ground of the map that is shown.</summary>
public sealed class MapBgObj : Component
{
    public static MapBgObj? instance { get; private set; }

    public void Init(int scene_id) => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
}
