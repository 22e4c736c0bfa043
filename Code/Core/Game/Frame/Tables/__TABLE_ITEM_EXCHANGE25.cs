namespace Velquor.Core;

/// <summary>What can be handed in together, and what comes back.</summary>
[RowsOf("Item_Exchange")]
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

    /// <summary>The item to hand in at a place; every number but 0 to 3 is the last place.</summary>
    public uint Origin(int i) => i switch { 0 => dwOrigin0, 1 => dwOrigin1, 2 => dwOrigin2, 3 => dwOrigin3, _ => dwOrigin4 };

    /// <summary>How many of <see cref="Origin"/> it takes.</summary>
    public int OriginCount(int i) => i switch { 0 => iOriginCnt0, 1 => iOriginCnt1, 2 => iOriginCnt2, 3 => iOriginCnt3, _ => iOriginCnt4 };

    /// <summary>The item that comes back at a place; every number but 0 to 3 is the last place.</summary>
    public uint Give(int i) => i switch { 0 => dwGive0, 1 => dwGive1, 2 => dwGive2, 3 => dwGive3, _ => dwGive4 };

    /// <summary>How many of <see cref="Give"/> come back.</summary>
    public int GiveCount(int i) => i switch { 0 => iGiveCnt0, 1 => iGiveCnt1, 2 => iGiveCnt2, 3 => iGiveCnt3, _ => iGiveCnt4 };
}
