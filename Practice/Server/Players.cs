namespace Velquor.Practice.Server;

/// <summary>Who is logged in at the game, and who of them is in the world.</summary>
internal sealed class Players(AccountStore accounts)
{
    private readonly Dictionary<Account, Visitor> _visitors = [];

    public int Count => _visitors.Count;

    /// <summary>The connection that an account plays through, if any.</summary>
    public Visitor? Of(Account account) => _visitors.GetValueOrDefault(account);

    /// <summary>The others in the world.</summary>
    public IEnumerable<Visitor> Around(Visitor visitor) =>
        _visitors.Values.Where(other => other != visitor && other.Stage == Stage.Playing);

    public void Add(Visitor visitor, Account account)
    {
        visitor.Account = account;
        visitor.Stage = Stage.Choosing;
        _visitors.Add(account, visitor);
    }

    /// <summary>Puts a chosen character into the world, under the lowest free number.</summary>
    public void Enter(Visitor visitor)
    {
        ushort id = 1;
        while (Around(visitor).Any(other => other.Id == id))
            id++;
        visitor.Id = id;
        visitor.Stage = Stage.Playing;
    }

    /// <summary>Takes a visitor out of the game: its account is saved, and nobody sees it any more.</summary>
    public void Leave(Visitor visitor)
    {
        if (visitor.Stage == Stage.Stranger)
            return;
        _visitors.Remove(visitor.Account);
        accounts.Save(visitor.Account);
        if (visitor.Stage == Stage.Playing)
        {
            foreach (var other in Around(visitor))
                other.Send(PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(2).U8(0).U32(visitor.Id));
        }
        visitor.Stage = Stage.Stranger;
    }

    /// <summary>Ends the game of an account, for another log-in.</summary>
    public void Kick(Account account)
    {
        if (Of(account) is not { } visitor)
            return;
        Leave(visitor);
        visitor.Peer.Disconnect(RejectReason.Kicked, "another log-in");
    }

    public void SaveAll()
    {
        foreach (var account in _visitors.Keys)
            accounts.Save(account);
    }
}
