namespace Velquor.Practice.Server;

/// <summary>
/// Deletes characters, for whoever knows the seal code. A chief hands his clan over or breaks it up first. Whoever has a ring with a character
/// releases that: it would go, too, or stay behind in the storage of an account that may choose another nation.
/// </summary>
[JoinsWorld]
internal sealed class CharacterDeletion(GameWorld world)
{
    [Answers(Packets.WIZ_DEL_CHAR, Stage.Choosing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var account = visitor.Account;
        int slot = packet.read_byte();
        var name = packet.ReadText();
        var code = packet.ReadText();
        var isDeleted = slot < Account.Slots && account.Characters[slot] is { } character
            && character.Name == name && world.SealCodes.Admits(visitor, code)
            && !world.Clans.Store.HasChief(character)
            && !(IsLast(account) ? Possessions.Of(account) : Possessions.Of(character)).HoldCharacter() && Delete(account, slot);
        visitor.Send(PacketWriter.Of(Packets.WIZ_DEL_CHAR).U8(isDeleted ? (byte)1 : (byte)0).U8((byte)slot));
    }

    private static bool IsLast(Account account) => account.Characters.Count(character => character != null) == 1;

    private bool Delete(Account account, int slot)
    {
        var (character, nation) = (account.Characters[slot], account.Nation);
        account.Characters[slot] = null;
        if (account.Characters.All(other => other == null))
            account.Nation = 0;
        if (!world.Players.Accounts.SaveNow(account))
        {
            (account.Characters[slot], account.Nation) = (character, nation);
            return false;
        }
        world.Names.GiveUp(character!.Name);
        return true;
    }
}
