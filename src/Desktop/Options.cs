namespace QuayMeadow.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record Options
{
    public const string Help = """
        ./play [options]
          --screenshot FILE  go as far as the game gets by itself, save the picture there and end
          --data DIR         where settings and downloads are kept
          --size WxH         size of the window, 1280x720 without it
          --help             show this
        """;

    public string Content { get; private init; } = Path.Combine(AppContext.BaseDirectory, "content");
    public string Data { get; private init; } = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "QuayMeadow");
    public string? Screenshot { get; private init; }
    public int Width { get; private init; } = 1280;
    public int Height { get; private init; } = 720;
    public bool WantsHelp { get; private init; }

    /// <summary>Null, and the reason, when the words make no sense.</summary>
    public static Options? Parse(string[] words, out string problem)
    {
        var options = new Options();
        problem = "";
        for (int i = 0; i < words.Length; i++)
        {
            if (words[i] is "--help" or "-h") return options with { WantsHelp = true };
            string? value = i + 1 < words.Length ? words[i + 1] : null;
            var next = (words[i], value) switch
            {
                ("--content", not null) => options with { Content = value },
                ("--data", not null) => options with { Data = value },
                ("--screenshot", not null) => options with { Screenshot = value },
                ("--size", not null) => options.WithSize(value),
                _ => null,
            };
            if (next == null)
            {
                problem = value == null ? $"{words[i]} is unknown or needs a value" : $"{words[i]} {value} is unknown";
                return null;
            }
            options = next;
            i++;
        }
        return options;
    }

    private Options? WithSize(string text) =>
        text.Split('x') is [var width, var height] && int.TryParse(width, out int w) && int.TryParse(height, out int h) && w > 0 && h > 0
            ? this with { Width = w, Height = h } : null;
}
