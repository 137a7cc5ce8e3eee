using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>One thing that lies ready over a building. A tap on it is the building's own click.</summary>
public sealed class BuildingItemHud : Component
{
    private static readonly Vector2[] offset = [new(0, 0), new(-30, 20), new(30, 20), new(-60, 40), new(0, 40), new(60, 40)];

    /// <summary>0 while it shows none.</summary>
    public int item_id;
    public RawImage tex_icon;
    /// <summary>Shines behind the first of them.</summary>
    public Node ef_go;
    /// <summary>All that can be seen of it.</summary>
    public Node root;
    [Unbound] public BuildGameObject? building_obj;
    private Vector2 pos_offset;

    public void UpdateHudData(int id, BuildGameObject building_go, int position)
    {
        building_obj = building_go;
        pos_offset = position < offset.Length ? offset[position] : default;
        if (id != item_id)
        {
            item_id = id;
            tex_icon.SetTexture(new BagItemData(id).icon);
        }
        ef_go.Active = position == 0;
        Follow();
    }

    public void Clear()
    {
        item_id = 0;
        building_obj = null;
    }

    protected override void OnStart() => EventListener.Get(root).onClick = _ => building_obj?.CheckClick();

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (!building_obj.Alive()) return;
        root.Active = building_obj.HasRoomForSigns;
        float scale = HUDController.SignScale;
        Node.Scale = new(scale);
        Node.LocalPosition = building_obj.GetUIPosition(false, false, 0) + new Vector3(scale * pos_offset, 0);
    }
}
