using System.Security.Cryptography;
using System.Text;

namespace QuayMeadow.Shared;

/// <summary>Shows that numbers come from whoever holds a login's token. The token itself is the only secret.</summary>
public static class TokenSeal
{
    private const int Bytes = 16;

    /// <summary>What both sides have of a token: the server keeps no more of it.</summary>
    public static byte[] KeyOf(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));

    /// <returns>32 hexadecimal digits in lower case</returns>
    public static string Of(byte[] key, params int[] numbers) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(string.Join(' ', numbers))).AsSpan(0, Bytes));
}
