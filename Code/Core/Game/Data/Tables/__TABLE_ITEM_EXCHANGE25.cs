/*
 * Holds one exchange as a flat row of columns, with five places for items taken and five for items
 * given. `Taken` and `Given` pair each item with its count, so that callers can loop over them.
 */
namespace Velquor.Core;

/// <summary>What an exchange or a quest takes, and what it gives.</summary>
public sealed class __TABLE_ITEM_EXCHANGE25
{
    public uint dwID;
    public byte byRandomFlag;
    public uint dwCol3;
    public uint dwOrigin0;
    public int iOriginCnt0;
    public uint dwOrigin1;
    public int iOriginCnt1;
    public uint dwOrigin2;
    public int iOriginCnt2;
    public uint dwOrigin3;
    public int iOriginCnt3;
    public uint dwOrigin4;
    public int iOriginCnt4;
    public uint dwGive0;
    public int iGiveCnt0;
    public uint dwGive1;
    public int iGiveCnt1;
    public uint dwGive2;
    public int iGiveCnt2;
    public uint dwGive3;
    public int iGiveCnt3;
    public uint dwGive4;
    public int iGiveCnt4;
    public uint dwCol24;
    public uint dwCol25;
    public uint dwCol26;
    public uint dwCol27;

    /// <summary>
    /// Builds a new array of five on each call, in column order. Places left at their default come
    /// out as (0, 0), so a row with two items still gives five pairs.
    /// </summary>
    public (uint Item, int Count)[] Taken() =>
        [(dwOrigin0, iOriginCnt0), (dwOrigin1, iOriginCnt1), (dwOrigin2, iOriginCnt2), (dwOrigin3, iOriginCnt3), (dwOrigin4, iOriginCnt4)];

    public (uint Item, int Count)[] Given() =>
        [(dwGive0, iGiveCnt0), (dwGive1, iGiveCnt1), (dwGive2, iGiveCnt2), (dwGive3, iGiveCnt3), (dwGive4, iGiveCnt4)];
}
