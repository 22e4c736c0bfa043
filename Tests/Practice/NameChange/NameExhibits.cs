/*
 * Builds the three windows of a name change for display: the entry dialog with its edit field, and
 * the check and done dialogs, which Naming loads alike and fills with a long name to show whether
 * it has room.
 */
namespace Velquor.Tests.Practice;

internal static class NameExhibits
{
    [Exhibit("co_name_change")]
    public static CQ7UIBase Entry(WholeClient client) => new CUIOfflineDlgB("edit_id", "text_explanation").From(@"UI\co_name_change.uif").Centred();

    [Exhibit("co_name_check")]
    public static CQ7UIBase Check(WholeClient client) => Naming(@"UI\co_name_check.uif");

    [Exhibit("co_name_done")]
    public static CQ7UIBase Done(WholeClient client) => Naming(@"UI\co_name_done.uif");

    private static CUIOfflineDlgB Naming(string layout)
    {
        var dialog = new CUIOfflineDlgB("", "text_01").From(layout).Centred();
        COffline2622Window.Text(dialog, "text_name", "MathildaOfTheMarshes");
        return dialog;
    }
}
