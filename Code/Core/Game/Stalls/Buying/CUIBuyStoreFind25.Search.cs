namespace Velquor.Core;

// Finding items in the tables: first the basic row by its name, then the grade among its extensions.
public sealed partial class CUIBuyStoreFind25
{
    private const int MostResults = 500, MostVariants = 60, Grades = 1000;
    private const int Normal = 0, Magic = 1, Reborn = 2;
    private const byte CountsUses = 2;

    public readonly List<__TABLE_ITEM_BASIC> m_Found = [];

    /// <summary>The item numbers that the selected result has in the kind <see cref="m_iAttr"/>.</summary>
    public readonly List<int> m_Variants = [];

    public int m_iSel = -1, m_iAttr;

    /// <summary>The chosen variant, 0 for none.</summary>
    public int m_iItemId;

    private __TABLE_ITEM_BASIC? Selected => m_Found.ElementAtOrDefault(m_iSel);

    /// <summary>
    /// The header of a variant's extension. Without one it is its grade, and for magic items what they add first: several of them
    /// have the same grade.
    /// </summary>
    public static string VariantName(__TABLE_ITEM_BASIC row, int number)
    {
        var ext = CGameBase.FindItemExt25(row, (uint)number);
        if (ext?.szHeader.Trim() is { Length: > 0 } header)
            return header;
        var grade = COffline2622Window.GradeSuffix(row, ext, (uint)number).Trim(' ', '(', ')') is { Length: > 0 } known ? known : "+0";
        return ext != null && KindOf(ext) == Magic && ItemTooltipTexts.FirstExtra(ext) is { } extra ? $"{grade}  {extra}" : grade;
    }

    /// <summary>Finds the items that can be traded and have a text in their name, those with just that name first. Gives their number.</summary>
    public int Search(string? text)
    {
        var wanted = text?.Trim() ?? "";
        m_Found.Clear();
        if (wanted.Length > 0)
        {
            m_Found.AddRange(CGameBase.s_pTbl_Items_Basic.Select(entry => entry.Value)
                .Where(row => CanBeTraded(row) && Q7Lang.Finds(row.szName, wanted))
                .Where(row => CGameBase.FindItemExt25(row, row.dwID) != null)
                .Take(MostResults).OrderBy(row => Q7Lang.Searchable(row.szName) != Q7Lang.Searchable(wanted)));
        }
        Fill(m_pListFind, m_Found.Select(row => row.szName));
        m_iTop = 0;
        m_pScroll?.SetRange(0, Math.Max(0, (m_Found.Count + COLS - 1) / COLS - GRID / COLS));
        m_pScroll?.SetCurrentPos(0);
        Set("text_find", StallUi.Digits(m_Found.Count));
        Select(m_Found.Count > 0 ? 0 : -1);
        return m_Found.Count;
    }

    /// <summary>Selects a result, or none with -1.</summary>
    public void Select(int index)
    {
        m_iSel = index;
        m_Variants.Clear();
        if (Selected is { } row)
        {
            Set("text_find", row.szName);
            m_Variants.AddRange(VariantsOf(row).Take(MostVariants));
        }
        Fill(m_pListUpgrade, m_Variants.Select(number => VariantName(Selected!, number)));
        SetVariant(m_Variants.FirstOrDefault());
        LightKind();
        ShowGrid();
    }

    public void SetVariant(int number)
    {
        m_iItemId = number;
        Set("text_upgrade", Selected != null && number != 0 ? VariantName(Selected, number) : "");
        if (Selected != null && !IsCountable(Selected))
            m_pNum?.Preset("1");
        Refresh();
    }

    private static bool IsCountable(__TABLE_ITEM_BASIC row) => row.byContable is 1 or 3;

    private static bool CanBeTraded(__TABLE_ITEM_BASIC row) =>
        row is { byNeedRace: not BuyStore25.UNTRADEABLE_RACE, byContable: not CountsUses, dwID: < BuyStore25.NO_TRADE_MIN };

    private static int KindOf(__TABLE_ITEM_EXT ext) => ext.byMagicOrRare switch { 11 or 12 => Reborn, 0 or 5 => Normal, _ => Magic };

    private static void Fill(CQ7UIList? list, IEnumerable<string> rows)
    {
        list?.ResetContent();
        foreach (var row in rows)
            list?.AddString(row);
    }

    private IEnumerable<int> VariantsOf(__TABLE_ITEM_BASIC row)
    {
        if (m_iAttr == Normal)
            yield return (int)row.dwID;
        if (CGameBase.s_pTbl_Items_Exts.ElementAtOrDefault(row.byExtIndex) is not { } extensions)
            yield break;
        foreach (var (_, ext) in extensions)
        {
            var number = row.dwID + ext.dwID % Grades;
            if (number != row.dwID && KindOf(ext) == m_iAttr && IsMeantFor(row, ext) && CGameBase.FindItemExt25(row, number) == ext)
                yield return (int)number;
        }
    }

    // A row that names no item is one for all that can be improved: nobody finds a crab claw +3.
    private static bool IsMeantFor(__TABLE_ITEM_BASIC row, __TABLE_ITEM_EXT ext) =>
        ext.dwBaseID == row.dwID || ext.dwBaseID == 0 && row.byAttachPoint <= GameDef.ITEM_POS_BELT;
}
