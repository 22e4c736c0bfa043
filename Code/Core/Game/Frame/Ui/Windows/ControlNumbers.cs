using System.Globalization;

namespace Velquor.Core;

/// <summary>The ids of controls that a layout numbers, as "btn_1" and "btn_2".</summary>
public static class ControlNumbers
{
    /// <summary>The id of one of them.</summary>
    public static string Numbered(string id, int number) => string.Create(CultureInfo.InvariantCulture, $"{id}{number}");

    /// <summary>The number behind the beginning of an id; -1 when it has none.</summary>
    public static int NumberAfter(string beginning, string? id) =>
        id != null && id.StartsWith(beginning, StringComparison.OrdinalIgnoreCase)
        && int.TryParse(id.AsSpan(beginning.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number
            : -1;
}
