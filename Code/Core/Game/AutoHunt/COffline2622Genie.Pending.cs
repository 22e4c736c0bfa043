/*
 * Holds the instance through which the static members reach the window, null while there is none,
 * so they test it first; the hooks with empty bodies change nothing, and the bool ones answer
 * false.
 */
namespace Velquor.Core;

public sealed partial class COffline2622Genie : CQ7UIBase
{
    public static COffline2622Genie? s_pInstance;

    public static void Tick25xx()
    {
    }

    public static void RenderRange()
    {
    }

    public static void Reset25()
    {
    }

    public static void NotifyCastFail(uint skillId)
    {
    }

    public static bool DropSkill(__IconItemSkill? record, _POINT point) => false;

    public static bool RightClickSkill(__TABLE_UPC_SKILL? skill) => false;

    public static void BeceriKimlikleriGuncelle25()
    {
    }

    public static COffline2622GenieBar? s_pBar;

    public static void HudFramePlace25()
    {
    }
}
