/*
 * Keeps the player's settings for loot and skill floaters in static fields and exchanges them with
 * one section of the options file. Defaults and limits stand in Read alone: ResetOptions runs it
 * on an empty CIni to get the defaults, and Load runs it on the stored file. Ratios are fractions
 * in memory but whole percents in the file.
 */
namespace Velquor.Core;

// How floaters look, as the player has set it.
public static partial class COffline2622FloatingIcons
{
    private const string SECTION = "Velquor2622";

    public static bool LootOn, SkillOn;
    public static int LootImageSpeed, LootFontSize, SkillSize, SkillSpeed;

    /// <summary>The share of its life after which a floater fades.</summary>
    public static float LootTextRatio, SkillRatio;

    /// <summary>Whether loot shows its picture: plain, magic, rare, crafted, unique and upgraded items.</summary>
    public static readonly bool[] LootGrades = new bool[6];

    private static bool s_isLoaded;

    /// <summary>
    /// Field initialisers run before this body, so LootGrades exists when Read fills it.
    /// </summary>
    static COffline2622FloatingIcons() => ResetOptions();

    /// <summary>Reads the stored options when nobody has yet.</summary>
    public static void LoadOnce()
    {
        if (!s_isLoaded)
            Load();
    }

    public static void Load()
    {
        Read(OptionsFile());
        s_isLoaded = true;
    }

    public static void Save()
    {
        // Starts from the stored file, so that the other entries it holds are kept when it is
        // written back.
        var ini = OptionsFile();
        ini.SetInt(SECTION, "loot_effect", LootOn ? 1 : 0);
        ini.SetInt(SECTION, "loot_img_speed", LootImageSpeed);
        ini.SetInt(SECTION, "loot_font", LootFontSize);
        ini.SetInt(SECTION, "loot_txt_ratio", Percent(LootTextRatio));
        for (var i = 0; i < LootGrades.Length; i++)
            ini.SetInt(SECTION, $"loot_grade{i}", LootGrades[i] ? 1 : 0);
        ini.SetInt(SECTION, "skillview_on", SkillOn ? 1 : 0);
        ini.SetInt(SECTION, "skillview_size", SkillSize);
        ini.SetInt(SECTION, "skillview_speed", SkillSpeed);
        ini.SetInt(SECTION, "skillview_ratio", Percent(SkillRatio));
        ini.SaveFile(COffline2622Option.IniPathPublic());
    }

    /// <summary>
    /// Rounds before the cast, which alone would cut 28.6 down to 28 instead of giving 29.
    /// </summary>
    public static int Percent(float ratio) => (int)MathF.Round(ratio * 100);

    private static CIni OptionsFile() => CIni.Read(COffline2622Option.IniPathPublic());

    private static void Read(CIni ini)
    {
        LootOn = ini.GetBool(SECTION, "loot_effect", true);
        LootImageSpeed = ini.GetInt(SECTION, "loot_img_speed", 10);
        // A stored size outside 8 to 20 is pulled to the nearer limit: 30 becomes 20.
        LootFontSize = Math.Clamp(ini.GetInt(SECTION, "loot_font", 11), 8, 20);
        // The divisor must be a float; in whole numbers 50 / 100 would be 0 instead of 0.5.
        LootTextRatio = ini.GetInt(SECTION, "loot_txt_ratio", 50) / 100f;
        for (var i = 0; i < LootGrades.Length; i++)
            LootGrades[i] = ini.GetBool(SECTION, $"loot_grade{i}", true);
        SkillOn = ini.GetBool(SECTION, "skillview_on", true);
        SkillSize = Math.Clamp(ini.GetInt(SECTION, "skillview_size", 32), 16, 64);
        SkillSpeed = ini.GetInt(SECTION, "skillview_speed", 10);
        SkillRatio = ini.GetInt(SECTION, "skillview_ratio", 50) / 100f;
    }

    [Reset(Lifetime.Client)]
    private static void ResetOptions()
    {
        Read(new CIni());
        // Lets the next LoadOnce read the file again; otherwise the defaults would stay in force.
        s_isLoaded = false;
    }
}
