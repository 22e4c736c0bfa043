namespace Velquor.Practice.Server;

/// <summary>A nation's crown: who wears it, who wants it, and its money. A player's reign and the name of any king outlive the server; all else ends with it.</summary>
internal sealed class Kingdom(byte nation, RealmInfo.NationInfo info)
{
    private const uint NewKingsTribute = 50_000;

    private static readonly TimeSpan s_betweenTributes = TimeSpan.FromDays(7);

    private readonly string _firstNotice = info.Notice;

    // A king's character has it too.
    private Reign _reign = new() { Notice = info.Notice, Tribute = NewKingsTribute };

    public byte Nation { get; } = nation;

    /// <summary>"" for none.</summary>
    public string King { get; private set; } = info.King;

    /// <summary>The king's character. The first king is but a name: a player who is called so does not rule.</summary>
    public Character? Wearer { get; private set; }

    /// <inheritdoc cref="Reign.Notice"/>
    public string Notice
    {
        get => _reign.Notice;
        set => _reign.Notice = value;
    }

    public ElectionStage Stage { get; set; }

    /// <summary>When the election began, or the last one ended.</summary>
    public DateTimeOffset Since { get; set; }

    /// <summary>When the election begins or goes on by itself; null while it doesn't.</summary>
    public DateTimeOffset? GoesOnAt { get; set; }

    public List<Candidate> Candidates { get; } = [];

    /// <summary>Whose players have voted. Accounts count, or several characters would make several votes.</summary>
    public HashSet<Account> Voters { get; } = [];

    /// <summary>Who wants the king removed. Others read the character's name, since that of an account is a log-in.</summary>
    public List<(Account Account, Character Character)> Accusers { get; } = [];

    /// <summary>Whether the nation votes on its king, and how each has voted.</summary>
    public bool IsOnTrial { get; set; }

    public Dictionary<Account, bool> Verdicts { get; } = [];

    /// <summary>What the king's orders cost. Nothing fills it, so it is full again whenever the server starts.</summary>
    public uint Treasury { get; set; } = 100_000_000;

    /// <inheritdoc cref="Reign.Tribute"/>
    public uint Tribute
    {
        get => _reign.Tribute;
        set => _reign.Tribute = value;
    }

    public byte TaxRate
    {
        get => _reign.TaxRate;
        set => _reign.TaxRate = value;
    }

    /// <summary>How much more experience the nation gains, in percent, and until when.</summary>
    public (byte Amount, double Until) Lesson { get; set; }

    /// <summary>How much more money monsters have for it, in steps of ten percent, and until when.</summary>
    public (byte Amount, double Until) Bounty { get; set; }

    /// <summary>The notice as a player reads it: what a king wrote has one wording.</summary>
    public string NoticeFor(Visitor visitor) => Notice == _firstNotice ? Wording.For(visitor, Notice) : Notice;

    public Candidate? Candidate(string name) => Candidates.Find(candidate => PersonName.AreSame(candidate.Name, name));

    public bool IsKing(Visitor visitor) => visitor.Nation == Nation && visitor.Character == Wearer;

    /// <summary>Whether one of an account's characters is the king.</summary>
    public bool HasKing(Account account) => Wearer != null && account.Characters.Contains(Wearer);

    public bool HasAccused(Account account) => Accusers.Exists(accuser => accuser.Account == account);

    /// <summary>Gives the crown to somebody, or to nobody.</summary>
    public void Crown(Character? character)
    {
        if (character != Wearer)
            Notice = _firstNotice; // the other's words are not his
        Wearer?.Reign = null;
        Tribute = TributeFor(character);
        (Wearer, King) = (character, character?.Name ?? "");
        _reign.Since = Since;
        character?.Reign = _reign;
        Acquit();
    }

    /// <summary>Hands the tribute out, to the king or whom he leaves it to.</summary>
    public uint TakeTribute(DateTimeOffset now)
    {
        var tribute = Tribute;
        if (tribute > 0)
            Wearer!.LastTribute = now;
        Tribute = 0;
        return tribute;
    }

    /// <summary>Gives the crown back to who wore it when the server ended.</summary>
    /// <param name="name">"" for none.</param>
    /// <param name="king">His character; null for one who is no player.</param>
    public void Resume(string name, Character? king)
    {
        King = king?.Name ?? name;
        if (king == null)
            return;
        _reign = king.Reign!;
        (Wearer, Since) = (king, _reign.Since);
    }

    /// <summary>Ends what was said and voted against the king.</summary>
    public void Acquit()
    {
        IsOnTrial = false;
        Accusers.Clear();
        Verdicts.Clear();
    }

    // Who lays down the crown and is elected again soon may have had his.
    private uint TributeFor(Character? king) => king == null || Since - king.LastTribute < s_betweenTributes ? 0 : NewKingsTribute;
}
