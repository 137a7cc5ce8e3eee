namespace QuayMeadow.ContentBuilder.Tests;

public sealed class TableContentTests
{
    [Fact]
    public void The_games_own_tables_and_texts_are_in_order()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "QuayMeadow.slnx")))
            root = root.Parent!;
        var mistakes = new List<string>();
        void Tell(string file, int line, string mistake) => mistakes.Add($"{file}:{line}: {mistake}");
        Dictionary<string, byte[]> Read(string folder) => Directory.GetFiles(Path.Combine(root.FullName, "content", folder))
            .ToDictionary(path => path, File.ReadAllBytes);

        var texts = TextBuilder.Build(Read("texts"), Tell);
        TableBuilder.Build(Read("tables"), texts.Keys, Tell);

        Assert.Empty(mistakes);
    }
}
