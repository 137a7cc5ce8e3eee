using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A seed, or the sickle: it is dragged out of a field's window, and works on every field that it passes.</summary>
public abstract class FieldTool : DragDropItem
{
    private const float Swell = 0.2f, SwellSeconds = 0.2f;

    /// <summary>Pixels between two looks at what lies below. A quick finger crosses a field within one frame.</summary>
    private const float Step = 24;

    /// <summary>Points to where it can be dragged.</summary>
    public Node spr_helper_arrow;

    [Unbound] public PlantBuildGameObject? current_build_obj;

    private Node? mParnet;
    private Vector2 looked_at;
    private bool is_self_begin;

    public override void OnBeginDrag(PointerEvent e)
    {
        if (IsHeldBack) return;
        is_self_begin = true;
        base.OnBeginDrag(e);
        mParnet = Node.Parent;
        if (DragDropRoot.root is { } layer) Node.SetParent(layer, true);
        spr_helper_arrow.Active = false;
        // on a slow machine the first frame of a drag comes late
        looked_at = e.Start;
        CropsDataManager.Instance.current_plant_map_obj_id = current_build_obj!.GetID();
        OnPickedUp();
        StoryDataManager.Instance.OnTriggerDragStart();
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!is_self_begin || IsHeldBack) return;
        base.OnDrag(e);
        var way = e.Position - looked_at;
        int steps = Math.Max(1, (int)(way.Length() / Step));
        for (int i = 1; i <= steps; i++) Pass(MapManager.Instance.GetObjectByScreenPos(looked_at + way * i / steps));
        looked_at = e.Position;
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (!is_self_begin) return;
        is_self_begin = false;
        if (mParnet.Alive()) Node.SetParent(mParnet, true);
        base.OnEndDrag(e);
        // without work it stays at hand for another try
        if (OnPutDown() || EventListener.CheckIsStory()) GUIManager.Instance.HideLayout(View);
        CropsDataManager.Instance.current_plant_map_obj_id = 0;
        StoryDataManager.Instance.OnTriggerDragEnd();
    }

    /// <summary>Whether it has something to do on that field.</summary>
    protected abstract bool IsWantedOn(int field);

    /// <summary>What somebody learns who taps it and does not drag it.</summary>
    protected abstract string TapHint { get; }

    /// <summary>The window that it lies in.</summary>
    protected abstract LayoutType View { get; }

    /// <summary>Tells how to use it.</summary>
    protected virtual void OnTap() => GUIManager.Instance.HUDController.AddStaticTips(TapHint, nameof(TapHint), false);

    protected virtual void OnPickedUp() { }

    /// <summary>The finger is over something on the map, or over nothing.</summary>
    protected abstract void OnPass(BaseGameObject? target);

    /// <returns>whether it has been at work</returns>
    protected abstract bool OnPutDown();

    protected void Init(PlantBuildGameObject field, bool show_arrow)
    {
        current_build_obj = field;
        spr_helper_arrow.Active = show_arrow;
        var listener = EventListener.Get(Node);
        listener.onPress = (_, pressed) => OnPress(pressed);
        listener.onClick = _ => OnTap();
    }

    /// <summary>The window covers the fields around the tapped one: work may begin on whichever the finger reaches first.</summary>
    private void Pass(BaseGameObject? target)
    {
        if (target is PlantBuildGameObject field && IsWantedOn(field.GetID())) CropsDataManager.Instance.current_plant_map_obj_id = field.GetID();
        OnPass(target);
    }

    protected virtual void OnPress(bool pressed)
    {
        spr_helper_arrow.Active = pressed && Enabled;
        if (!pressed) return;
        Tween.Kill(Node, complete: true);
        Tween.Punch(Node, new(Swell), SwellSeconds);
    }
}
