/*
 * Looks up drops by touch, in the small panel for the current target and in the search window on a
 * phone's screen. Both get their lists through the static COffline2622DropSearch instance, so the
 * first test also checks that an answer meant for the panel does not open the window. Local
 * functions read the panel and choose targets; the server can be silenced to make an answer come
 * late. Waits between taps let the client play on before the next check.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What monsters drop, looked up with a finger.</summary>
public sealed class PhoneDropTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void The_drops_of_the_target_show_and_never_those_of_the_one_before(string language)
    {
        const short crab = 101, boar = 103;
        using var play = new BagPlay(ClientSetup.Phone with { Language = language });
        var client = play.Client;
        // Opened with no target chosen, the panel has to say so instead of showing a list.
        play.Main.MobilPencere25("loots");
        client.Wait(0.5f);
        Assert.Equal(language == "EN" ? "Select a target first." : "Önce bir hedef seç.", Monster());
        client.Tap("btn_close");

        Choose(crab);
        client.Tap("mobil_hedef_sandik");
        client.Until(() => Monster() == Name(crab));
        client.Wait(0.5f);
        Assert.Equal("%60", client.Shown("txt_oran_0").Down<GuiText>()!.Text);
        // The list came in through the search window's own class, which must stay hidden while the
        // panel shows it.
        Assert.False(COffline2622DropSearch.s_pInstance!.m_bVisible);

        // The card of a drop stays until the finger touches something else, or the slot again.
        var panel = CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilGanimet25>().Single();
        // One card serves the whole panel, which is why a tap on another slot has to show it again
        // after it was hidden.
        var card = panel.m_Children.OfType<CUIImageTooltipDlg>().Single();
        client.Tap("slot_0");
        client.Wait(1);
        Assert.True(card.m_bVisible);
        client.Picture($"drops/phone-{language}");
        client.Tap("slot_0");
        client.Wait(0.3f);
        Assert.False(card.m_bVisible);
        client.Tap("slot_1");
        client.Wait(0.3f);
        Assert.True(card.m_bVisible);
        client.Tap("txt_canavar");
        client.Wait(0.3f);
        Assert.False(card.m_bVisible);
        client.Tap("btn_close");

        // An answer to a closed panel opens nothing.
        client.IsServerSilent = true;
        // The request goes out while the server is silent, and the panel is closed before the
        // answer can come.
        client.Tap("mobil_hedef_sandik");
        client.Wait(0.2f);
        client.Tap("btn_close");
        client.IsServerSilent = false;
        // No frame passes between the end of the silence and this reading, so the late answer is
        // bound to raise the count afterwards. Without waiting for that, the check below could
        // pass before anything had arrived.
        var answers = COffline2622DropSearch.s_pInstance!.Answers;
        client.Until(() => COffline2622DropSearch.s_pInstance!.Answers > answers);
        client.Wait(0.5f);
        Assert.False(COffline2622DropSearch.s_pInstance!.m_bVisible || client.Shows("slot_0"));

        Choose(boar);
        client.Tap("mobil_hedef_sandik");
        client.Until(() =>
        {
            // Checked each time the condition is tried, so the test fails if the crab's name turns
            // up even briefly while the boar's list is on its way.
            Assert.NotEqual(Name(crab), Monster());
            return Monster() == Name(boar);
        });
        client.Tap("btn_close");

        // Townsfolk drop nothing, and the server has no list of them.
        play.Main.TargetSelect(client.StandBefore(NpcSteps.Grocer));
        play.Main.MobilPencere25("loots");
        // No list will come, so the panel has to give up waiting by itself within this time.
        client.Wait(6.5f);
        Assert.Equal(language == "EN" ? "No drop list for this target." : "Bu hedefin düşürdükleri listesi yok.", Monster());

        string Monster() => client.Shown("txt_canavar").Down<GuiText>()!.Text;

        string Name(short breed) => Q7Lang.Plain(CGameProcMain.NpcName25(breed, 1));

        void Choose(short breed)
        {
            // Spawns the monster a few steps from the player and waits until the client knows it,
            // since a target is chosen from the client's own figures.
            var spawned = play.World.Monsters.Spawn(play.OnServer.Zone, new CreaturePlace(breed, play.OnServer.Place.X, play.OnServer.Place.Z + 4));
            client.Until(() => CGameBase.s_pOPMgr!.NPCGetByID(spawned.Id, true) != null);
            play.Main.TargetSelect(CGameBase.s_pOPMgr!.NPCGetByID(spawned.Id, true)!);
            client.Wait(0.5f);
        }
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(2400, 1080)]
    public void A_monster_is_found_in_a_long_list_and_what_it_drops_is_read_and_blocked(int width, int height)
    {
        // Twenty more monsters that match the search make the list too long for its box, so that
        // it has to be swiped.
        const int others = 20;
        const uint last = 900 + others;
        using var play = new BagPlay(ClientSetup.Phone with { Size = (width, height) });
        var (client, monsters) = (play.Client, CGameBase.s_pTbl_MobNames25.m_Datas);
        // Setting by key replaces an entry that exists, so the second screen size can fill the
        // same static table again without an error.
        for (var number = 901u; number <= last; number++)
            monsters[number] = new __TABLE_MOB_NAME25 { szName = "Crab" };
        client.Say("/drop");
        var search = COffline2622DropSearch.s_pInstance!;
        client.Tap("edit_search");
        client.Enter("CRAB");
        client.Wait(0.3f);
        client.Picture($"drops/search-{width}");
        var (x, y) = WholeClient.Middle(client.Shown("Drop_list"));
        // Moves the finger upwards to reach the end of the list. The tap then has to hit one of
        // the added monsters, which are called plain Crab, unlike the Bank Crab at the top.
        Swipe(-1);
        client.Click(x, y);
        client.Until(() => search.MobilMob25 == "Crab");
        Swipe(1);
        client.Tap("satır"); // the first row
        // The first row is the crab that the server knows, so this time drops arrive.
        client.Until(() => search.MobilDrops25.Count > 0);
        client.Wait(0.3f);

        // A tap tells what a drop is; while the other list shows it blocks it.
        client.Click(search.Control("bArea1"));
        client.Wait(0.3f);
        // With the block list hidden, the tap opens the card of the claw; the same tap after
        // btn_blocked puts it on the list.
        Assert.Equal(BagPlay.Claw, CUIImageTooltipDlg.s_spMobilSon82?.GetItemID());
        client.Picture($"drops/search-card-{width}");
        client.Tap("btn_blocked");
        client.Wait(0.3f);
        client.Click(search.Control("bArea1"));
        client.Wait(0.3f);
        client.Picture($"drops/search-blocked-{width}");
        client.Tap("btn_save");
        client.Until(() => play.OnServer.Character.BlockedItems is [BagPlay.Claw]);
        client.Tap("edit_search");
        client.Enter(""); // and the results show again
        client.Wait(0.3f);
        Assert.False(search.Control("base_block").m_bVisible);

        // The rates run from 1 to 26 so that each drop can be told by its own: the second page
        // starts with the 26th, which reads %0.26.
        client.Hear(Enumerable.Range(0, 26).Aggregate(Extension.Of(Extension.Drops).U8(3).U16(101).U16(26), static (drops, i) => drops.U32(BagPlay.Sword).U16((ushort)(i + 1))));
        client.Wait(0.3f);
        client.Tap("btn_next");
        client.Wait(0.3f);
        Assert.Equal(("2 / 2", "%0.26"), (search.TextOf("text_page"), search.TextOf("percent_1")));
        client.Tap("btn_close");
        Assert.False(search.m_bVisible);

        void Swipe(int way)
        {
            // The drag is centred on the middle of the list and a quarter of the screen long: at a
            // height of 768 and way 1 it runs from 96 above to 96 below.
            for (var i = 0; i < 4; i++)
                client.Drag(x, y - way * height / 8, x, y + way * height / 8);
            // Lets the list come to rest, or the next tap could meet a moving row.
            client.Wait(1);
        }
    }
}
