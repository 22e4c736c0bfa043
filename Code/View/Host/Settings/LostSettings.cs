using System.Globalization;

namespace Velquor.View;

/// <summary>What this run could not read or cannot keep of the player's settings, for him to know.</summary>
public static class LostSettings
{
    private static readonly List<string> s_names = [];

    /// <summary>Nothing can be written into the folder of the player's files.</summary>
    public static bool KeepsNothing { get; set; }

    /// <summary>Remembers a file. What it held must be kept.</summary>
    public static void Add(string path)
    {
        if (Path.GetFileName(path) is var name && !s_names.Contains(name))
            s_names.Add(name);
    }

    /// <summary>What to tell the player, null when nothing is lost. It is told once.</summary>
    public static string? TakeNotice()
    {
        if (KeepsNothing)
        {
            KeepsNothing = false;
            CUIOption.IsNotSavedKnown = true;
            return string.Format(CultureInfo.InvariantCulture, Q7Lang.L(
                "The game cannot write to its folder, so it will forget your settings:\n{0}",
                "Oyun, klasörüne yazamıyor; ayarların unutulacak:\n{0}"), Files.Data);
        }
        if (s_names.Count == 0)
            return null;
        var names = string.Join(", ", s_names);
        s_names.Clear();
        return string.Format(CultureInfo.InvariantCulture, Q7Lang.L(
            "{0} could not be read, so the game uses its default settings. Your old file is kept.",
            "{0} okunamadı; oyun varsayılan ayarları kullanıyor. Eski dosyan saklandı."), names);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_names.Clear();
        KeepsNothing = false;
    }
}
