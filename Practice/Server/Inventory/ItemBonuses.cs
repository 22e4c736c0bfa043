namespace Velquor.Practice.Server;

/// <summary>What the extension rows of all worn items and the bonuses of all costumes add up to, with the stat points of rebirths.</summary>
internal sealed class ItemBonuses(IReadOnlyList<ItemTable.Kind> worn, IReadOnlyList<TableFile.Row> costumes, byte[] reborn)
{
    private static readonly (string, string)[] s_stats =
        [("siBonusStr", "siStr"), ("siBonusSta", "siSta"), ("siBonusDex", "siDex"), ("siBonusInt", "siInt"), ("siBonusMagicAttak", "siCha")];

    private static readonly (string, string)[] s_resistances =
    [
        ("siRegistFire", "siFlame"), ("siRegistIce", "siGlacier"), ("siRegistElec", "siLightning"),
        ("siRegistMagic", "siMagic"), ("siRegistCurse", "siCurse"), ("siRegistPoison", "siPoison"),
    ];

    public int Health => Sum(("siBonusHP", "siHP"));

    public int Mana => Sum(("siBonusMSP", "siMP"));

    public int Guard => OfCostumes("siAC");

    public int AttackPercent => OfCostumes("siAPPercent");

    public int MaxWeight => OfCostumes("siMaxWeight");

    /// <summary>Strength, stamina, dexterity, intelligence and magic power.</summary>
    public int[] Stats => [.. s_stats.Zip(reborn, (columns, points) => Sum(columns) + points)];

    /// <summary>Against fire, cold, lightning, magic, curses and poison.</summary>
    public int[] Resistances => Array.ConvertAll(s_resistances, Sum);

    public void WriteInto(MyInfo info)
    {
        var (stats, resistances) = (Array.ConvertAll(Stats, byte.CreateSaturating), Array.ConvertAll(Resistances, byte.CreateSaturating));
        (info.StrBonus, info.StaBonus, info.DexBonus, info.IntBonus, info.ChaBonus) = (stats[0], stats[1], stats[2], stats[3], stats[4]);
        (info.RFire, info.RCold, info.RLight) = (resistances[0], resistances[1], resistances[2]);
        (info.RMagic, info.RCurse, info.RPoison) = (resistances[3], resistances[4], resistances[5]);
    }

    private int Sum((string Worn, string Costume) column) => worn.Sum(item => item.Extension[column.Worn]) + OfCostumes(column.Costume);

    private int OfCostumes(string column) => costumes.Sum(row => row[column]);
}
