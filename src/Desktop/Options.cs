using QuayMeadow.Game;

namespace QuayMeadow.Desktop;

/// <summary>What the command line asks for: scripts/options.txt explains it.</summary>
internal sealed record Options
{
    private const string Program = "QuayMeadow";
    private const int LargestWindow = 8192;

    public string Content { get; private init; } = Path.Combine(AppContext.BaseDirectory, "content");
    public string Data { get; private init; } = "";

    /// <summary>Where the client keeps what it has from a server. Others have versions and tickets of their own, which must not reach this one's.</summary>
    public string ServerData => Server is { } other ? ServerFolder.Of(Data, other, ServerKey) : Data;

    /// <summary>With that server's key, where it would be without.</summary>
    public string? KeylessData => Server is { } other && ServerKey != "" ? ServerFolder.Of(Data, other, "") : null;

    public string? Screenshot { get; private init; }
    public string? Show { get; private init; }
    public Uri? Server { get; private init; }
    public int GamePort { get; private init; } = 59501;
    public int ChatPort { get; private init; } = 8080;
    public string ServerKey { get; private init; } = "";
    public int Width { get; private init; } = 1280;
    public int Height { get; private init; } = 720;
    public bool Developer { get; private init; }

    /// <summary>Whether the game gets along without a player, as far as it can.</summary>
    public bool IsUnattended => Screenshot != null || Show != null;

    /// <summary>A look at the game changes no farm: it is a new player's, with whom nobody plays on.</summary>
    public bool ForgetsData { get; private init; }

    /// <summary>Where versions that did not make the user's folder have kept everything.</summary>
    public string? FormerData { get; private init; }

    /// <summary>Null, and the reason, when the words make no sense.</summary>
    public static Options? Parse(string[] words, out string problem)
    {
        var options = new Options();
        problem = "";
        for (int i = 0; i < words.Length; i++)
        {
            if (words[i] == "--developer")
            {
                options = options with { Developer = true };
                continue;
            }
            string? value = i + 1 < words.Length ? words[i + 1] : null;
            var next = (words[i], value) switch
            {
                ("--content", not null) => options with { Content = value },
                ("--data", not null) => options with { Data = value },
                ("--screenshot", not null) => options with { Screenshot = value },
                ("--show", not null) => options with { Show = value },
                ("--size", not null) => options.WithSize(value),
                ("--server", not null) => options.WithServer(value),
                ("--ports", not null) => options.WithPorts(value),
                ("--key", not null) => options with { ServerKey = value },
                _ => null,
            };
            if (next == null)
            {
                problem = value == null ? $"{words[i]} is unknown or needs a value" : $"{words[i]} {value} makes no sense";
                return null;
            }
            options = next;
            i++;
        }
        return options.Show != null || options is { Screenshot: not null, Data: "" }
            ? options with { Data = Path.Combine(Path.GetTempPath(), $"{Program}-{Environment.ProcessId}"), ForgetsData = true }
            : options.Data != "" ? options
            : options with { Data = HomeFolder.Of(Program), FormerData = Path.GetFullPath(Program) };
    }

    private Options? WithSize(string text) =>
        Pair(text, 'x') is var (width, height) && Math.Max(width, height) <= LargestWindow ? this with { Width = width, Height = height } : null;

    private Options? WithPorts(string text) => Pair(text, ',') is var (game, chat) ? this with { GamePort = game, ChatPort = chat } : null;

    private Options? WithServer(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var server) && server.Scheme is "http" or "https" ? this with { Server = server } : null;

    private static (int, int)? Pair(string text, char between) =>
        text.Split(between) is [var left, var right] && int.TryParse(left, out int l) && int.TryParse(right, out int r) && l > 0 && r > 0 ? (l, r) : null;
}
