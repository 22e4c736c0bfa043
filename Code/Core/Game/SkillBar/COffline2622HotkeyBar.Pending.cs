/*
 * Gives the bar's static calls fixed results: false, 0, or no action at all.
 */
namespace Velquor.Core;

public sealed partial class COffline2622HotkeyBar : CQ7UIBase
{
    public static void ZoneLimit25()
    {
    }

    public static void Reset()
    {
    }

    public static bool DropSkill(__IconItemSkill? record, _POINT point) => false;

    public static int VerticalChainRight25(int top, int bottom) => 0;
}
