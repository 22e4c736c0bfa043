using System.Security.Cryptography;

namespace Velquor.Core;

/// <summary>What reader and writer of a baked zone file agree on.</summary>
public static class ZoneBakeCodec
{
    public const int Version = 1;
    public const int HeaderSize = 64;
    public const int HashOffset = 32;
    public const int EntrySize = 16;

    public static ReadOnlySpan<byte> Magic => "VELBAKE\0"u8;

    /// <summary>The four letters of a section's tag.</summary>
    public static string TagName(uint tag) => new([(char)(byte)tag, (char)(byte)(tag >> 8), (char)(byte)(tag >> 16), (char)(tag >> 24)]);

    /// <summary>The SHA-256 of all that follows the header.</summary>
    public static byte[] ComputeBodyHash(byte[] bytes) => SHA256.HashData(bytes.AsSpan(HeaderSize));

    /// <summary>The hash that the header claims, in lower-case hex digits.</summary>
    public static string ContentHashHex(byte[] bytes) => Convert.ToHexStringLower(bytes.AsSpan(HashOffset..HeaderSize));
}
