using System.Globalization;

namespace Velquor.Core;

public static partial class Q7Lang
{
    private static readonly NumberFormatInfo s_withPoints = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," };

    /// <summary>How the language sets the thousands of a number apart.</summary>
    public static NumberFormatInfo Thousands => IsTurkish ? s_withPoints : NumberFormatInfo.InvariantInfo;

    /// <summary>A whole number as the language sets its thousands apart: 1,234 in English, 1.234 in Turkish.</summary>
    public static string Number(long number) => number.ToString("N0", Thousands);
}
