using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>An object that is taken from the pool for one flight.</summary>
internal sealed class FlyingIcon(string bundle, string asset, Node node)
{
    private const float LongestFlight = 1.6f;

    private static ObjectPoolManager Pool => ObjectPoolManager.Instance();

    public Node Node => node;
    public RawImage Image => field ??= node.Get<RawImage>()!;

    /// <summary>Gives the object as soon as it is there. What flies before the windows does not cross one that has opened by itself.</summary>
    /// <param name="bundle">where its template lies</param>
    /// <param name="asset">the template</param>
    /// <param name="panel">the object flies below it</param>
    /// <param name="fly">starts the flight, and gives the object back at its end</param>
    /// <param name="lost">called instead when it cannot be made</param>
    public static void Take(string bundle, string asset, Node panel, Action<FlyingIcon> fly, Action? lost = null)
    {
        if (panel != GUIManager.Instance.HUDController.FrontPanel) Start();
        else InTurn.Instance.Give(() =>
        {
            InTurn.Instance.LetSee(LongestFlight);
            Start();
        });

        void Start() => Pool.GetObject(bundle, asset, node =>
        {
            if (node == null) lost?.Invoke();
            else fly(new FlyingIcon(bundle, asset, node).PutInto(panel));
        }, true);
    }

    /// <summary>The same for a template in a bundle of its name.</summary>
    public static void Take(string asset, Node panel, Action<FlyingIcon> fly, Action? lost = null) =>
        Take(asset.ToLowerInvariant(), asset, panel, fly, lost);

    /// <summary>Calls back when the picture is there; also when it cannot be found, and the icon flies unseen.</summary>
    public void Show(string[] picture, Action? callback = null)
    {
        Image.SetTexture();
        if (picture is [var from, var name, ..]) Image.SetTexture(from, name, callback, true);
        else callback?.Invoke();
    }

    /// <summary>The last stretch, to a point of the world.</summary>
    /// <param name="way">what it has done before</param>
    /// <param name="to">the point</param>
    /// <param name="start">seconds from the beginning of the way</param>
    /// <param name="seconds">how long it takes</param>
    /// <param name="land">called there</param>
    public void FlyHome(Sequence way, Vector3 to, float start, float seconds, Action land)
    {
        const float shrink = 0.1f;
        float near = start + seconds - shrink;
        way.Insert(start, Tween.MoveY(node, to.Y, seconds).Ease(Ease.InExpo))
            .Insert(near, Tween.Scale(node, 0.5f, shrink).Ease(Ease.Linear))
            .Insert(near, Tween.Fade(Image, 0.5f, shrink).Ease(Ease.Linear))
            // the last step: from then on the object belongs to the next flight
            .Insert(start, Tween.MoveX(node, to.X, seconds).Ease(Ease.InQuart).OnDone(() =>
            {
                GiveBack();
                land();
            }));
    }

    public void GiveBack() => Pool.ReturnObject(bundle, asset, node, true);

    private FlyingIcon PutInto(Node panel)
    {
        Tween.Kill(node);
        node.SetParent(panel, false);
        node.LocalPosition = default;
        node.Scale = Vector2.One;
        return this;
    }
}
