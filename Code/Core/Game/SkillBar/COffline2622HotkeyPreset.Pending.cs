/*
 * Inert entry points: toggling does nothing, no cell is found, no skill is taken.
 */
namespace Velquor.Core;

public sealed partial class COffline2622HotkeyPreset : CQ7UIBase
{
    public static void Toggle()
    {
    }

    public static bool HucreAltinda(_POINT point) => false;

    public static bool DropSkill(__IconItemSkill? record, _POINT point) => false;
}
