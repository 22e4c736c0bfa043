/*
 * Adds up what worn items, costumes and rebirth points give a character. Sum joins a column of the
 * worn items' extensions with its costume counterpart, while totals that come from costumes alone
 * use OfCostumes directly. Nothing is stored: each read of a property adds the rows again, and an
 * empty list counts as 0.
 */
namespace Velquor.Practice.Server;

/// <summary>What the extension rows of all worn items and the bonuses of all costumes add up to, with the stat points of rebirths.</summary>
internal sealed class ItemBonuses(IReadOnlyList<ItemTable.Kind> worn, IReadOnlyList<TableFile.Row> costumes, byte[] reborn)
{
    /// <summary>
    /// The order is fixed: Zip pairs these rows with reborn by position, and WriteInto reads the
    /// results by index. Zip stops at the shorter side, so reborn needs five entries for WriteInto
    /// to find all its stats.
    /// </summary>
    private static readonly (string, string)[] s_stats =
        [("siBonusStr", "siStr"), ("siBonusSta", "siSta"), ("siBonusDex", "siDex"), ("siBonusInt", "siInt"), ("siBonusMagicAttak", "siCha")];

    private static readonly (string, string)[] s_resistances =
    [
        ("siRegistFire", "siFlame"), ("siRegistIce", "siGlacier"), ("siRegistElec", "siLightning"),
        ("siRegistMagic", "siMagic"), ("siRegistCurse", "siCurse"), ("siRegistPoison", "siPoison"),
    ];

    public int Health => Sum(("siBonusHP", "siHP"));

    public int HealthPercent => OfCostumes("siHPPercent");

    public int Mana => Sum(("siBonusMSP", "siMP"));

    public int ManaPercent => OfCostumes("siMPPercent");

    public int Guard => OfCostumes("siAC");

    public int AttackPercent => OfCostumes("siAPPercent");

    public int MaxWeight => OfCostumes("siMaxWeight");

    /// <summary>Strength, stamina, dexterity, intelligence and magic power.</summary>
    public int[] Stats => [.. s_stats.Zip(reborn, (columns, points) => Sum(columns) + points)];

    /// <summary>Against fire, cold, lightning, magic, curses and poison.</summary>
    public int[] Resistances => Array.ConvertAll(s_resistances, Sum);

    public void WriteInto(MyInfo info)
    {
        // A byte ends at 255, so a total of 300 is written as 255 and -5 as 0; a plain cast would
        // turn 300 into 44.
        var (stats, resistances) = (Array.ConvertAll(Stats, byte.CreateSaturating), Array.ConvertAll(Resistances, byte.CreateSaturating));
        info.StrBonus = stats[0];
        info.StaBonus = stats[1];
        info.DexBonus = stats[2];
        info.IntBonus = stats[3];
        info.ChaBonus = stats[4];
        info.RFire = resistances[0];
        info.RCold = resistances[1];
        info.RLight = resistances[2];
        info.RMagic = resistances[3];
        info.RCurse = resistances[4];
        info.RPoison = resistances[5];
    }

    private int Sum((string Worn, string Costume) column) => worn.Sum(item => item.Extension[column.Worn]) + OfCostumes(column.Costume);

    private int OfCostumes(string column) => costumes.Sum(row => row[column]);
}
