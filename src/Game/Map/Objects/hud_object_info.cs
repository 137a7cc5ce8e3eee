using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A sign over an object of the map that is taken from its pool when it is shown and goes back there.</summary>
public abstract class hud_object_info : hud_base
{
    private const string Bundle = "layout";
    protected const float OpenSeconds = 0.1f;

    private bool open;

    /// <summary>Null when its layout is missing.</summary>
    protected static T? Take<T>(string asset, Node parent) where T : hud_object_info
    {
        if (ObjectPoolManager.Instance().GetObjectSync(Bundle, asset, true) is not { } node) return null;
        node.SetParent(parent, false);
        node.Reset();
        node.Active = true;
        var sign = node.Get<T>()!;
        sign.open = true;
        return sign;
    }

    /// <summary>Unfolds over an object. A tap on it is a tap on that.</summary>
    protected void HangOver(BaseGameObject target)
    {
        EventListener.Get(Node).onClick = _ => target.OnClick();
        UpdatePosition(target.Data);
        Node.Scale = new(1, 0);
        Unfold();
    }

    /// <summary>Unfolds from the object upwards.</summary>
    protected void Unfold(float scale = 1)
    {
        Tween.Kill(Node);
        Node.Scale = new(scale, Node.Scale.Y);
        Tween.ScaleY(Node, scale, OpenSeconds);
    }

    /// <summary>Folds up before it goes.</summary>
    protected void Fold()
    {
        if (!open) return;
        open = false;
        Tween.Kill(Node);
        Tween.ScaleY(Node, 0, OpenSeconds).OnDone(GiveBack);
    }

    /// <summary>Goes at once.</summary>
    protected void Drop()
    {
        if (!open) return;
        open = false;
        GiveBack();
    }

    /// <summary>For what is there to be read, even if it covers what it hangs over.</summary>
    protected void StayBelowMenu()
    {
        float highest = GUIManager.Instance.canvasScaler.height / 2 - Room;
        if (Node.LocalPosition.Y > highest) Node.LocalPosition = Node.LocalPosition with { Y = highest };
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
