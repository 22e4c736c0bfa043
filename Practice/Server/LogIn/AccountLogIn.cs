namespace Velquor.Practice.Server;

/// <summary>The log-in with name and password, before the player picks a server.</summary>
internal sealed class AccountLogIn(AccountStore accounts, Players players, TrustedDevices devices, KickOut kickOut, string gameAddress)
{
    public void Take(Visitor visitor, Packet packet)
    {
        var account = accounts.LogIn(packet.ReadText(), packet.ReadText(), out var result);
        var answer = PacketWriter.Of(packet.GetOpcode()).U16(0);
        if (account != null && !devices.Admits(visitor, account))
        {
            answer.U8(Packets.AUTH_DEVICE_UNTRUSTED).Text16(TrustedDevices.Refusal);
        }
        else if (account != null && players.Of(account) is { } other)
        {
            // The client closes the running game by itself and asks the player to log in again.
            kickOut.Allow(account, visitor.Peer!.Address);
            answer.U8(Packets.AUTH_IN_GAME).Text16(gameAddress).U16(ServerList.UsualGamePort).Text16("").Text16(other.Character?.Name);
        }
        else
        {
            visitor.Account = account!;
            answer.U8(result);
        }
        visitor.Send(answer);
    }
}
