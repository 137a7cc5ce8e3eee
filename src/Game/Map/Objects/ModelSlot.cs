namespace QuayMeadow.Game;

/// <summary>A place in the model of something on the map where another model stands, such as a crop on its field.</summary>
/// <param name="owner">what it belongs to; the other model is drawn as the rest of it is</param>
/// <param name="findPlace">looks for the place in the owner's model, which changes</param>
internal sealed class ModelSlot(BaseGameObject owner, Func<Node?> findPlace)
{
    private const float ShootSeconds = 0.35f, Shoot = 0.4f;

    private Node? place, model;

    /// <summary>The model that is wanted; it may still be on its way.</summary>
    private string bundle = "", asset = "";

    // where the one that stands there goes back to
    private (string Bundle, string Asset) pool;

    /// <summary>Null as long as the owner's model has none.</summary>
    public Node? Place => place ??= findPlace();

    /// <summary>Shows a model; without names none.</summary>
    public void Show(string bundle, string asset)
    {
        if (bundle == this.bundle && asset == this.asset || Place == null && bundle != "") return;
        this.bundle = bundle;
        this.asset = asset;
        if (bundle != "" && asset != "") Load(bundle, asset);
        else GiveBack();
    }

    public void OnModelChanged()
    {
        place = null;
        if (model.Alive() && Place is { } there) Stand(model, there);
    }

    // PERF: apart from its caller, which runs in every frame and must not build the closure
    private void Load(string bundle, string asset) => ObjectPoolManager.Instance().GetObject(bundle, asset, loaded =>
    {
        if (loaded == null) return;
        if (owner.Destroyed || bundle != this.bundle || asset != this.asset || Place is not { } there)
        {
            ObjectPoolManager.Instance().ReturnObject(bundle, asset, loaded, false);
            return;
        }
        GiveBack();
        model = loaded;
        pool = (bundle, asset);
        Stand(loaded, there);
        loaded.Scale = new(1, Shoot);
        Tween.ScaleY(loaded, 1, ShootSeconds).Ease(Ease.OutBack);
    }, false);

    private void Stand(Node shown, Node there)
    {
        shown.SetLayer(MapLayer.MapUnit);
        shown.SetParent(there, false);
        shown.LocalPosition = default;
        shown.Active = true;
        owner.MatchLooks();
    }

    private void GiveBack()
    {
        if (!model.Alive()) return;
        Tween.Kill(model);
        model.Scale = new(1);
        ObjectPoolManager.Instance().ReturnObject(pool.Bundle, pool.Asset, model, false);
        model = null;
    }
}
