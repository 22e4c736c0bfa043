using System.Security.Cryptography;
using Curve = Org.BouncyCastle.Math.EC.Rfc7748.X25519;

namespace Velquor.Protocol;

/// <summary>The key agreement of RFC 7748, on raw 32-byte keys.</summary>
public static class X25519
{
    private const int Size = 32;

    /// <summary>A fresh private key from the secure random generator.</summary>
    public static byte[] NewPrivateKey() => RandomNumberGenerator.GetBytes(Size);

    /// <summary>The public key that belongs to a private one.</summary>
    public static byte[] PublicKey(byte[] privateKey)
    {
        var key = new byte[Size];
        Curve.ScalarMultBase(Private(privateKey), 0, key, 0);
        return key;
    }

    /// <summary>The secret that both sides compute; a peer key that would make it all zeros is an error.</summary>
    public static byte[] SharedSecret(byte[] privateKey, byte[] peerPublic)
    {
        var secret = ScalarMult(privateKey, peerPublic);
        return secret.AsSpan().ContainsAnyExcept((byte)0)
            ? secret
            : throw new CryptographicException("X25519: gecersiz karsi anahtar (sifir sir)");
    }

    /// <summary>The X25519 function itself.</summary>
    public static byte[] ScalarMult(byte[] scalar, byte[] u)
    {
        if (u.Length != Size)
            throw new ArgumentException("u 32 bayt olmali", nameof(u));
        var result = new byte[Size];
        Curve.ScalarMult(Private(scalar), 0, u, 0, result, 0);
        return result;
    }

    private static byte[] Private(byte[] scalar) =>
        scalar.Length == Size ? scalar : throw new ArgumentException("scalar 32 bayt olmali", nameof(scalar));
}
