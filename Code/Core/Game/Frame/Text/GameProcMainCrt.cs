using System.Globalization;

namespace Velquor.Core;

/// <summary>Paths, numbers and commands, parsed as the C runtime does it: zone files, the server's texts and the chat rely on it.</summary>
public static class GameProcMainCrt
{
    /// <summary>The file name of a path, without folder and extension.</summary>
    public static string _splitpath_fname(string? path)
    {
        if (string.IsNullOrEmpty(path))
            return "";
        var name = path.AsSpan(path.AsSpan().LastIndexOfAny('\\', '/') + 1);
        var dot = name.LastIndexOf('.');
        return (dot < 0 ? name : name[..dot]).ToString();
    }

    /// <summary>A path of its parts, each of which may be missing.</summary>
    public static string _makepath(string? drive, string? dir, string? fname, string? ext)
    {
        var path = string.IsNullOrEmpty(drive) ? "" : drive[..1] + ":";
        if (!string.IsNullOrEmpty(dir))
            path += dir[^1] is '/' or '\\' ? dir : dir + "\\";
        path += fname;
        if (!string.IsNullOrEmpty(ext))
            path += ext[0] == '.' ? ext : "." + ext;
        return path;
    }

    /// <summary>The whole number that a text begins with, 0 without one. A number that is too large wraps.</summary>
    public static int atoi(string? text)
    {
        var rest = text.AsSpan().TrimStart();
        var negative = rest.StartsWith("-");
        if (negative || rest.StartsWith("+"))
            rest = rest[1..];
        var value = 0L;
        foreach (var c in rest)
        {
            if (!char.IsAsciiDigit(c) || value > 2147483648)
                break;
            value = value * 10 + (c - '0');
        }
        return unchecked((int)(negative ? -value : value));
    }

    /// <summary>The number that a text begins with, 0 without one.</summary>
    public static double atof(string? text)
    {
        var rest = text.AsSpan().TrimStart();
        return double.TryParse(rest[..NumberLength(rest)], NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;
    }

    /// <summary>
    /// Splits a "/" command into its first four words at most and gives their number: 0 for a text that is no command, -1
    /// for a command without words.
    /// </summary>
    public static int sscanf_cmd(string text, string[] words)
    {
        if (text.Length == 0)
            return -1;
        if (text[0] != '/')
            return 0;
        var count = 0;
        var rest = text.AsSpan(1);
        while (count < 4)
        {
            rest = rest.TrimStart();
            if (rest.IsEmpty)
                return count == 0 ? -1 : count;
            var end = 0;
            while (end < rest.Length && !char.IsWhiteSpace(rest[end]))
                end++;
            words[count++] = rest[..end].ToString();
            rest = rest[end..];
        }
        return count;
    }

    /// <summary>The length of the number that a text begins with: sign, digits with a point, and an exponent if it is whole.</summary>
    internal static int NumberLength(ReadOnlySpan<char> text)
    {
        var at = Sign(text, 0);
        var digits = Digits(text, at);
        at += digits;
        if (at < text.Length && text[at] == '.')
        {
            var decimals = Digits(text, at + 1);
            digits += decimals;
            at += 1 + decimals;
        }
        if (digits == 0)
            return 0;
        if (at < text.Length && text[at] is 'e' or 'E')
        {
            var exponent = Sign(text, at + 1);
            if (Digits(text, exponent) is > 0 and var length)
                at = exponent + length;
        }
        return at;

        static int Sign(ReadOnlySpan<char> text, int at) => at < text.Length && text[at] is '+' or '-' ? at + 1 : at;

        static int Digits(ReadOnlySpan<char> text, int at)
        {
            var end = at;
            while (end < text.Length && char.IsAsciiDigit(text[end]))
                end++;
            return end - at;
        }
    }
}
