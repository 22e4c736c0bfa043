namespace Velquor.Core;

/// <summary>Reads the amounts that players type, with whichever separators: "1.000.000" is a million, as it is shown.</summary>
public static class TypedAmount
{
    /// <summary>The number that a text begins with, 0 without one.</summary>
    public static int Of(string? text) => TryRead(text, out var amount) ? amount : 0;

    /// <summary>The same; false when the text does not begin with a number. One that is too large becomes the largest.</summary>
    public static bool TryRead(string? text, out int amount)
    {
        var (value, hasDigits) = (0L, false);
        foreach (var c in text.AsSpan().Trim())
        {
            if (char.IsAsciiDigit(c))
                (value, hasDigits) = (Math.Min(int.MaxValue, value * 10 + (c - '0')), true);
            else if (!hasDigits || !(c is '.' or ',' or '\'' || char.IsWhiteSpace(c)))
                break;
        }
        amount = (int)value;
        return hasDigits;
    }
}
