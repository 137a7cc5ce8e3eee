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
                call.Give(Number(itemId), Number(count));
                break;
            case ["prize", var itemId, var count]:
                call.GivePrize(Number(itemId), Number(count));
                break;
            default:
                throw new Refusal("The console knows: give ITEM COUNT, prize ITEM COUNT");
        }
    }

    private static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);
}
