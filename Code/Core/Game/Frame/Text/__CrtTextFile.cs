using System.Globalization;

namespace Velquor.Core;

/// <summary>A data file of words and numbers, read as the C runtime scans it.</summary>
public sealed class __CrtTextFile
{
    /// <summary>What <see cref="fscanf"/> gives at the end of the file.</summary>
    public const int EOF = -1;

    private readonly string _text; // One character for each byte
    private int _p;

    internal __CrtTextFile(byte[] data) => _text = Utilities.Enc.GetString(data);

    /// <summary>Opens a content file; null when it does not exist.</summary>
    public static __CrtTextFile? fopen(string path)
    {
        using var reader = new FileReader();
        return reader.OpenExisting(path) ? new __CrtTextFile(reader.Memory()) : null;
    }

    /// <summary>
    /// Reads what a format of "%s", "%d", "%f", blanks and plain characters asks for, and gives the number of values, which
    /// <paramref name="tokens"/> then holds as texts. It stops before the first thing that does not fit.
    /// </summary>
    public int fscanf(string format, List<string> tokens)
    {
        tokens.Clear();
        for (var i = 0; i < format.Length; i++)
        {
            if (IsSpace(format[i]))
            {
                SkipSpace();
                continue;
            }
            var conversion = format[i] == '%' && i + 1 < format.Length;
            if (conversion)
                SkipSpace();
            if (_p >= _text.Length)
                return tokens.Count == 0 ? EOF : tokens.Count;
            if (!conversion)
            {
                if (_text[_p] != format[i])
                    return tokens.Count;
                _p++;
                continue;
            }

            var length = Length(format[++i]);
            if (length == 0)
                return tokens.Count;
            tokens.Add(_text.Substring(_p, length));
            _p += length;
        }
        return tokens.Count;
    }

    /// <summary>The whole number that a value is, 0 when it is none.</summary>
    public static int ToInt(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>The number that a value is, 0 when it is none.</summary>
    public static float ToFloat(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>Nothing to do: the file was read at once.</summary>
    public void fclose()
    {
    }

    private static bool IsSpace(char c) => c is >= '\t' and <= '\r' or ' ';

    private void SkipSpace()
    {
        while (_p < _text.Length && IsSpace(_text[_p]))
            _p++;
    }

    private int Length(char conversion)
    {
        var rest = _text.AsSpan(_p);
        switch (conversion)
        {
            case 's':
                var end = 0;
                while (end < rest.Length && !IsSpace(rest[end]))
                    end++;
                return end;
            case 'd':
                var sign = rest[0] is '+' or '-' ? 1 : 0;
                var digits = rest[sign..].IndexOfAnyExceptInRange('0', '9');
                if (digits < 0)
                    digits = rest.Length - sign;
                return digits == 0 ? 0 : sign + digits;
            case 'f':
                return GameProcMainCrt.NumberLength(rest);
            default:
                return 0;
        }
    }
}
