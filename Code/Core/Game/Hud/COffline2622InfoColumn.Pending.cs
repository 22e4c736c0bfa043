/*
 * Accepts premium and flash values without keeping them: the methods have empty bodies, and the
 * numbers read back are 0. HostSwitchPremium is the one thing stored, null until somebody assigns
 * it, so it needs a null check before a call.
 */
namespace Velquor.Core;

public static partial class COffline2622InfoColumn
{
    public static void Tick()
    {
    }

    public static void Reset25()
    {
    }

    public static Action<int>? HostSwitchPremium;

    public static int Bottom25() => 0;

    public static void Relayout25()
    {
    }

    public static void SetFlash(int iType, int iBonus, int iKalanDk)
    {
    }

    public static void SetPremium(int iType, string? szText)
    {
    }

    public static void SetPremiumList(int[]? aTypes, int[]? aHours, int iInUse, int[]? aBonus)
    {
    }

    public static void SetClanPremium(bool bActive)
    {
    }

    public static int FlashType25 => 0;

    public static int FlashBonus25 => 0;

    public static int FlashKalanDk25 => 0;
}
