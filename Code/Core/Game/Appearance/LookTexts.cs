using System.Globalization;

namespace Velquor.Core;

/// <summary>What the windows that change a character's looks share.</summary>
internal static class LookTexts
{
    /// <summary>The names of both nations are the same in every language.</summary>
    public const string Dorvask = "Dorvask", Vantiel = "Vantiel";

    /// <summary>A number that goes round: after the last comes the first, and before that the last.</summary>
    public static int Step(int number, int by, int count) => ((number + by) % count + count) % count;

    /// <param name="number">From 1 on.</param>
    public static string Face(int number) => string.Create(CultureInfo.InvariantCulture, $"{Q7Lang.L("Face ", "Yüz ")}{number}");

    /// <param name="number">From 1 on.</param>
    public static string Hair(int number) => string.Create(CultureInfo.InvariantCulture, $"{Q7Lang.L("Hair ", "Saç ")}{number}");
}
