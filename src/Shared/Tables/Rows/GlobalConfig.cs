using System.Globalization;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A constant that belongs to no table. The parts of a list are joined by "|".</summary>
[ProtoContract]
public sealed class GlobalConfig : TableRow<string, GlobalConfig, GlobalList>
{
    [ProtoMember(1)] public string id { get; set; } = "";
    [ProtoMember(2)] public string value { get; set; } = "";

    public override string Key => id;

    /// <summary>A whole number; 0 when there is none under this key.</summary>
    public static int Number(string key) => Number(GetRow(key));

    public static int Number(GlobalConfig? row) => Number(row, missing: 0);

    /// <param name="missing">what it is when there is none</param>
    public static int Number(GlobalConfig? row, int missing) => int.TryParse(row?.value, CultureInfo.InvariantCulture, out int number) ? number : missing;

    /// <summary>A list of whole numbers; none when there is nothing under this key.</summary>
    public static int[] Numbers(GlobalConfig? row) => row == null ? [] : [.. row.value.Split('|').Select(static it => int.Parse(it, CultureInfo.InvariantCulture))];
}

[ProtoContract]
public sealed class GlobalList : IRowList<GlobalConfig>
{
    [ProtoMember(1)] public List<GlobalConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(GlobalList))]
partial class TableModel;
