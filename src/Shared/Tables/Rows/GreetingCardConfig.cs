using System.Globalization;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A design of greeting cards: for each line of the card the sentences to choose from.</summary>
[ProtoContract]
public sealed class GreetingCardConfig : TableRow<int, GreetingCardConfig, GreetingCardList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public string note { get; set; } = "";
    [ProtoMember(3), Asset] public List<string> img_bg { get; set; } = [];
    [ProtoMember(4), Asset] public List<string> img_corner1 { get; set; } = [];
    [ProtoMember(5), Asset] public List<string> img_corner2 { get; set; } = [];
    [ProtoMember(6), Asset] public List<string> img_cover { get; set; } = [];
    [ProtoMember(7), TextKey("greetingcard.title.{0}")] public string title { get; set; } = "";
    [ProtoMember(8), TextKey] public List<string> text_01 { get; set; } = [];
    [ProtoMember(9), TextKey] public List<string> text_02 { get; set; } = [];
    [ProtoMember(10), TextKey] public List<string> text_03 { get; set; } = [];
    [ProtoMember(11), TextKey] public List<string> text_04 { get; set; } = [];
    [ProtoMember(12), TextKey] public List<string> appellation { get; set; } = [];
    [ProtoMember(13), TextKey] public List<string> sender { get; set; } = [];
    [ProtoMember(14)] public List<sub_icon_list> icon_list { get; set; } = [];

    public override int Key => id;

    /// <summary>A card has as many lines; the first is always there.</summary>
    public int LineCount => text_04.Count > 0 ? 4 : text_03.Count > 0 ? 3 : text_02.Count > 0 ? 2 : 1;

    /// <summary>What one can choose from: greeting, four lines, sender.</summary>
    public List<string>[] Choices => [appellation, text_01, text_02, text_03, text_04, sender];

    /// <summary>Reads what was chosen for a card, which somebody else may have written: a number for each of the <see cref="Choices"/> and the picture.</summary>
    /// <returns>null when this design does not have it</returns>
    public int[]? Read(string content)
    {
        int[] chosen = [.. content.Split('|').Select(static it => int.TryParse(it, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : int.MaxValue)];
        int[] most = [.. Choices.Select(static it => it.Count), icon_list.Count];
        if (chosen.Length != most.Length) return null;
        for (int part = 0; part < most.Length; part++)
        {
            bool is_line = part is > 0 and < 5, is_empty = is_line && chosen[part] == -1;
            if (!is_empty && (chosen[part] < 0 || chosen[part] >= most[part])) return null;
        }
        return chosen;
    }

    [ProtoContract]
    public sealed class sub_icon_list
    {
        [ProtoMember(1)] public string bundle_name { get; set; } = "";
        [ProtoMember(2)] public string asset_name { get; set; } = "";
    }
}

[ProtoContract]
public sealed class GreetingCardList : IRowList<GreetingCardConfig>
{
    [ProtoMember(1)] public List<GreetingCardConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(GreetingCardList))]
partial class TableModel;
