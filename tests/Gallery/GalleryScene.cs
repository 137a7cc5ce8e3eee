/*
 * Sets up the parts of the game that windows rely on, builds the gallery with the island behind
 * it, and opens a page. The order matters: component types, file access and bundles have to be
 * ready before the first layout is built, and the view has to exist before Open is called on it.
 * With a screenshot wanted, a routine saves the screen and quits the host.
 */
using System.Collections;
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Game.AssetBundles;
using QuayMeadow.Shared;

namespace QuayMeadow.Gallery;

/// <summary>Starts as much of the game as windows need, without account and server.</summary>
internal static class GalleryScene
{
    public static void Build(int page, string? screenshot)
    {
        ComponentTypes.AddHome(typeof(GUIManager).Assembly, "QuayMeadow.Game");
        ComponentTypes.AddHome(typeof(GalleryScene).Assembly, "QuayMeadow.Gallery");
        ComponentTypes.AddHome(typeof(GalleryScene).Assembly, "QuayMeadow.Gallery.Test");
        HouseTexts.Register();
        TableHost.ReadFile = FileManager.Instance.ReadAllBytes;
        Label.Localise = static key => UtilsFunc.I18n(key);
        AssetBundleManager.Initialize();
        AssetBundleManager.LoadAssetBundle("layout");
        MaterialManager.Instance.Init();
        var root = Pages.Load("Gallery").Build(Node.Root);
        // Run by hand, and only as far as its first yield.
        CoroutineManager.InitCoroutineManager().MoveNext();
        GUIManager.Instance.Init();
        Island.Build();
        var gallery = root.Find("UIRoot/gallery")!.Get<GalleryView>()!;
        gallery.Open(page);
        if (screenshot != null) gallery.StartRoutine(Save(screenshot));
    }

    private static IEnumerator Save(string file)
    {
        yield return Wait.Seconds(2);    // what moves is on its way then
        yield return Wait.EndOfFrame;
        // Without a picture no file is written, but the gallery still quits; the program then
        // finds no file and reports failure by its exit code.
        if (Capture.Screen() is { } picture) File.WriteAllBytes(file, picture.ToPng());
        Host.Quit();
    }
}
