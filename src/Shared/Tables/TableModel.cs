using ProtoBuf;
using ProtoBuf.Meta;

namespace QuayMeadow.Shared;

/// <summary>Reads and writes table files with code made by the compiler. Each table registers its list here, below its row class.</summary>
[ProtoModel]
public sealed partial class TableModel : TypeModel
{
    private static readonly TableModel instance = new();

    public static TList Read<TList>(byte[] file) => instance.Deserialize<TList>((ReadOnlyMemory<byte>)file);

    public static void Write(Stream file, object list) => instance.Serialize(file, list);
}
