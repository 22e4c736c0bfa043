/*
 * Checks the two formatters of fmt: sprintf with percent conversions as in C, and format with
 * placeholders in braces. Tables pair each expected text with its format and arguments, and the
 * last two theories pin the message of each format_error.
 */
namespace Velquor.Tests.Protocol;

public class FmtTests
{
    /// <summary>
    /// Some rules of C show here: a width of -6 from the arguments means left-aligned, a precision
    /// turns off zero padding, and zero with precision 0 prints nothing. Integers keep the width of
    /// their argument, so (short)-1 is ffff and a long needs no length prefix.
    /// </summary>
    public static readonly TheoryData<string, string, object?[]> Printed = new()
    {
        { " 3.14", "%5.2f", [3.14159] },
        { "42    |", "%-6d|", [42] },
        { "42    |", "%*d|", [-6, 42] },
        { "-00042", "%06d", [-42] },
        { "   007", "%06.3d", [7] },
        { "ff 0XFF 0", "%x %#X %#x", [255, 255, 0] },
        { "ffff 17 0000BEEF", "%x %o %p", [(short)-1, 15, 0xBEEF] },
        { "", "%.0d", [0] },
        { "+5| 5", "%+d|% d", [5, 5] },
        { "-1,234,567 999", "%'d %'u", [-1234567, 999] },
        { "(null)|abc|A", "%s|%.3s|%c", [null, "abcdef", 65] },
        { "5 5 100%", "%I64d %lld 100%%", [5, 5L] },
        { "-9223372036854775808 18446744073709551615", "%d %u", [long.MinValue, ulong.MaxValue] },
        { "0.5 1e-05 1.23457e+08 1.00000", "%g %g %g %#g", [0.5, 0.00001, 123456789, 1] },
        { "1.23e+03 0E+00 -0.0", "%.2e %.0E %.1f", [1234.5, 0, -0.0] },
    };

    [Theory]
    [MemberData(nameof(Printed))]
    public void Conversions_follow_the_C_function(string expected, string format, object?[] args) =>
        Assert.Equal(expected, fmt.sprintf(format, args));

    /// <summary>
    /// Automatic and numbered placeholders may be mixed, null prints nothing, and a lone closing
    /// brace is kept. A width pads texts on the left, just like numbers.
    /// </summary>
    public static readonly TheoryData<string, string, object?[]> Filled = new()
    {
        { "a-b-a", "{}-{}-{0}", ["a", "b"] },
        { "   42 2a {x} }", "{0:5d} {:x} {{x}} }", [42] },
        { "true 0.1 0.5 ", "{} {} {:.1f} {}", [true, 0.1f, 0.5, null] },
        { "  42   ab  2.5", "{:4} {:4} {:4.3}", [42, "ab", 2.5] },
    };

    [Theory]
    [MemberData(nameof(Filled))]
    public void Placeholders_take_their_arguments(string expected, string format, object?[] args) =>
        Assert.Equal(expected, fmt.format(format, args));

    /// <summary>
    /// An excessive width is refused as an invalid specifier. In "%d %d" the first conversion
    /// succeeds and the second finds no argument.
    /// </summary>
    [Theory]
    [InlineData("%d", "invalid type specifier", "text")]
    [InlineData("%k", "invalid format specifier", 1)]
    [InlineData("%999999999d", "invalid format specifier", 1)]
    [InlineData("100%", "invalid format string", 1)]
    [InlineData("%d %d", "argument not found", 1)]
    public void A_conversion_that_cannot_be_done_is_told(string format, string message, object arg) =>
        Assert.Equal(message, Assert.Throws<fmt.format_error>(() => fmt.sprintf(format, arg)).Message);

    [Theory]
    [InlineData("{", "unmatched '{' in format string")]
    [InlineData("{1}", "argument not found")]
    [InlineData("{-1}", "invalid format string")]
    public void A_placeholder_that_cannot_be_filled_is_told(string format, string message) =>
        Assert.Equal(message, Assert.Throws<fmt.format_error>(() => fmt.format(format, 1)).Message);
}
