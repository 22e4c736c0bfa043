using System.Globalization;

namespace Velquor.View;

/// <summary>The start options of measurements and self-tests. Unlike the player's they count only as they are written, in upper and lower case.</summary>
internal static class DiagSwitches
{
    /// <summary>Whether the command line has a switch.</summary>
    public static bool Has(string option) => Platform.CommandLine.Contains(option);

    /// <summary>The word after a switch; null without one.</summary>
    public static string? Value(string option) => Array.IndexOf(Platform.CommandLine, option) is >= 0 and var at ? Platform.CommandLine.ElementAtOrDefault(at + 1) : null;

    /// <summary>The whole number after a switch; null when there is none.</summary>
    public static int? Number(string option) => int.TryParse(Value(option), CultureInfo.InvariantCulture, out var number) ? number : null;
}
