using System.Collections;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>Remembers which picture its widget shows, fetches a new one only when it is another, and lets the last request win.</summary>
public abstract class PictureHelper<T> : Component where T : Drawable
{
    protected string? bundle_name, asset_name;
    private T? cached;

    /// <summary>Null once it is destroyed.</summary>
    protected T? Widget => Destroyed ? null : cached ??= Node.Get<T>();

    /// <param name="bundle">in any letter case</param>
    /// <param name="asset">the picture</param>
    /// <param name="callback">called when it is shown, or cannot be</param>
    /// <param name="clear">take the old picture away at once, instead of when the new one is there</param>
    protected void Request(string bundle, string asset, Action? callback, bool clear)
    {
        bundle = bundle.ToLowerInvariant();
        if (bundle_name == bundle && asset_name == asset)
        {
            callback?.Invoke();
            return;
        }
        bundle_name = bundle;
        asset_name = asset;
        if (clear && Widget is { } widget) Empty(widget);
        if (AssetBundleManager.Fetch(bundle) is { } download) CoroutineManager.instance!.StartRoutine(ShowAfter(download, callback));
        else Show(callback);
    }

    protected void Clear()
    {
        if (Widget is { } widget) Empty(widget);
        bundle_name = asset_name = null;
    }

    protected abstract void Empty(T widget);

    /// <summary>Shows the picture that is wanted now.</summary>
    /// <returns>whether to call back</returns>
    protected abstract bool Show(T? widget);

    private void Show(Action? callback)
    {
        if (bundle_name == null || Show(Widget)) callback?.Invoke();
    }

    private IEnumerator ShowAfter(IEnumerator download, Action? callback)
    {
        yield return download;
        Show(callback);
    }
}
