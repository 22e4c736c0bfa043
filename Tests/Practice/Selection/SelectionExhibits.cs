/*
 * Leads a client to each window of selection, creation and deletion and returns that window to be
 * shown. Each exhibit goes through Reach, which begins at the log-in, so none depends on where the
 * one before it ended. Asked builds on Listed; the others need only the selection.
 */
namespace Velquor.Tests.Practice;

/// <summary>The windows of selection, creation and deletion, for the gallery.</summary>
internal static class SelectionExhibits
{
    private const string OfLogIn = "logo"; // asked for on the way here

    [Exhibit("re_characterselect", Optional = [OfLogIn])]
    public static CQ7UIBase Selected(WholeClient client) => Reach(client).m_pUICharacterSelect!;

    [Exhibit("re_charactercreate", Optional = [OfLogIn, "group_bottom"])]
    public static CQ7UIBase Chosen(WholeClient client)
    {
        Reach(client);
        var window = client.OpenCreation();
        client.Click("btn_race_el_ba");
        client.Click("btn_class_warrior");
        // Opens the palette, which needs the race and class chosen above.
        client.Click("btn_hair_color");
        return window;
    }

    [Exhibit("re_usa_character_delete", Optional = [OfLogIn, "area_item", "text_item", "grp_moving"])]
    public static CQ7UIBase Listed(WholeClient client)
    {
        Reach(client);
        COffline2622CharDelete.OpenList();
        return COffline2622CharDelete.s_pList!;
    }

    [Exhibit("re_usa_character_delete_msgbox", Optional = [OfLogIn, "area_item", "text_item", "grp_moving"])]
    public static CQ7UIBase Asked(WholeClient client)
    {
        // The list is hidden, so that the question stands alone.
        Listed(client).SetVisible(false);
        COffline2622CharDelete.OpenConfirm();
        // Half the wait shows the question while its countdown still runs.
        client.Wait(COffline2622CharDelete.CONFIRM_WAIT / 2);
        return COffline2622CharDelete.s_pConfirm!;
    }

    [Exhibit("re_usa_character_delete_certication", Optional = [OfLogIn])]
    public static CQ7UIBase Typed(WholeClient client)
    {
        Reach(client);
        COffline2622CharDelete.OpenCode();
        // The number is that of the button; m_Digits tells which digit lies on it.
        client.Click("btn_5");
        return COffline2622CharDelete.s_pCode!;
    }

    private static CGameProcCharacterSelect Reach(WholeClient client)
    {
        client.Show(CGameProcedure.s_pProcLogIn!);
        return client.ReachCharacterSelect("Tilda");
    }
}
