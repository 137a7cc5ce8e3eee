using System.Diagnostics;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

/// <summary>The server alone, as a program that can end at any moment.</summary>
public sealed class KillTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    private Process? server;

    [Fact]
    public async Task What_was_answered_is_kept_when_the_process_is_killed()
    {
        Write($"{folder}/content");
        var url = await Start();
        var wren = new TestPlayer(url);
        await wren.Login("Wren's device");
        await wren.Gets(Wheat, 1000);

        // one sale after the other, until the server dies in the middle of them
        var selling = Task.Run(async () =>
        {
            while (true)
                await wren.Post("sell_item", new { item_id = Wheat, count = 1 });
        });
        while (wren.InBag(Wheat) > 900)
            await Task.Yield();
        Kill();
        await Assert.ThrowsAnyAsync<HttpRequestException>(() => selling);
        var (gold, wheat) = (wren.Record.GoldNum, wren.InBag(Wheat));

        url = await Start();
        var back = new TestPlayer(url) { UserId = wren.UserId, Token = wren.Token };     // the token lives on
        await back.Post("player");
        await back.Post("package");

        // the last sale may have been kept without its answer having got through
        Assert.Contains(back.InBag(Wheat), new[] { wheat, wheat - 1 });
        Assert.Equal(gold + 2 * (wheat - back.InBag(Wheat)), back.Record.GoldNum);
    }

    public void Dispose()
    {
        Kill();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Gives the address for actions.</summary>
    private async Task<string> Start()
    {
        string[] arguments =
        [
            typeof(GameServer).Assembly.Location, "--developer", "--http", "0", "--game", "0", "--chat", "0",
            "--data", $"{folder}/data", "--content", $"{folder}/content",
        ];
        server = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        var line = await server.StandardOutput.ReadLineAsync();
        return line!.Split(' ')[1] + "api";
    }

    private void Kill()
    {
        server?.Kill();
        server?.WaitForExit();
    }
}
