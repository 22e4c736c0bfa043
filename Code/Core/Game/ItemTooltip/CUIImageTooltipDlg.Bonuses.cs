/*
 * Makes tooltip texts from an item's row in the set table, from its flag, terms and expiry, and
 * from the pet or character that it holds. The table is loaded at the first question, completed
 * with derived and patched wings, and then kept in static fields until the client's reset. The
 * methods return plain strings; the code that writes the tooltip picks their colour and drops what
 * finds no room.
 */
namespace Velquor.Core;

// The lines for what sets and costumes grant, and for the state of a single item.
public sealed partial class CUIImageTooltipDlg
{
    /// <summary>
    /// Values of an item's flag. StateLine has no words for a number that is not listed, so such an
    /// item gets no line.
    /// </summary>
    private const byte Rented = 1, CharacterSeal = 2, Duplicate = 3, Sealed = 4, Unbound = 7, Bound = 8;
    /// <summary>
    /// The same kinds that StoreUnique25 tells apart as pet and ring.
    /// </summary>
    private const byte HoldsFamiliar = 1, HoldsCharacter = 2;
    /// <summary>
    /// The class names have consecutive texts from FirstClassText on: 970022 for the first to
    /// 970025 for the fourth.
    /// </summary>
    private const uint AttackAgainstText = 970020, DefenseAgainstText = 970021, FirstClassText = 970022;

    // Wings without a row, and those whose bonuses they share. In English: "derived wings".
    private static readonly (uint Target, uint Source)[] s_KanatTurev25 =
    [
        (900701663, 900177663), (900701664, 900177664), (900701667, 900178667),
        (900702663, 900177663), (900702664, 900177664), (900702667, 900178667),
    ];

    private static readonly uint[] s_patchedWings = [900701862, 900702863];
    /// <summary>
    /// The order is that of the class types 1 to 4 and of their texts, so it must not change alone.
    /// </summary>
    private static readonly string[] s_classNames = ["Warrior", "Rogue", "Magician", "Priest"];

    /// <summary>
    /// The order here is the order of the lines. A value that comes out as 0 has no line, and the
    /// weight is tested after its division: 3000 shows 300, while 9 gives 0 and is left out.
    /// </summary>
    private static readonly (uint Text, string English, Func<__TABLE_SET_ITEM25, int> Value)[] s_bonuses =
    [
        (970001, "Defense Bonus : {0}", row => row.siAC),
        (970002, "HP Bonus : {0}", row => row.siHP),
        (970003, "MP Bonus : {0}", row => row.siMP),
        (970004, "Strength Bonus : {0}", row => row.siStr),
        (970005, "Health Bonus : {0}", row => row.siSta),
        (970006, "Dexterity Bonus : {0}", row => row.siDex),
        (970007, "Intelligence Bonus : {0}", row => row.siInt),
        (970008, "Magic Power Bonus : {0}", row => row.siCha),
        (970009, "Resistance to Flame : {0}", row => row.siFlame),
        (970010, "Resistance to Glacier : {0}", row => row.siGlacier),
        (970011, "Resistance to Lightning : {0}", row => row.siLightning),
        (970012, "Resistance to Poison : {0}", row => row.siPoison),
        (970013, "Resistance to Magic : {0}", row => row.siMagic),
        (970014, "Resistance to Curse : {0}", row => row.siCurse),
        (970015, "Experience Bonus : {0}%", row => row.siXPPercent),
        (970016, "Crell Bonus : {0}%", row => row.siCoinPercent),
        (970017, "Attack Power Bonus : {0}%", row => row.siAPPercent),
        (970018, "Weight Limit Bonus : {0}", row => row.siMaxWeight / 10),
        (970019, "National Point Bonus : {0}", row => row.siNP),
    ];

    /// <summary>
    /// Null before the first load and also after a failed one, in which case no item has bonus
    /// lines.
    /// </summary>
    private static CQ7TableBase<__TABLE_SET_ITEM25>? s_pTbl_SetItem25;
    /// <summary>
    /// Tells a failed load from one not yet tried, so that a missing file is read and logged once
    /// and not for each tooltip.
    /// </summary>
    private static bool s_bSetItem25Tried;

    /// <summary>What an item grants as a costume or a part of a set; null for nothing.</summary>
    public static List<string>? CospreBonusLines25(uint item)
    {
        if (!s_bSetItem25Tried)
            LoadSetItems();
        // Item 0, a missing table and an item without a row all end here.
        if (item == 0 || s_pTbl_SetItem25?.Find(item) is not { } row)
            return null;
        List<string> lines = [];
        // A flat attack bonus, apart from the percentage in s_bonuses.
        if (row.by1 != 0)
            lines.Add(Filled(Q7Lang.L("Attack Power Bonus : {0}", "Saldırı Gücü Bonusu : {0}"), row.by1));
        lines.AddRange(s_bonuses.Where(bonus => bonus.Value(row) != 0).Select(bonus => Filled(Q7Lang.Text(bonus.Text, bonus.English), bonus.Value(row))));
        AddAgainst(AttackAgainstText, "Attack Power Bonus against {0} : {1}%", row.siAPClassType, row.siAPClassPercent);
        AddAgainst(DefenseAgainstText, "Defense Bonus against {0} : {1}%", row.siACClassType, row.siACClassPercent);
        // A row with nothing but zeros counts as no bonus, the same as no row.
        return lines.Count > 0 ? lines : null;

        void AddAgainst(uint text, string english, int type, int percent)
        {
            // The range keeps the index into the names valid. Type 2 with 10 percent takes text
            // 970023 and "Rogue"; type 0 or 5 gives no line.
            if (percent != 0 && type >= 1 && type <= s_classNames.Length)
                lines.Add(Filled(Q7Lang.Text(text, english), Q7Lang.Text(FirstClassText + (uint)type - 1, s_classNames[type - 1]), percent));
        }
    }

    /// <summary>Whether an item is rented, sealed or bound, for how long, and whom it holds.</summary>
    public static List<string> ItemStateLines25(__IconItemSkill? item)
    {
        // The order is flag, terms, time left, then what the item holds. A null item passes
        // through each test and gives an empty list.
        List<string> lines = [];
        if (StateLine(item?.byFlag25 ?? 0) is { } state)
            lines.Add(state);
        if (item is { Terms.Length: > 0 })
            lines.Add(item.Terms);
        // Left out where the time is already shown as a gauge, so that it does not appear twice.
        if (item is { Expires: > 0 } && !ShowsTimeAsGauge(item))
            lines.Add(ItemTime.LeftText(ItemTime.SecondsUntil(item.Expires)));
        if (item?.pUnique25 is not { Id: not 0 } held)
            return lines;
        if (held.Kind == HoldsFamiliar)
        {
            lines.Add(Filled(Q7Lang.L("Familiar: {0}  Lv.{1}", "Evcil: {0}  Sv.{1}"), held.Name, held.Level));
            var values = Q7Lang.L("Exp {0}%  Satisfaction {1}%  Attack {2}", "Tecrübe %{0}  Tokluk %{1}  Saldırı {2}");
            // Experience and satisfaction are kept in hundredths of a percent: 4500 is shown as
            // 45.
            lines.Add(Filled(values, held.Exp / 100, held.Satisfaction / 100, held.Attack));
        }
        else if (held.Kind == HoldsCharacter)
        {
            lines.Add(Filled(Q7Lang.L("Sealed character: {0}", "Mühürlü karakter: {0}"), held.Name));
            var (race, job) = (COffline2622CharSeal.RaceName25(held.Race), COffline2622CharSeal.ClassName25(held.Class));
            lines.Add(Filled(Q7Lang.L("{0} {1}  Lv.{2}  Exp {3}%", "{0} {1}  Sv.{2}  Tecrübe %{3}"), race, job, held.Level, held.Exp / 100));
        }
        return lines;
    }

    /// <summary>What an item's flag says of it; null for one without a word.</summary>
    public static string? StateLine(byte flag) => flag switch
    {
        Rented => Q7Lang.L("Rented item", "Kiralık eşya"),
        CharacterSeal => Q7Lang.L("Character seal item", "Karakter mühür eşyası"),
        Duplicate => Q7Lang.L("Duplicate item (cannot be used)", "Kopya eşya (kullanılamaz)"),
        Sealed => Q7Lang.L("Sealed (cannot be traded, dropped or stored)", "Mühürlü (takas, atma ve depo kapalı)"),
        Unbound => Q7Lang.L("Unbound", "Bağı çözülmüş"),
        Bound => Q7Lang.L("Bound to this character", "Bu karaktere bağlı"),
        _ => null,
    };

    // The second looting costume has no row of bonuses.
    private static List<string> QuorranBonusLines() =>
    [
        Filled(Q7Lang.Text(970002, "HP Bonus : {0}"), 300),
        Filled(Q7Lang.Text(970001, "Defense Bonus : {0}"), 50),
        Filled(Q7Lang.Text(970017, "Attack Power Bonus : {0}%"), 5),
    ];

    private static string Filled(string text, params ReadOnlySpan<object?> values) => Q7Lang.Fill(text, values);

    private static void LoadSetItems()
    {
        // Set before the load, so that a failure also counts as tried.
        s_bSetItem25Tried = true;
        var table = new CQ7TableBase<__TABLE_SET_ITEM25>();
        if (!CQ7TableBaseImpl.LoadFromFile(table, @"Data\Set_item.tbl"))
        {
            CLogWriter.Write(@"CUIImageTooltipDlg - Data\Set_item.tbl missing: no costume bonus lines");
            return;
        }
        KanatTurev25(table);
        foreach (var wings in s_patchedWings)
        {
            // Overwrites both values of the row: the tooltip then tells 9% experience and, after
            // the division by 10, 300 weight. Wings without a row are passed over.
            if (table.Find(wings) is { } row)
                (row.siXPPercent, row.siMaxWeight) = (9, 3000);
        }
        // Handed over last, so that lookups meet only the completed table.
        s_pTbl_SetItem25 = table;
    }

    /// <summary>
    /// Gives wings without a row a copy of another row under their own number.
    /// </summary>
    private static void KanatTurev25(CQ7TableBase<__TABLE_SET_ITEM25> table)
    {
        foreach (var (target, source) in s_KanatTurev25)
        {
            // A row that the file already has wins, and a missing source is skipped. The copy is
            // needed because two targets share a source, as 900701663 and 900702663 do, and the
            // number is changed next.
            if (table.Find(target) != null || table.Find(source)?.Clone() is not { } row)
                continue;
            row.dwID = target;
            // The key has to equal dwID, since lookups go by the item's number.
            table.m_Datas.Add(target, row);
        }
        // The rows went straight into m_Datas, so an index built earlier would not know them.
        table.InvalidateIndex();
    }

    /// <summary>
    /// Both go together: with the table alone cleared, the flag would keep it from being loaded
    /// again.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ForgetSetItems() => (s_pTbl_SetItem25, s_bSetItem25Tried) = (null, false);
}
