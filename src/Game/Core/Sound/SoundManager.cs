/*
 * Plays sounds through audio sources on one node that outlives scene changes. PlayAudio gets the
 * clip from Take, which loads it or finds it in a cache with use counts, then sets up a source.
 * Each effect has a source of its own that Release removes after the clip's length, while music
 * shares a single lasting one. Init should run before names are read from audio_assets_config,
 * which are empty until then.
 */
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>Plays effects, any number at once, and one piece of music: <c>PlayEffect(SoundManager.audio_assets_config.claim_item)</c>.</summary>
public sealed class SoundManager : Component
{
    /// <summary>The volume of what the player has switched on.</summary>
    public const float On = 0.8f;

    private static SoundManager? _instance;

    /// <summary>
    /// Clips by asset name. Each effect in effect_sources holds one count on its entry, so Release
    /// can index it without a check.
    /// </summary>
    private readonly Dictionary<string, AudioAsset> audio_asset_cache = [];
    private readonly HashSet<PlayingAudioSource> effect_sources = [];
    private PlayingAudioSource? bg_source;

    public static AudioAssetsConfig audio_assets_config { get; private set; } = new();

    /// <summary>Of the effects that start from now on.</summary>
    public float audio_effect_vol { get; set; } = On;
    public float audio_bg_vol { get; set; } = On;

    public static SoundManager Instance()
    {
        // Makes a new manager when the old one's node has been destroyed, not just on first use.
        if (_instance.Alive()) return _instance;
        var node = new Node("SoundManager", Node.Root);
        Host.KeepOnLoad(node);
        return _instance = node.Add<SoundManager>();
    }

    public void Init()
    {
        // Switched off means volume 0, not skipped: sounds still run silently and can be made
        // audible midway. Music that is already playing keeps its volume until SetBGMVolume.
        audio_effect_vol = SettingManager.Instance.IsSoundEffectOn ? On : 0;
        audio_bg_vol = SettingManager.Instance.IsSoundBGMOn ? On : 0;
        audio_assets_config = AssetBundleManager.LoadAssetSync<AudioAssetsConfig>("config", "AudioAssetsConfig") ?? new();
    }

    /// <summary>A sound that does not exist is silence.</summary>
    public void PlayEffect(string asset_name) => PlayAudio(asset_name, false);

    /// <summary>Plays over and over, in place of the music before.</summary>
    public void PlayBGM(string asset_name) => PlayAudio(asset_name, true);

    /// <summary>
    /// The source stays for the next PlayBGM; without one this does nothing.
    /// </summary>
    public void StopBGM() => bg_source?.source.Stop();

    public void SetAllEffectVolume(float volume)
    {
        // Reaches the effects already playing; the property alone would affect only later ones.
        foreach (var playing in effect_sources) playing.source.Volume = volume;
        audio_effect_vol = volume;
    }

    public void SetBGMVolume(float volume)
    {
        if (bg_source != null) bg_source.source.Volume = volume;
        audio_bg_vol = volume;
    }

    // desktops do not vibrate: places for patches
    public void VibrateOnceLight() { }
    public void VibrateOnceMedium() { }
    public void VibrateOnceHeavy() { }
    public void VibrateOnceError() { }
    public void VibrateOnceSuccess() { }
    public void VibrateOnceWarning() { }
    public void VibrateOnceSelection() { }

    /// <summary>Sound goes on through a restart.</summary>
    public void Destroy() { }

    private void PlayAudio(string asset_name, bool is_loop)
    {
        // Leaves before any source is touched, so asking for music that does not exist lets the
        // current piece play on.
        if (Take(asset_name) is not { } clip) return;
        // The music source is made once and given a new clip each time. Music never goes through
        // Release, so its clips stay cached.
        var source = is_loop ? (bg_source ??= new(Node.Add<AudioSource>(), asset_name)).source : StartEffect(asset_name, clip);
        source.Clip = clip;
        source.Loop = is_loop;
        source.Volume = is_loop ? audio_bg_vol : audio_effect_vol;
        source.Play();
    }

    private AudioSource StartEffect(string asset_name, AudioClip clip)
    {
        var playing = new PlayingAudioSource(Node.Add<AudioSource>(), asset_name);
        effect_sources.Add(playing);
        // Frees the source by time, counted from the start, and not by asking whether it still
        // plays.
        After(clip.Length, () => Release(playing));
        return playing.source;
    }

    private void Release(PlayingAudioSource playing)
    {
        effect_sources.Remove(playing);
        playing.source.Remove();
        // With the same effect playing twice the count is 2; the first to end leaves 1 and the
        // clip stays, the second leaves 0 and drops it from the cache.
        if (--audio_asset_cache[playing.asset_name].ref_count == 0) audio_asset_cache.Remove(playing.asset_name);
    }

    /// <summary>Null when there is no such sound.</summary>
    private AudioClip? Take(string asset_name)
    {
        if (string.IsNullOrEmpty(asset_name)) return null;
        if (!audio_asset_cache.TryGetValue(asset_name, out var asset))
        {
            if (AssetBundleManager.LoadAssetSync<AudioClip>("sound", asset_name) is not { } clip) return null;
            audio_asset_cache[asset_name] = asset = new(clip);
        }
        // Raised on every successful call, cached or newly loaded; a new entry starts at 0 and so
        // leaves here with 1.
        asset.ref_count++;
        return asset.clip;
    }

    private sealed class AudioAsset(AudioClip clip)
    {
        public readonly AudioClip clip = clip;
        public int ref_count;
    }

    private sealed record PlayingAudioSource(AudioSource source, string asset_name);
}
