/*
 * Turns one row of the item export into a read-only item and relates its numbers to plug files and
 * item classes. ItemTable hands each row to the constructor, which picks cells by fixed position.
 * PlugFileName builds a name from ResourceID, and PlugNameRx lets InferClass take a key of the
 * same layout apart again. InferClass sees only that key, not the Class cell, so the two can
 * disagree. NameOf is the list of known classes behind both ClassName and IsWeaponOrShield.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Velquor.Content.Formats;

/// <summary>An item, and what the numbers in its names say about its kind.</summary>
public sealed partial class ItemEntry
{
    private const int Other = 0;
    private const int Cloak = 200;

    /// <summary>
    /// Needs at least 29 cells; ItemTable lets through only rows of 37 or more. A number that does
    /// not parse or fit its type becomes 0, so "300" in a byte cell reads as 0.
    /// </summary>
    internal ItemEntry(List<string> cells)
    {
        ID = ZoneTable.Number<uint>(cells[0]);
        ExtIndex = ZoneTable.Number<byte>(cells[1]);
        Name = cells[2].Trim();
        Remark = cells[3].Trim();
        ResourceID = ZoneTable.Number<uint>(cells[6]);
        IconID = ZoneTable.Number<uint>(cells[7]);
        Class = ZoneTable.Number<byte>(cells[10]);
        AttachPoint = ZoneTable.Number<byte>(cells[12]);
        NeedRace = ZoneTable.Number<byte>(cells[13]);
        NeedClass = ZoneTable.Number<byte>(cells[14]);
        Damage = ZoneTable.Number<short>(cells[15]);
        AttackInterval = ZoneTable.Number<short>(cells[16]);
        AttackRange = ZoneTable.Number<short>(cells[17]);
        Weight = ZoneTable.Number<short>(cells[18]);
        MaxDurability = ZoneTable.Number<short>(cells[19]);
        Price = ZoneTable.Number<int>(cells[20]);
        // The column depends on the width of the row: 39 cells read cell 26, 40 cells read cell
        // 28.
        NeedLevel = ZoneTable.Number<sbyte>(cells[cells.Count < 40 ? 26 : 28]);
    }

    public uint ID { get; }

    public byte ExtIndex { get; }

    public string Name { get; }

    public string Remark { get; }

    /// <summary>
    /// Packs the plug name in decimal digits: 12345067 splits into 1, 2345, 06 and 7, which
    /// PlugFileName turns into "1_2345_06_7".
    /// </summary>
    public uint ResourceID { get; }

    public uint IconID { get; }

    public byte Class { get; }

    public byte AttachPoint { get; }

    public byte NeedRace { get; }

    public byte NeedClass { get; }

    public short Damage { get; }

    public short AttackInterval { get; }

    public short AttackRange { get; }

    public short Weight { get; }

    public short MaxDurability { get; }

    public int Price { get; }

    public sbyte NeedLevel { get; }

    /// <summary>A plug key: kind, number, variant and colour.</summary>
    [GeneratedRegex(@"^(\d{1,2})_(\d{4})_(\d{2})_(\d)$", RegexOptions.ECMAScript)]
    public static partial Regex PlugNameRx { get; }

    /// <summary>The plug file that the item's resource number names.</summary>
    public string PlugFileName => string.Create(CultureInfo.InvariantCulture,
        $@"Item\{ResourceID / 10_000_000}_{ResourceID / 1000 % 10_000:0000}_{ResourceID / 10 % 100:00}_{ResourceID % 10}.q7cplug");

    /// <summary>
    /// Arrows (120) and javelins (130) count too, since only 0, 200 and classes without a name are
    /// ruled out.
    /// </summary>
    public bool IsWeaponOrShield => Class is not (Other or Cloak) && NameOf(Class) != null;

    /// <summary>The item class that a plug key stands for, 0 for none.</summary>
    public static int InferClass(string? plugKey)
    {
        if (string.IsNullOrEmpty(plugKey))
            return Other;
        if (plugKey.StartsWith("cloak", StringComparison.OrdinalIgnoreCase))
            return Cloak;
        // The pattern spans the whole key, so one with a folder or an extension gives 0.
        if (PlugNameRx.Match(plugKey) is not { Success: true } match)
            return Other;
        var kind = int.Parse(match.Groups[1].ValueSpan, CultureInfo.InvariantCulture);
        // Only the first two of the four digits matter: "1_2345_06_7" gives 23.
        var sub = int.Parse(match.Groups[2].ValueSpan[..2], CultureInfo.InvariantCulture);
        // The first arm that fits wins, so order matters. Kinds 3 and 9 are settled first and "not
        // 1" drops the rest, which leaves the bounds below to kind 1. Each bound starts where the
        // one before ends: 23 passes "< 20" and stops at "< 25", giving 21.
        return (kind, sub) switch
        {
            (3, 91) => 120,
            (3, 92) => 130,
            (3, _) => 41,
            (9, _) => 110,
            (not 1, _) => Other,
            (_, < 20) => 11,
            (_, < 25) => 21,
            (_, < 30) => 22,
            (_, < 35) => 31,
            (_, < 40) => 32,
            (_, < 45) => 41,
            (_, < 50) => 42,
            (_, < 55) => 51,
            (_, < 60) => 52,
            (_, < 68) => 70,
            (_, < 70) => 71,
            (_, < 80) => 60,
            (_, < 90) => 110,
            _ => 41,
        };
    }

    /// <summary>The English name of an item class.</summary>
    public static string ClassName(int @class) => NameOf(@class) ?? string.Create(CultureInfo.InvariantCulture, $"Class{@class}");

    /// <summary>
    /// A class added here also becomes a weapon or shield for IsWeaponOrShield unless it is
    /// excluded there.
    /// </summary>
    private static string? NameOf(int @class) => @class switch
    {
        Other => "Other",
        11 => "Dagger",
        21 => "Sword",
        22 => "Two-hand sword",
        31 => "Axe",
        32 => "Two-hand axe",
        41 => "Mace",
        42 => "Two-hand mace",
        51 => "Spear",
        52 => "Polearm",
        60 => "Shield",
        70 => "Bow",
        71 => "Crossbow",
        80 => "Longbow",
        100 => "Launcher",
        110 => "Staff",
        120 => "Arrow",
        130 => "Javelin",
        Cloak => "Cloak",
        _ => null,
    };
}
