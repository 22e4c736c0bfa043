using System.Net;

namespace Velquor.Practice.Server;

/// <summary>Closes an account's running game when its player logs in anew.</summary>
/// <remarks>The request names only the account, so it counts only after a log-in with the right password from the same address.</remarks>
internal sealed class KickOut(GameWorld world)
{
    private static readonly TimeSpan s_validFor = TimeSpan.FromMinutes(1);

    private readonly Dictionary<Account, (IPAddress From, DateTimeOffset Until)> _allowed = [];

    /// <summary>Lets an address close the account's game within the next minute.</summary>
    public void Allow(Account account, IPAddress address) => _allowed[account] = (address, world.Date + s_validFor);

    [Answers(Packets.WIZ_KICKOUT, Stage.Stranger)]
    public void Take(Visitor visitor, Packet packet)
    {
        if (world.Players.Accounts.Find(packet.ReadText()) is { } account
            && _allowed.Remove(account, out var allowed)
            && allowed.From.Equals(visitor.Peer!.Address)
            && world.Date <= allowed.Until)
        {
            world.Players.Kick(account);
        }
        else
        {
            Log.warn("{} may not close another's game", visitor.Peer?.Address);
        }
    }
}
