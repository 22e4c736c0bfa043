namespace Velquor.Content.Formats;

/// <summary>
/// The cipher of texture files of version 7. Neither algorithm nor key belongs to this project: until whoever has them
/// installs <see cref="Cipher"/>, such files are refused.
/// </summary>
public static class Qtf7Crypt
{
    /// <summary>Deciphers bytes in place under a key text.</summary>
    public delegate void Decipher(Span<byte> bytes, string key);

    /// <summary>The deciphering function, null when there is none.</summary>
    public static Decipher? Cipher { get; set; }

    /// <summary>The key text that <see cref="Cipher"/> gets.</summary>
    public static string Key { get; set; } = "";

    /// <summary>Deciphers a whole block-compressed level.</summary>
    public static void Decrypt(byte[] level) => Installed(level, Key);

    /// <summary>Deciphers an uncompressed level, each row by itself.</summary>
    public static void DecryptRows(byte[] level, int rowBytes)
    {
        for (var at = 0; at < level.Length; at += rowBytes)
            Installed(level.AsSpan(at, rowBytes), Key);
    }

    internal const string Missing = "enciphered texture (format version 7), and no cipher is installed";

    private static Decipher Installed => Cipher ?? throw new ZUFormatException(Missing);
}
