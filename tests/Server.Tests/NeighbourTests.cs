/*
 * Tests what the neighbours say, how their level grows and in which language names are told.
 * Voices are written into the content folder, and the server is restarted before they are heard.
 * The actions in Ask exist for these tests and let a request reach the server's own methods for
 * speech and for finding players.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>The people nearby whom the game plays.</summary>
public class NeighbourTests : ServerTest
{
    private const int Ada = 2;

    /// <summary>
    /// Adds the actions of Ask to those of the test server, so that "says" and "look_up" can be
    /// posted.
    /// </summary>
    protected override IEnumerable<Type> Features => [.. base.Features, typeof(Ask)];

    [Fact]
    public async Task They_speak_the_language_of_the_client_and_say_something_else_the_next_day()
    {
        TestContent.WriteVoices(ContentFolder, new() { id = "voice.2.day.1", en = "{0}, bees!", zh = "蜜蜂！" }, new() { id = "voice.2.day.2", en = "A list.", zh = "单子。" });
        await Restart();
        // Two lines take turns by day: 10 gives the first, 11 the second, 12 the first again. {0}
        // becomes the player's name.
        Assert.Equal(["Wren, bees!", "A list.", "Wren, bees!"], [await Says(10), await Says(11), await Says(12)]);
        Assert.Equal("蜜蜂！", await Says(10, "zh"));
        Assert.Equal("voice.3.day", await Says(10, who: 3));        // as every text that is missing

        async Task<string> Says(int day, string language = "en", int who = Ada) => (await Wren.Post("says", new { who, day, language })).Get<Player.Player>("said")!.UserName;
    }

    [Fact]
    public async Task They_grow_with_the_days_and_are_found_like_players()
    {
        Assert.Equal(5, await Level());
        // These thirty days bring nine levels, and the 300 after them ten more, so growth slows
        // down.
        Server.Clock.Advance(30 * Calendar.Day);
        await Wren.Login("Wren's device");
        Assert.Equal(14, await Level());
        Server.Clock.Advance(300 * Calendar.Day);
        await Wren.Login("Wren's device");
        Assert.Equal(24, await Level());

        async Task<int> Level() => (await Wren.Post("look_up", new { name = "ada" })).Get<Player.Player>("found")!.Level;
    }

    [Fact]
    public async Task A_name_that_nobody_has_chosen_is_told_in_the_readers_language()
    {
        TestContent.WriteVoices(ContentFolder, new() { id = "item.name.18000", en = "Wren", ru = "Чиж", ja = "レン" }, new() { id = "item.name.18011", en = "Ada", ru = "Ада", ja = "エイダ" });
        await Restart();
        Assert.Equal(("Чиж", "Ада"), await Names("ru"));
        Assert.Equal(("レン", "エイダ"), await Names("ja"));
        // Ada's name is taken in Russian as well as in English, and small letters make no
        // difference.
        foreach (string taken in (string[])["ада", "Ada"]) Assert.NotEqual(200, (await Wren.Post("rename", new { new_name = taken })).Code);
        await Wren.Post("rename", new { new_name = "Wren" });
        // A name the player has chosen is no longer translated, while Ada's still is.
        Assert.Equal(("Wren", "Ада"), await Names("ru"));

        async Task<(string Own, string Neighbour)> Names(string language)
        {
            await Wren.Login("Wren's device", language: language);
            await Wren.Post("player");
            return (Wren.Record.UserName, (await Wren.Post("social_like_info", new { like_user_id = Ada, language })).Get<SocialLike>("social_like")!.UserName);
        }
    }

    private static class Ask
    {
        [ServerAction("says")]
        public static void Says(Call call, int who, int day) =>
            call.Reply("said", new Player.Player { UserName = call.Says(Neighbours.Find(who)!, "day", day, call.Player.UserName) });

        [ServerAction("look_up")]
        public static void LookUp(Call call, string name) => call.Reply("found", new Player.Player { Level = call.FindPlayers(name, 1)[0].Level });
    }
}
