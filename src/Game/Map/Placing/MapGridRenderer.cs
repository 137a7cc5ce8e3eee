using System.Numerics;
using System.Runtime.InteropServices;

namespace QuayMeadow.Game;

/// <summary>Paints single cells.</summary>
public sealed class MapGridRenderer : Component
{
    private const int Order = 30002;

    /// <summary>Free between the paint and the cell's edge.</summary>
    private const float Gap = 0.1f;

    private readonly List<Vector2> corners = [];
    private readonly List<int> triangles = [];
    private readonly List<Colour> tints = [];
    private MeshRenderer? mesh_renderer;

    public void SetSortingOrder(int order) => mesh_renderer?.SortingOrder = order;

    /// <param name="center_pos_list">where each cell lies, in the world</param>
    /// <param name="color">of all</param>
    /// <param name="vertex_color">of each, times the other; none for white</param>
    public void UpdateGridMeshByTilePos(List<Vector2> center_pos_list, Colour color, List<Colour>? vertex_color = null)
    {
        if (mesh_renderer == null) Init();
        corners.Clear();
        triangles.Clear();
        tints.Clear();
        // from a cell's own point to the others of its corners
        var map = MapManager.Instance;
        Vector2 across = map.Logic2WorldPos(1, 1), middle = across / 2;
        float painted = 1 - Gap / middle.X;
        for (int i = 0; i < center_pos_list.Count; i++)
        {
            foreach (var corner in (ReadOnlySpan<Vector2>)[default, map.Logic2WorldPos(1, 0), across, map.Logic2WorldPos(0, 1)])
                corners.Add(center_pos_list[i] + middle + (corner - middle) * painted);
            int first = i * 4;
            triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            for (int corner = 0; corner < 4; corner++) tints.Add(vertex_color?[i] ?? Colour.White);
        }
        mesh_renderer!.Set(CollectionsMarshal.AsSpan(corners), CollectionsMarshal.AsSpan(triangles), CollectionsMarshal.AsSpan(tints));
        mesh_renderer.OwnMaterial.Set("_Multiplier", new Vector4(color.R, color.G, color.B, color.A));
    }

    protected override void OnStart() => Init();

    private void Init()
    {
        if (mesh_renderer != null) return;
        mesh_renderer = Node.GetOrAdd<MeshRenderer>();
        mesh_renderer.Material = MaterialManager.Instance.model_normal;
        SetSortingOrder(Order);
    }
}
