using ProtoBuf;
using ProtoBuf.Meta;

namespace Player;

/// <summary>
/// Reads and writes every message of the server protocol; its code is generated when the project is built.
/// Each file of messages adds its own with <c>[ProtoSerializable]</c>.
/// </summary>
[ProtoModel]
public partial class MessageModel : TypeModel
{
    public static byte[] ToBytes(object message)
    {
        var bytes = new MemoryStream();
        Instance.Serialize(bytes, message);
        return bytes.ToArray();
    }
}
