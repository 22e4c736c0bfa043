/*
 * Writes an account's characters in one fixed layout, for the answer that Send gives and for other
 * callers of WriteSlots. An empty place gets a full record as well, filled with zeros, because no
 * field is marked as missing.
 */
namespace Velquor.Practice.Server;

/// <summary>The characters of an account, as the character selection shows them.</summary>
internal static class CharacterList
{
    // In the order in which they travel.
    private static readonly int[] s_worn =
    [
        WornSlot.Head, WornSlot.Upper, WornSlot.Cloak, WornSlot.RightHand,
        WornSlot.LeftHand, WornSlot.Lower, WornSlot.Gloves, WornSlot.Shoes,
    ];

    [Answers(Packets.WIZ_ALLCHAR_INFO_REQ, Stage.Choosing)]
    public static void Send(Visitor visitor, Packet packet) =>
        visitor.Send(WriteSlots(PacketWriter.Of(Packets.WIZ_ALLCHAR_INFO_REQ).U8(0).U8(1), visitor.Account));

    /// <summary>Adds a record for each of an account's places.</summary>
    public static PacketWriter WriteSlots(PacketWriter answer, Account account)
    {
        // Skipping an empty place would shift all records after it, and the position tells which
        // place is meant.
        foreach (var character in account.Characters)
        {
            answer.Text16(character?.Name);
            answer.U8(character?.Race ?? 0).U16(character?.Class ?? 0).U16(character?.Level ?? 0).U32(character?.Hair ?? 0).U16(character?.Zone ?? 0);
            foreach (var slot in s_worn)
            {
                // Null for an empty place as well as for a bare slot; both go out as number 0 and
                // durability 0.
                var item = character?.Items.GetValueOrDefault(slot);
                answer.U32(item?.Number ?? 0).I16(item?.Durability ?? 0);
            }
            // Hidden costumes are sent as 0 rather than left out, which keeps the length of the
            // record. Holders itself is not included.
            for (var slot = ItemSlot.Costumes; slot < ItemSlot.Holders; slot++)
                answer.U32(character is { HidesCostume: false } ? character.Items.GetValueOrDefault(slot)?.Number ?? 0 : 0);
            answer.U8(character?.Face ?? 0);
        }
        return answer;
    }
}
