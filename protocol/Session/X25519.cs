using System.Security.Cryptography;
using NSec.Cryptography;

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
        using var key = ImportPrivate(privateKey);
        return key.PublicKey.Export(KeyBlobFormat.RawPublicKey);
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
        using var key = ImportPrivate(scalar);
        if (u.Length != Size)
            throw new ArgumentException("u 32 bayt olmali", nameof(u));
        var peer = NSec.Cryptography.PublicKey.Import(KeyAgreementAlgorithm.X25519, u, KeyBlobFormat.RawPublicKey);

        // The library answers null instead of an all-zero result.
        var exportable = new SharedSecretCreationParameters { ExportPolicy = KeyExportPolicies.AllowPlaintextExport };
        using var secret = KeyAgreementAlgorithm.X25519.Agree(key, peer, exportable);
        return secret?.Export(SharedSecretBlobFormat.RawSharedSecret) ?? new byte[Size];
    }

    private static Key ImportPrivate(byte[] scalar) => scalar.Length == Size
        ? Key.Import(KeyAgreementAlgorithm.X25519, scalar, KeyBlobFormat.RawPrivateKey)
        : throw new ArgumentException("scalar 32 bayt olmali", nameof(scalar));
}
