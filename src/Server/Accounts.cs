using System.Security.Cryptography;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A player is there. What the login gives has to be ready before the client asks for it.</summary>
internal readonly record struct LoggedIn(bool IsNew);

/// <summary>A device's secret ticket opens an account, and the token of its last login speaks for it.</summary>
internal static class Accounts
{
    /// <summary>The ids below and above belong to people whom the game itself plays.</summary>
    public const int FirstId = 100, LastId = 999_999;

    /// <param name="request_id">A login that arrives twice gives the same token: the answer that the client gets is good whichever it is.</param>
    [ServerAction("login", BeforeLogin = true)]
    public static void Login(Call call, string channel, string ticket, string request_id = "")
    {
        call.Require(ticket != "", "There is no ticket");
        call.Require(channel != "Debug" || call.Options.Developer, "Only a developer's server takes a name for a ticket");

        var account = AccountOf(channel, ticket);
        var token = request_id == "" ? RandomNumberGenerator.GetHexString(64) : Convert.ToHexString(Hash($"{ticket} {request_id}"));
        var known = call.Database.Run("UPDATE account SET token = $1 WHERE ticket = $0 RETURNING user_id", account, Hash(token));
        var userId = known ?? call.Database.Run("""
            INSERT INTO account SELECT max(ifnull(max(user_id), 0) + 1, $2), $0, $1 FROM account RETURNING user_id
            """, account, Hash(token), FirstId);

        call.UserId = Convert.ToInt32(userId);
        if (known == null)
            NewPlayer.Begin(call);
        call.Happened(new LoggedIn(known == null));

        call.Fields["user_id"] = call.UserId;
        call.Fields["token"] = token;
        call.Fields["is_register"] = known == null;
    }

    /// <summary>Tells how far a start-up has come. The local server has no use for it.</summary>
    [ServerAction("login_step", BeforeLogin = true)]
    public static void LoginStep(Call call)
    {
    }

    /// <summary>Where one player is at home, their ticket opens the island that their last one has opened. Guests keep theirs.</summary>
    public static object? OpenTo(Database database, string channel, string ticket)
    {
        var owner = AccountOf(channel, ticket);
        // an older server did not write down whose it was, but most has been done on the owner's island
        database.Run("""
            UPDATE account SET ticket = $0 WHERE NOT EXISTS (SELECT 1 FROM account WHERE ticket = $0) AND user_id =
                (SELECT user_id FROM account JOIN message USING (user_id) WHERE substr(ticket, 1, length($1)) = $1
                GROUP BY user_id ORDER BY sum(length(bytes)) DESC LIMIT 1)
            """, owner, database.Run("SELECT bytes FROM message WHERE user_id = 0 AND name = 'owner'") as byte[] ?? Hash(channel));
        return database.Run("INSERT OR REPLACE INTO message (user_id, name, bytes) VALUES (0, 'owner', $0)", owner);
    }

    /// <summary>The user that this token was given to.</summary>
    public static int Recognise(Database database, int userId, string token)
    {
        if (database.Run("SELECT token FROM account WHERE user_id = $0", userId) is not byte[] valid)
            throw new Refusal("There is no such user", AnswerCode.LoginAgain);
        return valid.AsSpan().SequenceEqual(Hash(token)) ? userId : throw new Refusal("login.elsewhere.tips", AnswerCode.LoginAgainBecause);
    }

    extension(Call call)
    {
        /// <summary>What <see cref="TokenSeal"/> needs to know the player's client.</summary>
        public byte[] TokenKey => (byte[])call.Database.Run("SELECT token FROM account WHERE user_id = $0", call.UserId)!;
    }

    public static bool Exist(Database database, int userId) => database.Run("SELECT 1 FROM account WHERE user_id = $0", userId) != null;

    private static byte[] AccountOf(string channel, string ticket) => [.. Hash(channel), .. Hash(ticket)];

    /// <summary>Whoever reads the file learns neither tickets nor tokens.</summary>
    private static byte[] Hash(string secret) => TokenSeal.KeyOf(secret);
}
