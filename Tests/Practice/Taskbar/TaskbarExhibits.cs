/*
 * Prepares the main taskbar as an exhibit, with its menu shown and the experience set to 37 in the
 * bar and 37.25% in the text; both lookups tolerate a missing part.
 */
namespace Velquor.Tests.Practice;

internal static class TaskbarExhibits
{
    [Exhibit("re_taskbar_main")]
    public static CQ7UIBase WithItsOptions(WholeClient client)
    {
        var taskbar = Exhibit.Plain(@"UI\re_taskbar_main.uif");
        // Phones have neither the menu nor the number.
        taskbar.GetChildByID("base_uimenu")?.SetVisible(true);
        taskbar.GetChildByID<CQ7UIString>("str_exp")?.SetString("EXP:37.25%");
        taskbar.GetChildByPath<CQ7UIProgress>("base_state00", "progress_exp")!.SetCurValue(37);
        return taskbar;
    }
}
