namespace Velquor.Core;

// The effects that the player has met, kept from one run to the next. "Öğren" is "learn".
public sealed partial class CQ7FXMgr
{
    /// <summary>The most names that are kept.</summary>
    public const int OgrenEnCok87 = 80;

    private const int LongestLearnedName = 199;
    private const float SecondsBetweenSaves = 120;

    /// <summary>The learned names, the oldest first.</summary>
    public static readonly List<string> s_Ogrenilen87 = [];

    // The file was read; the list has changed; when it was saved
    private static bool s_bOgrenOkundu87, s_bOgrenKirli87;
    private static float s_fOgrenKayit87;

    /// <summary>The file of learned names.</summary>
    public static string OgrenDosya87 => UserFiles.Native(UserFiles.DataFolder() + "fx_onyukle87.txt");

    /// <summary>Learns a name, if it is that of an effect.</summary>
    public static void OgrenAd88(string? ad)
    {
        if (ad != null && IsEffectFile(ad))
            OgrenilenEkle87(ad);
    }

    /// <summary>Learns a name, or makes it the newest.</summary>
    public static void OgrenilenEkle87(string? ad)
    {
        if (string.IsNullOrEmpty(ad))
            return;
        OgrenOku87();
        s_Ogrenilen87.Remove(ad);
        s_Ogrenilen87.Add(ad);
        ForgetOldest();
        s_bOgrenKirli87 = true;
        var now = (float)Utilities.RealTime();
        if (now - s_fOgrenKayit87 <= SecondsBetweenSaves)
            return;
        s_fOgrenKayit87 = now;
        OgrenKaydet87();
    }

    /// <summary>Saves the names, if they have changed.</summary>
    public static void OgrenKaydet87()
    {
        if (!s_bOgrenKirli87)
            return;
        s_bOgrenKirli87 = false;
        try
        {
            File.WriteAllLines(OgrenDosya87, s_Ogrenilen87);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("efekt onyukleme dosyasi yazilamadi: {}", e.Message);
        }
    }

    // Reads the file, once.
    private static void OgrenOku87()
    {
        if (s_bOgrenOkundu87)
            return;
        s_bOgrenOkundu87 = true;
        try
        {
            var lines = File.Exists(OgrenDosya87) ? File.ReadAllLines(OgrenDosya87) : [];
            s_Ogrenilen87.AddRange(lines.Select(line => line.Trim())
                .Where(name => name.Length <= LongestLearnedName && IsEffectFile(name)).Distinct());
            ForgetOldest();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("efekt onyukleme dosyasi okunamadi: {}", e.Message);
        }
    }

    private static bool IsEffectFile(string name) => name.EndsWith(".fxb", StringComparison.OrdinalIgnoreCase);

    private static void ForgetOldest() => s_Ogrenilen87.RemoveRange(0, Math.Max(0, s_Ogrenilen87.Count - OgrenEnCok87));

    [Reset(Lifetime.Client)]
    private static void ResetLearned()
    {
        s_Ogrenilen87.Clear();
        s_bOgrenOkundu87 = false;
        s_bOgrenKirli87 = false;
        s_fOgrenKayit87 = 0;
    }
}
