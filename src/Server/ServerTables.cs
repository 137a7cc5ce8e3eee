using System.Globalization;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The server's own rows of the data tables: what happens to the client's does not touch them.</summary>
internal sealed class ServerTables(Func<string, byte[]?> readFile)
{
    public Table<string, GlobalConfig> Global { get; } = GlobalConfig.Open(readFile);
    public Table<int, ItemConfig> Item { get; } = ItemConfig.Open(readFile);
    public Table<int, MapConfig> Map { get; } = MapConfig.Open(readFile);
    public Table<int, RoleLevelConfig> RoleLevel { get; } = RoleLevelConfig.Open(readFile);

    /// <summary>A global constant; one that is missing or no number counts as 0.</summary>
    public int Number(string key) => int.TryParse(Global.Find(key)?.value, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
