/*
 * Posts each marked action of the server with unfitting values, to see that none makes it fail.
 * Actions are found by reflection, so a new one is covered as soon as it carries the mark. A
 * method's first parameter is not a posted field; string fields get the text and all others the
 * number.
 */
using System.Reflection;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Somebody has changed their client, and posts what no window would.</summary>
public sealed class ChangedClientTests : IDisposable
{
    private readonly GameFixture game = new();

    /// <summary>By their names.</summary>
    private static Dictionary<string, ParameterInfo[]> Actions => (
        from type in typeof(GameServer).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
        from mark in method.CustomAttributes
        where mark.AttributeType.Name == "ServerActionAttribute"
        select ((string)mark.ConstructorArguments[0].Value!, method.GetParameters()[1..])).ToDictionary();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("0", "")]
    [InlineData("1", "1|1")]
    [InlineData("-1", "|")]
    [InlineData("2147483647", "a|b,c")]
    [InlineData("-2147483647", "{}")]
    [InlineData("-2147483648", "\t\n")]
    public void No_action_fails_whatever_is_in_its_fields(string number, string text)
    {
        var robin = game.Meet();
        // Experience comes before the loop, so that actions tied to a level are less likely to be
        // turned away at once.
        GameFixture.Let(robin.Post("gm", new { gm = $"give {ItemIds.Exp} 1000000" }));
        foreach (var (action, fields) in Actions)
        {
            // a fault of the server is one of the test
            GameFixture.Let(robin.Post(action, fields.ToDictionary(static it => it.Name!, it => it.ParameterType == typeof(string) ? text : number)));
            // Posting login may change the player's session, so a newly met player goes on with
            // the actions that follow.
            if (action == "login") robin = game.Meet();
        }
    }
}
