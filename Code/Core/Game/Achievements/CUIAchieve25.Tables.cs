/*
 * Keeps the achievements and titles in static maps and answers questions about them. LoadTables
 * reads two files into s_Main, s_Titles and s_TitleRows and, for Turkish, lays other texts over
 * them; ForgetTables empties all three. TitleName loads the tables itself when there are no
 * titles, while TitleOf and TitleEffects25 work with what is already there.
 */
using System.Globalization;

namespace Velquor.Core;

// What achievements and titles there are. Windows and name labels read it.
public sealed partial class CUIAchieve25
{
    /// <summary>
    /// By achievement id. The rows are shared objects, so a text changed in one is seen by all its
    /// readers.
    /// </summary>
    public static readonly CIdHarita87<__TABLE_ACHIEVE_MAIN25> s_Main = new();

    /// <summary>The titles' texts.</summary>
    public static readonly CIdHarita87<string> s_Titles = new();

    /// <summary>
    /// Filled together with s_Titles, under the same ids. TitleEffects25 pairs a row's bonuses with
    /// s_TitleStat25 by position: a first bonus of 5 reads "Strength +5", and a bonus of 0 is left
    /// out.
    /// </summary>
    public static readonly CIdHarita87<__TABLE_ACHIEVE_TITLE25> s_TitleRows = new();

    /// <summary>What the bonuses of a title add to.</summary>
    public static readonly string[] s_TitleStat25 =
    [
        "Strength", "HP", "Dexterity", "Intelligence", "MP", "Attack", "Defence", "NP Bonus", "EXP Bonus", "Dagger Defence", "Jamadar Defence",
        "Sword Defence", "Club Defence", "Axe Defence", "Spear Defence", "Arrow Defence", "Flame Bonus", "Glacier Bonus", "Lightning Bonus",
        "Flame Resist", "Glacier Resist", "Lightning Resist", "Magic Resist", "Curse Resist", "Poison Resist",
    ];

    /// <summary>Loads the tables, unless they are there.</summary>
    public static void LoadTables()
    {
        // s_Main alone decides whether there is anything to load.
        if (s_Main.Count > 0)
            return;
        try
        {
            foreach (var (id, row) in Rows<__TABLE_ACHIEVE_MAIN25>(@"Data\ACHIEVE_main.tbl"))
                s_Main[(int)id] = row;
            foreach (var (id, row) in Rows<__TABLE_ACHIEVE_TITLE25>(@"Data\ACHIEVE_title.tbl"))
                (s_Titles[(int)id], s_TitleRows[(int)id]) = ((row.szName ?? "").Trim(), row);
            // Comes last, because it changes rows that must already be loaded.
            if (Q7Lang.IsTurkish)
                PutInTurkishTexts();
        }
        catch (Exception e)
        {
            // A failure is logged and goes no further; the caller finds in the maps what was read
            // until then.
            CLogWriter.Write("ACHIEVE tablolari: {}", e.Message);
            Log.Fault(e);
        }
    }

    /// <summary>A title's text; "" for one that does not exist.</summary>
    public static string TitleName(int title)
    {
        if (title < 1)
            return "";
        if (s_Titles.Count == 0)
            LoadTables();
        return s_Titles.TryGetValue(title, out var name) ? name : "";
    }

    /// <summary>The title that an achievement gives, 0 for none.</summary>
    public static int TitleOf(int achievement) => s_Main.TryGetValue(achievement, out var row) ? row.sTitleID : 0;

    /// <summary>
    /// Either a time limit of at least 1 or the timed kind is enough; null is not timed.
    /// </summary>
    public static bool IsTimed(__TABLE_ACHIEVE_MAIN25? row) => row is { sReqTime: >= 1 } or { byMainType: AchieveCode.TimedKind };

    /// <summary>A title's bonuses in one line; "" without any.</summary>
    public static string TitleEffects25(int title) => title < 1 || !s_TitleRows.TryGetValue(title, out var row) ? "" : string.Join(", ",
        row.Bonuses().Zip(s_TitleStat25).Where(bonus => bonus.First != 0)
            .Select(bonus => string.Create(CultureInfo.InvariantCulture, $"{Q7Lang.Ui(bonus.Second)} {bonus.First:+0;-0}")));

    /// <summary>An item's name in plain Unicode; its number when the client does not know it.</summary>
    public static string ItemName25(uint item) => CGameBase.BasicRowOf(item) is { } row
        ? Q7Lang.FromGame(row.szName).Trim()
        : item.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// A file that cannot be loaded gives no rows.
    /// </summary>
    private static IEnumerable<KeyValuePair<uint, T>> Rows<T>(string file) where T : class, new()
    {
        var table = new CQ7TableBase<T>();
        return CQ7TableBaseImpl.LoadFromFile(table, file) ? table.m_Datas : [];
    }

    private static void PutInTurkishTexts()
    {
        foreach (var (id, row) in s_Main)
        {
            // An achievement without a Turkish text keeps the one from the table.
            if (BasarimTr25.Basarim.TryGetValue(id, out var texts))
                (row.szName, row.szDesc) = (Q7Lang.ToGame(texts.Name), Q7Lang.ToGame(texts.Description));
        }
        // Only ids from the table are taken, so no title appears that has no row. Map and row get
        // the same text.
        foreach (var (id, text) in BasarimTr25.Unvan.Where(title => s_Titles.ContainsKey(title.Key)))
            s_Titles[id] = s_TitleRows[id].szName = Q7Lang.ToGame(text);
    }

    /// <summary>
    /// Emptying s_Main is what lets LoadTables read the files again.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ForgetTables()
    {
        s_Main.Clear();
        s_Titles.Clear();
        s_TitleRows.Clear();
    }
}
