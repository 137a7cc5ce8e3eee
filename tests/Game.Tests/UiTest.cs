/*
 * Sets up the view manager in a headless scene for the tests that derive from it. The constructor
 * packs the layouts into zipped bundles in a temporary folder, starts the scene, and then brings
 * up coroutines, asset bundles and the view manager in that order, as each needs the one before.
 * Much of this state is static, so Dispose takes it down again and resets the hooks before the
 * next test.
 */
using System.IO.Compression;
using QuayMeadow.ContentBuilder;
using QuayMeadow.Engine;
using QuayMeadow.Game.AssetBundles;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The view manager over the game's own layouts, without their pictures, and over those that a test adds.</summary>
public abstract class UiTest : IDisposable
{
    internal const string Scene = """
        <layout name="start">
          <camera name="Main Camera"/>
          <camera name="UICamera" ui="true"/>
          <node name="UIRoot" at="stretch"><CanvasScalerEx/><Canvas order="0"/></node>
        </layout>
        """;

    private readonly string root = Directory.CreateTempSubdirectory("ui").FullName;

    /// <param name="layouts">in place of the game's own of the same name</param>
    protected UiTest(params string[] layouts)
    {
        // empty tables: every text shows its key
        TableHost.ReadFile = _ => [];
        // Must precede the first Write, which asks the file manager for the bundle folder.
        FileManager.Use(root, root + "/data");
        var own = Directory.GetFiles(Checkout.Root + "/content/layouts", "*.xml", SearchOption.AllDirectories).Select(File.ReadAllText);
        // The test's layouts come after the game's own, so where both have a BagView, taking the
        // last of a name picks the test's text.
        var templates = own.Concat(layouts).Select(text => (Text: text, Template: new Template(text, "test")));
        foreach (var bundle in templates.GroupBy(it => it.Template.Bundle ?? "layout"))
            Write(bundle.Key, bundle.GroupBy(it => it.Template.Name).ToDictionary(it => "template/" + it.Key, it => it.Last().Text));
        Write("assets", new() { ["manifest/AssetBundleManifest"] = "ui\nlayout ui\n" });

        ComponentTypes.AddHome(typeof(GUIManager).Assembly, "QuayMeadow.Game");
        // Without the second home, a layout could not name component classes of the tests, such as
        // TestView.
        ComponentTypes.AddHome(typeof(UiTest).Assembly, "QuayMeadow.Game.Tests");
        HouseTexts.Register();
        Headless.Start(static () => new Template(Scene, "start").Build(Node.Root), 1920, 1080);
        Label.Localise = static key => UtilsFunc.I18n(key);
        // The clock both ticks the timers and hosts the routine that creates the coroutine
        // manager, which has to be alive before the bundles are initialised.
        Node.Root.Add<Clock>().StartRoutine(CoroutineManager.InitCoroutineManager());
        Headless.Until(static () => CoroutineManager.instance.Alive());
        AssetBundleManager.Initialize();
        Gui.Init();
    }

    protected static GUIManager Gui => GUIManager.Instance;

    public virtual void Dispose()
    {
        Gui.Destroy();
        Gui.UnRegisterLayoutData();
        ObjectPoolManager.Destory();
        AssetBundleManager.DestroyAssetBundleManager();
        CoroutineManager.DestroyCoroutineManager();
        Session.TearDown();
        EventManager.Instance.Destroy();
        TimerManager.Instance.Destroy();
        TableHost.ReadFile = _ => null;
        Label.Localise = static key => key;
        // An empty scene replaces the old one, so no node of this test is left for the next.
        Headless.Start(static () => { });
        Directory.Delete(root, true);
        GC.SuppressFinalize(this);
    }

    private static void Write(string bundle, Dictionary<string, string> files)
    {
        string folder = FileManager.Instance.GetBundleReadOnlyPath();
        Directory.CreateDirectory(folder);
        // Create mode fails if the file exists, so a bundle has to be written in one call with all
        // its files.
        using var zip = ZipFile.Open(folder + bundle, ZipArchiveMode.Create);
        foreach (var (name, text) in files)
        {
            // Closed at the end of each round, because an archive in create mode allows only one
            // open entry at a time.
            using var entry = new StreamWriter(zip.CreateEntry(name).Open());
            entry.Write(text);
        }
    }

    /// <summary>Stands in for the main loop.</summary>
    private sealed class Clock : Component
    {
        protected override void OnUpdate() => TimerManager.Instance.Tick(Time.Delta);
    }
}
