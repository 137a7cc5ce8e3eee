/*
 * Gives these texts a table of their own, read from "GDS/i18nLogin.dat". TextRow is generic, so
 * its static table and remembered language exist once for each row class: Init and Clear here
 * leave i18nConfig alone, while Table.ClearAll empties both.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A text that is needed before the update and the other tables are there.</summary>
[ProtoContract]
public sealed class i18nLoginConfig : TextRow<i18nLoginConfig, i18nLoginList>, ITranslated
{
    /// <summary>
    /// The file knows columns by their number and not by their name, so a changed number would read
    /// another column's text.
    /// </summary>
    [ProtoMember(1)] public string key { get; set; } = "";
    [ProtoMember(2)] public string en { get; set; } = "";
    [ProtoMember(3)] public string de { get; set; } = "";
    [ProtoMember(4)] public string es { get; set; } = "";
    [ProtoMember(5)] public string fr { get; set; } = "";
    [ProtoMember(6)] public string ja { get; set; } = "";
    [ProtoMember(7)] public string it { get; set; } = "";
    [ProtoMember(8)] public string ko { get; set; } = "";
    [ProtoMember(9)] public string pt { get; set; } = "";
    [ProtoMember(10)] public string ru { get; set; } = "";
    [ProtoMember(11)] public string zh { get; set; } = "";
    [ProtoMember(12)] public string zh_HK { get; set; } = "";
    [ProtoMember(13)] public string zh_TW { get; set; } = "";

    public override string Key => key;
}

[ProtoContract]
public sealed class i18nLoginList : IRowList<i18nLoginConfig>
{
    [ProtoMember(1)] public List<i18nLoginConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(i18nLoginList))]
partial class TableModel;
