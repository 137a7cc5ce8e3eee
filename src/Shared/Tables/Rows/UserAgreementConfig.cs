/*
 * Keeps the paragraphs of the agreement as whole rows under their number, in file order. TableRow
 * loads them at the first lookup and holds every language column, so the text is chosen only when
 * it is read. A change of language therefore shows at once without a reload, unlike in the tables
 * built on TextRow.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A paragraph of the user agreement.</summary>
[ProtoContract, TextKey("agreement.{0}")]
public sealed class UserAgreementConfig : TableRow<int, UserAgreementConfig, UserAgreementList>, ITranslated
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int type_id { get; set; }    // 1: title
    [ProtoMember(3)] public string en { get; set; } = "";
    [ProtoMember(4)] public string de { get; set; } = "";
    [ProtoMember(5)] public string es { get; set; } = "";
    [ProtoMember(6)] public string fr { get; set; } = "";
    [ProtoMember(7)] public string ja { get; set; } = "";
    [ProtoMember(8)] public string it { get; set; } = "";
    [ProtoMember(9)] public string ko { get; set; } = "";
    [ProtoMember(10)] public string pt { get; set; } = "";
    [ProtoMember(11)] public string ru { get; set; } = "";
    [ProtoMember(12)] public string zh { get; set; } = "";
    [ProtoMember(13)] public string zh_HK { get; set; } = "";
    [ProtoMember(14)] public string zh_TW { get; set; } = "";

    public override int Key => id;

    /// <summary>
    /// Asks the host for the language at each read; a name without a column of its own, such as
    /// "sv", gives the English text.
    /// </summary>
    public string value => this.In(TableHost.Language());
}

[ProtoContract]
public sealed class UserAgreementList : IRowList<UserAgreementConfig>
{
    [ProtoMember(1)] public List<UserAgreementConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(UserAgreementList))]
partial class TableModel;
