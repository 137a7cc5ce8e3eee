using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A sign over an object of the map that is taken from its pool when it is shown and goes back there.</summary>
public abstract class hud_object_info : hud_base
{
    private const string Bundle = "layout";
    private const float OpenSeconds = 0.1f;

    // of all signs
    private static int times_hidden;

    private bool open, shrinks;

    /// <summary>Null when its layout is missing.</summary>
    protected static T? Take<T>(string asset, Node parent) where T : hud_object_info
    {
        var sign = ObjectPoolManager.Instance().Take<T>(Bundle, asset, parent);
        sign?.open = true;
        return sign;
    }

    /// <summary>Takes one and unfolds it over an object. Null when its layout is missing.</summary>
    /// <param name="asset">its layout</param>
    /// <param name="target">the object</param>
    /// <param name="tap">what a tap on it does; without it, the same as a tap on the object</param>
    protected static T? HangOver<T>(string asset, BaseGameObject target, Action? tap = null) where T : hud_object_info
    {
        var sign = Take<T>(asset, GUIManager.Instance.HUDController.MapSigns);
        if (sign == null) return null;
        EventListener.Get(sign.Node).onClick = _ => (tap ?? target.CheckClick)();
        sign.shrinks = true;
        sign.UpdatePosition(target.Data);
        GUIManager.Instance.HUDController.PutInOrder(sign.Node, target);
        sign.Node.Scale = new(1, 0);
        sign.Unfold(HUDController.SignScale);
        return sign;
    }

    /// <summary>Closes what a tap has opened, as the next tap on the map does.</summary>
    /// <returns>whether there was anything</returns>
    public static bool CloseOpened()
    {
        int before = times_hidden;
        EventManager.Instance.PostEvent(EventConfig.EVENT_ON_CLICK_SCENE, [null!]);
        MapManager.Instance?.SelectResObject(null, show_nearby: true);
        return times_hidden > before;
    }

    /// <summary>Whether it is still there, and over the same object.</summary>
    public bool HangsOver(BaseGameObjectData target) => open && targetObj == target;

    public override void UpdatePosition()
    {
        base.UpdatePosition();
        if (!shrinks || !open || HUDController.SignScale is var scale && scale == Node.Scale.X) return;
        Tween.Kill(Node);
        Node.Scale = new(scale);
    }

    /// <summary>Goes back to its pool, once.</summary>
    public override void Hide()
    {
        if (!open) return;
        open = false;
        times_hidden++;
        if (this.Alive()) Leave(GiveBack);
    }

    /// <summary>Unfolds from the object upwards.</summary>
    protected void Unfold(float scale = 1)
    {
        Tween.Kill(Node);
        Node.Scale = new(scale, Node.Scale.Y);
        Tween.ScaleY(Node, scale, OpenSeconds);
    }

    /// <summary>Folds up before it goes.</summary>
    protected virtual void Leave(Action gone)
    {
        Tween.Kill(Node);
        Tween.ScaleY(Node, 0, OpenSeconds).OnDone(gone);
    }

    /// <summary>Whether a press on the UI was meant for something else.</summary>
    protected static bool IsElsewhere<T>(object[] press) where T : Component =>
        press is [PointerEvent { Hit: { } hit }, ..] && hit.InParents<T>() == null;

    private void GiveBack()
    {
        Node.Scale = Vector2.One;
        ObjectPoolManager.Instance().ReturnObject(Bundle, Node.Name, Node, true);
    }
}
