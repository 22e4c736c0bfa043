namespace Velquor.Core;

/// <summary>What the options window reads from Option.ini.</summary>
public static partial class COptionDlgOffline
{
    /// <summary>The key of the window size in the section "Velquor": small screens have a size of their own.</summary>
    public static string UIScaleKey => UiSets.Current == UiSet.Mobil ? "UIScaleMobil" : "UIScale";

    /// <summary>The size of the windows in per cent, as it stands in the file.</summary>
    public static int ReadUIScale(CIni ini) =>
        UiSets.Current == UiSet.Mobil || !string.IsNullOrEmpty(ini.GetRaw("Velquor", UIScaleKey))
            ? ini.GetInt("Velquor", UIScaleKey, 100)
            : ini.GetInt("UIScale", "Scale", 100);
}
