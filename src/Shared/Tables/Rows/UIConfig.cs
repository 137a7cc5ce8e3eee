using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A view that needs more than the bundle "layout", or opens at a level.</summary>
[ProtoContract]
public sealed class UIConfig : TableRow<string, UIConfig, UIList>
{
    [ProtoMember(1), View] public string name { get; set; } = "";
    [ProtoMember(2), Bundle] public string bundle_name { get; set; } = "";
    [ProtoMember(3)] public int open_lv { get; set; }    // the map download fetches its bundles three levels earlier
    [ProtoMember(4), Bundle] public List<string> depend_bundle { get; set; } = [];

    public override string Key => name;
}

[ProtoContract]
public sealed class UIList : IRowList<UIConfig>
{
    [ProtoMember(1)] public List<UIConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(UIList))]
partial class TableModel;
