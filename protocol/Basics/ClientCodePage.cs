namespace Velquor.Protocol;

/// <summary>The code page of packets and game files: Windows 1254, one byte for each character.</summary>
public static class ClientCodePage
{
    /// <summary>What a text in in-game form adds to the characters 128 to 255.</summary>
    public const int InGameOffset = 0xE080;

    private const byte Unknown = (byte)'?';

    // The characters of the bytes 128 to 255; U+FFFD where the code page has none.
    private const string Upper =
        "\u20AC\uFFFD\u201A\u0192\u201E\u2026\u2020\u2021\u02C6\u2030\u0160\u2039\u0152\uFFFD\uFFFD\uFFFD" +
        "\uFFFD\u2018\u2019\u201C\u201D\u2022\u2013\u2014\u02DC\u2122\u0161\u203A\u0153\uFFFD\uFFFD\u0178" +
        "\u00A0\u00A1\u00A2\u00A3\u00A4\u00A5\u00A6\u00A7\u00A8\u00A9\u00AA\u00AB\u00AC\u00AD\u00AE\u00AF" +
        "\u00B0\u00B1\u00B2\u00B3\u00B4\u00B5\u00B6\u00B7\u00B8\u00B9\u00BA\u00BB\u00BC\u00BD\u00BE\u00BF" +
        "\u00C0\u00C1\u00C2\u00C3\u00C4\u00C5\u00C6\u00C7\u00C8\u00C9\u00CA\u00CB\u00CC\u00CD\u00CE\u00CF" +
        "\u011E\u00D1\u00D2\u00D3\u00D4\u00D5\u00D6\u00D7\u00D8\u00D9\u00DA\u00DB\u00DC\u0130\u015E\u00DF" +
        "\u00E0\u00E1\u00E2\u00E3\u00E4\u00E5\u00E6\u00E7\u00E8\u00E9\u00EA\u00EB\u00EC\u00ED\u00EE\u00EF" +
        "\u011F\u00F1\u00F2\u00F3\u00F4\u00F5\u00F6\u00F7\u00F8\u00F9\u00FA\u00FB\u00FC\u0131\u015F\u00FF";

    /// <summary>The character of a byte.</summary>
    public static char ToUnicode(byte b) => b < 128 ? (char)b : Upper[b - 128];

    /// <summary>The byte of a character, "?" when the code page lacks it.</summary>
    public static byte FromUnicode(char c)
    {
        if (c < 128)
            return (byte)c;
        var i = Upper.IndexOf(c);
        return i < 0 ? Unknown : (byte)(128 + i);
    }

    /// <summary>Turns a text whose characters are byte values into Unicode; characters above 255 stay.</summary>
    public static string ToUnicodeString(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        if (!text.AsSpan().ContainsAnyInRange('\u0080', '\u00FF'))
            return text;
        return string.Create(text.Length, text, static (to, from) =>
        {
            for (var i = 0; i < to.Length; i++)
                to[i] = from[i] < 256 ? ToUnicode((byte)from[i]) : from[i];
        });
    }

    /// <summary>The bytes under which a text travels, whichever form it has: typed, received or from a table.</summary>
    public static byte[] GetBytes(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return [];
        var bytes = new byte[text.Length];
        var n = 0;
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (char.IsHighSurrogate(c))
            {
                if (i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                    i++;
                bytes[n++] = Unknown;
                continue;
            }
            if (c is >= '\uE100' and <= '\uE17F')
                c = (char)(c - InGameOffset);
            bytes[n++] = c < 256 ? (byte)c : FromUnicode(c);
        }
        return n == bytes.Length ? bytes : bytes[..n];
    }

    /// <summary>Whether a byte begins a character of two bytes: never, in this code page.</summary>
    public static bool IsLead(byte b) => false;
}
