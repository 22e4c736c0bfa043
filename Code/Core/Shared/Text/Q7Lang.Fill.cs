using System.Globalization;

namespace Velquor.Core;

// Texts with places for values.
public static partial class Q7Lang
{
    /// <summary>
    /// Puts values into the places {0}, {1} and so on of a text. Texts come from tables: one with a brace too many, or with a place
    /// for which there is no value, stays as it is.
    /// </summary>
    public static string Fill(string form, params ReadOnlySpan<object?> values)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, form, values);
        }
        catch (FormatException)
        {
            return form;
        }
    }
}
