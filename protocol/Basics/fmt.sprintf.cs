/*
 * Builds C-style formatted text by copying the format string through and replacing its conversions
 * with arguments taken from left to right. Spec.Parse reads flags, width, precision and letter;
 * Write then turns the argument into a sign or prefix and an unsigned body, and Pad joins the two
 * with the filling. The index into the format and the argument cursor are passed by reference, so
 * parsing and writing advance the same two positions. The helpers at the end shape floating-point
 * numbers and convert boxed arguments, and report a mismatch as format_error. Arguments left over
 * at the end are ignored.
 */
using System.Globalization;
using System.Text;

namespace Velquor.Protocol;

#pragma warning disable CS8981
public static partial class fmt
#pragma warning restore CS8981
{
    /// <summary>
    /// The C function of that name, over boxed arguments; length modifiers change nothing. The flag "'" puts commas between the thousands.
    /// </summary>
    /// <exception cref="format_error">A conversion is unknown, cut short, without an argument or with one of the wrong kind.</exception>
    public static string sprintf(string? format, params ReadOnlySpan<object?> args) => sprintf(NumberFormatInfo.InvariantInfo, format, args);

    /// <summary>The same with other signs between the thousands.</summary>
    /// <inheritdoc cref="sprintf(string?, ReadOnlySpan{object?})"/>
    public static string sprintf(NumberFormatInfo thousands, string? format, params ReadOnlySpan<object?> args)
    {
        if (string.IsNullOrEmpty(format))
            return "";
        if (!format.Contains('%'))
            return format;

        var text = new StringBuilder(format.Length + 32);
        var next = 0;
        for (var i = 0; i < format.Length; i++)
        {
            if (format[i] != '%')
            {
                text.Append(format[i]);
            }
            else if (i + 1 < format.Length && format[i + 1] == '%')
            {
                text.Append('%');
                i++;
            }
            else
            {
                i++;
                // Parse has to run before the value is fetched, because a "*" takes its argument
                // first: "%*.*f" uses up width, precision and value in that order. It leaves i on
                // the letter, and the loop's own step moves past it. A lone "%" at the end makes
                // Parse throw.
                var spec = Spec.Parse(format, ref i, args, ref next);
                spec.Write(text, Next(args, ref next), thousands);
            }
        }
        return text.ToString();
    }

    /// <summary>
    /// Hands out the argument under the cursor and moves the cursor on; running out is an error,
    /// not a blank.
    /// </summary>
    private static object? Next(ReadOnlySpan<object?> args, ref int next) =>
        next < args.Length ? args[next++] : throw new format_error("argument not found");

    /// <summary>One conversion: what stands between "%" and its letter, and the letter.</summary>
    private struct Spec
    {
        private bool _left, _plus, _space, _alternate, _zero, _grouped;
        private int _width;
        private int _precision; // below 0: none given
        private char _conversion;

        /// <summary>Reads from the character after "%" and leaves <paramref name="i"/> on the conversion's letter.</summary>
        public static Spec Parse(string format, ref int i, ReadOnlySpan<object?> args, ref int next)
        {
            // The default of 0 would count as a given precision and, for example, cut a "%s" to
            // nothing.
            var spec = new Spec { _precision = -1 };
            // Flags may come in any order and repeat. A leading 0 is taken here as a flag, so
            // "%05d" has the zero flag and width 5.
            while (i < format.Length && spec.Flag(format[i]))
                i++;

            spec._width = Number(format, ref i, args, ref next) ?? 0;
            // A negative width can come only from a "*" argument and means left-aligned: -8 acts
            // like "%-8". int.MinValue has no positive counterpart, so it becomes int.MaxValue,
            // which Write then rejects as too wide.
            if (spec._width < 0)
            {
                spec._left = true;
                spec._width = spec._width == int.MinValue ? int.MaxValue : -spec._width;
            }
            if (i < format.Length && format[i] == '.')
            {
                i++;
                // A point without digits means precision 0, as in "%.f". A negative "*" value
                // stays below 0 and so counts as no precision.
                spec._precision = Number(format, ref i, args, ref next) ?? 0;
            }

            while (i < format.Length && "hlLqjzt".Contains(format[i]))
                i++;
            if (i + 2 < format.Length && string.CompareOrdinal(format, i, "I64", 0, 3) == 0)
                i += 3;
            if (i >= format.Length)
                throw new format_error("invalid format string");
            spec._conversion = format[i];
            return spec;
        }

        /// <summary>
        /// The assignments yield true, so a recognised flag is stored and reported at once; false
        /// ends the loop in Parse.
        /// </summary>
        private bool Flag(char c)
        {
            switch (c)
            {
                case '-': return _left = true;
                case '+': return _plus = true;
                case ' ': return _space = true;
                case '#': return _alternate = true;
                case '0': return _zero = true;
                case '\'': return _grouped = true;
                default: return false;
            }
        }

        /// <summary>
        /// Reads digits or a "*" argument, and gives null when neither is there, which lets the
        /// caller choose the default.
        /// </summary>
        private static int? Number(string format, ref int i, ReadOnlySpan<object?> args, ref int next)
        {
            if (i < format.Length && format[i] == '*')
            {
                i++;
                return (int)Signed(Next(args, ref next));
            }
            int? number = null;
            // Works in long and stops at int.MaxValue, so a long row of digits cannot wrap round
            // to a small number that would pass the limit in Write.
            for (; i < format.Length && char.IsAsciiDigit(format[i]); i++)
                number = (int)Math.Min(int.MaxValue, (number ?? 0) * 10L + (format[i] - '0'));
            return number;
        }

        public readonly void Write(StringBuilder text, object? arg, NumberFormatInfo thousands)
        {
            // Checked before any text is built. The precision of "s" is exempt because it shortens
            // the text and never adds to it.
            if (_width > MaxWidth || _precision > MaxWidth && _conversion != 's')
                throw new format_error("invalid format specifier");

            var sign = "";
            string body;
            switch (_conversion)
            {
                case 'd' or 'i':
                    var number = Signed(arg);
                    sign = Sign(number < 0);
                    // Subtracting from 0 in ulong gives the magnitude even for long.MinValue,
                    // which has no positive long. Zero with precision 0 prints no digits, though
                    // sign and width still apply.
                    body = _precision == 0 && number == 0 ? "" : Whole(number < 0 ? 0 - (ulong)number : (ulong)number, thousands);
                    break;
                case 'u':
                    body = Whole(Unsigned(arg), thousands);
                    break;
                case 'x' or 'X':
                    var bits = Unsigned(arg);
                    // The prefix travels as the sign so that zero filling goes behind it: "%#06x"
                    // of 255 gives "0x00ff". Zero gets no prefix.
                    sign = _alternate && bits != 0 ? $"0{_conversion}" : "";
                    body = Digits(bits, _conversion == 'x' ? "x" : "X", NumberFormatInfo.InvariantInfo);
                    break;
                case 'o':
                    body = Octal(Unsigned(arg));
                    if (_alternate && body[0] != '0')
                        body = "0" + body;
                    break;
                case 'p':
                    body = Unsigned(arg).ToString("X8", CultureInfo.InvariantCulture);
                    break;
                case 'c':
                    // A number is cut to its low byte: 321 is 0x141, which leaves 0x41, the letter
                    // A.
                    body = (arg is char c ? c : (char)(byte)Signed(arg)).ToString();
                    break;
                case 's':
                    body = arg == null ? "(null)" : Invariant(arg);
                    if (_precision >= 0 && _precision < body.Length)
                        body = body[.._precision];
                    break;
                case 'e' or 'E' or 'f' or 'F' or 'g' or 'G':
                    var real = Real(arg);
                    // Negative zero is not below 0, so its sign bit is asked for. The test for 0
                    // keeps NaN, whose sign bit may be set, from getting a minus.
                    sign = Sign(real < 0 || real == 0 && double.IsNegative(real));
                    body = Floating(Math.Abs(real));
                    break;
                default:
                    throw new format_error("invalid format specifier");
            }
            Pad(text, sign, body);
        }

        private readonly void Pad(StringBuilder text, string sign, string body)
        {
            var missing = Math.Max(0, _width - sign.Length - body.Length);
            // For whole numbers a given precision switches zero filling off: "%06.3d" of 5 gives
            // three blanks and "005". Other numbers keep it: "%08.2f" of 3.14159 gives "00003.14".
            var zeros = _zero && _conversion is not ('c' or 's')
                && (_precision < 0 || _conversion is not ('d' or 'i' or 'u' or 'o' or 'x' or 'X'));
            // Left alignment is tested first, so it wins over the zero flag.
            if (_left)
                text.Append(sign).Append(body).Append(' ', missing);
            else if (zeros)
                text.Append(sign).Append('0', missing).Append(body);
            else
                text.Append(' ', missing).Append(sign).Append(body);
        }

        private readonly string Sign(bool negative) => negative ? "-" : _plus ? "+" : _space ? " " : "";

        private readonly string Whole(ulong value, NumberFormatInfo thousands) =>
            _grouped ? Digits(value, "N0", thousands) : Digits(value, "D", NumberFormatInfo.InvariantInfo);

        private readonly string Digits(ulong value, string format, NumberFormatInfo signs) =>
            value.ToString(format, signs).PadLeft(Math.Max(0, _precision), '0');

        private static string Octal(ulong value)
        {
            // 64 bits in groups of three need at most 22 digits. They are filled in from the back,
            // and the loop runs at least once so that 0 gives "0".
            Span<char> digits = stackalloc char[22];
            var at = digits.Length;
            do
            {
                digits[--at] = (char)('0' + (value & 7));
                value >>= 3;
            }
            while (value != 0);
            return digits[at..].ToString();
        }

        private readonly string Floating(double value)
        {
            var precision = _precision < 0 ? 6 : _precision;
            var upper = char.IsAsciiLetterUpper(_conversion);
            if (!double.IsFinite(value))
                return value.ToString(CultureInfo.InvariantCulture);
            return _conversion switch
            {
                'f' or 'F' => Fixed(value, precision),
                'e' or 'E' => FormatExp(value, precision, upper),
                _ => FormatG(value, Math.Max(1, precision), upper, _alternate),
            };
        }
    }

    private static string Fixed(double value, int digits) =>
        value.ToString("F" + digits.ToString(CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);

    private static string FormatExp(double value, int digits, bool upper)
    {
        var text = value.ToString("E" + digits.ToString(CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);
        var e = text.IndexOf('E');
        // .NET writes at least three exponent digits, C at least two: "1.234568E+004" becomes
        // "1.234568e+04". An exponent of 000 is trimmed to nothing and padded back to "00".
        var exponent = text.AsSpan(e + 2).TrimStart('0').ToString().PadLeft(2, '0');
        return $"{text.AsSpan(0, e)}{(upper ? 'E' : 'e')}{text[e + 1]}{exponent}";
    }

    private static string FormatG(double value, int digits, bool upper, bool alternate)
    {
        // Zero has no finite logarithm, so it must be answered before the exponent is computed.
        if (value == 0)
            return alternate ? "0." + new string('0', digits - 1) : "0";
        var exponent = (int)Math.Floor(Math.Log10(value));
        if (exponent >= -4 && exponent < digits)
        {
            // The precision counts significant digits, so the decimals depend on the exponent:
            // 1234.5 with 6 digits has exponent 3 and gets 2 decimals, "1234.50", trimmed to
            // "1234.5".
            var text = Fixed(value, Math.Max(0, digits - 1 - exponent));
            return alternate ? text : Trimmed(text);
        }
        var scientific = FormatExp(value, digits - 1, upper);
        if (alternate)
            return scientific;
        // The exponent is split off before trimming, or "1.00000e+10" would lose the zero of its
        // 10; it becomes "1e+10".
        var e = scientific.IndexOfAny(['e', 'E']);
        return Trimmed(scientific[..e]) + scientific[e..];
    }

    /// <summary>
    /// Without a point the zeros belong to the number, so "100" stays as it is.
    /// </summary>
    private static string Trimmed(string number) => number.Contains('.') ? number.TrimEnd('0').TrimEnd('.') : number;

    /// <summary>
    /// A ulong above long.MaxValue keeps its bits and turns negative instead of failing in Convert.
    /// </summary>
    private static long Signed(object? arg) => arg switch
    {
        ulong value => (long)value,
        char value => value,
        _ => Converted(arg, Convert.ToInt64),
    };

    // Negative numbers keep the bits of their own width.
    private static ulong Unsigned(object? arg) => arg switch
    {
        sbyte value => (byte)value,
        short value => (ushort)value,
        int value => (uint)value,
        long value => (ulong)value,
        char value => value,
        _ => Converted(arg, Convert.ToUInt64),
    };

    /// <summary>
    /// Convert refuses to make a double from a char, so its code is taken directly.
    /// </summary>
    private static double Real(object? arg) => arg switch
    {
        char value => value,
        string => throw new format_error("invalid type specifier"),
        _ => Converted(arg, Convert.ToDouble, real: true),
    };

    private static T Converted<T>(object? arg, Func<object?, IFormatProvider?, T> convert, bool real = false)
    {
        // Convert would parse a string and round a fraction, so both are refused first: "%d" with
        // 2.5 throws and does not print 2. A null passes and converts to 0.
        if (arg is string || !real && arg is float or double)
            throw new format_error("invalid type specifier");
        try
        {
            return convert(arg, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is InvalidCastException or FormatException or OverflowException)
        {
            throw new format_error("invalid type specifier");
        }
    }
}
