namespace Velquor.Core;

// Rows that the tables lack, have too many of, or cannot know.
public partial class CGameBase
{
    /// <summary>Stands in item names for the name of the player's character.</summary>
    public const string OFFLINE_SELFNAME = "<selfname>";

    /// <summary>The sell group of the test NPC.</summary>
    public const uint TEST_NPC_GRUP25 = 299000;

    /// <summary>The last digits of the sprint skill of each class, and of the skill it is copied from.</summary>
    public const uint SURAT_NO84 = 30, SURAT_KAYNAK84 = 2;

    /// <summary>The classes that sprint with a skill of their own.</summary>
    public static readonly uint[] SURAT_SINIF84 = [103, 109, 110, 104, 111, 112, 203, 209, 210, 204, 211, 212];

    // What the test NPC sells
    private static readonly uint[] s_TestNpcRaf25 =
    [
        389160000, 389161000, 389162000, 389163000, 389164000, 389165000, 389166000, 389196000, 389197000, 389198000,
        389199000, 389201000, 389205000, 810943000, 810944000, 810948000, 810949000, 810950000, 810951000, 810952000,
    ];

    // The names that hold OFFLINE_SELFNAME, as the tables have them; null until they are looked for
    private static Dictionary<__TABLE_ITEM_BASIC, string>? s_OfflineSelfNameBasic;
    private static Dictionary<__TABLE_ITEM_EXT, string>? s_OfflineSelfNameExt;
    private static string? s_szSelfName;

    /// <summary>Puts the name of the player's character into the names of items that bear it.</summary>
    public static void OfflineApplySelfName(string? name)
    {
        s_szSelfName = name;
        s_OfflineSelfNameBasic ??= WithSelfName(s_pTbl_Items_Basic, row => row.szName);
        s_OfflineSelfNameExt ??= s_pTbl_Items_Exts.SelectMany(table => WithSelfName(table, row => row.szHeader)).ToDictionary();

        foreach (var (row, text) in s_OfflineSelfNameBasic)
            row.szName = Named(text);
        foreach (var (row, text) in s_OfflineSelfNameExt)
            row.szHeader = Named(text);

        static Dictionary<T, string> WithSelfName<T>(CQ7TableBase<T> table, Func<T, string> text) where T : class, new() =>
            table.m_Datas.Values.Where(row => text(row).Contains(OFFLINE_SELFNAME, StringComparison.Ordinal)).ToDictionary(row => row, text);

        string Named(string text) =>
            text.Replace(OFFLINE_SELFNAME, name, StringComparison.Ordinal).Replace("  ", " ", StringComparison.Ordinal).Trim();
    }

    // After the names were loaded anew, in another language
    private static void ReapplySelfName()
    {
        s_OfflineSelfNameBasic = null;
        s_OfflineSelfNameExt = null;
        if (s_szSelfName != null)
            OfflineApplySelfName(s_szSelfName);
    }

    /// <summary>Removes the skills of a ball game that is not played here. In English: "remove the football skills".</summary>
    public static void FutbolBecerileriCikar25()
    {
        var skills = s_pTbl_Skill.m_Datas;
        var football = skills.Values
            .Where(row => row.szEngName.Trim() is "Dribble" or "Shoot" || Plain(row.szName) is "Dribble" or "Shoot" or "Top Sürme" or "Şut")
            .Select(row => row.dwID).ToArray();
        foreach (var id in football)
            skills.Remove(id);
        if (football.Length > 0)
            s_pTbl_Skill.InvalidateIndex();
    }

    /// <summary>Gives the classes that need it a sprint of their own, and completes the skills that cast at once.</summary>
    /// <remarks>In English: "add the sprint".</remarks>
    public static void SuratKosusuEkle84()
    {
        AddSprints(s_pTbl_Skill, (source, id, eClass) =>
        {
            var row = source.Clone();
            row.dwID = id;
            row.iNeedSkill = (int)eClass * 10;
            return row;
        });
        AnindaBuyuDoldur84(s_pTbl_Skill.m_Datas);
    }

    /// <summary>The same sprints for the table of skills that strengthen. In English: "add the sprint's type 4".</summary>
    public static void SuratKosusuTur4Ekle84(CQ7TableBase<__TABLE_UPC_SKILL_TYPE_4>? table)
    {
        if (table == null)
            return;
        AddSprints(table, (source, id, _) =>
        {
            var row = source.Clone();
            row.dwID = id;
            return row;
        });
    }

    /// <summary>Whether a skill casts other skills at once. In English: "instant spell".</summary>
    public static bool AnindaBuyu84(uint skill) => skill is 110820 or 210820;

    /// <summary>Completes the skills that cast at once, where the table has only their names. In English: "fill in the instant spells".</summary>
    public static void AnindaBuyuDoldur84(CSiraliHarita88<uint, __TABLE_UPC_SKILL> skills)
    {
        foreach (var id in (ReadOnlySpan<uint>)[110820, 210820])
        {
            if (!skills.TryGetValue(id, out var row) || row.dw1stTableType != 0)
                continue;
            if (skills.TryGetValue(id - 296, out var look))
            {
                row.iSelfAnimID1 = look.iSelfAnimID1;
                row.iSelfAnimID2 = look.iSelfAnimID2;
                row.iSelfFX1 = look.iSelfFX1;
                row.iSelfPart1 = look.iSelfPart1;
                row.iTargetFX = look.iTargetFX;
                row.iTargetPart = look.iTargetPart;
            }
            row.iTarget = 1;
            row.iNeedLevel = 20;
            row.iNeedSkill = (int)(id / 1000) * 10 + 8;
            row.iExhaustMSP = 300;
            row.dwNeedItem = 9;
            row.dwExhaustItem = 0;
            row.iCastTime = 0;
            row.iReCastTime = 1200;
            row.iPercentSuccess = 100;
            row.dw1stTableType = 4;
            row.dw2ndTableType = 0;
            row.iValidDist = 0;
        }
    }

    /// <summary>Gives the test NPC its shelf, unless the table has one.</summary>
    public static void TestNpcRaf25()
    {
        var shelves = s_pTbl_ItemSell25.m_Datas;
        if (shelves.Values.Any(row => row.dwGroup == TEST_NPC_GRUP25))
            return;
        var items = s_TestNpcRaf25;
        var shelf = new __TABLE_ITEM_SELL25
        {
            dwID = shelves.Keys.LastOrDefault() + 1,
            dwGroup = TEST_NPC_GRUP25,
            dwItem00 = items[0], dwItem01 = items[1], dwItem02 = items[2], dwItem03 = items[3], dwItem04 = items[4],
            dwItem05 = items[5], dwItem06 = items[6], dwItem07 = items[7], dwItem08 = items[8], dwItem09 = items[9],
            dwItem10 = items[10], dwItem11 = items[11], dwItem12 = items[12], dwItem13 = items[13], dwItem14 = items[14],
            dwItem15 = items[15], dwItem16 = items[16], dwItem17 = items[17], dwItem18 = items[18], dwItem19 = items[19],
        };
        shelves.Add(shelf.dwID, shelf);
        s_pTbl_ItemSell25.InvalidateIndex();
    }

    private static uint SprintID(uint eClass) => eClass * 1000 + SURAT_NO84;

    private static uint SprintSource(uint eClass) => eClass / 100 * 100_000 + 1000 + SURAT_KAYNAK84;

    private static void AddSprints<T>(CQ7TableBase<T> table, Func<T, uint, uint, T> copy) where T : class, new()
    {
        var rows = table.m_Datas;
        foreach (var eClass in SURAT_SINIF84)
        {
            var id = SprintID(eClass);
            if (!rows.ContainsKey(id) && rows.TryGetValue(SprintSource(eClass), out var source))
                rows.Add(id, copy(source, id, eClass));
        }
        table.InvalidateIndex();
    }
}
