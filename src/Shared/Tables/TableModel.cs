using ProtoBuf;
using ProtoBuf.Meta;

namespace QuayMeadow.Shared;

/// <summary>Reads and writes table files with code made by the compiler. Each table registers its list here, below its row class.</summary>
[ProtoModel]
public sealed partial class TableModel : TypeModel
{
    public static TList Read<TList>(byte[] file) => Instance.Deserialize<TList>((ReadOnlyMemory<byte>)file);

    public static byte[] Write(object list)
    {
        var file = new MemoryStream();
        Instance.Serialize(file, list);
        return file.ToArray();
    }
}
