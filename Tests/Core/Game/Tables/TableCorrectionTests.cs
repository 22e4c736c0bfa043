/*
 * Checks what the client changes in its tables after reading them, and the functions that correct
 * or translate single texts. Most tests add the rows they need, call Start, which loads them and
 * applies the corrections, and then look at the rows in CGameBase's static tables. Where a
 * correction depends on the language, the test sets it before Start. Dispose clears the static
 * tables and sets the language back to 0.
 */
namespace Velquor.Tests.Core;

public sealed class TableCorrectionTests : IDisposable
{
    private readonly GameTables _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The list tells what kind of text a row translates: quest names, quest texts or skill names.
    /// </summary>
    private static __TABLE_TRANSLATION Translation(uint id, byte list, string en, string tr) =>
        new() { dwID = id, byList = list, szEnglish = en, szTurkish = tr };

    private static string Skill(uint id) => Q7Lang.FromGame(CGameBase.s_pTbl_Skill.Find(id)!.szName);

    [Theory]
    [InlineData("Ork'Un Gücü", "Ork'un Gücü")]
    [InlineData("Bellek'I", "Bellek'i")]
    [InlineData("Kılıç'I", "Kılıç'ı")]
    [InlineData("Iskender", "İskender")]
    [InlineData("Isırgan Çorbası", "Isırgan Çorbası")]
    [InlineData("Işık  Isabetli I", "Işık  Isabetli I")]
    [InlineData(" Son. ", "Son")]
    [InlineData("Dur..", "Dur..")]
    [InlineData("Illüzyon", "İllüzyon")]
    public void Turkish_names_get_their_capitals(string name, string written) => Assert.Equal(written, CGameBase.TrBasHarf25(name));

    [Fact]
    public void Quest_names_are_translated_with_their_numbers_and_other_texts_only_whole()
    {
        // Set before Start, so that the tables are loaded in Turkish.
        Q7Lang.SetLanguage(1);
        _game.Add("Translations",
            Translation(1, __TABLE_TRANSLATION.QuestNames, "Gull’s Debt", "Martının Borcu"),
            Translation(2, __TABLE_TRANSLATION.QuestTexts, "Bring it.", "Getir.")).Start();

        // The II is taken off, "Gull’s Debt" is looked up, and the number is put back. The space
        // at the end is lost.
        Assert.Equal("Martının Borcu II", Q7Lang.FromGame(CGameBase.GorevCevir25("Gull’s Debt II ", true)));
        // VI is not split off as a number, so the whole text is looked up, has no row and comes
        // back unchanged.
        Assert.Equal("Gull’s Debt VI", CGameBase.GorevCevir25("Gull’s Debt VI", true));
        // With false the text is looked up only as a whole, among the quest texts, and there is no
        // row for it with its number.
        Assert.Equal("Gull’s Debt II", CGameBase.GorevCevir25("Gull’s Debt II", false));
        Assert.Equal("Getir.", CGameBase.GorevCevir25("Bring it.", false));
        // Capitals count in the lookup.
        Assert.Equal("bring it.", CGameBase.GorevCevir25("bring it.", false));
    }

    [Fact]
    public void Skill_rows_that_hold_a_description_get_a_name()
    {
        Q7Lang.SetLanguage(1);
        _game.Add("Translations", Translation(1, __TABLE_TRANSLATION.SkillNames, "Tide Call", "Gelgit Çağrısı"))
            .Add("Skill_Magic_Main",
                new __TABLE_UPC_SKILL { dwID = 101001, szEngName = "Charged Blade", szName = "Deals 120% damage" },
                new __TABLE_UPC_SKILL { dwID = 107006, szEngName = "STAB ", szName = "[Does what it says]" },
                new __TABLE_UPC_SKILL { dwID = 105255, szName = "It hurts. A lot" },
                new __TABLE_UPC_SKILL { dwID = 101002, szName = "[Passive] Deals 5 more" },
                new __TABLE_UPC_SKILL { dwID = 101003, szName = "Zehre Diren" },
                new __TABLE_UPC_SKILL { dwID = 101004, szName = "Tide Call [Tournament Use Only]" },
                new __TABLE_UPC_SKILL { dwID = 101005, szName = "Mark [Tournament Use Only]" },
                new __TABLE_UPC_SKILL { dwID = 300001, szName = "Deals 120% damage" })
            .Start();

        // The row's szName is a description, so the name is taken from szEngName and translated.
        // The Translations table of this test has no such row.
        Assert.Equal("Yüklü Bıçak", Skill(101001));
        // szEngName is matched despite its capitals and the space at its end. The II is in neither
        // text of the row.
        Assert.Equal("Bıçaklama II", Skill(107006));
        Assert.Equal("Öfke Patlaması", Skill(105255));
        // This also reads like a description, but it is kept, unlike the text of 107006, which
        // stands wholly in brackets.
        Assert.Equal("[Passive] Deals 5 more", Skill(101002));
        // A name whose last letter is cut off is completed.
        Assert.Equal("Zehre Direnç", Skill(101003));
        // The note in brackets is translated apart from the name, so the name is looked up without
        // it. The next row shows that the note is translated even when the name is not known.
        Assert.Equal("Gelgit Çağrısı [Yalnız Turnuva]", Skill(101004));
        Assert.Equal("Mark [Yalnız Turnuva]", Skill(101005));
        // The same text as in 101001, but this row has no szEngName to take a name from, so it
        // stays.
        Assert.Equal("Deals 120% damage", Skill(300001));
    }

    [Fact]
    public void Sprints_are_added_instant_casts_completed_and_football_removed()
    {
        _game.Add("skill_magic_main",
            new __TABLE_UPC_SKILL { dwID = 101002, szName = "Run", iExhaustMSP = 7 },
            new __TABLE_UPC_SKILL { dwID = 103030, szName = "Own" },
            new __TABLE_UPC_SKILL { dwID = 110524, iTargetFX = 12 },
            new __TABLE_UPC_SKILL { dwID = 110820, iValidDist = 9 },
            new __TABLE_UPC_SKILL { dwID = 210820, dw1stTableType = 3, iValidDist = 9 },
            new __TABLE_UPC_SKILL { dwID = 5, szEngName = " Shoot " },
            new __TABLE_UPC_SKILL { dwID = 6, szName = "Şut" }).Start();

        var skills = CGameBase.s_pTbl_Skill;
        // A row that the table already has is not replaced by a made one.
        Assert.Equal("Own", skills.Find(103030)!.szName);
        var sprint = skills.Find(109030)!;
        // The sprint is a copy of 101002 with its own id, and iNeedSkill is that id without its
        // last two digits: 109030 / 100 is 1090.
        Assert.Equal(("Run", 7, 1090, 109030u), (sprint.szName, sprint.iExhaustMSP, sprint.iNeedSkill, sprint.dwID));
        Assert.Null(skills.Find(203030)); // the other nation's source is missing
        var instant = skills.Find(110820)!;
        // The effect 12 is taken from 110524. The need is 110820 / 100, and the distance of 9 is
        // cleared.
        Assert.Equal((12, 1108, 4u, 0), (instant.iTargetFX, instant.iNeedSkill, instant.dw1stTableType, instant.iValidDist));
        // This row has its own dw1stTableType, and there is no 210524 to complete it from, so it
        // keeps its distance.
        Assert.Equal(9, skills.Find(210820)!.iValidDist);
        // Football skills are known by either name, with spaces around it ignored: row 5 by
        // szEngName, row 6 by szName.
        Assert.Null(skills.Find(5));
        Assert.Null(skills.Find(6));
    }

    [Fact]
    public void Items_get_their_extension_table_and_values_corrected_and_reborn_ones_their_look()
    {
        _game.Add("Item_Corrections",
                new __TABLE_ITEM_CORRECTION { dwID = 160451000, cExtIndex = 3, siDamage = 22, siMaxDurability = -10 },
                new __TABLE_ITEM_CORRECTION { dwID = 999000, cExtIndex = 1 })
            .Add("Item_Org", new __TABLE_ITEM_BASIC { dwID = 160451000, byAttachPoint = 113, siDamage = 100, siMaxDurability = 50 })
            .Add("Item_Ext_3",
                new __TABLE_ITEM_EXT { dwID = 61, dwBaseID = 160451000, dwEffectID1 = 30455, siDefenseRateAxe = 4, siBonusStr = 2 })
            .Start();

        var item = CGameBase.s_pTbl_Items_Basic.Find(160451000)!;
        // The numbers of a correction are added, 100 + 22 and 50 - 10, while the extension index
        // is replaced.
        Assert.Equal((122, 40, (byte)3), (item.siDamage, item.siMaxDurability, item.byExtIndex));
        // Row 61 is in Item_Ext_3, so it is found only because the index was corrected first.
        var reborn = CGameBase.FindItemExt25(item, 160451061)!;
        Assert.Equal((12, 30401u, 0, 2), (reborn.byMagicOrRare, reborn.dwEffectID1, reborn.siDefenseRateAxe, reborn.siBonusStr));
        // The row in the table keeps its effect, so what the lookup returned is a changed copy.
        Assert.Equal(30455u, CGameBase.s_pTbl_Items_Exts[3].Find(61)!.dwEffectID1);
    }

    [Fact]
    public void The_own_name_stands_in_items_and_follows_a_change()
    {
        _game.Add("Item_Org", new __TABLE_ITEM_BASIC { dwID = 1000, szName = "Ring of <selfname> the Bold" }).Start();
        // The names follow each other on the same loaded row, so the place of <selfname> must be
        // remembered after the first one is filled in. An empty name also takes away one of the
        // two spaces around it.
        foreach (var (name, item) in new[] { ("Ada", "Ring of Ada the Bold"), ("", "Ring of the Bold"), ("Bo", "Ring of Bo the Bold") })
        {
            CGameBase.OfflineApplySelfName(name);
            Assert.Equal(item, ContentText.ItemName(1000));
        }
    }

    [Fact]
    public void The_test_shelf_is_added_once_behind_the_last_row()
    {
        _game.Add("itemsell_table", new __TABLE_ITEM_SELL25 { dwID = 40, dwGroup = 1 }).Start();
        CGameBase.TestNpcRaf25();
        Assert.Equal(2, CGameBase.s_pTbl_ItemSell25.GetSize());
        var shelf = CGameBase.s_pTbl_ItemSell25.Find(41)!;
        // The new row takes the id after the last one, 40 + 1. Slot 19 is the last one filled.
        Assert.Equal((CGameBase.TEST_NPC_GRUP25, 389160000u, 810952000u, 0u), (shelf.dwGroup, shelf.Item(0), shelf.Item(19), shelf.Item(20)));
    }

    [Fact]
    public void Quests_have_titles_and_kill_counts()
    {
        var kills = new __TABLE_QUEST_MONSTER25 { dwID = 8 };
        // Entry 2 names a monster for the first line, and entries 8 and 17 are the kills that the
        // two lines need. The second has no monster, so its line says just "Monster".
        kills.aiData[2] = 7101;
        kills.aiData[8] = 5;
        kills.aiData[17] = 3;
        _game.Add("Quest_Monster_Exchange", kills)
            .Add("mob", new __TABLE_MOB_NAME25 { dwID = 7101, szName = "Reed Wolf " })
            .Add("Quest_Content", new __TABLE_QUEST_CONTENT { dwID = 8, szName = " [Daily] [2] Wolves " }).Start();

        Assert.Equal(["Reed Wolf : 0/5", "Monster : 0/3"], CGameBase.QuestKillLines25(8, null));
        // One count for two lines: the missing one is taken as 0.
        Assert.Equal(["Reed Wolf : 4/5", "Monster : 0/3"], CGameBase.QuestKillLines25(8, [4]));
        Assert.Empty(CGameBase.QuestKillLines25(9, null));
        // The spaces around a title are dropped, and a quest without a row is named after its
        // number.
        Assert.Equal(("[Daily] [2] Wolves", "Quest 1234"), (CGameBase.QuestName25(8), CGameBase.QuestName25(1234)));
        // This name also loses the marks in brackets at its front.
        Assert.Equal("Wolves", CMobilVeri25.GorevAdi25(8));
    }

    [Fact]
    public void Texts_that_the_server_has_in_Turkish_only_are_shown_in_English()
    {
        // Only the word for the hunt is exchanged, and the monster's name stays as it came.
        Assert.Equal("Kurt Hunt", CGameBase.SunucuMetin85("Kurt Avı"));
        // The same text as it looks when its code page bytes are read with Utilities.Enc; both
        // forms have to be recognised.
        Assert.Equal("Kurt Hunt", CGameBase.SunucuMetin85(Utilities.Enc.GetString(ClientCodePage.GetBytes("Kurt Avı"))));
        Assert.Equal("Kurt", CGameBase.SunucuMetin85("Kurt"));
        Q7Lang.SetLanguage(1);
        Assert.Equal("Kurt Avı", CGameBase.SunucuMetin85("Kurt Avı"));
    }
}
