namespace Velquor.Practice.Server;

/// <summary>A member of a clan, with what the others see of it while it is away.</summary>
internal sealed class ClanMember
{
    /// <summary>The ranks, as the wire numbers them.</summary>
    public const byte Chief = 1, ViceChief = 2, Officer = 4, Trainee = 5;

    public required string Name { get; init; }

    /// <summary>A script plays it. A player who takes the same name is somebody else.</summary>
    public bool IsResident { get; set; }

    public byte Fame { get; set; } = Trainee;

    public byte Level { get; set; }

    public ushort Class { get; set; }

    public string Memo { get; set; } = "";

    /// <summary>In seconds since 1970.</summary>
    public uint LastSeen { get; set; }

    public uint Donated { get; set; }

    /// <summary>The honour that it has won as a member.</summary>
    public uint LadderPoints { get; set; }

    public bool Is(Visitor visitor) => Name == visitor.Character.Name && IsResident == (visitor.Peer == null);

    public void See(Visitor visitor, DateTimeOffset now)
    {
        Level = visitor.Character.Level;
        Class = visitor.Character.Class;
        LastSeen = (uint)now.ToUnixTimeSeconds();
    }
}
