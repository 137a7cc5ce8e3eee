/*
 * Turns a flat dictionary into length-prefixed bytes and back, keeping no state between calls.
 * Write stores strings as text and converts other values to Int64. Read also accepts Int32 but
 * widens it, so a number comes back as long whatever integer type went in.
 */
using System.Text;

namespace QuayMeadow.Game;

/// <summary>The part of the BSON format that a flat document of texts and whole numbers needs.</summary>
internal static class Bson
{
    private const byte Text = 0x02, Int32 = 0x10, Int64 = 0x12, End = 0;

    public static byte[] Write(IReadOnlyDictionary<string, object> document)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(0);    // the length, when it is known
        foreach (var (key, value) in document)
        {
            writer.Write(value is string ? Text : Int64);
            // Written as raw bytes, because BinaryWriter would put its own length before a string;
            // ReadKey stops at the zero.
            writer.Write(Encoding.UTF8.GetBytes(key + '\0'));
            if (value is string text)
            {
                byte[] bytes = Encoding.UTF8.GetBytes(text + '\0');
                // Counts UTF-8 bytes, not characters, and includes the closing zero: "abc" gives
                // 4.
                writer.Write(bytes.Length);
                writer.Write(bytes);
            }
            else writer.Write(Convert.ToInt64(value));
        }
        writer.Write(End);
        // Goes back over the placeholder. The total includes these four bytes and End, so an empty
        // document has length 5.
        stream.Position = 0;
        writer.Write((int)stream.Length);
        return stream.ToArray();
    }

    /// <exception cref="InvalidDataException">It is something else, or has values that this game does not know.</exception>
    public static Dictionary<string, object> Read(byte[] bytes)
    {
        var document = new Dictionary<string, object>();
        using var reader = new BinaryReader(new MemoryStream(bytes));
        try
        {
            if (reader.ReadInt32() != bytes.Length) throw new InvalidDataException("The document has another length");
            for (byte type; (type = reader.ReadByte()) != End;)
            {
                string key = ReadKey(reader);
                document[key] = type switch
                {
                    Text => Encoding.UTF8.GetString(reader.ReadBytes(reader.ReadInt32())).TrimEnd('\0'),
                    Int32 => (long)reader.ReadInt32(),
                    Int64 => reader.ReadInt64(),
                    _ => throw new InvalidDataException($"{key} has the unknown type {type}"),
                };
            }
        }
        catch (Exception e) when (e is EndOfStreamException or ArgumentOutOfRangeException)
        {
            // A negative text length raises ArgumentOutOfRangeException. One a few bytes too large
            // only yields a short text, and reading the next type byte then fails.
            throw new InvalidDataException("The document is cut off", e);
        }
        return document;
    }

    private static string ReadKey(BinaryReader reader)
    {
        var key = new List<byte>();
        for (byte next; (next = reader.ReadByte()) != 0;) key.Add(next);
        return Encoding.UTF8.GetString([.. key]);
    }
}
