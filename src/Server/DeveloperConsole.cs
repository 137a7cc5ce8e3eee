/*
 * Answers the action "gm" by running one typed line for the player who sent it, so that items,
 * buildings, tasks, maps, fog and time can be changed without playing for them. Run splits the
 * line into words, chooses a command by its fixed words and their number, and has Number turn
 * numeric arguments into integers. Wait, Put and OpenFog prepare their change first; the other
 * commands go straight to the call or to the game's own classes.
 */
using System.Globalization;
using Player;
using QuayMeadow.Shared;
using Calendar = QuayMeadow.Shared.Calendar;

namespace QuayMeadow.Server;

/// <summary>Lines that a developer types into the game.</summary>
internal static class DeveloperConsole
{
    /// <summary>Tiles of fog along its side; more do no harm.</summary>
    private const int LargestIsland = 64;

    [ServerAction("gm")]
    public static void Run(Call call, string gm)
    {
        call.Require(call.Options.Developer, "Only a developer's server has a console");
        // A pattern fits only the exact count of words, in lower case: "fog 3 4" opens one tile,
        // "fog" the whole square. A doubled space makes an empty word, so "give 5 1" with one has
        // four words and is refused.
        switch (gm.Split(' '))
        {
            case ["give", var itemId, var count]:
                call.Give(Number(itemId), Number(count));
                break;
            case ["collect", var itemId, var count]:
                call.Give(Number(itemId), Number(count));
                // Reported too, so that goals which count collecting hear of it; "give" leaves
                // this out.
                call.Happened(new Did(GoalKind.Collect, Number(itemId), Number(count)));
                break;
            case ["spend", var itemId, var count]:
                call.Take(Number(itemId), Number(count));
                break;
            case ["prize", var itemId, var count]:
                call.GivePrize(Number(itemId), Number(count));
                break;
            case ["finish", var building]:
                Construction.FinishAll(call, Number(building));
                break;
            case ["advert", var place, var building]:
                call.Offer(Enum.Parse<AdsUIType>(place), Number(building));
                break;
            case ["build", var building, var x, var y]:
                Put(call, Number(building), new(Number(x), Number(y)));
                break;
            case ["done", var task]:
                call.SkipTask(Number(task));
                break;
            case ["told"]:
                Stories.TellAll(call);
                break;
            case ["open", var map]:
                call.Unlock(Number(map));
                call.TellMaps();
                break;
            case ["othergame", var status]:
                OtherGame.Open(call, Number(status));
                break;
            case ["othergame", "done", var task]:
                OtherGame.Finish(call, Number(task));
                break;
            case ["days", var count]:
                Wait(call, Number(count), Calendar.Day);
                break;
            case ["hours", var count]:
                Wait(call, Number(count), Calendar.Hour);
                break;
            case ["fog", var x, var y]:
                OpenFog(call, [new(Number(x), Number(y))]);
                break;
            case ["fog"]:
                OpenFog(call, from x in Enumerable.Range(0, LargestIsland) from y in Enumerable.Range(0, LargestIsland) select new Cell(x, y));
                break;
            default:
                // The text is kept by hand: a new case has to be added here as well.
                throw new Refusal("The console knows: give ITEM COUNT, collect ITEM COUNT, spend ITEM COUNT, prize ITEM COUNT, build BUILDING X Y, finish BUILDING, advert PLACE BUILDING, fog, fog X Y, open MAP, done TASK, othergame 0|1|2, othergame done TASK, told, days COUNT, hours COUNT");
        }
    }

    private static void Wait(Call call, int count, int length)
    {
        call.Require(count >= 0, "Time never goes back");
        // The clock belongs to the options, not to the player, so everybody who plays by it jumps.
        // It cuts leaps beyond 52 weeks: with no lead, "days 370" passes 1 + 369 % 7 = 6 days.
        call.Options.Clock.Advance(count * length);
    }

    /// <summary>What grows there makes room.</summary>
    private static void Put(Call call, int building, Cell at)
    {
        var map = call.Map(call.Player.CurrentMap);
        var place = new MapItem { ResourceId = building, ResourceType = (int)OBJECT_TYPE.BUILD, X = at.x, Y = at.y };
        // Only resources are cleared, and the list is complete before the first removal changes
        // the map.
        foreach (var plant in map.InTheWayOf(place).Where(static it => it.ResourceType == (int)OBJECT_TYPE.RESOURCE).ToList()) map.Remove(plant);
        Placing.Put(call, map, building, at);
    }

    private static void OpenFog(Call call, IEnumerable<Cell> tiles)
    {
        var here = call.Map(call.Player.CurrentMap);
        here.OpenFog(new byte[here.Fog.Length], tiles);
    }

    /// <summary>
    /// A word that is no whole number throws a FormatException, not a Refusal.
    /// </summary>
    private static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);
}
