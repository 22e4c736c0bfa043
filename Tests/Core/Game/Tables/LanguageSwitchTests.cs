/*
 * Checks that the texts of tables already in memory follow a change of language.
 * Q7Lang.SetLanguage raises Changed, which runs CGameBase.DilDegisti85, and that fetches the other
 * language's package and puts its texts into the loaded rows. Tests that set HostCoroutine85
 * collect the work in _steps and run it by hand, so they can look at the state between the switch
 * and its end. The tables are not loaded by the constructor: a test calls Start itself, after
 * adding what else it needs.
 */
using System.Collections;

namespace Velquor.Tests.Core;

public sealed class LanguageSwitchTests : IDisposable
{
    private readonly LogLines _log = new(LogLevel.info);
    private readonly Queue<IEnumerator> _steps = new();
    /// <summary>
    /// English rows come first, then Turkish. The differences are deliberate: the Turkish sword has
    /// another price, which must not be taken over, and row 3000 has no Turkish counterpart.
    /// </summary>
    private readonly GameTables _game = new GameTables()
        .Add("Item_Org",
            [new() { dwID = 1000, szName = "Sword", iPrice = 5 }, new() { dwID = 2000, szName = "Ring of <selfname>" }, new() { dwID = 3000, szName = "Only here" }],
            [new __TABLE_ITEM_BASIC { dwID = 1000, szName = "Kılıç", iPrice = 9 }, new() { dwID = 2000, szName = "<selfname> Yüzüğü" }])
        .Add("Item_Ext_0", [new() { szHeader = "Plain" }], [new __TABLE_ITEM_EXT { szHeader = "Sade" }])
        .Add("skill_magic_main", [new() { dwID = 101002, szName = "Run" }], [new __TABLE_UPC_SKILL { dwID = 101002, szName = "Koş" }])
        .Add("NPC", [new() { dwID = 15277, szName = "[Priest] Edda" }], [new __TABLE_NPC_NAME25 { dwID = 15277, szName = "[Priest] Edda" }])
        .Add("NpcMenu", [new() { dwID = 1, szMenu6 = "Bye" }], [new __TABLE_NPC_MENU25 { dwID = 1, szMenu6 = "Hoşça kal" }]);

    /// <summary>
    /// Joins the tables to the event, so that a SetLanguage in a test sets off the exchange of
    /// texts.
    /// </summary>
    public LanguageSwitchTests() => Q7Lang.Changed += CGameBase.DilDegisti85;

    public void Dispose()
    {
        _game.Dispose();
        _log.Dispose();
    }

    /// <summary>
    /// Skill 109030 is in neither package. It is made from 101002 at loading, so this also shows
    /// that derived rows follow. FromGame turns the game's form of Turkish letters into ordinary
    /// ones before the comparison.
    /// </summary>
    private static string Names() => Q7Lang.FromGame(string.Join(", ",
        ContentText.ItemName(1000), CGameBase.s_pTbl_Items_Exts[0].Find(0)!.szHeader, CGameBase.s_pTbl_Skill.Find(109030)!.szName,
        ContentText.NpcName(15277), CGameBase.s_pTbl_NpcMenu25.Find(1)!.szMenu6));

    // Row 7 is in no table: it becomes a copy of the plain one.
    private static string CopiedHeader() => CGameBase.FindItemExt25(CGameBase.s_pTbl_Items_Basic.Find(1000), 1007)!.szHeader;

    [Fact]
    public void The_texts_of_the_loaded_rows_follow_the_language_there_and_back()
    {
        _game.Start();
        // Kept from before the switch, to show at the end that the row is still the same object.
        var sword = CGameBase.s_pTbl_Items_Basic.Find(1000)!;
        CGameBase.OfflineApplySelfName("Ada");
        const string english = "Sword, Plain, Run, [Priest] Edda, Bye";
        Assert.Equal((english, "Plain"), (Names(), CopiedHeader()));

        Q7Lang.SetLanguage(1);
        // The copy for 1007 was already made in English by the check above, so a copy that was
        // merely kept would still say "Plain".
        Assert.Equal("Sade", CopiedHeader());
        Assert.Equal("Kılıç, Sade, Koş, [Rahibe] Edda, Hoşça kal", Names());
        // The own name was set before the switch and has to be put into the newly fetched text as
        // well.
        Assert.Equal("Ada Yüzüğü", Q7Lang.FromGame(ContentText.ItemName(2000)));
        Assert.Equal("Only here", ContentText.ItemName(3000));
        // Counts the rows that got new texts: items 1000 and 2000 but not 3000, then one
        // extension, one skill, one name, no quest and one other, the menu.
        Assert.Equal("TR eşya 2 uzantı 1 beceri 1 ad 1 görev 0 diğer 1", CGameBase.s_szDilYenileme85);

        Q7Lang.SetLanguage(0);
        Assert.Equal(english, Names());
        Assert.Equal("Ring of Ada", ContentText.ItemName(2000));
        Assert.Same(sword, CGameBase.s_pTbl_Items_Basic.Find(1000));
        // Only texts are exchanged, so the price stays 5 and does not become the 9 of the Turkish
        // row.
        Assert.Equal(5, sword.iPrice);
    }

    [Fact]
    public void Before_the_tables_are_loaded_a_switch_fetches_nothing()
    {
        CGameBase.HostCoroutine85 = _steps.Enqueue;
        Q7Lang.SetLanguage(1);
        // Without loaded rows there is nothing to exchange, so no work is handed to the host.
        Assert.Empty(_steps);
    }

    [Fact]
    public void Only_the_newest_of_several_switches_counts()
    {
        _game.Start();
        CGameBase.HostCoroutine85 = _steps.Enqueue;
        // All three switches are made before any of their steps run, so the first two are already
        // out of date when their turn comes.
        Q7Lang.SetLanguage(1);
        Q7Lang.SetLanguage(0);
        Q7Lang.SetLanguage(1);
        while (_steps.TryDequeue(out var steps))
        {
            while (steps.MoveNext())
            {
            }
        }
        // Outdated work may run to its end, but only the last switch reports that it is done.
        Assert.Single(_log, line => line.Contains("dil değişti"));
        Assert.Equal("Kılıç", Q7Lang.FromGame(ContentText.ItemName(1000)));
    }

    [Fact]
    public void What_is_read_only_when_needed_follows_too_though_its_tables_come_late()
    {
        _game.Add("NPC_Shout", [new() { iPrototype = 7, szText = "Fresh eels!" }], [new ShoutRow { iPrototype = 7, szText = "Taze balık!" }])
            .Add("Cloak", [new() { dwID = 101, szName = "Plain" }], [new __TABLE_CLOAK25 { dwID = 101, szName = "Sade" }])
            .Start();
        CGameBase.HostCoroutine85 = _steps.Enqueue;
        // This first read loads both tables in English, so there is something old that the switch
        // has to replace.
        Assert.Equal("Fresh eels! Plain", ReadNow());
        Q7Lang.SetLanguage(1);
        // The switch has been asked for but none of its steps has run, so the old texts still
        // hold.
        Assert.Equal("Fresh eels! Plain", ReadNow());
        // Runs the waiting switch to its end. Peek leaves it in the queue, which does no harm as
        // nothing reads the queue afterwards.
        while (_steps.Peek().MoveNext())
        {
        }
        Assert.Equal("Taze balık! Sade", Q7Lang.FromGame(ReadNow()));

        static string ReadNow()
        {
            CUIKnightsMantleShop.LoadCloakTable();
            return $"{COffline2622NpcShout.Load()[7].Lines[0].Text} {CUIKnightsMantleShop.s_Capes[101].Name}";
        }
    }

    [Fact]
    public void The_announcer_knows_the_messages_of_the_new_language()
    {
        _game.Add("Texts", new __TABLE_TEXTS { dwID = 2301, szText = "Your bag is full." }).Start();
        // One line of a translation table, parted by tabs: the kind, the id, the English text and
        // the Turkish one.
        Q7Lang.HostLoadTable = static _ => "T\t2301\tYour bag is full.\tÇantan dolu.";
        COption25.Set("Narration/UseSystem", 1);
        COption25.Set("Narration/SystemSound", 50);
        var calls = 0;
        COffline2622Narration.Speaking += (_, _) => calls++;
        COffline2622Narration.OnSystemText(OfflineUI.Text(2301));
        Q7Lang.SetLanguage(1);
        // The announcer is handed the shown text and not its id. If it still knew only the English
        // messages, this one would pass unspoken and the count would stay at 1.
        COffline2622Narration.OnSystemText(OfflineUI.Text(2301));
        Assert.Equal(2, calls);
    }

    [Fact]
    public void A_package_that_cannot_be_had_leaves_the_old_texts()
    {
        _game.Start();
        // Has to come after Start, which points BuiltIn at the test's own folder and loads from
        // it.
        ContentFolders.BuiltIn = Path.Combine(Path.GetTempPath(), "no such folder");
        Q7Lang.SetLanguage(1);
        Assert.Equal("Sword", ContentText.ItemName(1000));
        Assert.Contains(_log, line => line.StartsWith("warn [Velquor] dil değişimi: tablo paketi alınamadı — yerel tablo paketi yok"));
    }

    /// <summary>A line that an NPC calls out, whose columns are known by their places.</summary>
    private sealed class ShoutRow
    {
        public uint dwID = 1;
        /// <summary>
        /// The order of the fields is the order of the columns, so iUnused must stay to keep szText
        /// in its place.
        /// </summary>
        public int iPrototype, iWeight = 1, iSeconds = 5, iUnused = 1;
        public string szText = "";
    }
}
