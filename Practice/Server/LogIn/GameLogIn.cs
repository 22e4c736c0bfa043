namespace Velquor.Practice.Server;

/// <summary>The way into the game server: its version, then the account once more.</summary>
[JoinsWorld]
internal sealed class GameLogIn(GameWorld world)
{
    private const byte Refused = 255;

    [Answers(Packets.WIZ_VERSION_CHECK, Stage.Any)]
    public void SendVersion(Visitor visitor, Packet packet) =>
        visitor.Send(PacketWriter.Of(Packets.WIZ_VERSION_CHECK).U8(0).U16(world.Realm.Info.Version).Skip(22));

    [Answers(Packets.WIZ_LOGIN, Stage.Stranger)]
    public void Take(Visitor visitor, Packet packet)
    {
        if (world.Players.Accounts.LogIn(packet.ReadText(), packet.ReadText(), out _) is not { } account || !world.Devices.Follows(visitor, account))
        {
            visitor.Send(PacketWriter.Of(Packets.WIZ_LOGIN).U8(Refused));
            return;
        }
        world.Players.Kick(account); // who knows the password comes in, and a connection that was lost may not be closed yet
        world.Players.Add(visitor, account);
        if (!account.AllCharacters().Any())
            account.Nation = 0; // whoever clicked the wrong one may choose again
        visitor.Send(PacketWriter.Of(Packets.WIZ_LOGIN).U8(account.Nation));
    }
}
