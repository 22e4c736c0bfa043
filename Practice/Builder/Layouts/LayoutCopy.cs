using System.Globalization;
using System.Text.RegularExpressions;

namespace Velquor.Practice.Builder;

/// <summary>Which of several copies of a branch is being made.</summary>
/// <param name="Number">Stands for "{n}" in ids and texts.</param>
/// <param name="Column">Stands for "{x}".</param>
/// <param name="Row">Stands for "{y}".</param>
/// <param name="Dx">How far the copy lies from the source, with the copies around it.</param>
/// <param name="Dy">Likewise, downwards.</param>
internal readonly partial record struct LayoutCopy(int Number, int Column, int Row, int Dx, int Dy)
{
    /// <summary>A text with the numbers of this copy; "{n:00}" has leading zeros.</summary>
    public string Fill(string text)
    {
        if (!text.Contains('{'))
            return text;
        var copy = this;
        return Places().Replace(text, place =>
        {
            var number = place.Groups[1].Value switch { "n" => copy.Number, "x" => copy.Column, _ => copy.Row };
            return number.ToString(place.Groups[2].Value, CultureInfo.InvariantCulture);
        });
    }

    [GeneratedRegex(@"\{([nxy])(?::(0+))?\}")]
    private static partial Regex Places();
}
