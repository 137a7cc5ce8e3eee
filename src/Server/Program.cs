/*
 * Starts the game server from the command line and keeps it running. Options overlay built-in
 * defaults, then the content is checked, and only after that does the server start. The process
 * ends with 2 for arguments that cannot be read and with 1 for damaged content.
 */
using System.Globalization;
using QuayMeadow.Server;
using QuayMeadow.Shared;

const string usage = "usage: Server [--http PORT] [--game PORT] [--chat PORT] [--data DIR] [--content DIR] [--developer] [--test-shop]";

var options = new GameServerOptions { Data = "server-data", Content = ".build/content", HttpPort = 8081, GamePort = 59501, ChatPort = 8080 };
try
{
    var words = new Queue<string>(args);
    while (words.TryDequeue(out var word))
    {
        options = word switch
        {
            "--http" => options with { HttpPort = Port() },
            "--game" => options with { GamePort = Port() },
            "--chat" => options with { ChatPort = Port() },
            "--data" => options with { Data = words.Dequeue() },
            "--content" => options with { Content = words.Dequeue() },
            "--developer" => options with { Developer = true },
            "--test-shop" => options with { TestShop = true },
            _ => throw new FormatException(word),
        };
    }

    // Takes digits only: "-1" is a FormatException and "99999999999" an OverflowException, while a
    // missing value makes Dequeue throw InvalidOperationException. The catch below turns each into
    // the usage text.
    int Port() => int.Parse(words.Dequeue(), NumberStyles.None, CultureInfo.InvariantCulture);
}
catch (Exception error) when (error is FormatException or InvalidOperationException or OverflowException)
{
    Console.Error.WriteLine(usage);
    return 2;
}

foreach (var file in FileList.Damaged(options.Content))
{
    // a table without rows would cost players what they have of it
    Console.Error.WriteLine($"{file} in {options.Content} is damaged. Build or install the content again.");
    return 1;
}

await using var server = await GameServer.Start(options);
Console.WriteLine(server.Directions);
// This wait never completes by itself, so the server stays up until the process is stopped.
await Task.Delay(Timeout.Infinite);
return 0;
