using System.Globalization;
using System.Text;

namespace Velquor.Protocol;

#pragma warning disable CS8981 // the name that the game's texts and code use
/// <summary>Formats texts the way the game's text table and log write them, in the invariant culture.</summary>
public static partial class fmt
#pragma warning restore CS8981
{
    /// <summary>A format and its arguments that do not fit together.</summary>
    public sealed class format_error(string message) : Exception(message);

    // No text of the game comes near it, and a damaged one must not ask for gigabytes of blanks.
    private const int MaxWidth = 4096;

    /// <summary>Fills placeholders "{}", "{index}" and "{index:spec}"; "{{" and "}}" stand for themselves.</summary>
    /// <exception cref="format_error">A placeholder is open, malformed or without an argument.</exception>
    public static string format(string? format, params ReadOnlySpan<object?> args)
    {
        if (format == null)
            return "";
        if (!format.AsSpan().ContainsAny('{', '}'))
            return format;

        var text = new StringBuilder(format.Length + 32);
        var next = 0;
        for (var i = 0; i < format.Length; i++)
        {
            var c = format[i];
            if (c is not ('{' or '}'))
            {
                text.Append(c);
            }
            else if (i + 1 < format.Length && format[i + 1] == c)
            {
                text.Append(c);
                i++;
            }
            else if (c == '}')
            {
                text.Append(c);
            }
            else
            {
                var end = format.IndexOf('}', i);
                if (end < 0)
                    throw new format_error("unmatched '{' in format string");
                Placeholder(text, format.AsSpan(i + 1, end - i - 1), args, ref next);
                i = end;
            }
        }
        return text.ToString();
    }

    private static void Placeholder(StringBuilder text, ReadOnlySpan<char> inner, ReadOnlySpan<object?> args, ref int next)
    {
        var colon = inner.IndexOf(':');
        var number = colon < 0 ? inner : inner[..colon];
        int index;
        if (number.IsEmpty)
            index = next++;
        else if (!int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out index))
            throw new format_error("invalid format string");
        if (index >= args.Length)
            throw new format_error("argument not found");

        var arg = args[index];
        if (colon < 0)
        {
            text.Append(Plain(arg));
            return;
        }
        var spec = inner[(colon + 1)..];
        var conversion = arg switch
        {
            _ when !spec.IsEmpty && char.IsAsciiLetter(spec[^1]) => "",
            float or double => "g",
            string => "s",
            _ => "d",
        };
        text.Append(sprintf($"%{spec}{conversion}", arg));
    }

    private static string Plain(object? arg) => arg switch
    {
        true => "true",
        false => "false",
        _ => Invariant(arg),
    };

    /// <summary>An argument as text, the same on every system.</summary>
    internal static string Invariant(object? arg) =>
        (arg is IFormattable value ? value.ToString(null, CultureInfo.InvariantCulture) : arg?.ToString()) ?? "";
}
