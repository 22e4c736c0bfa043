using System.Globalization;

namespace Velquor.Core;

// The flash: a bonus to drops, experience or national points that lasts some minutes.
public static partial class COffline2622InfoColumn
{
    private const int DropFlash = 1, ExpFlash = 2, WarFlash = 3;
    private const decimal FlashPointsAPercentOfDrops = 20;

    // Its minutes left (kalan dakika) at the moment (an) when it was set
    private static int s_iFlashType, s_iFlashBonus, s_iFlashKalanDk;
    private static float s_fFlashAn;

    public static int FlashType25 => s_iFlashType;

    public static int FlashBonus25 => s_iFlashBonus;

    /// <summary>In English: "minutes left of the flash".</summary>
    public static int FlashKalanDk25 => HasFlash ? Math.Max(0, s_iFlashKalanDk - (int)(((float)Utilities.UnscaledTime() - s_fFlashAn) / 60)) : 0;

    private static bool HasFlash => s_iFlashType != 0 && s_iFlashBonus > 0;

    /// <summary>Sets the flash: 1 drops, 2 experience, 3 war. A bonus below 1 ends it.</summary>
    public static void SetFlash(int iType, int iBonus, int iKalanDk)
    {
        (s_iFlashType, s_iFlashKalanDk) = iBonus < 1 ? (0, 0) : (iType, iKalanDk);
        (s_iFlashBonus, s_fFlashAn) = (iBonus, (float)Utilities.UnscaledTime());
        Refresh();
    }

    /// <summary>In English: "caption of the flash".</summary>
    public static string FlashYazi25() => !HasFlash ? "" : s_iFlashType == WarFlash
        ? Filled("War Flash +{0} NP", s_iFlashBonus)
        : Filled(Q7Lang.IsTurkish ? "{0} Flash +%{1}" : "{0} Flash +{1}%", s_iFlashType == DropFlash ? "DC" : "EXP", s_iFlashBonus);

    /// <summary>In English: "description of the flash".</summary>
    public static string FlashAciklama25()
    {
        if (!HasFlash)
            return "";
        var form = s_iFlashType switch
        {
            ExpFlash => Q7Lang.L("EXP Flash: +{0}% experience from monsters (10% per flash, up to 100%; needs EXP Premium).",
                "EXP Flash: yaratıklardan kazanılan tecrübe +%{0} (flash başına %10, en çok %100; EXP Premium gerekir)."),
            DropFlash => Q7Lang.L("DC Flash +{0}%: item drop chance from monsters is {1}% higher (0.5% per flash, up to 5%; needs DC Premium).",
                "DC Flash +%{0}: yaratıklardan eşya düşme şansı %{1} artar (flash başına %0,5, en çok %5; DC Premium gerekir)."),
            _ => Q7Lang.L("War Flash: +{0} National Points per kill (1 per flash, up to 10; needs War Premium).",
                "War Flash: öldürme başına +{0} Ulusal Puan (flash başına 1, en çok 10; War Premium gerekir)."),
        };
        var chance = (s_iFlashBonus / FlashPointsAPercentOfDrops).ToString("0.#", CultureInfo.InvariantCulture);
        var timeLeft = FlashKalanDk25 < 1 ? "" : Filled(Q7Lang.L(" Time left: {0} min.", " Kalan süre: {0} dk."), FlashKalanDk25);
        return Filled(form, s_iFlashBonus, Q7Lang.IsTurkish ? chance.Replace('.', ',') : chance) + timeLeft;
    }

    private static string FlashText() =>
        HasFlash ? Filled(s_iFlashType switch { WarFlash => "NP +{0}", DropFlash => "Drop +{0}%", _ => "Exp +{0}%" }, s_iFlashBonus) : "";
}
