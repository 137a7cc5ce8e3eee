/*
 * Defines single actions, which InteractiveConfig strings together by listing their ids in
 * interactive_que.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>An action: 1 music, 2 animation, 3 light, 4 scene effect.</summary>
[ProtoContract]
public sealed class InteractiveTypeConfig : TableRow<int, InteractiveTypeConfig, InteractiveTypeList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int type { get; set; }
    /// <summary>
    /// Plain strings, so a reader has to convert any number in them. The @ is needed because params
    /// is a C# keyword.
    /// </summary>
    [ProtoMember(3)] public List<string> @params { get; set; } = [];

    public override int Key => id;
}

[ProtoContract]
public sealed class InteractiveTypeList : IRowList<InteractiveTypeConfig>
{
    [ProtoMember(1)] public List<InteractiveTypeConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(InteractiveTypeList))]
partial class TableModel;
