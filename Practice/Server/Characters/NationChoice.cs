namespace Velquor.Practice.Server;

/// <summary>The choice of a nation. It stands from the account's first character on until the last one is deleted.</summary>
[JoinsWorld]
internal sealed class NationChoice(GameWorld world)
{
    [Answers(Packets.WIZ_SEL_NATION, Stage.Choosing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var account = visitor.Account;
        var nation = packet.read_byte();
        if (account.Nation == 0 && nation is 1 or 2)
        {
            account.Nation = nation;
            if (!world.Players.Accounts.SaveNow(account))
                account.Nation = 0;
        }
        visitor.Send(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(account.Nation));
    }
}
