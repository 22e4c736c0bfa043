namespace Velquor.Core;

/// <summary>The player's settings of windows, each saved at once.</summary>
public static class COffline2622Option
{
    private const string Section = "Velquor2622";

    /// <summary>Whether the automatic looter takes countable items.</summary>
    public static bool s_bLootConsumables = true;

    /// <summary>The lowest selling price that the automatic looter takes, 0 for any.</summary>
    public static int s_iLootMinPrice;

    /// <summary>The file that holds the settings.</summary>
    public static string IniPathPublic() => UserFiles.WindowOptionsPath;

    /// <summary>The number of a key, the default when it is missing.</summary>
    public static int LoadInt(string key, int defaultValue)
    {
        var ini = CIni.Read(IniPathPublic());
        return ini.GetInt(Section, key, defaultValue);
    }

    /// <summary>Sets the number of a key and saves it.</summary>
    public static void StoreInt(string key, int value)
    {
        var path = IniPathPublic();
        var ini = CIni.Read(path);
        ini.SetInt(Section, key, value);
        ini.SaveFile(path);
    }

    /// <summary>What is kept as 0 for a character, since it needs that only once, is so under its new name too.</summary>
    public static void CarryZero(string key, string before, string now)
    {
        if (LoadInt(key + before, 1) == 0)
            StoreInt(key + now, 0);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_bLootConsumables = true;
        s_iLootMinPrice = 0;
    }
}
