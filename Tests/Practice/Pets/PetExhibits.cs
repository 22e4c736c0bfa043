/*
 * Brings up the pet's windows in a fixed state, each under the name in its Exhibit attribute. Most
 * methods go through Call, which gives the client a made-up pet, and then through Page or Skills,
 * which open the window and set it up. The windows are held in static fields and read without a
 * null check, so the call that creates one has to come before the read. The balloon and the nest
 * need no pet and are opened directly.
 */
namespace Velquor.Tests.Practice;

/// <summary>The windows of the pet.</summary>
internal static class PetExhibits
{
    [Exhibit("re_pet_hpbar")]
    public static CQ7UIBase Bar(WholeClient client)
    {
        Call();
        return COffline2622Pet.s_pBar!;
    }

    [Exhibit("co_pet_hotkey")]
    public static CQ7UIBase Skills(WholeClient client) => Skills(isUpright: false);

    [Exhibit("co_pet_hotkey")]
    public static CQ7UIBase UprightSkills(WholeClient client) => Skills(isUpright: true);

    [Exhibit("co_pet_balloon")]
    public static CQ7UIBase Words(WholeClient client)
    {
        var balloon = new COffline2622Window();
        balloon.Create(@"ui\co_pet_balloon.uif", 0);
        balloon.Text("str", Q7Lang.Ui("I am hungry..."));
        balloon.Open();
        return balloon;
    }

    [Exhibit("re_pet_various_frame")]
    public static CQ7UIBase State(WholeClient client) => Page(0);

    [Exhibit("re_pet_page_inventory")]
    public static CQ7UIBase Things(WholeClient client) => Page(1);

    [Exhibit("re_pet_page_inventory")]
    public static CQ7UIBase Feeding(WholeClient client)
    {
        var window = Page(1);
        // Shows the question directly, without a food having been clicked.
        COffline2622PetWindow.s_pInstance!.m_pFeedMsg!.SetVisible(true);
        return window;
    }

    [Exhibit("re_pet_page_skill")]
    public static CQ7UIBase SkillPage(WholeClient client)
    {
        var window = Page(2);
        COffline2622PetWindow.s_pInstance!.m_iSkillSel = 4;
        // The selection above is only a field, and the page shows it once it is filled again.
        COffline2622PetWindow.s_pInstance.FillSkills();
        return window;
    }

    [Exhibit("re_pet_quest")]
    public static CQ7UIBase Nest(WholeClient client)
    {
        // The opened window is reached through the static instance below, not through the object
        // made here.
        new CUIPetQuest25().Open25(false, 1);
        COffline2622PetUpgrade.s_pInstance!.ShowName(true);
        return COffline2622PetUpgrade.s_pInstance;
    }

    private static COffline2622Pet Skills(bool isUpright)
    {
        Call();
        var bar = COffline2622Pet.s_pHotkey!;
        // The button switches between the two forms, so it is pressed only when the bar does not
        // have the wanted one yet. Pressing it each time would turn a bar that is already right.
        if (bar.m_bVertical != isUpright)
            bar.OnButton("btn_change", bar);
        // The bar is as large as the form that it shows, and the hidden one would lie outside.
        var forms = bar.m_Children.Select(form => form.m_rcRegion).ToArray();
        // Left and top stay, while right and bottom reach as far as the farthest form. With forms
        // that end at 300 by 60 and 60 by 300, the bar would end at 300 by 300.
        bar.SetRegion(bar.m_rcRegion with { right = forms.Max(form => form.right), bottom = forms.Max(form => form.bottom) });
        return bar;
    }

    /// <summary>
    /// Page 0 is the state, 1 the things and 2 the skills. The window has to be open before a page
    /// is chosen, since the instance is read right after.
    /// </summary>
    private static CQ7UIBase Page(int page)
    {
        Call();
        COffline2622PetWindow.Open2622();
        COffline2622PetWindow.s_pInstance!.ShowPage(page);
        return COffline2622PetWindow.s_pInstance;
    }

    // Its longest name, and a pet that has just eaten its fill.
    private static void Call()
    {
        COffline2622Pet.UpdateExt(130, 160, 68, 49, 6, [389601000, 389603000], [1, 1], [1, 1], -1, null);
        COffline2622Pet.Update(true, "Wilhelmina Pond", 12, 410, 510, 10000, 4200, 10000, COffline2622Pet.MODE_DEFENCE);
    }
}
