/*
 * Checks how the server treats requests as such: repeated, senseless, oversized or too numerous
 * ones. The tests post as Wren and read the reply's code or her record, and one also counts rows
 * in the server's database. The last test needs no request and hands two classes straight to
 * Marked.Collect.
 */
using Microsoft.Data.Sqlite;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

public class RequestTests : ServerTest
{
    [Fact]
    public async Task A_repeated_request_gets_its_first_answer_and_does_nothing_twice()
    {
        // Five wheat would cover two sales of two, so a sale that ran twice could not fail for
        // want of wheat. It would show as 308 gold instead of 304, since she begins with 300 and
        // two wheat bring 4.
        await Wren.Gets(Wheat, 5);
        var sale = new { item_id = Wheat, count = 2, request_id = "a1" };

        var first = await Wren.Post("sell_item", sale);
        Server.Clock.Advance(60);
        var second = await Wren.Post("sell_item", sale);
        await Wren.Post("player");

        Assert.Equal(304, Wren.Record.GoldNum);
        Assert.Equal($"{first.Data["player"]}", $"{second.Data["player"]}");
        // The player data is repeated as it was, but the timestamp is that of the second request,
        // 60 seconds later.
        Assert.Equal(Server.Clock.Now, second.Data["server_timestamp"]!.GetValue<int>());
    }

    [Fact]
    public async Task The_same_id_of_another_player_is_another_request()
    {
        var other = new TestPlayer(Server.ActionUrl);
        await other.Login("another device");
        await Wren.Post("player", new { request_id = "a1" });
        // Were answers looked up by request id alone, this would bring back Wren's record.
        await other.Post("player", new { request_id = "a1" });

        Assert.Equal(other.UserId, other.Record.UserId);
    }

    [Theory]
    [InlineData("no_such_action")]
    [InlineData("sell_item")]       // without its fields
    [InlineData("rename")]
    public async Task A_request_that_makes_no_sense_is_refused(string action) => Assert.Equal(400, (await Wren.Post(action)).Code);

    [Fact]
    public async Task Nobody_fills_the_servers_memory()
    {
        // A body this large ends in an exception on the client, not in a reply with a code.
        await Assert.ThrowsAsync<HttpRequestException>(() => Wren.Post("rename", new { new_name = new string('o', 300_000) }));
        string list = $$"""{"Items":[{{string.Join(',', Enumerable.Repeat(1, 1001))}}]}""";
        Assert.Equal(400, (await Wren.Post("buy_missing_ingredients", new { ids = list, nums = list })).Code);
        Assert.Equal(400, (await Wren.Post("player", new { request_id = new string('o', 65) })).Code);
    }

    [Fact]
    public async Task A_client_that_asks_for_much_does_not_fill_the_disk()
    {
        for (int i = 0; i < 60; i++) await Wren.Post("enter_map", new { map_id = 1, request_id = $"{i}" });
        await using var database = Database.Connect(Path.Combine(DataFolder, "server.db"), SqliteOpenMode.ReadOnly);
        database.Open();
        using var count = new SqliteCommand("SELECT count(*) FROM answer", database);
        // Sixty different ids leave twenty rows. SQLite returns a count as a long, hence 20L.
        Assert.Equal(20L, count.ExecuteScalar());
    }

    [Fact]
    public void Two_methods_for_one_action_stop_the_start()
    {
        // Both classes claim "sell_item", and the error has to name it so that the clash can be
        // found.
        var error = Assert.Throws<InvalidOperationException>(() => Marked.Collect<ServerActionAttribute, string, string>([typeof(Bag), typeof(SecondBag)], static it => it.Name, static (_, it) => it.Name));
        Assert.Contains("sell_item", error.Message);
    }

    private static class SecondBag
    {
        [ServerAction("sell_item")]
        public static void Sell(Call call)
        {
        }
    }
}
