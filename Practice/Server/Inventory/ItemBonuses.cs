namespace Velquor.Practice.Server;

/// <summary>What the extension rows of all worn items add up to, with the stat points of rebirths.</summary>
internal sealed class ItemBonuses(IReadOnlyList<ItemTable.Kind> worn, byte[] reborn)
{
    private static readonly string[] s_statColumns = ["siBonusStr", "siBonusSta", "siBonusDex", "siBonusInt", "siBonusMagicAttak"];

    public int Health => Sum("siBonusHP");

    public int Mana => Sum("siBonusMSP");

    /// <summary>Strength, stamina, dexterity, intelligence and magic power.</summary>
    public int[] Stats => [.. s_statColumns.Zip(reborn, (column, points) => Sum(column) + points)];

    /// <summary>Against fire, cold, lightning, magic, curses and poison.</summary>
    public int[] Resistances =>
        [Sum("siRegistFire"), Sum("siRegistIce"), Sum("siRegistElec"), Sum("siRegistMagic"), Sum("siRegistCurse"), Sum("siRegistPoison")];

    public void WriteInto(MyInfo info)
    {
        var (stats, resistances) = (Array.ConvertAll(Stats, byte.CreateSaturating), Array.ConvertAll(Resistances, byte.CreateSaturating));
        (info.StrBonus, info.StaBonus, info.DexBonus, info.IntBonus, info.ChaBonus) = (stats[0], stats[1], stats[2], stats[3], stats[4]);
        (info.RFire, info.RCold, info.RLight) = (resistances[0], resistances[1], resistances[2]);
        (info.RMagic, info.RCurse, info.RPoison) = (resistances[3], resistances[4], resistances[5]);
    }

    private int Sum(string column) => worn.Sum(item => item.Extension[column]);
}
