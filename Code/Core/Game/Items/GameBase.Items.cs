namespace Velquor.Core;

// Items by their number: what an icon slot needs, and what shops and classes make of them.
public partial class CGameBase
{
    /// <summary>The row that stands in for items that the client does not know.</summary>
    public const uint UNKNOWN_ITEM_TEMPLATE25 = 800036000;

    /// <summary>The number that an item has in the basic table: its own without the grade, which is in the last three digits.</summary>
    public static uint BaseNumber(uint item) => item / 1000 * 1000;

    /// <summary>The basic row of an item of any grade; null for one that the client does not know.</summary>
    public static __TABLE_ITEM_BASIC? BasicRowOf(uint item) => s_pTbl_Items_Basic.Find(BaseNumber(item));

    /// <summary>The basic row of an id; for an unknown item one that says so. Null for 0 and without a row to stand in.</summary>
    public static __TABLE_ITEM_BASIC? UnknownItem25(uint id)
    {
        if (id == 0)
            return null;
        if (s_pTbl_Items_Basic.Find(id) is { } known)
            return known;
        if (s_pTbl_Items_Basic.Find(UNKNOWN_ITEM_TEMPLATE25)?.Clone() is not { } row)
            return null;

        row.dwID = id;
        row.dwIDResrc = row.dwIDIcon = row.dwEffectID1 = row.dwEffectID2 = 0;
        row.iPrice = 0;
        row.szName = Q7Lang.Fill(Q7Lang.L("Unknown item ({0})", "Bilinmeyen eşya ({0})"), id);
        row.szRemark = Q7Lang.L("This item is not in the client's item table.|Report it with its number.",
            "Bu eşya istemci eşya tablosunda yok.|Numarasıyla bildirin.");
        s_pTbl_Items_Basic.m_Datas.Add(id, row);
        s_pTbl_Items_Basic.InvalidateIndex();
        Log.warn("UnknownItem25 - {} not in Item_Org: placeholder row", id);
        return row;
    }

    /// <summary>The record of an icon slot that holds an item; null when the client lacks its rows or its icon.</summary>
    public static __IconItemSkill? OfflineItemSpec(uint item, int count)
    {
        if (item == 0 || BasicRowOf(item) is not { } basic || FindItemExt25(basic, item) is not { } ext)
            return null;
        var race = (byte)(s_pPlayer?.m_InfoBase.eRace ?? 0);
        MakeResrcFileNameForUPC(basic, ext, false, out _, true, out var icon, out _, out _, race);
        if (icon.Length == 0)
            return null;
        return new __IconItemSkill
        {
            m_pUnionPtr0 = basic,
            pItemExt = ext,
            szIconFN = icon,
            iCount = count,
            iDurability = basic.siMaxDurability + ext.siMaxDurability,
        };
    }

    /// <summary>Shows the tooltip of an item, without a price, at a place of the screen, for as long as this is called in each frame.</summary>
    public static void OfflineItemTooltip(int x, int y, __IconItemSkill? item)
    {
        if (item != null)
            COfflineIconTooltip.ShowNow(x, y, item);
    }

    /// <summary>What a number of items costs in the shops of this zone, which add a tariff or take it off.</summary>
    public static long ZoneBuyLine25(long price, int count)
    {
        var total = price * Math.Max(0, count);
        return total + total * (s_pPlayer?.m_InfoExt.sZoneTariff ?? 0) / 100;
    }

    /// <summary>The race that an item of a race code is made for, 0 for all.</summary>
    public static byte ItemRace25(byte code) => code is >= 1 and <= 4 or 6 or >= 11 and <= 14 ? code : (byte)0;

    public static bool IsItemClassWeapon(int itemClass) =>
        itemClass is 11 or 21 or 22 or 31 or 32 or 41 or 42 or 51 or 52 or 70 or 71 or 80 or 110 or 130;
}
