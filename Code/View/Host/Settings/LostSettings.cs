namespace Velquor.View;

/// <summary>Files of the player's settings that this run could not read, for him to know.</summary>
public static class LostSettings
{
    private static readonly List<string> s_names = [];

    /// <summary>Remembers a file. What it held must be kept.</summary>
    public static void Add(string path)
    {
        if (Path.GetFileName(path) is var name && !s_names.Contains(name))
            s_names.Add(name);
    }

    /// <summary>What to tell the player, null when nothing is lost. It is told once.</summary>
    public static string? TakeNotice()
    {
        if (s_names.Count == 0)
            return null;
        var names = string.Join(", ", s_names);
        s_names.Clear();
        return string.Format(Q7Lang.L(
            "{0} could not be read, so the game uses its usual settings. Your old file is kept.",
            "{0} okunamadı; oyun olağan ayarlarını kullanıyor. Eski dosyan saklandı."), names);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_names.Clear();
}
