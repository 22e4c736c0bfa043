using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>A clan, as it is kept.</summary>
internal sealed partial class Clan
{
    public const int Seats = 36, ViceChiefs = 3;

    /// <summary>Flags: 1 and 2 in training, 3 to 7 accredited, 8 to 12 royal.</summary>
    public const byte FirstCapeFlag = 2, FirstAccreditedFlag = 3, FirstRoyalFlag = 8, HighestFlag = 12, LowestGrade = 5;

    // What all members together must have won for each flag. The royal ones are given.
    private static readonly uint[] s_honourForFlags = [0, 500, HonourForAccreditation, 50_000, 100_000, 200_000, 400_000];

    public const uint HonourForAccreditation = 2_000;

    public short Id { get; set; }

    public required string Name { get; set; }

    public required byte Nation { get; init; }

    /// <summary>5 for a new clan, 1 is the best.</summary>
    public byte Grade { get; set; } = LowestGrade;

    /// <summary>Its place among the clans of its nation when they were last dealt out, 0 for none.</summary>
    public byte Rank { get; set; }

    public byte Flag { get; set; } = 1;

    public string Notice { get; set; } = "";

    /// <summary>The clan that leads its alliance, 0 without one.</summary>
    public short Alliance { get; set; }

    /// <summary>For all clans that this one leads.</summary>
    public string AllianceNotice { get; set; } = "";

    /// <summary>The file that the chief has uploaded, and how many there have been.</summary>
    public byte[] Crest { get; set; } = [];

    public short CrestVersion { get; set; }

    /// <summary>The number of its cape, -1 for none.</summary>
    public short Cape { get; set; } = -1;

    /// <summary>The colour over its cape, 0xRRGGBB; 0 for none.</summary>
    public int Paint { get; set; }

    /// <summary>The honour that members have given it.</summary>
    public uint Fund { get; set; }

    /// <summary>0 when the clan gets a part of what its members win, 1 when it has only what they give.</summary>
    public byte SavingMethod { get; set; }

    [JsonIgnore]
    public bool SavesAutomatically => SavingMethod == 0 && Flag >= FirstAccreditedFlag;

    public DateTimeOffset PremiumUntil { get; set; }

    public bool HoldsMirvane { get; set; }

    /// <summary>Of Mirvane's lands; null when it has not held them, or only since a time when taxes were not kept.</summary>
    public CastleTaxes? Taxes { get; set; }

    /// <summary>It has applied for the next siege, and paid.</summary>
    public bool BesiegesMirvane { get; set; }

    public List<ClanMember> Members { get; init; } = [];

    /// <summary>Its text on the recruitment board.</summary>
    public ClanAd? Ad { get; set; }

    [JsonIgnore]
    public (byte Red, byte Green, byte Blue) PaintParts => ((byte)(Paint >> 16), (byte)(Paint >> 8), (byte)Paint);

    /// <summary>The honour that its members have won.</summary>
    [JsonIgnore]
    public long Honour => Members.Sum(member => (long)member.LadderPoints);

    /// <summary>The flag that its members' honour is worth.</summary>
    [JsonIgnore]
    public byte EarnedFlag => (byte)(Array.FindLastIndex(s_honourForFlags, least => Honour >= least) + 1);

    /// <summary>The grade that a flag stands for: accredited clans rise from 5 to 1, and royal ones again.</summary>
    public static byte GradeOf(int flag) => (byte)(flag switch
    {
        < FirstAccreditedFlag => LowestGrade,
        < FirstRoyalFlag => FirstRoyalFlag - flag,
        _ => HighestFlag + 1 - flag,
    });

    public bool IsAlliedWith(Clan other) => this != other && Alliance > 0 && Alliance == other.Alliance;

    public ClanMember? Member(string name) => Members.Find(member => PersonName.AreSame(member.Name, name));

    public ClanMember? Member(Visitor visitor) => Members.Find(member => member.Is(visitor));
}
