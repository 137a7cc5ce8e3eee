namespace QuayMeadow.Game;

/// <summary>What hides one tile: a cloud while the fog is thick, a veil of mist over the ground while it is thin.</summary>
public sealed class FogGridComponent : Component
{
    private const string Bundle = "map_fog_bundle", Mist = "m_f_mist";
    private const float FadeSeconds = 0.6f;

    private Node? fog_renderer;
    // what is shown, or is on its way
    private string shown = "";

    [Unbound] public FogGridData fog_data = null!;

    public void UpdateRender(string res_name, int sorting_order)
    {
        string wanted = fog_data.GetFogType() switch
        {
            FogGridType.Full => res_name,
            FogGridType.Half => Mist,
            _ => "",
        };
        if (wanted == shown) return;
        FadeOnDestroyFog(shown);
        shown = wanted;
        if (wanted != "") ObjectPoolManager.Instance().GetObject(Bundle, wanted, cloud => OnCloud(cloud, wanted, sorting_order), is_ui: false);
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
    public void Clear()
    {
        if (fog_renderer != null) Return(fog_renderer, shown);
        fog_renderer = null;
        Node.Destroy();
    }

    private void OnCloud(Node? cloud, string res_name, int sorting_order)
    {
        if (cloud == null) return;
        // the fog may have changed again, even back to what was asked for before
        if (Destroyed || shown != res_name || fog_renderer != null)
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
