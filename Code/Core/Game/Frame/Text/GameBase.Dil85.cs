using System.Globalization;
using System.Reflection;

namespace Velquor.Core;

// The player changes the language while the client runs: the loaded rows get the texts of the new language and stay the
// same rows, so that whoever holds one need not be told.
public partial class CGameBase
{
    private static readonly Dictionary<Type, FieldInfo[]> s_MetinAlan85 = [];

    // The number of the newest switch; the results of older ones no longer count.
    private static int s_iDilIstek85; // In English: "language request".

    /// <summary>What the last switch renewed, in a line. In English: "language renewal".</summary>
    public static string s_szDilYenileme85 { get; private set; } = "";

    /// <summary>Begins to fetch the tables of the new language; a handler of <see cref="Q7Lang.Changed"/>.</summary>
    /// <remarks>In English: "the language has changed".</remarks>
    public static void DilDegisti85(int iEski, int iYeni)
    {
        if (s_pTbl_Items_Basic.GetSize() == 0)
            return; // The tables will be loaded in the new language
        var istek = ++s_iDilIstek85;
        var steps = TablePackageFetch.SwitchLanguage((ok, info) =>
        {
            if (istek == s_iDilIstek85)
                OnTablesFetched(ok, info);
        });
        if (HostCoroutine85 != null)
            HostCoroutine85(steps);
        else
            while (steps.MoveNext())
                ;
    }

    private static void OnTablesFetched(bool ok, string info)
    {
        if (ok)
        {
            DilTablolariYenile85();
            return;
        }
        Log.warn("[Velquor] dil değişimi: tablo paketi alınamadı — {}", info);
        CGameProcedure.s_pProcMain?.MsgOutput(Q7Lang.L(
            "The item, skill and NPC names could not be loaded in the new language (no connection). They change at the next start.",
            "Eşya, beceri ve NPC adları yeni dilde yüklenemedi (bağlantı yok). Oyunun bir sonraki açılışında değişir."), 0xFFFF3B3B);
    }

    /// <summary>Gives the loaded tables the texts of the current language, and renews what shows them.</summary>
    /// <remarks>In English: "renew the language's tables".</remarks>
    public static void DilTablolariYenile85()
    {
        const string tail = "_us.tbl";

        var items = LanguageFirst(s_pTbl_Items_Basic, @"Data\Item_Org", "_tk.tbl");
        if (Q7Lang.IsTurkish)
            TrEsyaAdlari25();
        CUIMobilKukla25.EsyaAdi79();
        var extensions = 0;
        for (var i = 0; i < s_pTbl_Items_Exts.Length; i++)
            extensions += LanguageFirst(s_pTbl_Items_Exts[i], ItemExtPath(i), "_tk.tbl");
        ReapplySelfName();
        foreach (var (copy, source) in s_ItemExtCopies) // The oldest first: there are copies of copies
            CopyTexts(source, copy);

        var quests = LanguageFirst(s_pTbl_QuestMenu, @"Data\Quest_Menu", "_TK.tbl")
            + LanguageFirst(s_pTbl_QuestTalk, @"Data\Quest_Talk", "_TK.tbl");
        KonusmaTr25();
        RenewBuiltInMenus();
        quests += FromFile(s_pTbl_QuestContent, "Quest_Content" + tail) + FromFile(s_pTbl_QuestGuide25, "Quest_Guide_tk.tbl");
        GorevAdTr25();
        var others = FromFile(s_pTbl_Help, "Help" + tail);

        var skills = MetinYenile85(s_pTbl_Skill, table => LoadSkills(table, tail));
        BeceriAdDuzelt25();
        BeceriMetinTr25();
        RenewSprints();

        FromFile(s_pTbl_Zones, "Zones.tbl"); // The line below has no place for them
        var names = LanguageFirst(s_pTbl_NpcNames25, @"Data\NPC", "_tk.tbl");
        NpcAdTr25();
        names += LanguageFirst(s_pTbl_MobNames25, @"Data\mob", "_tk.tbl");

        others += FromFile(s_pTbl_RamdomTip25, "RamdomTip" + tail) + FromFile(s_pTbl_NpcMenu25, "NpcMenu" + tail);
        Guarded("yardım tabloları yenilenemedi", () => CUIQuenbyHelper25.LoadHelpTables25(tail));
        Guarded("başarım tabloları yenilenemedi", RenewAchievements);

        s_szDilYenileme85 = string.Create(CultureInfo.InvariantCulture,
            $"{(Q7Lang.IsTurkish ? "TR" : "EN")} eşya {items} uzantı {extensions} beceri {skills} ad {names} görev {quests} diğer {others}");
        Log.info("[Velquor] dil değişti — tablo metinleri yenilendi: {}", s_szDilYenileme85);

        Guarded("ad levhaları yenilenemedi", DunyaAdlariYenile85);
        Guarded("dil sonrası yenileme", RenewShownTexts);
        foreach (var window in CGameProcedure.s_pUIMgr?.m_Children.ToArray() ?? [])
            Guarded("dil sonrası pencere yenileme", window.RenewTableTexts);

        static int LanguageFirst<T>(CQ7TableBase<T> table, string baseName, string turkishTail) where T : class, new() =>
            MetinYenile85(table, fresh => Icerik85(fresh, baseName, turkishTail, tail));

        static int FromFile<T>(CQ7TableBase<T> table, string name) where T : class, new() =>
            MetinYenile85(table, fresh => Load(fresh, name));
    }

    /// <summary>
    /// Copies the texts of a table that <paramref name="loader"/> fills into the rows that are loaded; other columns stay, and
    /// no row comes or goes. Gives the number of rows that got texts, 0 when the loader fails.
    /// </summary>
    /// <remarks>In English: "renew the text".</remarks>
    public static int MetinYenile85<T>(CQ7TableBase<T> table, Func<CQ7TableBase<T>, bool> loader) where T : class, new()
    {
        var fresh = new CQ7TableBase<T>();
        if (MetinAlanlari85(typeof(T)).Count == 0 || !Try(() => loader(fresh)))
            return 0;

        var renewed = 0;
        foreach (var (id, row) in fresh)
        {
            if (table.Find(id) is not { } loaded)
                continue;
            CopyTexts(row, loaded);
            renewed++;
        }
        return renewed;

        static bool Try(Func<bool> load)
        {
            try
            {
                return load();
            }
            catch (Exception e)
            {
                Log.warn("[Velquor] the texts of {} could not be renewed in the new language: {}", typeof(T).Name, e.Message);
                Log.Fault(e);
                return false;
            }
        }
    }

    /// <summary>The text columns of a row type, in the order of their declaration. In English: "text fields".</summary>
    public static IReadOnlyList<FieldInfo> MetinAlanlari85(Type row)
    {
        if (!s_MetinAlan85.TryGetValue(row, out var texts))
        {
            texts = [.. row.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                .Where(field => field.FieldType == typeof(string)).OrderBy(field => field.MetadataToken)];
            s_MetinAlan85.Add(row, texts);
        }
        return texts;
    }

    /// <summary>Renames the NPCs that stand in the world. In English: "renew the world's names".</summary>
    public static void DunyaAdlariYenile85()
    {
        foreach (var (_, npc) in s_pOPMgr?.m_NPCs ?? [])
        {
            var info = npc.m_InfoBase;
            if (CGameProcMain.NpcAdi85(npc) is { Length: > 0 } name && name != info.szID)
                npc.IDSet(info.iID, name, info.crID);
        }
        COffline2622Genie.RenewTargetNames();
    }

    // The code adds these rows and leaves those that are there.
    private static void RenewBuiltInMenus()
    {
        foreach (var id in (ReadOnlySpan<uint>)[99100, 99106])
            s_pTbl_QuestTalk.m_Datas.Remove(id);
        for (var id = 99100u; id <= 99108; id++)
            s_pTbl_QuestMenu.m_Datas.Remove(id);
        s_pTbl_QuestTalk.InvalidateIndex();
        s_pTbl_QuestMenu.InvalidateIndex();
        CGameProcMain.AddMobilMenuTexts25();
    }

    // No file has these rows: they were copied from others.
    private static void RenewSprints()
    {
        foreach (var eClass in SURAT_SINIF84)
        {
            if (s_pTbl_Skill.Find(SprintID(eClass)) is { } sprint && s_pTbl_Skill.Find(SprintSource(eClass)) is { } source)
                CopyTexts(source, sprint);
        }
    }

    private static void CopyTexts<T>(T from, T to) where T : class
    {
        foreach (var text in MetinAlanlari85(typeof(T)))
            text.SetValue(to, text.GetValue(from));
    }

    private static void RenewAchievements()
    {
        CUIAchieve25.s_Main.Clear();
        CUIAchieve25.s_Titles.Clear();
        CUIAchieve25.s_TitleRows.Clear();
        CUIAchieve25.LoadTables();
        foreach (var (_, other) in s_pOPMgr?.m_UPCs ?? [])
            RenewTitle(other);
        RenewTitle(s_pPlayer);
    }

    private static void RenewTitle(CPlayerBase? player)
    {
        if (player is not { m_iCoverTitle83: > 0 and var title })
            return;
        player.TagSet83(0); // Only another title rewrites the label
        player.TagSet83(title);
    }

    // What no window renews itself.
    private static void RenewShownTexts()
    {
        if (CGameProcedure.s_pProcMain is not { } main)
            return;
        if (main.m_pUITimer25 is { m_bVisible: true } timer)
            BuyStore25.Set(COfflineUI.Find(timer, "str_note"), EventTimers.TimeLeftNote);
        main.UpdatePremium25();
        main.RenewNotices();
    }

    // One window that fails must not leave the rest in the old language.
    private static void Guarded(string failure, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.warn("[Velquor] {}: {}", failure, e.Message);
            Log.Fault(e);
        }
    }
}
