/*
 * Plays the drop search window with mouse and keyboard against a practice server, and checks the
 * outcome in the window's texts, the chat line, the settings and the character on the server. The
 * window is a static instance that Window looks up at each use, so it has to be opened before
 * anything asks for it. What depends on the server is awaited with Until. The steps of the first
 * test build on one another: the list blocked there is saved, reset and saved again.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class DropSearchTests : IDisposable
{
    private readonly BagPlay _play = new();

    private WholeClient Client => _play.Client;

    private static COffline2622DropSearch Window => COffline2622DropSearch.s_pInstance!;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_monster_is_found_by_name_or_as_the_target_and_a_drop_is_blocked()
    {
        Client.Say("/drop");
        Search("c");
        Assert.Equal("Type at least 2 letters.", _play.LastLine);
        Search("dragon");
        Assert.Equal("No monster found.", _play.LastLine);
        // Neither case nor the start of the name matters: CRAB finds Bank Crab.
        Search("CRAB");
        Assert.Equal(-1, Window.Find<CQ7UIList>("Drop_list")!.m_iCurSel); // nothing is lit before the player chooses
        Client.Click(Window.Find<CQ7UIList>("Drop_list")!.GetChildStrFromList(0)!);
        Client.Until(() => Window.MobilDrops25.Count > 0);
        Assert.Equal(("Bank Crab", Claw, "%60"), (Window.TextOf("txt_monster_name"), Window.MobilDrops25[0].Item, Window.TextOf("percent_1")));
        Client.Picture("drops/found");

        Client.Click("btn_blocked");
        // Blocks the first drop, the claw, and then the second, the broth, whose second click adds
        // nothing. The double click below takes off the claw and the broth moves up into its
        // place, so the server ends with the broth alone.
        Array.ForEach(["bArea1", "bArea2", "bArea2"], id => Client.Click(Window.Control(id)));
        Client.DoubleClick(Window.Control("base1")); // the second click does not take the next one off too
        Client.Click("btn_save");
        Client.Until(() => _play.OnServer.Character.BlockedItems is [Broth]);
        Assert.Equal("389160000", COffline2622Window.GetText("ChestBlock_Tilda", ""));
        Client.Picture("drops/blocked");
        Client.Click("btn_reset");
        Client.Until(() => _play.OnServer.Character.BlockedItems is []);
        // With the file held exclusively the save fails and a message opens, which has to be
        // closed before the window is used again. The save after this block succeeds because the
        // file has been let go.
        using (File.Open(OmbraOptionWindow.IniPath, FileMode.Open, FileAccess.Read, FileShare.None)) // another program holds it
        {
            Client.Click("bArea1");
            Client.Click("btn_save");
            Assert.StartsWith("Your settings could not be saved.", Client.Message);
            Client.Click("Btn_Ok");
        }
        Client.Click("btn_save");
        Assert.Equal("Chest block list saved.", _play.LastLine);

        Window.Close();
        var boar = _play.World.Monsters.Spawn(_play.OnServer.Zone, new CreaturePlace(103, _play.OnServer.Place.X, _play.OnServer.Place.Z + 4));
        // The monster is spawned on the server, and cannot be targeted until the client has heard
        // of it.
        Client.Until(() => CGameBase.s_pOPMgr!.NPCGetByID(boar.Id, true) != null);
        _play.Main.TargetSelect(CGameBase.s_pOPMgr!.NPCGetByID(boar.Id, true)!);
        Client.Say("/drop");
        Client.Until(() => Window.TextOf("txt_monster_name") == "Bog Boar");
    }

    [Fact]
    public void A_long_list_has_pages_and_the_block_list_holds_ten()
    {
        // A word, a zero and a repeated item are passed over when the stored list is read, which
        // leaves two entries of five.
        COffline2622Window.SetText(COffline2622DropSearch.BlockKey, $"{Claw},abc,0,{Claw},{Broth}");
        COffline2622DropSearch.Open(false);
        var list = Extension.Of(Extension.Drops).U8(3).U16(101).U16(26);
        Client.Hear(Enumerable.Range(0, 26).Aggregate(list, (drops, i) => drops.U32(Sword + (uint)i).U16(1234)));
        Client.Step(2);
        Client.Click("txt_monster_name", WholeClient.RightButton);
        Assert.Equal("2 / 10", Window.TextOf("str_page"));
        // Two entries are there already, so eight of these nine clicks fit and the ninth is
        // refused.
        for (var cell = 1; cell <= 9; cell++)
            Client.Click($"bArea{cell}");
        Assert.Equal(("10 / 10", "The block list is full (10)."), (Window.TextOf("str_page"), _play.LastLine));

        // There are two pages, so the second click stays on the last. With 25 drops to a page, the
        // 26th stands there alone and the second cell is hidden.
        Client.Click(Window.Control("btn_next"));
        Client.Click(Window.Control("btn_next"));
        Assert.Equal(("2 / 2", "%12.34", false), (Window.TextOf("text_page"), Window.TextOf("percent_1"), Window.Control("percent_2").m_bVisible));
    }

    private void Search(string text)
    {
        // Empties the field first, or the letters would be added to those of the search before.
        Window.Find<CQ7UIEdit>("edit_search")!.SetString("");
        Client.Click("edit_search");
        Client.Enter(text);
    }
}
