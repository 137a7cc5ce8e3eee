namespace QuayMeadow.Game;

/// <summary>The ground of the map that is shown, with its sea.</summary>
public sealed class MapBgObj : Component
{
    /// <summary>The map's number follows: the name of its bundle and of what lies in it.</summary>
    public const string BG_RESOURCE_PREFIX = "bg_scene";

    private string res_name = "";
    private Node? bg_object;

    public static MapBgObj? instance { get; private set; }

    /// <summary>Null until it has come.</summary>
    public MapGround? Ground { get; private set; }

    public void Init(int scene_id)
    {
        instance = this;
        res_name = BG_RESOURCE_PREFIX + scene_id;
        ObjectPoolManager.Instance().GetObject(res_name, res_name, ground =>
        {
            if (ground != null && Destroyed) ObjectPoolManager.Instance().ReturnObject(res_name, res_name, ground, false);
            if (ground == null || Destroyed) return;
            bg_object = ground;
            Ground = ground.InChildren<MapGround>();
            ground.SetParent(Node, false);
            ground.LocalPosition = default;
        }, false);
    }

    public void Clear()
    {
        instance = null;
        if (bg_object != null) ObjectPoolManager.Instance().ReturnObject(res_name, res_name, bg_object, false);
        bg_object = null;
    }
}
