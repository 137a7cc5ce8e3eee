using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Short effects on the map: dust, chips, ripples.</summary>
public static class MapEffect
{
    /// <summary>Plays an effect that tells its end itself.</summary>
    /// <param name="bundle">where it lies</param>
    /// <param name="asset">its name</param>
    /// <param name="place">in the world</param>
    /// <param name="mirrored">as seen from the other side</param>
    public static void Play(string bundle, string asset, Vector3 place, bool mirrored = false) =>
        ObjectPoolManager.Instance().GetObject(bundle, asset, effect =>
        {
            if (effect == null) return;
            Start(effect, place);
            effect.InChildren<SpriteRenderer>()?.FlipX = mirrored;
            var back = effect.GetOrAdd<EffectRecycleHelper>();
            back.bundle_name = bundle;
            back.asset_name = asset;
        }, false);

    /// <summary>Plays an effect at once and takes it away after some seconds.</summary>
    /// <inheritdoc cref="Play(string, string, Vector3, bool)"/>
    public static void Play(string bundle, string asset, Vector3 place, float seconds)
    {
        if (ObjectPoolManager.Instance().GetObjectSync(bundle, asset, false) is not { } effect) return;
        Start(effect, place);
        TimerManager.Instance.DelayCallFunc(_ =>
        {
            if (effect.Alive()) ObjectPoolManager.Instance().ReturnObject(bundle, asset, effect, false);
        }, seconds);
    }

    // off and on: one that was used before begins anew
    private static void Start(Node effect, Vector3 place)
    {
        effect.Active = false;
        effect.Active = true;
        effect.Position = place;
    }
}
