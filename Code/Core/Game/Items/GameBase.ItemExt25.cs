namespace Velquor.Core;

// An item number is the id of its basic row, a multiple of 1000, plus an extension number of three digits. The basic row
// names the extension table, and that table has the extension row: one for this item, or one for all items.
public partial class CGameBase
{
    // For each extension table its rows by item and extension number; null until it is needed. It also keeps the rows that
    // no table has: those made on demand and the reborn ones.
    private static Dictionary<ulong, __TABLE_ITEM_EXT>[]? s_ItemExtByBase25;

    // Those rows with the ones that they are copies of, for the language to change in both
    private static readonly List<(__TABLE_ITEM_EXT Copy, __TABLE_ITEM_EXT Source)> s_ItemExtCopies = [];

    /// <summary>The last three digits of an item number, with its first one in front when it has ten.</summary>
    public static uint OfflineItemExtKey(uint item) => item % 1000 + 1000 * (item / 1_000_000_000);

    /// <summary>The item number of two rows, 0 without a basic one.</summary>
    public static uint OfflineItemID(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext) =>
        basic == null ? 0 : BaseNumber(basic.dwID) + (ext?.dwID ?? 0) % 1000;

    /// <summary>The extension row of an item number; null when the item cannot have that extension.</summary>
    public static __TABLE_ITEM_EXT? FindItemExt25(__TABLE_ITEM_BASIC? basic, uint item)
    {
        if (basic == null || basic.byExtIndex >= s_pTbl_Items_Exts.Length)
            return null;
        if (s_ItemExtByBase25 == null)
            BuildItemExtIndex25();

        var index = s_ItemExtByBase25![basic.byExtIndex];
        var extension = item % 1000;
        var key = ItemExtKey(basic.dwID, extension);
        if (index.TryGetValue(key, out var row))
            return row;

        if ((ExtFor(basic, extension) ?? ExtFor(basic, extension + 1000)) is { } shared)
            return shared;
        if (extension == 0 || ExtFor(basic, 0) is not { } plain)
            return null;
        row = CopyItemExt(plain);
        row.dwID = extension;
        index.Add(key, row);
        return row;
    }

    /// <summary>Indexes the extension rows. The first look-up does it; call it earlier where waiting does not show.</summary>
    public static void BuildItemExtIndex25()
    {
        s_ItemExtByBase25 = new Dictionary<ulong, __TABLE_ITEM_EXT>[s_pTbl_Items_Exts.Length];
        for (var i = 0; i < s_ItemExtByBase25.Length; i++)
        {
            var index = s_ItemExtByBase25[i] = [];
            foreach (var (id, row) in s_pTbl_Items_Exts[i])
            {
                if (row.dwBaseID != 0)
                    index.TryAdd(ItemExtKey(row.dwBaseID, id % 1000), row);
            }
        }
        RebirthSatirDuzelt83();
    }

    /// <summary>Forgets the index, after the extension tables were loaded.</summary>
    public static void ResetItemExtIndex25()
    {
        s_ItemExtByBase25 = null;
        s_ItemExtCopies.Clear();
    }

    /// <summary>Corrects the extension tables and base values of single items; gives the number of corrections.</summary>
    /// <remarks>In English: "correct the extension's index".</remarks>
    public static int ExtIndexDuzelt83()
    {
        var changed = 0;
        foreach (var (id, table) in s_ExtDuzelt83)
        {
            if (s_pTbl_Items_Basic.Find(id) is not { } row || row.byExtIndex == table)
                continue;
            row.byExtIndex = table;
            changed++;
        }
        foreach (var (id, delta) in s_TabanDuzelt83)
        {
            if (s_pTbl_Items_Basic.Find(id) is not { } row)
                continue;
            row.siDamage += delta[0];
            row.siDefense += delta[1];
            row.siMaxDurability += delta[2];
            changed++;
        }
        return changed;
    }

    // Reborn items look grander than their extension rows say, and shields of the later kind defend against no weapon.
    // In English: "correct the rebirth row".
    private static void RebirthSatirDuzelt83()
    {
        const int laterShield = 113;
        foreach (var table in s_pTbl_Items_Exts)
        {
            foreach (var (_, row) in table)
            {
                if (row.dwBaseID == 0 || s_pTbl_Items_Basic.Find(row.dwBaseID)?.byAttachPoint != laterShield)
                    continue;
                row.siDefenseRateDagger = row.siDefenseRateJamadar = row.siDefenseRateSword = row.siDefenseRateBlow = 0;
                row.siDefenseRateAxe = row.siDefenseRateSpear = row.siDefenseRateArrow = 0;
            }
        }

        foreach (var (item, look) in s_RebirthDuzelt83)
        {
            if (BasicRowOf(item) is not { } basic || FindItemExt25(basic, item) is not { } row)
                continue;
            row = CopyItemExt(row);
            row.byMagicOrRare = (byte)(look / 100);
            row.dwEffectID1 = row.dwEffectID1 - row.dwEffectID1 % 100 + look % 100u;
            s_ItemExtByBase25![basic.byExtIndex][ItemExtKey(basic.dwID, item % 1000)] = row;
        }
    }

    private static __TABLE_ITEM_EXT CopyItemExt(__TABLE_ITEM_EXT source)
    {
        var copy = source.Clone();
        s_ItemExtCopies.Add((copy, source));
        return copy;
    }

    private static __TABLE_ITEM_EXT? ExtFor(__TABLE_ITEM_BASIC basic, uint id) =>
        s_pTbl_Items_Exts[basic.byExtIndex].Find(id) is { } row && (row.dwBaseID == 0 || row.dwBaseID == basic.dwID) ? row : null;

    private static ulong ItemExtKey(uint basic, uint extension) => basic * 1024UL | extension;
}
