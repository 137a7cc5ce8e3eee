namespace QuayMeadow.Game;

/// <summary>The cloud over one tile: there as long as the fog is thick, then it fades away.</summary>
public sealed class FogGridComponent : Component
{
    private const string Bundle = "map_fog_bundle";
    private const float FadeSeconds = 0.6f;

    private Node? fog_renderer;
    private bool awaited;

    [Unbound] public FogGridData fog_data = null!;

    public void UpdateRender(string res_name, int sorting_order)
    {
        if (fog_data.GetFogType() != FogGridType.Full) FadeOnDestroyFog(res_name);
        else if (fog_renderer == null && !awaited)
        {
            awaited = true;
            ObjectPoolManager.Instance().GetObject(Bundle, res_name, cloud => OnCloud(cloud, res_name, sorting_order), is_ui: false);
        }
    }

    /// <summary>The next cloud may come while this one still fades.</summary>
    public void FadeOnDestroyFog(string res_name)
    {
        if (fog_renderer is not { } cloud) return;
        fog_renderer = null;
        if (cloud.InChildren<SpriteRenderer>() is { } picture)
        {
            picture.Colour = picture.Colour with { A = 1 };
            Tween.Fade(picture, 0, FadeSeconds).Ease(Ease.InCubic).OnDone(() => Return(cloud, res_name));
        }
        else Return(cloud, res_name);
    }

    public void SetSortingOrder(int order)
    {
        if (fog_renderer == null) return;
        var offset = fog_renderer.GetOrAdd<SortingOrderOffset>();
        offset.Offset = order + 2;
        offset.SyncOffset();
    }

    /// <summary>The map goes: the cloud is kept for the next one.</summary>
    public void Clear(string res_name)
    {
        if (fog_renderer != null) Return(fog_renderer, res_name);
        fog_renderer = null;
        Node.Destroy();
    }

    private void OnCloud(Node? cloud, string res_name, int sorting_order)
    {
        awaited = false;
        if (cloud == null) return;
        if (Destroyed || fog_data.GetFogType() != FogGridType.Full)
        {
            Return(cloud, res_name);
            return;
        }
        fog_renderer = cloud;
        cloud.InChildren<SpriteRenderer>()?.Colour = Colour.White;
        cloud.SetParent(Node, keepWorld: false);
        cloud.LocalPosition = default;
        SetSortingOrder(sorting_order);
    }

    private static void Return(Node cloud, string res_name) => ObjectPoolManager.Instance().ReturnObject(Bundle, res_name, cloud, is_ui: false);
}
