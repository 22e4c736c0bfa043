/*
 * Builds the realm's tables into packages in a temporary folder, loads them through the client's
 * own static tables and checks that references between them lead somewhere. Each test calls Start
 * first, which chooses the language, then walks through tables in CGameBase and looks up the
 * numbers found there in others. Texts are compared in English (0) and Turkish (1). The loaded
 * tables, the language and the content folder are static and shared with the rest of the process,
 * so Dispose has to release the tables after each test.
 */
using System.Text.RegularExpressions;

namespace Velquor.Tests.Practice;

/// <summary>The tables of the practice realm, loaded by the client: what one names must be in the others.</summary>
public sealed partial class PracticeTablesTests : IDisposable
{
    /// <summary>
    /// Listens from level info on and exists before Start is called, so it catches the summary that
    /// loading writes.
    /// </summary>
    private readonly LogLines _log = new(LogLevel.info);
    private readonly TempFolder _folder = new();

    public void Dispose()
    {
        // The tables are released while their folder still exists, and the log goes last, so that
        // it can still take lines from the release.
        CGameBase.StaticMemberRelease();
        _folder.Dispose();
        _log.Dispose();
    }

    /// <summary>
    /// The order matters: the packages must be written and the folder, the Turkish lines and the
    /// language be set before StaticMemberInit reads the tables. Resetting the language and the
    /// current package keeps what an earlier test left out of this one.
    /// </summary>
    private void Start(int language)
    {
        var tables = new TableBuilder(ContentSources.Tables);
        tables.WritePackages(_folder.Path, 1);
        Q7Lang.Reset();
        Q7Lang.HostLoadTable = _ => string.Join('\n', tables.TurkishLines());
        ContentFolders.BuiltIn = _folder.Path;
        TablePackage.SetCurrent(null);
        Q7Lang.SetLanguage(language);
        CGameBase.StaticMemberInit();
    }

    [Fact]
    public void Everything_loads_and_every_text_follows_the_language_there_and_back()
    {
        string[] english =
            ["Ferryman's Sword", "Sprint", "Light in the Bog II", "[Blacksmith, Weapon & Armor Repair] Harl", "Reed Wolf", "Heron Flats", "Leave the game?"];
        Start(0);
        // Refreshes the texts of the loaded tables whenever the language changes. Start has set
        // its language by now, so this serves the two switches below.
        Q7Lang.Changed += CGameBase.DilDegisti85;
        Assert.Equal(english, Texts());
        Q7Lang.SetLanguage(1);
        Assert.Equal(["Salcı Kılıcı", "Depar", "Bataklıkta Işık II", "[Silah ve Zırh Demircisi] Harl",
            "Kamış Kurdu", "Balıkçıl Düzü", "Oyundan çıkılsın mı?"], Texts());
        Q7Lang.SetLanguage(0);
        // The way back is checked too: Turkish must not have overwritten the only copy of the
        // English texts.
        Assert.Equal(english, Texts());
        // The summary has to count none as missing from the package and none as unreadable.
        Assert.Contains(_log, line => line.EndsWith("pakette yok 0, okunamadı 0"));
        Assert.DoesNotContain(_log, line => line.StartsWith("error"));

        // One text each for an item, a skill, a quest, an NPC, a monster, a zone and the
        // interface, in the order of the expected lists.
        static string[] Texts() => [.. new[]
        {
            ContentText.ItemName(210001000), ContentText.SkillName(101002), CGameBase.s_pTbl_QuestGuide25.Find(104)!.szName,
            ContentText.NpcName(11001), ContentText.MonsterName(102), ContentText.ZoneName(210), fmt.format_text_resource(1502),
        }.Select(Q7Lang.FromGame)];
    }

    [Fact]
    public void A_Turkish_client_starts_in_Turkish_and_both_nations_have_their_windows()
    {
        Start(1);
        var sword = CGameBase.s_pTbl_Items_Basic.Find(210001000);
        CGameBase.MakeResrcFileNameForUPC(sword, CGameBase.FindItemExt25(sword, 210001003), out var model, out var icon, out _, out _);
        Assert.Equal(("Salcı Kılıcı", @"Item\21_0001_01_0.q7cplug", @"UI\ItemIcon_21_0001_01_0.dxt"), (Q7Lang.FromGame(sword!.szName), model, icon));
        // Exactly the rows 1 and 2, one for each nation, may name a login intro.
        Assert.Equal([1u, 2u], CGameBase.s_pTbl_UI.Where(row => row.Value.szLoginIntro.Length > 0).Select(row => row.Key));
    }

    [Fact]
    public void Every_item_has_an_icon_and_a_use_and_shops_and_the_server_name_only_items()
    {
        Start(0);
        foreach (var (id, row) in CGameBase.s_pTbl_Items_Basic)
        {
            // The item is looked up with its extension as well, so a basic row without a fitting
            // extension row fails here, not just one without an icon.
            var item = CGameBase.OfflineItemSpec(id, 1);
            Assert.True(item is { szIconFN.Length: > 0 } && row.dwIDIcon != 0, $"{id} has no icon or no extension row");
            Assert.True(row.dwEffectID1 == 0 || CGameBase.s_pTbl_Skill.Find(row.dwEffectID1) != null, $"{id} has no skill {row.dwEffectID1}");
        }
        foreach (var (_, shelf) in CGameBase.s_pTbl_ItemSell25)
        {
            // A shelf has 24 places, and 0 marks an empty one.
            for (var i = 0; i < 24; i++)
                Assert.True(shelf.Item(i) == 0 || CGameBase.OfflineItemSpec(shelf.Item(i), 1) != null, $"shelf {shelf.dwID} sells {shelf.Item(i)}");
        }
        foreach (var plan in Directory.GetFiles(Path.Combine(ContentSources.Folder, "server"), "*.json"))
        {
            // Plans are searched as plain text: any number of exactly nine digits in them counts
            // as an item. Nine digits fit into a uint, so Parse cannot overflow.
            foreach (var number in ItemNumber().Matches(File.ReadAllText(plan)).Select(match => match.Value))
                Assert.True(CGameBase.OfflineItemSpec(uint.Parse(number), 1) != null, $"{Path.GetFileName(plan)} names the item {number}");
        }
    }

    [Fact]
    public void Skills_creatures_and_quests_name_only_what_there_is()
    {
        Start(0);
        // Faults are collected and told together at the end, so that one run shows the whole list.
        var missing = new List<string>();
        foreach (var (id, skill) in CGameBase.s_pTbl_Skill)
        {
            // An effect of 0 means none; the same holds for items and sounds below.
            foreach (var effect in new[] { skill.iSelfFX1, skill.iSelfFX2, skill.iFlyingFX, skill.iTargetFX })
                Check(effect == 0 || CGameBase.s_pTbl_FXSource.Find((uint)effect) != null, $"skill {id}: effect {effect}");
            Check(skill.dwExhaustItem == 0 || CGameBase.s_pTbl_Items_Basic.Find(skill.dwExhaustItem) != null, $"skill {id}: item {skill.dwExhaustItem}");
        }
        foreach (var (id, mob) in CGameBase.s_pTbl_MobNames25)
            Check(CGameBase.s_pTbl_NPC_Looks.Find(mob.dwPictureID) != null, $"monster {id}: looks {mob.dwPictureID}");
        foreach (var (id, npc) in CGameBase.s_pTbl_NpcNames25)
            Check(CGameBase.s_pTbl_NPC_Looks.Find(npc.dwPictureID) != null, $"NPC {id}: looks {npc.dwPictureID}");
        // QuestKillLines25 writes "Monster" where it finds no name, so a line that begins with
        // this word gives the gap away.
        foreach (var (id, _) in CGameBase.s_pTbl_QuestMonster25)
            Check(CGameBase.QuestKillLines25((int)id, null).All(line => !line.StartsWith("Monster")), $"quest {id}: a monster without a name");

        // Loaded into a table of its own for this test, from the same packages. If that fails, the
        // message "no sounds" explains the missing sounds after it.
        var sounds = new CQ7TableBase<__TABLE_SOUND>();
        Check(CQ7TableBaseImpl.LoadFromFile(sounds, @"Data\sound.tbl"), "no sounds");
        foreach (var (id, effect) in CGameBase.s_pTbl_FXSource)
            Check(effect.dwSoundID == 0 || sounds.Find(effect.dwSoundID) != null, $"effect {id}: sound {effect.dwSoundID}");
        Assert.Empty(missing);

        void Check(bool there, string what)
        {
            if (!there)
                missing.Add(what);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Each_quest_finds_its_own_row_of_the_guide(int language)
    {
        Start(language);
        foreach (var (id, row) in CGameBase.s_pTbl_QuestGuide25)
        {
            // The lookup has to return the very row it started from. Two quests that the lookup
            // cannot tell apart would share one row, and one of them fails. Names are translated,
            // so a clash may exist in one language only.
            Assert.True(CGameBase.QuestGuide25((int)id) == row, $"Quest {id} is called \"{Q7Lang.Plain(CGameBase.QuestName25((int)id))}\". Its row in Quest_Guide.csv "
                + "needs a level that no other quest of its giver has, and his name in szDesc, also in what Translations.csv makes of that.");
        }
    }

    [Fact]
    public void Every_text_that_the_code_names_is_there_and_takes_the_same_arguments_in_both_languages()
    {
        Start(0);
        // The cast unboxes the field's value, so the public fields of TextResources must be of
        // type uint exactly.
        foreach (var name in typeof(TextResources).GetFields())
            Assert.True(CGameBase.s_pTbl_Texts.Find((uint)name.GetValue(null)!) != null, $"no text {name.Name}");
        Q7Lang.SetLanguage(1);
        foreach (var (id, row) in CGameBase.s_pTbl_Texts)
        {
            // The row still holds the English text while format_text_resource follows the
            // language, so the two can be compared. Number, kind and order of the arguments must
            // agree: "%s %d" and "%d %s" differ.
            var turkish = Arguments(fmt.format_text_resource(id));
            Assert.True(Arguments(row.szText) == turkish, $"text {id}: {Arguments(row.szText)} in English, {turkish} in Turkish");
        }

        // Doubled percent signs are taken out first, since "50%%off" would otherwise seem to have
        // the argument "%o".
        static string Arguments(string text) => string.Join(' ', Conversion().Matches(text.Replace("%%", "")));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void No_two_chat_commands_have_one_word(int language)
    {
        Start(language);
        var words = CGameBase.s_pTbl_Texts.Select(row => row.Key).Where(id => id is >= 8000 and < 10000).Select(id => fmt.format_text_resource(id))
            .Where(text => !text.StartsWith('/')).ToArray(); // the tips of the command list lie among them
        // A lower bound, so that the test cannot pass on an empty or shrunken selection.
        Assert.True(words.Length >= 71);
        // Words that differ only in case count as one here.
        Assert.Equal(words.Length, words.Distinct(StringComparer.OrdinalIgnoreCase).Count());
    }

    [GeneratedRegex(@"\b\d{9}\b")]
    private static partial Regex ItemNumber();

    /// <summary>
    /// A percent sign, then any signs, digits and points, up to a small letter: "%d", "%.2f" or
    /// "%-5s".
    /// </summary>
    [GeneratedRegex("%[-0-9.]*[a-z]")]
    private static partial Regex Conversion();
}
