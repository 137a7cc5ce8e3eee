/*
 * Prepares and builds the first scene of a start. Build points the hooks of tables and labels at
 * the managers, swaps the open bundles for fresh ones, and only then builds start.xml under the
 * root node. If that fails and the installed update proves damaged, the update is dropped and the
 * scene is built once more.
 */
namespace QuayMeadow.Game;

/// <summary>The scene that every start and restart begins with.</summary>
public static class StartScene
{
    /// <summary>The furthest scene that the game reaches without a player.</summary>
    public const string Furthest = Milestones.Island;

    /// <summary>
    /// Held between calls so that the next Build can close what the last one opened.
    /// </summary>
    private static readonly List<Bundle> bundles = [];

    /// <summary>Whether developers play, who have a console.</summary>
    public static bool ForDevelopers { get; set; }

    public static void Build()
    {
        ComponentTypes.AddHome(typeof(StartScene).Assembly, "QuayMeadow.Game");
        HouseTexts.Register();
        SettingManager.Instance.Begin();
        TableHost.ReadFile = FileManager.Instance.ReadAllBytes;
        TableHost.Language = static () => SettingManager.Instance.CurLanguage.ToString();
        TableHost.Text = UtilsFunc.I18n;
        TableHost.MakerOf = static item => TaskDataManager.Instance.GetOutputBuilding(item)?[0];
        TableHost.Loaded = static () =>
        {
            TaskDataManager.Instance.InitItemOutputMap();
            StoryDataManager.Instance.Init();
            CrossStorage.KEY = GlobalConfig.GetRow("cross_storage_key")?.value ?? "";
        };
        TableHost.LogError = static it => Logger.LogError(it);
        TableHost.CheckAsset = static (id, asset, table) => AssetBundles.AssetBundleManager.CheckLoadAsset(id, [.. asset], table);
        // the other texts may still be updated
        Label.Localise = static key => UtilsFunc.I18nLogin(key);
        // Takes the language as it is now, so TableHost.Language must be set before.
        Label.Language = TableHost.Language();

        foreach (var bundle in bundles) bundle.Close(true);
        bundles.Clear();
        foreach (var name in (ReadOnlySpan<string>)["layout", "ui", "login", "logo"])
            if (Bundle.Open(FileManager.Instance.GetBundleReadOnlyPath() + name) is { } bundle) bundles.Add(bundle);
        Node scene;
        // The filter below checks the files and undoes a damaged update before the second try. If
        // nothing was damaged it yields false, and the error goes on to the caller.
        try
        {
            scene = BuildNodes();
        }
        catch (Exception error) when (FileUpdateManager.DropDamagedUpdate())
        {
            Logger.LogError(error);
            scene = BuildNodes();
        }
        if (ForDevelopers) Assets.FindTemplate("csGMLayout")?.Build(scene.Find("UIRoot"));
    }

    private static Node BuildNodes() => new Template(FileManager.Instance.ReadAllText("start.xml"), "start.xml").Build(Node.Root);
}
