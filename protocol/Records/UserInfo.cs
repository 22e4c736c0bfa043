/*
 * Translates what others see of a player from and to a message. Read and Write both run Fields,
 * whose order of calls is the wire order; it hands over to Clan, which goes on at the same place,
 * because the position lives in the buffer or the writer. The order and the skipped bytes differ
 * from those of MyInfo, so a change to one layout doesn't carry over to the other.
 */
namespace Velquor.Protocol;

/// <summary>Another player, as the server tells of those around.</summary>
public sealed class UserInfo
{
    public string Name = "";
    public byte Nation;

    /// <summary>The clan; below 1 for none, and then the clan's fields do not travel.</summary>
    public short KnightsId;
    public byte Fame;
    public ushort AllianceId;
    public string KnightsName = "";
    public byte KnightsGrade;
    public byte KnightsRank;
    public ushort MarkVersion;
    public short CapeId;
    public byte CapeR, CapeG, CapeB;
    public byte CapeFlag;
    public byte Level;
    public byte Race;
    public ushort Class;

    /// <summary>The place, in tenths of a world unit.</summary>
    public ushort X, Z, Y;
    public byte Face;
    public uint Hair;
    public byte Status;
    public uint AbnormalType;
    public byte NeedParty;

    /// <summary>0 is the operator; players have 1.</summary>
    public byte Authority;
    public byte PartyLeader;
    public byte Invisibility;
    public byte TeamColour;
    public byte IsDevil;
    public short Direction;
    public byte IsChicken;
    public byte Rank;
    public sbyte KnightsRankC;
    public sbyte PersonalRankC;
    /// <summary>
    /// All 17 entries travel with no count before them, and one that was never set goes out with
    /// zeros.
    /// </summary>
    public readonly Worn[] Equipment = new Worn[17];
    public ushort Zone;
    public byte HideHelmet;
    public byte HideCospre;
    public byte InGenie;
    public byte Rebirth;
    public ushort CoverTitle;
    public uint ReturnSymbol;

    /// <summary>One item that the player shows.</summary>
    public struct Worn
    {
        public uint ItemId;
        public short ItemDur;
        public byte ItemFlag;
    }

    public static UserInfo Read(ByteBuffer buffer)
    {
        var info = new UserInfo();
        info.Fields(new FieldReader(buffer));
        return info;
    }

    public void Write(PacketWriter writer) => Fields(new FieldWriter(writer));

    private void Fields<T>(T f)
        where T : IFields
    {
        f.Text8(ref Name);
        f.Value(ref Nation);
        f.Skip(3);
        Clan(f);
        f.Value(ref Level);
        f.Value(ref Race);
        f.Value(ref Class);
        f.Value(ref X);
        f.Value(ref Z);
        f.Value(ref Y);
        f.Value(ref Face);
        f.Value(ref Hair);
        f.Value(ref Status);
        f.Value(ref AbnormalType);
        f.Value(ref NeedParty);
        f.Value(ref Authority);
        f.Value(ref PartyLeader);
        f.Value(ref Invisibility);
        f.Value(ref TeamColour);
        f.Value(ref IsDevil);
        f.Skip(1);
        f.Value(ref Direction);
        f.Value(ref IsChicken);
        f.Value(ref Rank);
        f.Skip(2);
        f.Value(ref KnightsRankC);
        f.Value(ref PersonalRankC);
        // Worn is a struct, so the loop takes each element by reference: what is read lands in the
        // array itself and not in a copy. An entry has 4 + 2 + 1 = 7 bytes by the types of its
        // fields, which makes 119 for the 17.
        foreach (ref var worn in Equipment.AsSpan())
        {
            f.Value(ref worn.ItemId);
            f.Value(ref worn.ItemDur);
            f.Value(ref worn.ItemFlag);
        }
        f.Value(ref Zone);
        f.Skip(9);
        f.Value(ref HideHelmet);
        f.Value(ref HideCospre);
        f.Value(ref InGenie);
        f.Value(ref Rebirth);
        f.Value(ref CoverTitle);
        f.Value(ref ReturnSymbol);
        f.Skip(6);
    }

    private void Clan<T>(T f)
        where T : IFields
    {
        f.Value(ref KnightsId);
        f.Value(ref Fame);
        // When reading, KnightsId has just come from the message, so the message picks the form;
        // when writing, the object does.
        if (KnightsId < 1)
        {
            // Covers alliance (2), one byte for the name, grade (1), rank (1) and mark version
            // (2): 7, one less than in MyInfo, which has a flag here too. The later 5 cover three
            // colours, the byte skipped below and the cape flag.
            f.Skip(7);
            f.Value(ref CapeId);
            f.Skip(5);
            return;
        }
        f.Value(ref AllianceId);
        f.Text8(ref KnightsName);
        f.Value(ref KnightsGrade);
        f.Value(ref KnightsRank);
        f.Value(ref MarkVersion);
        f.Value(ref CapeId);
        f.Value(ref CapeR);
        f.Value(ref CapeG);
        f.Value(ref CapeB);
        f.Skip(1);
        f.Value(ref CapeFlag);
    }
}
