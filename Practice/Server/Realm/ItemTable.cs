namespace Velquor.Practice.Server;

/// <summary>What the server knows of each kind of item.</summary>
internal sealed class ItemTable
{
    private const int ExtensionTables = 45;
    private const uint QuorransStone = 700_042_000;
    private const int LastHand = 4, Shield = 60, Staffs = 11, Reward = 16;
    private const string OwnName = "szHeader";

    private static readonly TableFile.Row s_noRow = new([], []);

    // Clients name these bonuses without a row in the table, and with one they would name them twice.
    private static readonly TableFile.Row s_ofQuorransStone = new(["siHP", "siAC", "siAPPercent"], ["300", "50", "5"]);

    private readonly Dictionary<uint, TableFile.Row> _basics;
    private readonly ILookup<int, TableFile.Row>[] _extensions;
    private readonly Dictionary<uint, TableFile.Row> _sets;
    private readonly Dictionary<uint, Kind> _kinds = [];

    public ItemTable(string path)
    {
        _basics = TableFile.Read(path).ToDictionary(row => (uint)row["dwID"]);
        _extensions = [.. Enumerable.Range(0, ExtensionTables)
            .Select(table => TableFile.Read(Path.Combine(Path.GetDirectoryName(path)!, $"Item_Ext_{table}.csv")).ToLookup(row => row["dwID"]))];
        Named = [.. _basics.Where(row => row.Value.Text("szName").Length > 0 && (row.Value["byAttachPoint"] != Reward || row.Key == Bags.Money)).Select(row => row.Key),
            .. _extensions.SelectMany(table => table).SelectMany(rows => rows).Where(row => row.Text(OwnName).Length > 0)
                .Select(row => (uint)(row["dwBaseID"] + row["dwID"]))];
        _sets = TableFile.Read(Path.Combine(Path.GetDirectoryName(path)!, "Set_item.csv")).ToDictionary(row => (uint)row["dwID"]);
    }

    /// <summary>The numbers of all that has a name and can be given: items, improved ones that have a name of their own, and money.</summary>
    public IReadOnlyList<uint> Named { get; }

    /// <summary>
    /// The kind of an item by its number, whose last three digits tell how it was improved. One that is gone from the table weighs
    /// nothing.
    /// </summary>
    public Kind this[uint number]
    {
        get
        {
            if (!_basics.TryGetValue(number / 1000 * 1000, out var basic))
                return new Kind(s_noRow, s_noRow);
            if (!_kinds.TryGetValue(number, out var kind))
                _kinds[number] = kind = new Kind(basic, ExtensionOf(basic, (int)(number % 1000)) ?? ExtensionOf(basic, 0) ?? s_noRow);
            return kind;
        }
    }

    public bool Has(uint number) => _basics.ContainsKey(number / 1000 * 1000);

    /// <summary>What an item grants as a costume, in the columns of the table "Set_item".</summary>
    public TableFile.Row CostumeBonuses(uint number) =>
        number / 1000 * 1000 == QuorransStone ? s_ofQuorransStone : _sets.GetValueOrDefault(number, s_noRow);

    private TableFile.Row? ExtensionOf(TableFile.Row basic, int id) =>
        _extensions[basic["byExtIndex"]][id].Where(row => row["dwBaseID"] == 0 || row["dwBaseID"] == basic["dwID"]).Cast<TableFile.Row?>()
            .FirstOrDefault();

    /// <summary>The two rows of an item. Weights and ranges are in tenths, intervals in hundredths of a second.</summary>
    internal sealed record Kind(TableFile.Row Basic, TableFile.Row Extension)
    {
        /// <summary>Of its blade, and of the element on it.</summary>
        public int Damage { get; } = Basic["siDamage"] + Extension["siDamage"]
            + Extension["byDamageFire"] + Extension["byDamageIce"] + Extension["byDamageThuner"] + Extension["byDamagePoison"];

        /// <summary>The health that each of its blows gives whoever strikes.</summary>
        public int StolenHealth { get; } = Extension["byStillHP"];

        /// <summary>By how many in a hundred more of its blows hit.</summary>
        public int HitRate { get; } = Extension["siHitRate"];

        public int Defence { get; } = Basic["siDefense"] + Extension["siDefense"];

        public int Weight { get; } = Basic["siWeight"];

        public short Durability { get; } = (short)(Basic["siMaxDurability"] + Extension["siMaxDurability"]);

        public int Range => Basic["siAttackRange"];

        public int Interval => Basic["siAttackInterval"];

        public bool IsCountable => Basic["byContable"] != 0;

        /// <summary>Its English name, without a grade unless that belongs to a name of its own.</summary>
        public string Name => NameIn("");

        /// <summary>The same in Turkish.</summary>
        public string TurkishName => NameIn(".tr") is { Length: > 0 } name ? name : Name;

        public int Class => Basic["byClass"];

        public int AttachPoint => Basic["byAttachPoint"];

        /// <summary>It is held to strike, shoot or cast with. Bows and second weapons are in the hand that others have for a shield.</summary>
        public bool IsWeapon => AttachPoint <= LastHand && Class != Shield;

        public bool IsStaff => Class / 10 == Staffs;

        /// <summary>How many release items it takes to undo its binding.</summary>
        public int ReleaseItems => Basic["siBound"];

        /// <summary>What one costs in a shop without a tariff.</summary>
        public long Price => (long)Basic["iPrice"] * Extension["siPriceMultiply"];

        private string NameIn(string language) => Extension.Text(OwnName).Length > 0 ? Extension.Text(OwnName + language) : Basic.Text("szName" + language);
    }
}
