/*
 * Moves a character between an account's slots and its Sealed table, with a ring in the bag as the
 * key. Take sorts the requests: TakeSeal turns a scroll into a ring, and TakeRelease, through
 * Unseal, gives up the ring for the character. The ring's id leads to the account that keeps the
 * character, which need not be the one of the ring's holder. Both ways change memory first and
 * then save, so success is answered only after SaveNow has worked.
 */
namespace Velquor.Practice.Server;

/// <summary>Seals characters into rings, tells who is in a ring, and releases them into the account of whoever has the ring.</summary>
[JoinsWorld]
internal sealed class CharacterSeals(GameWorld world)
{
    public const byte Family = 9, List = 1, Seal = 2, Release = 3, Preview = 4;
    public const uint Scroll = 800_111_000, Ring = 800_112_000;

    private const byte Done = 1;
    /// <summary>
    /// NotSaved and SlotTaken share the number 3; the sub code before it tells them apart, as one
    /// answers only Seal and the other only Release.
    /// </summary>
    private const ushort Refused = 2, NotSaved = 3, SlotTaken = 3;

    private AccountStore Accounts => world.Players.Accounts;

    public static PacketWriter Answer(byte subCode) => PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(Family).U8(subCode);

    [Answers(Packets.WIZ_ITEM_UPGRADE, Family, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        // A sub code that is not listed gets no answer.
        switch (packet.read_byte())
        {
            case List:
                SendList(visitor);
                break;
            case Seal:
                TakeSeal(visitor, packet);
                break;
            case Release:
                TakeRelease(visitor, packet);
                break;
            case Preview:
                SendPreview(visitor, packet.read_uint());
                break;
        }
    }

    private static void SendList(Visitor visitor) => visitor.Send(
        Bags.CountOf(visitor.Character, Scroll) + Bags.CountOf(visitor.Character, Ring) > 0
            ? CharacterList.WriteSlots(Answer(List).U8(Done), visitor.Account)
            : Answer(Seal).U16(Refused));

    private void TakeSeal(Visitor visitor, Packet packet)
    {
        packet.read_uint();
        var cell = packet.read_byte();
        var number = packet.read_uint();
        var name = packet.ReadText();
        var code = packet.ReadText();
        if (packet.IsCut())
            return;
        var (account, items) = (visitor.Account, visitor.Character.Items);
        // The character being played is left out, so nobody can seal himself.
        var slot = Array.FindIndex(account.Characters, other => other?.Name == name && other != visitor.Character);
        // The order matters: the code is judged only once the name has matched, so a wrong name
        // does not count as a wrong try in SealCodes.
        if (slot < 0 || !world.SealCodes.MaySealCharacters(visitor, code) || number != Scroll
            || Bags.At(visitor.Character, cell) is not { Number: Scroll, IsFree: true } scroll)
        {
            visitor.Send(Answer(Seal).U16(Refused));
            return;
        }
        world.Bags.Announce(visitor, cell);
        var character = account.Characters[slot]!;
        // The last value is the share of the level in hundredths of a percent: 250 of 1000 points
        // give 2500, which is 25 percent.
        var label = new RingLabel(Accounts.FreeRingId(), name, (byte)character.Class, character.Level, character.Race,
            (ushort)(character.Experience * 10_000 / Growth.Needed(character.Level)));
        (account.Characters[slot], account.Sealed[label.Id]) = (null, character);
        items[ItemSlot.Bag + cell] = world.Bags.Make(Ring) with { Durability = scroll.Durability, Ring = label };
        // The ring already lies in the scroll's cell and the character under its id. If saving
        // fails, all three changes are taken back, so that the player keeps scroll and character.
        if (!Accounts.SaveNow(account))
        {
            (account.Characters[slot], items[ItemSlot.Bag + cell]) = (character, scroll);
            account.Sealed.Remove(label.Id);
            visitor.Send(Answer(Seal).U16(NotSaved));
            return;
        }
        visitor.Send(Answer(Seal).U8(Done).U8(cell).U32(Ring).U32(label.Id).Text16(name).U8(label.Class).U8(label.Level).U16(label.Exp).U8(label.Race));
        Weigh(visitor);
    }

    private void TakeRelease(Visitor visitor, Packet packet)
    {
        packet.read_uint();
        var cell = packet.read_byte();
        var number = packet.read_uint();
        var slot = packet.read_byte();
        if (packet.IsCut())
            return;
        var account = visitor.Account;
        // The id in the bag decides, not one from the message. KeeperOfRing then finds the account
        // that still holds the character, and a ring without one is refused before anything is
        // moved.
        if (slot >= Account.Slots || number != Ring || Bags.At(visitor.Character, cell) is not { Ring.Id: var id, IsFree: true }
            || Accounts.KeeperOfRing(id) is not { } keeper)
            visitor.Send(Answer(Release).U16(Refused));
        else if (NewCharacters.NationOf(keeper.Sealed[id]) != account.Nation)
        {
            Chat.Tell(visitor, $"{keeper.Sealed[id].Name} is of the other nation, and cannot join your characters. / {keeper.Sealed[id].Name} öbür ulustan; karakterlerine katılamaz.");
            visitor.Send(Answer(Release).U16(Refused));
        }
        else if (account.Characters[slot] != null)
            visitor.Send(Answer(Release).U16(SlotTaken));
        else if (!Unseal(visitor, keeper, cell, slot))
            visitor.Send(Answer(Release).U16(Refused));
        else
        {
            visitor.Send(Answer(Release).U8(Done).U8(cell).U32(0));
            Weigh(visitor);
        }
    }

    /// <summary>
    /// Relies on the checks in TakeRelease: the cell holds a ring, the keeper has its character and
    /// the slot is empty. The result of SaveNow decides; if it fails, character and ring go back to
    /// where they were in memory.
    /// </summary>
    private bool Unseal(Visitor visitor, Account keeper, int cell, int slot)
    {
        var (account, items) = (visitor.Account, visitor.Character.Items);
        world.Bags.Announce(visitor, cell);
        items.Remove(ItemSlot.Bag + cell, out var ring);
        keeper.Sealed.Remove(ring!.Ring!.Id, out var character);
        account.Characters[slot] = character;
        Accounts.Save(keeper);
        if (!Accounts.SaveNow(account))
        {
            account.Characters[slot] = null;
            items[ItemSlot.Bag + cell] = ring;
            keeper.Sealed[ring.Ring.Id] = character!;
            return false;
        }
        return true;
    }

    private void SendPreview(Visitor visitor, uint id)
    {
        const int firstTree = 5;
        // The ring must be among the asker's own items, so an id alone does not show a character
        // to somebody who lacks the ring.
        if (!visitor.Character.Items.Values.Any(item => item.Ring?.Id == id) || Accounts.KeeperOfRing(id)?.Sealed[id] is not { } held)
        {
            visitor.Send(Answer(Preview).U8(0));
            return;
        }
        var answer = Answer(Preview).U8(Done).Text8(held.Name).U8((byte)NewCharacters.NationOf(held)).U8(held.Race).U16(held.Class).U8(held.Level)
            .U32(held.Honour).U8(held.Strength).U8(held.Stamina).U8(held.Dexterity).U8(held.Intelligence).U8(held.Magic)
            .U32(held.Money).U8(held.Skills[0]).U32(0).Bytes(held.Skills.AsSpan(firstTree));
        // An empty slot is written as an item of zeros. Each slot thus takes 9 bytes, and the ones
        // behind it keep their position.
        for (var slot = 0; slot < ItemSlot.Costumes; slot++)
        {
            var item = held.Items.GetValueOrDefault(slot) ?? new Item(0, 0, 0);
            answer.U32(item.Number).I16(item.Durability).U16(item.Count).U8((byte)item.Flag);
        }
        visitor.Send(answer);
    }

    /// <summary>
    /// Called after a ring has come or gone, with the sheet refreshed before the weight is sent.
    /// </summary>
    private void Weigh(Visitor visitor)
    {
        world.Sheet.Refresh(visitor);
        Bags.SendWeight(visitor);
    }
}
