/*
 * Turns a client's request into a character in one of the account's places. Take reads it and has
 * Check judge it; only one that passes is equipped, put in its place and saved at once. The client
 * gets the result either way, so a failed save is reported like a failed check.
 */
namespace Velquor.Practice.Server;

/// <summary>Makes new characters.</summary>
[JoinsWorld]
internal sealed class CharacterCreation(GameWorld world)
{
    private const int MaxName = 20;

    [Answers(Packets.WIZ_NEW_CHAR, Stage.Choosing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var account = visitor.Account;
        int slot = packet.read_byte();
        // The initializers run in the order written, and each reads on in the packet: moving a
        // line would mix up the values.
        var character = new Character
        {
            Name = packet.ReadText(),
            Race = packet.read_byte(),
            Class = packet.read_ushort(),
            Face = packet.read_byte(),
            Hair = packet.read_uint(),
            Strength = packet.read_byte(),
            Stamina = packet.read_byte(),
            Dexterity = packet.read_byte(),
            Intelligence = packet.read_byte(),
            Magic = packet.read_byte(),
        };

        var result = Check(account, slot, character);
        if (result == CreationResult.Created)
        {
            world.Realm.NewCharacters.Equip(character, account.Nation);
            account.Characters[slot] = character;
            // The place is filled first because the account is what gets saved. If that fails, it
            // is emptied again, so that no unsaved character stays.
            if (!world.Players.Accounts.SaveNow(account))
            {
                account.Characters[slot] = null;
                result = CreationResult.NotSaved;
            }
        }
        visitor.Send(PacketWriter.Of(Packets.WIZ_NEW_CHAR).U8((byte)result));
    }

    private CreationResult Check(Account account, int slot, Character character)
    {
        // The range is tested first, since a slot of up to 255 would otherwise reach past the
        // array.
        if (slot >= Account.Slots || account.Characters[slot] != null)
            return CreationResult.NoPlace;
        if (character.Name.Length is 0 or > MaxName)
            return CreationResult.InvalidName;
        // Letters of any alphabet pass, so "Kılıç_1" is allowed, but a space or hyphen is not.
        if (!character.Name.All(c => char.IsLetterOrDigit(c) || c == '_'))
            return CreationResult.SpecialLetter;
        if (!world.Names.IsFree(character.Name))
            return CreationResult.NameTaken;
        if (NewCharacters.NationOf(character) != account.Nation)
            return CreationResult.WrongNation;
        return world.Realm.NewCharacters.Check(character);
    }
}
