namespace Velquor.Practice.Server;

/// <summary>Tells a player the stats of another in his zone, and what that one wears. Purse and bag stay private.</summary>
internal static class Inspection
{
    private const byte Request = 5;

    // The answer has the form of a sealed character's preview.
    private const byte CharacterSeal = 9, Preview = 4;
    private const int PrivateBytes = 13, EntryBytes = 9;

    [Answers(Packets.WIZ_USER_INFORMATIN, Request, Stage.Playing)]
    public static void Send(Visitor visitor, Packet packet)
    {
        var answer = PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(CharacterSeal).U8(Preview);
        if (visitor.Zone.Find(packet.read_ushort()) is not Visitor { Character: var seen } other || Fights.MayAttack(visitor, other))
        {
            visitor.Send(answer.U8(0));
            return;
        }
        answer.U8(1).Text8(seen.Name).U8(other.Nation).U8(seen.Race).U16(seen.Class).U8(seen.Level).U32(seen.Honour)
            .U8(seen.Strength).U8(seen.Stamina).U8(seen.Dexterity).U8(seen.Intelligence).U8(seen.Magic).Skip(PrivateBytes);
        for (var slot = 0; slot < WornSlot.Count; slot++)
        {
            var item = seen.Items.GetValueOrDefault(slot);
            answer.U32(item?.Number ?? 0).I16(item?.Durability ?? 0).U16(item?.Count ?? 0).U8(0);
        }
        visitor.Send(answer.Skip(Bags.Slots * EntryBytes).U8(seen.Rebirths));
    }
}
