namespace Velquor.Practice.Server;

/// <summary>The way into the game server: its version, then the account once more.</summary>
internal sealed class GameLogIn(RealmInfo realm, AccountStore accounts, Players players, TrustedDevices devices)
{
    private const byte Refused = 255;

    public void SendVersion(Visitor visitor, Packet packet) =>
        visitor.Send(PacketWriter.Of(Packets.WIZ_VERSION_CHECK).U8(0).U16(realm.Version).Skip(22));

    public void Take(Visitor visitor, Packet packet)
    {
        if (accounts.LogIn(packet.ReadText(), packet.ReadText(), out _) is not { } account || !devices.Follows(visitor, account))
        {
            visitor.Send(PacketWriter.Of(Packets.WIZ_LOGIN).U8(Refused));
            return;
        }
        players.Kick(account); // who knows the password comes in, and a connection that was lost may not be closed yet
        players.Add(visitor, account);
        visitor.Send(PacketWriter.Of(Packets.WIZ_LOGIN).U8(account.Nation));
    }
}
