using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The windows of the pet.</summary>
internal static class PetExhibits
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Exhibit("re_pet_hpbar")]
    public static CQ7UIBase Bar(WholeClient client)
    {
        Call(client);
        return COffline2622Pet.s_pBar!;
    }

    [Exhibit("co_pet_hotkey")]
    public static CQ7UIBase Skills(WholeClient client)
    {
        Call(client);
        return COffline2622Pet.s_pHotkey!;
    }

    [Exhibit("co_pet_hotkey")]
    public static CQ7UIBase UprightSkills(WholeClient client)
    {
        var bar = Skills(client);
        bar.ReceiveMessage(COfflineUI.Find(bar, "btn_change")!, Q7UIDef.UIMSG_BUTTON_CLICK);
        return bar;
    }

    [Exhibit("co_pet_balloon")]
    public static CQ7UIBase Words(WholeClient client)
    {
        Call(client);
        client.Until(() => COffline2622PetWindow.PetInWorld() != null);
        COffline2622PetBalloon.Say(Q7Lang.Ui("I am hungry..."));
        return COffline2622PetBalloon.s_pInstance!;
    }

    [Exhibit("re_pet_various_frame")]
    public static CQ7UIBase State(WholeClient client) => Page(client, 0);

    [Exhibit("re_pet_page_inventory")]
    public static CQ7UIBase Things(WholeClient client) => Page(client, 1);

    [Exhibit("re_pet_page_inventory")]
    public static CQ7UIBase Feeding(WholeClient client)
    {
        var window = Page(client, 1);
        COffline2622PetWindow.s_pInstance!.m_pFeedMsg!.SetVisible(true);
        return window;
    }

    [Exhibit("re_pet_page_skill")]
    public static CQ7UIBase SkillPage(WholeClient client)
    {
        var window = Page(client, 2);
        COffline2622PetWindow.s_pInstance!.m_iSkillSel = 4;
        COffline2622PetWindow.s_pInstance.FillSkills();
        return window;
    }

    [Exhibit("re_pet_quest")]
    public static CQ7UIBase Nest(WholeClient client)
    {
        Main.m_pUIPetQuest25!.Open25(false, 1);
        COffline2622PetUpgrade.s_pInstance!.ShowName(true);
        return COffline2622PetUpgrade.s_pInstance;
    }

    private static CQ7UIBase Page(WholeClient client, int page)
    {
        Call(client);
        COffline2622PetWindow.Open2622();
        COffline2622PetWindow.s_pInstance!.ShowPage(page);
        return COffline2622PetWindow.s_pInstance;
    }

    // Its longest name, and a pet that has been out for a while.
    private static void Call(WholeClient client)
    {
        var player = client.OnServer;
        var life = new PetLife { Id = 7, Name = "Wilhelmina Pond", Level = 12, Experience = 4200, Satisfaction = 6300 };
        (life.Items[0], life.Items[1]) = (new Item(389601000, 1, 1), new Item(389603000, 1, 1));
        player.Character.Items[WornSlot.Cloak] = new Item(610003000, 1, 1) { Pet = life };
        client.Server.World.Pets.Summon(player);
        client.Until(() => COffline2622Pet.State is { Out: true, Level: 12 });
    }
}
