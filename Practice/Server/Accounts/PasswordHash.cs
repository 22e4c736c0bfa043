using System.Buffers.Text;
using System.Globalization;
using System.Security.Cryptography;

namespace Velquor.Practice.Server;

/// <summary>What is kept of a password: rounds, salt and hash, from which nobody gets the password back.</summary>
internal static class PasswordHash
{
    private const int Size = 32;

    /// <summary>How much work each hash takes. A hash names its own, so this may change. Tests, whose accounts protect nobody, take fewer.</summary>
    internal static int Rounds { get; set; } = 100_000;

    public static string Of(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(Size);
        return string.Create(CultureInfo.InvariantCulture, $"{Rounds}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(Hash(password, salt, Rounds))}");
    }

    /// <summary>Whether a kept text is a hash: somebody may have emptied it, or typed a password in its place.</summary>
    public static bool IsHash(string? text) => Read(text) != null;

    public static bool Matches(string hash, string password) =>
        Read(hash) is (var rounds, var salt, var kept) && CryptographicOperations.FixedTimeEquals(kept, Hash(password, salt, rounds));

    private static (int Rounds, byte[] Salt, byte[] Hash)? Read(string? text) =>
        text?.Split('.') is [var first, var salt, var hash] && int.TryParse(first, NumberStyles.None, CultureInfo.InvariantCulture, out var rounds)
        && rounds > 0 && Base64.IsValid(salt) && Base64.IsValid(hash)
            ? (rounds, Convert.FromBase64String(salt), Convert.FromBase64String(hash))
            : null;

    private static byte[] Hash(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, Size);
}
