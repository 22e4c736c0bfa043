using System.Diagnostics.CodeAnalysis;

namespace Velquor.Practice.Server;

/// <summary>One connection, whom it belongs to, and its character in the world.</summary>
/// <param name="peer">Null for a player whose messages come from a script.</param>
internal sealed class Visitor(SessionPeer? peer) : Fighter
{
    public SessionPeer? Peer { get; } = peer;

    /// <summary>Gets what is sent to a player without a connection. It must not answer before it has returned.</summary>
    public Action<byte[]>? Hears { get; set; }

    public Stage Stage { get; set; } = Stage.Stranger;

    /// <summary>Known from <see cref="Stage.Choosing"/> on.</summary>
    public Account Account { get; set; } = null!;

    /// <summary>Known from <see cref="Stage.Loading"/> on.</summary>
    public Character Character { get; set; } = null!;

    /// <summary>Whose stall it minds, for a puppet that nobody plays.</summary>
    public (Account Account, Character Character)? Master { get; init; }

    /// <summary>The account in whose file its things are kept; null for a resident, who starts afresh with the server.</summary>
    public Account? KeptIn => Peer != null ? Account : Master?.Account;

    /// <summary>What it reads when it has chosen no language here; null for both at once.</summary>
    public GameLanguage? Game { get; init; }

    /// <summary>In which language the realm speaks to it; null for both at once.</summary>
    public string? Language => KeptIn?.Language ?? Game?.Now;

    /// <summary>Whether the server plays it. A puppet is nobody's: it answers nothing, and takes part in nothing.</summary>
    public bool IsResident => KeptIn == null;

    /// <summary>Known from <see cref="Stage.Playing"/> on, and renewed by <see cref="CharacterSheet.Refresh"/>.</summary>
    public CharacterValues Values { get; set; } = null!;

    /// <summary>A hash of what names its device; "" as long as that is unknown.</summary>
    public string Device { get; set; } = "";

    /// <summary>The name that its whispers go to.</summary>
    public string WhisperPartner { get; set; } = "";

    /// <summary>Whom it may fight although the zone forbids it, for as long as their duel lasts.</summary>
    public Visitor? Opponent { get; set; }

    /// <summary>Has just risen: enemies cannot strike it until it strikes itself, or some seconds have passed.</summary>
    public bool IsSpared { get; set; }

    /// <summary>Known from <see cref="Stage.Playing"/> on.</summary>
    public Clan? Clan { get; set; }

    /// <summary>Its rank in the clan, 0 without one.</summary>
    public byte Fame => Clan?.Member(this)?.Fame ?? 0;

    /// <summary>The rank whose mark stands beside its name: the better one of its clan's and its own; 0 without any.</summary>
    public byte ShownRank => Clan is { Rank: > 0 and var ofClan } && (Character.RankOfMonth == 0 || ofClan < Character.RankOfMonth) ? ofClan : Character.RankOfMonth;

    /// <summary>Whose health it asked for last, which clients do for their target.</summary>
    public uint TargetId { get; set; }

    /// <summary>When it asked so. It does every two seconds for as long as it has a target.</summary>
    public double TargetAskedAt { get; set; }

    /// <summary>What its client last reported of how it runs; null before that.</summary>
    public VelquorClientPerf? Performance { get; set; }

    /// <summary>The items that it has lost because their time was up, until it has been told.</summary>
    public List<uint> Expired { get; } = [];

    public bool IsSitting { get; set; }

    /// <summary>Has asked for the board of daily rewards since it connected.</summary>
    public bool HasAskedForRewards { get; set; }

    /// <summary>Its auto-hunt is on, and uses up its time.</summary>
    public bool IsHunting { get; set; }

    /// <summary>What it earns is set aside for a jar. A client enters the world believing that this is off.</summary>
    public bool SealsExperience { get; set; }

    public bool SeeksParty { get; set; }

    /// <summary>Whether the others have been told that he leads a party.</summary>
    public bool ShowsAsLeader { get; set; }

    /// <summary>How far it could still have moved at some time of the world.</summary>
    public (float Distance, double Since) Leeway { get; set; } = (Moves.MostLeeway, 0);

    /// <summary>The moves that it reported since it set out.</summary>
    public int StepsOnTheWay { get; set; }

    /// <summary>How many of others' moves it does without, after each that it is told.</summary>
    public int SkippedSteps { get; set; }

    public override Spot Place
    {
        get => Spot.OfTenths(Character.X, Character.Z);
        set => (Character.X, Character.Z) = (value.TenthsX, value.TenthsZ);
    }

    public override byte Nation => Account.Nation;

    public override Visitor Player => this;

    public override int Health
    {
        get => Math.Min(Character.Health ?? MaxHealth, MaxHealth);
        set => Character.Health = value;
    }

    public int Mana
    {
        get => Math.Min(Character.Mana ?? MaxMana, MaxMana);
        set => Character.Mana = value;
    }

    public override int MaxHealth => Values.MaxHealth + Skills.MaxHealth;

    public int MaxMana => Values.MaxMana + Skills.MaxMana;

    public override int Attack => Skills.Strengthen(Values.Attack);

    public override int Guard => Values.Guard - Values.BrokenGuard + Skills.Guard;

    [MemberNotNullWhen(true, nameof(Peer))]
    public bool TakesCompactMoves => Peer?.Caps.HasFlag(VelquorCaps.CompactMove) == true;

    public void Send(PacketWriter packet)
    {
        Peer?.Send(packet.Written);
        Hears?.Invoke(packet.ToArray());
    }

    public void SendCompressed(PacketWriter packet)
    {
        Peer?.SendCompressed(packet.Written);
        Hears?.Invoke(packet.ToArray());
    }

    /// <summary>Sends many packets in few frames.</summary>
    public void SendAll(IEnumerable<PacketWriter> packets)
    {
        const int InAFrame = 64;
        foreach (var batch in packets.Select(packet => packet.ToArray()).Chunk(InAFrame))
        {
            Peer?.SendBatch(batch);
            Array.ForEach(batch, packet => Hears?.Invoke(packet));
        }
    }

    public void Disconnect(RejectReason reason, string why) => Peer?.Disconnect(reason, why);
}
