namespace Velquor.Practice.Server;

/// <summary>What the server knows of each kind of item.</summary>
internal sealed class ItemTable
{
    private static readonly Kind s_unknown = new(0, 0, 0, 0, 0, 0, false, 0);

    private readonly Dictionary<uint, Kind> _kinds;

    public ItemTable(string path) => _kinds = TableFile.Read(path).ToDictionary(
        row => (uint)row["dwID"],
        row => new Kind(row["siDamage"], row["siDefense"], row["siWeight"], (short)row["siMaxDurability"],
            row["siAttackRange"], row["siAttackInterval"], row["byContable"] != 0, row["byClass"]));

    /// <summary>The kind of an item by its number, whose last three digits tell how it was improved. One that is gone from the table weighs nothing.</summary>
    public Kind this[uint number] => _kinds.GetValueOrDefault(number / 1000 * 1000, s_unknown);

    public bool Has(uint number) => _kinds.ContainsKey(number / 1000 * 1000);

    /// <summary>Weights and ranges are in tenths, intervals in hundredths of a second.</summary>
    internal sealed record Kind(int Damage, int Defence, int Weight, short Durability, int Range, int Interval, bool IsCountable, int Class);
}
