namespace Velquor.Core;

// The one factory of the records that item windows hold.
public partial class CGameProcMain
{
    /// <summary>The record of an item, without an icon yet. An item that the tables lack gets a stand-in; null for 0 and without that.</summary>
    /// <param name="number">The item.</param>
    /// <param name="count">How many there are.</param>
    /// <param name="durability">How whole it is.</param>
    /// <param name="unique">The pet or the character that is in it.</param>
    public static __IconItemSkill? MakeInvIcon25(uint number, int count, int durability, ItemUnique? unique = null)
    {
        if (number == 0)
            return null;
        var basic = UnknownItem25(BaseNumber(number));
        if (FindItemExt25(basic, number) is not { } ext)
        {
            CLogWriter.Write("Inv25 - Unknown Item {}", number);
            return null;
        }
        MakeResrcFileNameForUPC(basic, ext, false, out _, true, out var icon, out _, out _, (byte)(s_pPlayer?.Race() ?? 0));
        return new __IconItemSkill
        {
            m_pUnionPtr0 = basic, pItemExt = ext, szIconFN = icon, iCount = count, iDurability = durability,
            pUnique25 = unique is { Id: not 0 } ? unique : null,
        };
    }

    /// <summary>The record of an item as a message tells of it, with its flag and what belongs to it alone.</summary>
    public static __IconItemSkill? MakeInvIcon25(ItemRecord item)
    {
        if (MakeInvIcon25(item.Num, OwnItems.CountOf(item), item.Dur, item.Unique) is not { } record)
            return null;
        (record.byFlag25, record.Expires) = (item.Flag, item.Expire);
        return record;
    }
}
