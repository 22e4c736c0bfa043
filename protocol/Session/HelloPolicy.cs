using System.Text;

namespace Velquor.Protocol;

/// <summary>The rules for the texts of a hello.</summary>
public static class HelloPolicy
{
    /// <summary>Whether the text is empty, or at most <paramref name="max"/> printable ASCII characters without a blank.</summary>
    public static bool IsToken(string? text, int max)
    {
        if (text is null || text.Length > max)
            return false;
        foreach (var c in text)
            if (c is < '\x21' or > '\x7E')
                return false;
        return true;
    }

    /// <summary>The text in ASCII, "?" for every other character.</summary>
    public static byte[] Ascii(string? text) => Encoding.ASCII.GetBytes(text ?? "");
}
