/*
 * Opens the phone settings at three of their categories: each exhibit hands the name of a category
 * button to Shown, which opens the panel, turns it to that category and returns it.
 */
namespace Velquor.Tests.Practice;

internal static class PhoneSettingsExhibits
{
    [Exhibit("mobil_opt", IsForPhones = true, Optional = ["btn_kat_kostum"])]
    public static CQ7UIBase Looting(WholeClient client) => Shown(category: "btn_kat_toplama");

    [Exhibit("mobil_opt", IsForPhones = true, Optional = ["btn_kat_kostum"])]
    public static CQ7UIBase FullPage(WholeClient client) => Shown("btn_kat_grafik1");

    [Exhibit("mobil_opt", IsForPhones = true, Optional = ["btn_kat_kostum"])]
    public static CQ7UIBase Sound(WholeClient client) => Shown("btn_kat_ses");

    private static CUIMobilAyar25 Shown(string category)
    {
        CUIMobilAyar25.Open25();
        // Open25 hands nothing over here, so the panel is looked up among the manager's children.
        var panel = CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilAyar25>().First();
        panel.Push(category);
        return panel;
    }
}
