namespace Velquor.Core;

/// <summary>An NPC, a monster or a moving object of the zone, as the server tells of it.</summary>
internal struct NpcRecord
{
    public const byte KindMonster = 1;

    /// <summary>Pets and their like carry a name of their own.</summary>
    public const byte TypeNamed = 15;

    /// <inheritdoc cref="TypeNamed"/>
    public const short ProtoNamed = 511;

    public short Proto;
    public byte Kind;

    /// <summary>The row of the NPC looks; for an object the id of the zone's shape.</summary>
    public ushort Picture;
    public byte Type;

    /// <summary>In per cent.</summary>
    public ushort Size;
    public uint RightHand, LeftHand;

    /// <summary>Empty when the tables know it.</summary>
    public string Name;
    public byte Nation;
    public byte Level;

    /// <summary>The place, in tenths of a world unit.</summary>
    public ushort X, Z, Y;
    public uint Status;
    public bool IsObject;

    /// <summary>In steps of two degrees; 0 for any.</summary>
    public short Direction;

    /// <param name="shortNames">Whether names have a length of one byte. A named monster turns that on for the rest of its packet.</param>
    public static NpcRecord Read(Packet pkt, ref bool shortNames)
    {
        var npc = new NpcRecord { Proto = pkt.read_short(), Kind = pkt.read_byte(), Picture = pkt.read_ushort(), Name = "" };
        pkt.read_uint();
        npc.Type = pkt.read_byte();
        pkt.read_uint();
        npc.Size = pkt.read_ushort();
        npc.RightHand = pkt.read_uint();
        npc.LeftHand = pkt.read_uint();

        var isNamedMonster = npc is { Proto: 0, Kind: KindMonster, Type: TypeNamed };
        shortNames |= isNamedMonster;
        if (isNamedMonster || npc is { Proto: ProtoNamed, Type: TypeNamed })
        {
            ReadText(pkt, shortNames);
            npc.Name = ReadText(pkt, shortNames);
        }

        (npc.Nation, npc.Level) = (pkt.read_byte(), pkt.read_byte());
        npc.X = pkt.read_ushort();
        npc.Z = pkt.read_ushort();
        npc.Y = pkt.read_ushort();
        (npc.Status, npc.IsObject) = (pkt.read_uint(), pkt.read_byte() != 0);
        pkt.read_uint();
        npc.Direction = pkt.read_short();
        return npc;
    }

    private static string ReadText(Packet pkt, bool isShort) => pkt.readString(isShort ? pkt.read_byte() : pkt.read_ushort());
}
