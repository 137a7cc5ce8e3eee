/*
 * Describes one row of the text file, needed only while TextRow decodes it: the base takes Key and
 * the column of the current language and keeps just that string. So config and GetRow give texts,
 * not rows of this class.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A text of the game in every language.</summary>
[ProtoContract]
public sealed class i18nConfig : TextRow<i18nConfig, i18nList>, ITranslated
{
    [ProtoMember(1)] public string id { get; set; } = "";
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

    /// <summary>
    /// When two rows share an id, the later text wins but stays at the place of the first.
    /// </summary>
    public override string Key => id;
}

[ProtoContract]
public sealed class i18nList : IRowList<i18nConfig>
{
    [ProtoMember(1)] public List<i18nConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(i18nList))]
partial class TableModel;
