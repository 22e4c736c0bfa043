namespace Velquor.Core;

// What is known to be wrong or untranslated in the game tables. Texts stand here in plain Unicode, not as tables have them.
public partial class CGameBase
{
    /// <summary>Whether the Ostrel race is still closed to new characters.</summary>
    public static bool OSTREL_KAPALI25 = true;

    // Filled from the tables of corrections before any other table is loaded. English texts to Turkish ones:
    private static readonly Dictionary<string, string> s_BeceriAciklamaTr25 = new(StringComparer.Ordinal); // Skill descriptions
    private static readonly Dictionary<string, string> s_BeceriAdTumTr25 = new(StringComparer.Ordinal); // Skill names
    private static readonly Dictionary<string, string> s_GorevAdTr25 = new(StringComparer.Ordinal); // Quest names
    private static readonly Dictionary<string, string> s_GorevMetinTr25 = new(StringComparer.Ordinal); // All texts of quests
    private static readonly Dictionary<string, string> s_KonusmaTr25 = new(StringComparer.Ordinal); // Quest talk

    // By basic item:
    private static readonly Dictionary<uint, string> s_TrEsyaAdi25 = []; // Its Turkish name
    private static readonly Dictionary<uint, byte> s_ExtDuzelt83 = []; // Its extension table
    private static readonly Dictionary<uint, short[]> s_TabanDuzelt83 = []; // What to add to damage, defence and durability

    // What the server sends in Turkish only
    private static readonly Dictionary<string, string> s_SunucuEn85 = new(StringComparer.Ordinal)
    {
        ["Altın çubuk: Sundries NPC'sinde 100.000.000 Crell. Spell Stone Powder: sınıf ustası beceri görevinin malzemesi (görevdeki adet). Kilit açılınca beceri ağaçtan normal yoldan öğrenilir."] =
            "Gold bar: 100,000,000 Crell at the Sundries NPC. Spell Stone Powder: the material of the class master's skill quest (the quest amount). Once unlocked the skill is learned from the tree as usual.",
    };

    // Skills whose rows hold a description in place of the name
    private static readonly Dictionary<string, (string En, string Tr)> s_BeceriAd25 = new(StringComparer.OrdinalIgnoreCase)
    {
        ["boldness"] = ("Boldness", "Cesaret"),
        ["scream"] = ("Scream", "Çığlık"),
        ["matchless"] = ("Matchless", "Eşsiz"),
        ["stab"] = ("Stab", "Bıçaklama"),
        ["charged blade"] = ("Charged Blade", "Yüklü Bıçak"),
    };

    // Skill names that the Turkish table has in English or misspelt
    private static readonly Dictionary<string, string> s_BeceriTr25 = new(StringComparer.Ordinal)
    {
        ["Anger Explosion"] = "Öfke Patlaması",
        ["Dribble"] = "Top Sürme",
        ["Shoot"] = "Şut",
        ["Prayer Of God'S Power"] = "Tanrı Gücü Duası",
        ["Zehre Diren"] = "Zehre Direnç",
        ["Ateşe Diren"] = "Ateşe Direnç",
        ["Soğuğa Diren"] = "Soğuğa Direnç",
        ["Yıldırıma Diren"] = "Yıldırıma Direnç",
        ["Hepsine Diren"] = "Hepsine Direnç",
    };

    // Words that begin with a dotless capital I; all others of the tables lack the dot
    // In English: "dotless i".
    private static readonly HashSet<string> s_NoktasizI25 = new(StringComparer.Ordinal) { "Işık", "Isırığı", "Isabetli", "II", "Illüzyon" };

    // The numbers at the end of quest names
    private static readonly string[] s_Roma25 = [" I", " II", " III", " IV", " V"];

    // Reborn items: the item number, and how its extension row looks (grade * 100 + the last digits of its effect)
    private static readonly Dictionary<uint, ushort> s_RebirthDuzelt83 = Runs(
        (160451061, 30, 1201), (160451091, 30, 1201),
        (181022782, 9, 1102), (183411722, 9, 1202),
        (190251061, 30, 1201), (190251091, 30, 1201), (190251121, 30, 1201), (190251151, 30, 1201),
        (190611181, 30, 1201),
        (191434722, 8, 1223), (191435730, 1, 1201), (191439501, 30, 1201),
        (198421471, 10, 1221),
        (1110533571, 11, 1211), (1110534511, 11, 1211), (1110535510, 11, 1210), (1110546781, 9, 1201),
        (1111481901, 30, 1201),
        (1113325701, 30, 1201), (1113327722, 9, 1222));

    private static Dictionary<uint, ushort> Runs(params ReadOnlySpan<(int Item, int Count, int Look)> runs)
    {
        var map = new Dictionary<uint, ushort>();
        foreach (var (item, count, look) in runs)
        {
            for (var i = 0; i < count; i++)
                map.Add((uint)(item + i), (ushort)(look + i));
        }
        return map;
    }

    private static void LoadCorrections()
    {
        const byte ServerTexts = 6;
        var translations = new CQ7TableBase<__TABLE_TRANSLATION>();
        Load(translations, "Translations.tbl");
        Dictionary<string, string>?[] lists = [null, s_BeceriAciklamaTr25, s_BeceriAdTumTr25, s_GorevAdTr25, s_GorevMetinTr25, s_KonusmaTr25];
        foreach (var list in lists)
            list?.Clear();
        foreach (var (_, row) in translations)
            lists.ElementAtOrDefault(row.byList)?.TryAdd(Q7Lang.FromGame(row.szEnglish), Q7Lang.FromGame(row.szTurkish));
        foreach (var (_, row) in translations.Where(entry => entry.Value.byList == ServerTexts))
            s_SunucuEn85[Q7Lang.FromGame(row.szTurkish)] = Q7Lang.FromGame(row.szEnglish);

        var items = new CQ7TableBase<__TABLE_ITEM_CORRECTION>();
        Load(items, "Item_Corrections.tbl");
        s_TrEsyaAdi25.Clear();
        s_ExtDuzelt83.Clear();
        s_TabanDuzelt83.Clear();
        foreach (var (id, row) in items)
        {
            if (row.szTurkishName.Length > 0)
                s_TrEsyaAdi25.Add(id, Q7Lang.FromGame(row.szTurkishName));
            if (row.cExtIndex >= 0)
                s_ExtDuzelt83.Add(id, (byte)row.cExtIndex);
            if ((row.siDamage, row.siDefense, row.siMaxDurability) != default)
                s_TabanDuzelt83.Add(id, [row.siDamage, row.siDefense, row.siMaxDurability]);
        }
    }
}
