using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Where each character has put the things of its HUD: pairs of whole numbers among the player's preferences.</summary>
internal static class HudMemory
{
    private const string Whole = "0", Between = ";";

    /// <summary>The character's name, "" without one.</summary>
    public static string Name => CGameBase.s_pPlayer?.IDString() ?? "";

    /// <summary>The same, with a sign for what belongs to nobody yet.</summary>
    public static string NameOrNobody => Name is { Length: > 0 } name ? name : "_";

    /// <summary>What was kept under a key; null for nothing, and for what is no pair of numbers.</summary>
    public static Vector2? Read(string key) =>
        Prefs.Text(key)?.Split(Between) is [var first, var second] && TryRead(first, out var x) && TryRead(second, out var y) ? new Vector2(x, y) : null;

    /// <summary>Keeps a pair, or forgets it.</summary>
    public static void Keep(string key, Vector2? value)
    {
        if (value is { } pair)
            Prefs.Set(key, pair.X.ToString(Whole, CultureInfo.InvariantCulture) + Between + pair.Y.ToString(Whole, CultureInfo.InvariantCulture));
        else
            Prefs.Delete(key);
        Prefs.Save();
    }

    /// <summary>Forgets everything of the character.</summary>
    public static void Forget()
    {
        var end = "." + NameOrNobody;
        foreach (var key in Prefs.Keys.Where(key => key.EndsWith(end, StringComparison.Ordinal) && Read(key) is not null).ToArray())
            Prefs.Delete(key);
        Prefs.Save();
    }

    /// <summary>Keeps everything for a character's new name as well.</summary>
    public static void Carry(string before, string now)
    {
        foreach (var key in Prefs.Keys.ToArray())
        {
            if (KeptByName.KeyFor(key, before, now) is { } its && Prefs.Text(key) is { } text)
                Prefs.Set(its, text);
        }
        Prefs.Save();
    }

    /// <summary>Reads a number that was kept; false for a damaged one.</summary>
    public static bool TryRead(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);
}
