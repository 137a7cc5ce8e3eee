namespace QuayMeadow.Game;

/// <summary>The parts of a greeting card, in the order in which a card is kept. After them comes the name.</summary>
public enum GreetingCardContentType { Appellation, Text_01, Text_02, Text_03, Text_04, Sender, Icon, Username }

/// <summary>A greeting card that is being written.</summary>
public sealed class GreetingCardTemp(GreetingCardConfig design, string player_name)
{
    private const int None = -1;

    private readonly int[] chosen = [.. Enumerable.Repeat(None, (int)GreetingCardContentType.Username)];

    public string player_name = player_name;

    /// <summary>What was chosen for a part; -1 for nothing yet.</summary>
    public int this[GreetingCardContentType part]
    {
        get => chosen[(int)part];
        set => chosen[(int)part] = value;
    }

    /// <summary>As the server keeps it.</summary>
    public string Content => string.Join('|', chosen);

    /// <summary>What the player has yet to choose, from the top of the card to its end.</summary>
    public GreetingCardContentType? NextMissing =>
        NextText ?? (string.IsNullOrWhiteSpace(player_name) ? GreetingCardContentType.Username : this[GreetingCardContentType.Icon] == None ? GreetingCardContentType.Icon : null);

    /// <summary>The same among what is chosen from a list of sentences.</summary>
    public GreetingCardContentType? NextText =>
        this[GreetingCardContentType.Appellation] == None ? GreetingCardContentType.Appellation
        : NextLine ?? (this[GreetingCardContentType.Sender] == None ? GreetingCardContentType.Sender : null);

    /// <summary>The same among the lines.</summary>
    public GreetingCardContentType? NextLine
    {
        get
        {
            for (var line = GreetingCardContentType.Text_01; (int)line <= design.LineCount; line++)
                if (this[line] == None) return line;
            return null;
        }
    }
}
