namespace QuayMeadow.Game;

/// <summary>An effect of the map that goes back to its pool by itself: its clip or particles call <see cref="OnPlayEnd"/>.</summary>
public sealed class EffectRecycleHelper : Component
{
    /// <summary>Where it was taken from; set by who takes it.</summary>
    [Unbound] public string bundle_name = "", asset_name = "";

    public void OnPlayEnd() => ObjectPoolManager.Instance().ReturnObject(bundle_name, asset_name, Node, false);
}
