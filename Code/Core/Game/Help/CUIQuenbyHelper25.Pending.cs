/*
 * Declares CQ7UIBase as the base of the partial class, whose ShowValues the option pages override
 * and call first.
 */
namespace Velquor.Core;

public sealed partial class CUIQuenbyHelper25 : CQ7UIBase
{
    public static Action? HostLowestPreset25;

    public static void LoadHelpTables25(string tail)
    {
    }

    public static void CreateSubWindows25(CUIManager manager, __TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void Toggle()
    {
    }

    public void Open(int tab)
    {
    }
}
