using System.Globalization;
using System.Security.Cryptography;

namespace Velquor.Practice.Server;

/// <summary>What is kept of a password: rounds, salt and hash, from which nobody gets the password back.</summary>
internal static class PasswordHash
{
    private const int Rounds = 100_000;
    private const int Size = 32;

    public static string Of(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(Size);
        return string.Create(CultureInfo.InvariantCulture, $"{Rounds}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(Hash(password, salt, Rounds))}");
    }

    public static bool Matches(string hash, string password)
    {
        var parts = hash.Split('.');
        var rounds = int.Parse(parts[0], CultureInfo.InvariantCulture);
        return CryptographicOperations.FixedTimeEquals(Convert.FromBase64String(parts[2]), Hash(password, Convert.FromBase64String(parts[1]), rounds));
    }

    private static byte[] Hash(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, Size);
}
