using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>A line of a <see cref="FileList"/>.</summary>
/// <param name="file_name">Tells it from the other files of the list.</param>
/// <param name="file_path">Below the folder of data files, with slashes.</param>
/// <param name="file_md5">32 lower-case digits.</param>
/// <param name="file_size">Bytes; -1 when the line does not tell.</param>
public sealed record UpdateFileInfo(string file_name, string file_path, string file_md5, int file_size)
{
    /// <summary>Whether it would be written where it belongs, on every system.</summary>
    public bool StaysInFolder => !file_name.Contains('/') && IsBelow(file_name) && IsBelow(file_path);

    /// <summary>Null when it has fewer than four parts, as the end of a list.</summary>
    /// <param name="line">such as "Item.dat GDS/Item.dat 0cc175b9c0f1b6a831c399e269772661 120"</param>
    public static UpdateFileInfo? Read(string line) => line.Split(' ') is [var name, var path, var md5, var size, ..]
        ? new(name, path, md5, int.TryParse(size, CultureInfo.InvariantCulture, out int bytes) && bytes >= 0 ? bytes : -1) : null;

    public override string ToString() => $"{file_name} {file_path} {file_md5} {file_size}";

    private static bool IsBelow(string path) =>
        path.IndexOfAny(['\\', ':']) < 0 && !path.Split('/').Any(static part => part is "" or "." or "..");
}
