namespace Velquor.Core;

/// <summary>A move that the server was asked for. It exchanges what two slots hold, so it can be taken back and made again.</summary>
/// <param name="Dir">One of the DIR_ constants of <see cref="CUIInventory"/>.</param>
/// <param name="Item">What moves.</param>
/// <param name="Target">What makes room for it, and goes to the slot that it leaves.</param>
/// <param name="OtherHand">The hand that the target leaves when that is not the destination, as for a two-handed weapon; else -1.</param>
public sealed record PendingMove(
    byte Dir, __IconItemSkill Item, byte SrcDistrict, int SrcOrder, byte DstDistrict, int DstOrder, __IconItemSkill? Target, int OtherHand = -1)
{
    /// <summary>The slots that change.</summary>
    public (byte District, int Slot)[] Slots => OtherHand < 0
        ? [(SrcDistrict, SrcOrder), (DstDistrict, DstOrder)]
        : [(SrcDistrict, SrcOrder), (DstDistrict, DstOrder), (Q7UIWndBaseDef.UIWND_DISTRICT_INVENTORY_SLOT, OtherHand)];
}
