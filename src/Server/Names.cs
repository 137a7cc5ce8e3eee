using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What people are called. A name that nobody has chosen is told in the language of who reads it.</summary>
internal static class Names
{
    /// <summary>Of who has not chosen a name.</summary>
    private const string Usual = "item.name.18000";

    /// <summary>Kept of who has.</summary>
    private const string HasChosen = "has_chosen_name";

    [ServerAction("rename")]
    public static void Rename(Call call, string new_name)
    {
        call.Require(PlayerNames.Check(new_name, call.Tables.ForbiddenWords) == 0, "Nobody may be called that");
        call.Require(!Neighbours.All.Any(it => call.Tables.NamesOf(KeyOf(it)).Append(it.Name).Contains(new_name, StringComparer.OrdinalIgnoreCase)), "A neighbour is called that");
        call.Get<KeptNumber>(HasChosen).Value = 1;
        call.CallPlayer(new_name);
        call.Reply("player", call.Player);
    }

    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        // older servers did not write down who had chosen
        if (call.Get<KeptNumber>(HasChosen).Value == 0 && call.Tables.NamesOf(Usual).Contains(call.Player.UserName)) call.CallPlayer(call.Tables.FindText(Usual)!.In(call.Language));
    }

    extension(Call call)
    {
        public string NameOf(Neighbour one) => call.Tables.FindText(KeyOf(one))?.In(call.Language) ?? one.Name;

        private void CallPlayer(string name)
        {
            call.Player.UserName = name;
            call.RenewProfile();
        }
    }

    private static string KeyOf(Neighbour one) => one == Neighbours.Pip ? "npc.name.214" : $"item.name.{one.Avatar}";

    private static IEnumerable<string> NamesOf(this ServerTables tables, string key) => tables.FindText(key)?.InAll() ?? [];
}
