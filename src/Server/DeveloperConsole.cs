using System.Globalization;

namespace QuayMeadow.Server;

/// <summary>Lines that a developer types into the game.</summary>
internal static class DeveloperConsole
{
    [ServerAction("gm")]
    public static void Run(Call call, string gm)
    {
        call.Require(call.Options.Developer, "Only a developer's server has a console");
        switch (gm.Split(' '))
        {
            case ["give", var itemId, var count]:
                call.Give(int.Parse(itemId, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
                break;
            default:
                throw new Refusal("The console knows: give ITEM COUNT");
        }
    }
}
