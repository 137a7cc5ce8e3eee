using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Something that stands on the map and shows its record.</summary>
public partial class BaseGameObject : Component
{
    protected BaseGameObjectData m_data = null!;

    /// <summary>Called once, when the object goes.</summary>
    public Action? OnClear;

    /// <summary>False while a new building waits for the server.</summary>
    public bool is_build_ready { get; set; }
    public Cell ServerLogicPos { get; set; }
    public OBJ_ROTATE ServerLogicRotate { get; set; }
    public bool isHUDShow { get; protected set; }

    public BaseGameObjectData Data => m_data;
    public int GetID() => m_data.id;
    public int GetConfigID() => m_data.resource_id;
    public OBJECT_TYPE GetObjectType() => m_data.type;
    public Cell GetLogicPosition() => m_data.logic_pos;
    public OBJ_ROTATE GetRotate() => m_data.rotate;
    public Cell GetSize() => m_data.GetSize();
    public bool IsInRegion(Cell pos, Cell size) => m_data.IsInRegion(pos, size);
    public bool IsContains(Cell pos) => throw new NotImplementedException();
    /// <summary>Whether it is one of the persons that the player leads.</summary>
    public bool IsCurPlayerObject() => throw new NotImplementedException();

    public virtual void Init(BaseGameObjectData data) => throw new NotImplementedException();
    public virtual void UpdatePerSecond() { }
    public virtual void Clear() => throw new NotImplementedException();
    public virtual IEnumerator LateCreateGameObjectCo() { yield break; }
    public virtual IEnumerator DestoryGameObjectCo() => throw new NotImplementedException();
    public virtual void OnPositionChanged() { }
    public virtual bool UpdateBlockGridRender(bool force_update_mesh) => throw new NotImplementedException();
    public virtual void OnModelChanged() => throw new NotImplementedException();
    public virtual void CheckClick() => throw new NotImplementedException();
    public virtual void OnClick() { }
    public virtual void OnClickOthers() { }
    public virtual void OnHold() { }
    public virtual void OnEdit() { }
    public virtual void OnEditEnd(bool cancel) { }
    public virtual void OnMouseKeyDown() { }
    public virtual void OnMouseKeyUp() { }
    public virtual bool IsBomb() => false;
    public virtual void ShowHUD() => isHUDShow = true;
    public virtual void HideHUD() => isHUDShow = false;
    public virtual void UpdateHUD() { }

    public bool SetLogicPosition(Cell logic_pos, bool updateRegister, bool updateFog) => throw new NotImplementedException();
    public void PreviewLogicPos(Cell logic_pos) => throw new NotImplementedException();
    public bool SetRotate(OBJ_ROTATE rotation, Action<BaseGameObject?>? call_back, bool updateRegister) => throw new NotImplementedException();

    /// <summary>Shows the model of this bundle and name; the object is handed over when it can be seen.</summary>
    public void SetModelName(string[] res_name, Action<BaseGameObject?>? call_back, bool force_load) => throw new NotImplementedException();
    public void SetBlockGridVisible(bool show) => throw new NotImplementedException();

    /// <summary>The middle of the ground that it stands on.</summary>
    public virtual Vector3 GetBaseWorldPos() => Node.Position;

    /// <summary>Where the signs over it are anchored.</summary>
    public virtual Vector3 GetHUDWorldPosition()
    {
        List<ObjHudNode> anchors = [];
        Node.InChildren(anchors, inactive: true);
        return anchors.Count > 0 ? anchors[0].Node.Position : GetBaseWorldPos();
    }

    /// <summary>Its place on the canvas.</summary>
    /// <param name="adjust">keep away from the upper edge, but never sink below its ground</param>
    /// <param name="is_base">of its ground instead of its signs</param>
    /// <param name="adjust_pixel">canvas units to keep free at the upper edge</param>
    public Vector3 GetUIPosition(bool adjust, bool is_base, int adjust_pixel)
    {
        var ui = GUIManager.Instance;
        if (!ui.IsInit) return default;
        var place = ui.WorldPosToUIPos(is_base ? GetBaseWorldPos() : GetHUDWorldPosition());
        float limit = ui.canvasScaler.height / 2 - adjust_pixel;
        if (adjust && place.Y > limit) place.Y = Math.Max(limit, ui.WorldPosToUIPos(GetBaseWorldPos()).Y);
        return place;
    }
}
