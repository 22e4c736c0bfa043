namespace Velquor.Practice.Server;

/// <summary>A nation's crown: who wears it, who wants it, and its money. All of it ends with the server.</summary>
internal sealed class Kingdom(byte nation, RealmInfo.NationInfo info)
{
    private const uint NewKingsTribute = 50_000;

    private readonly string _firstNotice = info.Notice;

    public byte Nation { get; } = nation;

    /// <summary>"" for none.</summary>
    public string King { get; private set; } = info.King;

    /// <summary>What the king says of himself. Everybody reads it who chooses a server.</summary>
    public string Notice { get; set; } = info.Notice;

    public ElectionStage Stage { get; set; }

    /// <summary>When the election began, or the last one ended.</summary>
    public DateTimeOffset Since { get; set; }

    public List<Candidate> Candidates { get; } = [];

    /// <summary>The names of those who have nominated somebody, and of those who have voted.</summary>
    public HashSet<string> Nominators { get; } = [];

    public HashSet<string> Voters { get; } = [];

    /// <summary>Who wants the king removed.</summary>
    public List<string> Accusers { get; } = [];

    /// <summary>Whether the nation votes on its king, and how each has voted.</summary>
    public bool IsOnTrial { get; set; }

    public Dictionary<string, bool> Verdicts { get; } = [];

    public uint Treasury { get; set; } = 100_000_000;

    /// <summary>What the king may take for himself.</summary>
    public uint Tribute { get; set; } = NewKingsTribute;

    public byte TaxRate { get; set; } = 5;

    /// <summary>How much more experience the nation gains, in percent, and until when.</summary>
    public (byte Amount, double Until) Lesson { get; set; }

    /// <summary>How much more money monsters have for it, in steps of ten percent, and until when.</summary>
    public (byte Amount, double Until) Bounty { get; set; }

    /// <summary>The notice as a player reads it: what a king wrote has one wording.</summary>
    public string NoticeFor(Visitor visitor) => Notice == _firstNotice ? Wording.For(visitor, Notice) : Notice;

    public Candidate? Candidate(string name) => Candidates.Find(candidate => candidate.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public bool IsKing(Visitor visitor) => visitor.Nation == Nation && visitor.Character.Name == King;

    /// <summary>Gives the crown to somebody, or to nobody.</summary>
    public void Crown(string name)
    {
        (King, Tribute) = (name, NewKingsTribute);
        Acquit();
    }

    /// <summary>Ends what was said and voted against the king.</summary>
    public void Acquit()
    {
        IsOnTrial = false;
        Accusers.Clear();
        Verdicts.Clear();
    }
}
