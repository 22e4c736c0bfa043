/*
 * Holds the game tables as static objects that stay the same while LoadTables fills them. The
 * table package and the corrections come first, then each table is loaded and at once patched or
 * extended by the steps that depend on its rows. The loaders try a Turkish file first where one
 * exists and fall back to the file with the common tail. They report success as a bool, which
 * LoadTables ignores, so one failure does not stop the tables after it.
 */
namespace Velquor.Core;

// The game tables, and how they are loaded when the client starts.
public partial class CGameBase
{
    private const int TaiwanLangID = 1028;

    public static readonly CQ7TableBase<__TABLE_TEXTS> s_pTbl_Texts = new();
    public static readonly CQ7TableBase<__TABLE_ZONE> s_pTbl_Zones = new();
    public static readonly CQ7TableBase<__TABLE_UI_RESRC> s_pTbl_UI = new();
    public static readonly CQ7TableBase<__TABLE_PLAYER_LOOKS> s_pTbl_UPC_Looks = new();
    public static readonly CQ7TableBase<__TABLE_ITEM_BASIC> s_pTbl_Items_Basic = new();
    public static readonly CQ7TableBase<__TABLE_QUEST_MENU> s_pTbl_QuestMenu = new();
    public static readonly CQ7TableBase<__TABLE_QUEST_TALK> s_pTbl_QuestTalk = new();
    public static readonly CQ7TableBase<__TABLE_QUEST_CONTENT> s_pTbl_QuestContent = new();
    public static readonly CQ7TableBase<__TABLE_QUEST_GUIDE25> s_pTbl_QuestGuide25 = new();
    public static readonly CQ7TableBase<__TABLE_QUEST_MONSTER25> s_pTbl_QuestMonster25 = new();
    public static readonly CQ7TableBase<__TABLE_HELP> s_pTbl_Help = new();
    /// <summary>
    /// Only the array is made here, with null elements. LoadTables passes them on without creating
    /// them, so the tables must be put in before it runs.
    /// </summary>
    public static readonly CQ7TableBase<__TABLE_ITEM_EXT>[] s_pTbl_Items_Exts = new CQ7TableBase<__TABLE_ITEM_EXT>[__TABLE_ITEM_EXT.Tables];
    public static readonly CQ7TableBase<__TABLE_PLAYER_LOOKS> s_pTbl_NPC_Looks = new();
    public static readonly CQ7TableBase<__TABLE_UPC_SKILL> s_pTbl_Skill = new();
    public static readonly CQ7TableBase<__TABLE_FX> s_pTbl_FXSource = new();
    public static readonly CQ7TableBase<__TABLE_NPC_NAME25> s_pTbl_NpcNames25 = new();
    public static readonly CQ7TableBase<__TABLE_MOB_NAME25> s_pTbl_MobNames25 = new();
    public static readonly CQ7TableBase<__TABLE_ITEM_SELL25> s_pTbl_ItemSell25 = new();
    public static readonly CQ7TableBase<__TABLE_TEXTS> s_pTbl_RamdomTip25 = new();
    public static readonly CQ7TableBase<__TABLE_NPC_MENU25> s_pTbl_NpcMenu25 = new();
    public static readonly CQ7TableBase<__TABLE_TEXTS> s_pTbl_QuestImage25 = new();

    // A table that cannot be loaded stays empty, and the loader reports it; the client starts all the same.
    private static void LoadTables()
    {
        // Has to precede the first load, so that every table can be looked up in the package.
        InstallTablePackage();
        LoadCorrections();

        // Follows the language of the system, not that of the game: "Texts" becomes Texts_TW.tbl
        // on a Taiwanese system and Texts_us.tbl on others, even when the game is in Turkish.
        var tail = GetUserDefaultLangID() == TaiwanLangID ? "_TW.tbl" : "_us.tbl";

        Load(s_pTbl_Texts, "Texts" + tail);
        Load(s_pTbl_Zones, "Zones.tbl");
        // Must follow the load: an entry is skipped when its id is taken, which only a filled
        // table can show. The effects below work the same way.
        AddCatalogZones25();
        Load(s_pTbl_UI, "UIs" + tail);
        Load(s_pTbl_UPC_Looks, "UPC_DefaultLooks.tbl");

        LoadContent25(s_pTbl_Items_Basic, @"Data\Item_Org", "_tk.tbl", tail);
        if (Q7Lang.IsTurkish)
            TrEsyaAdlari25();

        LoadContent25(s_pTbl_QuestMenu, @"Data\Quest_Menu", "_TK.tbl", tail);
        LoadContent25(s_pTbl_QuestTalk, @"Data\Quest_Talk", "_TK.tbl", tail);
        KonusmaTr25();
        CGameProcMain.AddMobilMenuTexts25();
        Load(s_pTbl_QuestContent, "Quest_Content" + tail);
        Load(s_pTbl_QuestGuide25, "Quest_Guide_tk.tbl");
        GorevAdTr25();
        Load(s_pTbl_QuestMonster25, "Quest_Monster_Exchange.tbl");
        Load(s_pTbl_Help, "Help" + tail);

        for (var i = 0; i < s_pTbl_Items_Exts.Length; i++)
            LoadContent25(s_pTbl_Items_Exts[i], ItemExtPath(i), "_tk.tbl", tail);
        ExtIndexDuzelt83();
        ResetItemExtIndex25();

        Load(s_pTbl_NPC_Looks, "NPC_Looks.tbl");
        CGameProcMain.FixNpcLooks25(s_pTbl_NPC_Looks);

        LoadSkills(s_pTbl_Skill, tail);
        BeceriAdDuzelt25();
        BeceriMetinTr25();
        FutbolBecerileriCikar25();
        // Clones rows of the loaded table, so it comes after the corrections for the copies to
        // carry them. Class 103, for example, gets skill 103030 from row 101002, unless 103030
        // exists already.
        SuratKosusuEkle84();

        Load(s_pTbl_FXSource, "fx.tbl");
        AddCatalogFx25();

        LoadContent25(s_pTbl_NpcNames25, @"Data\NPC", "_tk.tbl", tail);
        NpcAdTr25();
        LoadContent25(s_pTbl_MobNames25, @"Data\mob", "_tk.tbl", tail);

        Load(s_pTbl_ItemSell25, "itemsell_table.tbl");
        // Runs on the loaded table, because it adds a shelf only if the group is missing and
        // numbers it one past the last key.
        TestNpcRaf25();

        Load(s_pTbl_RamdomTip25, "RamdomTip" + tail);
        CUIQuenbyHelper25.LoadHelpTables25(tail);
        Load(s_pTbl_NpcMenu25, "NpcMenu" + tail);
        Load(s_pTbl_QuestImage25, "Quest_image" + tail);

        ReportPackage();
    }

    /// <summary>Loads a table that has a Turkish file of its own, which Turkish tries first.</summary>
    public static void LoadContent25<T>(CQ7TableBase<T> table, string baseName, string turkishTail, string tail) where T : class, new() =>
        Icerik85(table, baseName, turkishTail, tail);

    /// <summary>As <see cref="LoadContent25"/>; false when neither file could be loaded. In English: "content".</summary>
    public static bool Icerik85<T>(CQ7TableBase<T> table, string baseName, string turkishTail, string tail) where T : class, new() =>
        Q7Lang.IsTurkish && CQ7TableBaseImpl.LoadFromFile(table, baseName + turkishTail)
        || CQ7TableBaseImpl.LoadFromFile(table, baseName + tail);

    /// <summary>
    /// The second file is read when the game is not in Turkish or the Turkish file fails; the
    /// result is false only if that one fails as well.
    /// </summary>
    private static bool LoadSkills(CQ7TableBase<__TABLE_UPC_SKILL> table, string tail) =>
        Q7Lang.IsTurkish && Load(table, "Skill_Magic_Main_tk.tbl") || Load(table, "skill_magic_main" + tail);

    /// <summary>
    /// Puts the folder in front, so names come without it, whereas LoadContent25 expects it in the
    /// base name.
    /// </summary>
    private static bool Load<T>(CQ7TableBase<T> table, string name) where T : class, new() =>
        CQ7TableBaseImpl.LoadFromFile(table, @"Data\" + name);

    /// <summary>
    /// Gives the base name only: table 3 yields Data\Item_Ext_3, to which LoadContent25 adds the
    /// tail.
    /// </summary>
    private static string ItemExtPath(int table) => FormattableString.Invariant($@"Data\Item_Ext_{table}");

    private static void InstallTablePackage()
    {
        // Keeps a package that is already installed, and leaves the local one alone when a remote
        // one was requested.
        if (TablePackage.Current != null || SignedCatalogProvider.RemoteRequested)
            return;
        if (TablePackageFetch.TryLoadLocal(out var info))
            Log.info("[Velquor] {}", info);
        else
            Log.error("[Velquor] {} — Data -content-tables ile yerel raf üretilmeli", info);
    }

    private static void ReportPackage()
    {
        if (TablePackage.Current is not { } package)
            return;
        // The names come with their own leading space and brackets, so the log line ends cleanly
        // when nothing was missing.
        var missing = TablePackage.MissNames.Count == 0 ? "" : $" ({string.Join(", ", TablePackage.MissNames)})";
        Log.info("[Velquor] tablo paketi {}: paketten {}, pakette yok {}, okunamadı {}{}",
            package.ContentVersion, TablePackage.Hits, TablePackage.Misses, TablePackage.Failures, missing);
    }
}
