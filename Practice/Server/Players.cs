namespace Velquor.Practice.Server;

/// <summary>Who is logged in at the game, and who of them is in the world.</summary>
internal sealed class Players(AccountStore accounts)
{
    private readonly Dictionary<Account, Visitor> _visitors = [];

    /// <summary>Somebody has gone from the game. His number is not given to another before this was told.</summary>
    public event Action<Visitor>? Left;

    /// <summary>How a step is taken whose failure must not keep others from theirs. The world sets it.</summary>
    public Action<Action> Attempt { private get; set; } = static step => step();

    public AccountStore Accounts => accounts;

    /// <summary>Those with a connection.</summary>
    public int Count => _visitors.Values.Count(visitor => visitor.Peer != null);

    /// <summary>The connection that an account plays through, if any.</summary>
    public Visitor? Of(Account account) => _visitors.GetValueOrDefault(account);

    /// <summary>Everybody who has a character in the world, also on the way between two zones.</summary>
    public IEnumerable<Visitor> InWorld => _visitors.Values.Where(visitor => visitor.Stage is Stage.Playing or Stage.Travelling);

    /// <summary>Those who have chosen a character, and whose clients still load its zone.</summary>
    public IEnumerable<Visitor> Loading => _visitors.Values.Where(visitor => visitor.Stage == Stage.Loading);

    /// <summary>Those in the world whom a list may name. A puppet has its master's name, and answers to none.</summary>
    public IEnumerable<Visitor> People => InWorld.Where(visitor => visitor.Master == null);

    /// <summary>Who in the world has a name, in whichever form. A player comes before a resident who was called so later.</summary>
    public Visitor? Named(string name) => People.Where(other => PersonName.AreSame(other.Character.Name, name))
        .MinBy(other => (other.IsResident, other.Character.Name != name));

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
        while (InWorld.Any(other => other.Id == id))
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
        Save(visitor);
        if (visitor.Stage is Stage.Playing or Stage.Travelling)
            Surroundings.Withdraw(visitor);
        visitor.Stage = Stage.Stranger;
        foreach (var hear in Delegate.EnumerateInvocationList(Left))
            Attempt(() => hear(visitor));
    }

    /// <summary>Takes everybody who has a connection out of the game. Puppets keep their stalls.</summary>
    public void LeaveAll() => Array.ForEach([.. _visitors.Values.Where(visitor => visitor.Peer != null)], visitor => Attempt(() => Leave(visitor)));

    /// <summary>Ends the game of an account, for another log-in.</summary>
    public void Kick(Account account)
    {
        if (Of(account) is not { } visitor)
            return;
        Leave(visitor);
        visitor.Disconnect(RejectReason.Kicked, "another log-in");
    }

    [Answers(Packets.WIZ_DATASAVE, Stage.Playing)]
    public void TakeSaving(Visitor visitor, Packet packet) => Save(visitor);

    /// <summary>Keeps what a player has, with all else that changes at the same time. One that a script plays starts afresh with the server.</summary>
    public void Save(Visitor visitor)
    {
        if (visitor.KeptIn is { } account)
            accounts.Save(account);
    }

    /// <summary>Keeps at once what everybody has, and what could not be kept before.</summary>
    public void SaveAll()
    {
        foreach (var visitor in _visitors.Values)
            Save(visitor);
        accounts.Files.KeepAgain();
    }
}
