namespace QuayMeadow.Game;

/// <summary>The scene that every start and restart begins with.</summary>
public static class StartScene
{
    /// <summary>The furthest scene that the game reaches without a player.</summary>
    public const string Furthest = Milestones.Window;

    public static void Build()
    {
        ComponentTypes.AddHome(typeof(StartScene).Assembly, "QuayMeadow.Game");
        HouseTexts.Register();
        var root = new Template(FileManager.Instance.ReadAllText("start.xml"), "start.xml").Build(Node.Root);
        foreach (var name in (ReadOnlySpan<string>)["layout", "login", "logo"]) Bundle.Open(FileManager.Instance.GetBundleReadOnlyPath() + name);
        Assets.FindTemplate("LoginScene")?.Build(root.Find("UIRoot"));
    }
}
