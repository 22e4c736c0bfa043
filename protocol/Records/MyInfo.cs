/*
 * Moves the full state of the player's character between a message and plain fields. The private
 * method Fields names the fields in wire order and serves both directions: Read runs it with a
 * FieldReader that fills a new object, Write with a FieldWriter that sends the present values.
 * Clan and PremiumList handle the parts whose shape depends on a value within them. Nothing on the
 * wire names a field, so the order, the types and the skipped bytes are the format.
 */
namespace Velquor.Protocol;

/// <summary>Everything about the player's character, sent when it enters the world.</summary>
public sealed class MyInfo
{
    /// <summary>
    /// Sets how many item records travel, as no count goes before them; another number would shift
    /// every field behind the items.
    /// </summary>
    public const int ItemCount = 90;

    public uint Id;
    public string Name = "";

    /// <summary>The place, in tenths of a world unit.</summary>
    public ushort X, Z, Y;
    public byte Nation;
    public byte Race;
    public ushort Class;
    public byte Face;
    public uint Hair;
    public byte Rank;
    public byte Title;
    public byte Level;
    public short Points;
    public ulong ExpNext;
    public ulong Exp;
    public uint Loyalty;
    public uint LoyaltyMonthly;

    /// <summary>The clan; below 1 for none, and then the clan's fields do not travel.</summary>
    public short KnightsId;
    public byte Fame;
    public ushort AllianceId;
    public byte KnightsFlag;
    public string KnightsName = "";
    public byte KnightsGrade;
    public byte KnightsRank;
    public ushort MarkVersion;
    public short CapeId;
    public byte CapeR, CapeG, CapeB;
    public byte CapeFlag;
    public short HpMax, Hp, MpMax, Mp;
    public uint WeightMax, Weight;
    public byte Str, StrBonus;
    public byte Sta, StaBonus;
    public byte Dex, DexBonus;
    public byte Int, IntBonus;
    public byte Cha, ChaBonus;
    public ushort Attack;
    public ushort Guard;

    /// <summary>Resistances.</summary>
    public byte RFire, RCold, RLight, RMagic, RCurse, RPoison;
    public uint Gold;

    /// <summary>0 is the operator; players have 1.</summary>
    public byte Authority;
    public sbyte KnightsRankC;
    public sbyte PersonalRankC;

    /// <summary>The free skill points, then those of each tree.</summary>
    public readonly byte[] Skill = new byte[9];

    /// <summary>0 to 13 worn, 14 to 41 in the bag, then the extra slots.</summary>
    public readonly ItemRecord[] Items = NewItems();
    public byte AccountStatus;

    /// <summary>The premium services of the account with the hours left.</summary>
    public readonly List<(byte Type, ushort Time)> Premiums = [];
    public byte PremiumInUse;
    public byte IsChicken;
    public uint Manner;
    public readonly byte[] Military = new byte[5];
    public ushort GenieTime;
    public byte RebirthLevel;
    public readonly byte[] RebStat = new byte[5];
    public ulong SealedExp;
    public ushort CoverTitle;
    public ushort SkillTitle;
    public uint ReturnSymbol;

    /// <summary>
    /// The buffer has to stand at Id, as no message code is read here. The object must be new,
    /// because PremiumList appends only past the end of the list.
    /// </summary>
    public static MyInfo Read(ByteBuffer buffer)
    {
        var info = new MyInfo();
        info.Fields(new FieldReader(buffer));
        return info;
    }

    public void Write(PacketWriter writer) => Fields(new FieldWriter(writer));

    /// <summary>
    /// Fields calls Inventory on each element and makes none itself, so every slot has to hold a
    /// record before the first read or write.
    /// </summary>
    private static ItemRecord[] NewItems()
    {
        var items = new ItemRecord[ItemCount];
        for (var i = 0; i < items.Length; i++)
            items[i] = new ItemRecord();
        return items;
    }

    private void Fields<T>(T f)
        where T : IFields
    {
        f.Value(ref Id);
        f.Text8(ref Name);
        // Z travels before Y. In tenths, 5125 means 512.5, and a ushort ends at 6553.5.
        f.Value(ref X);
        f.Value(ref Z);
        f.Value(ref Y);
        f.Value(ref Nation);
        f.Value(ref Race);
        f.Value(ref Class);
        f.Value(ref Face);
        f.Value(ref Hair);
        f.Value(ref Rank);
        f.Value(ref Title);
        f.Skip(2);
        f.Value(ref Level);
        f.Value(ref Points);
        f.Value(ref ExpNext);
        f.Value(ref Exp);
        f.Value(ref Loyalty);
        f.Value(ref LoyaltyMonthly);
        Clan(f);
        f.Skip(8);
        f.Value(ref HpMax);
        f.Value(ref Hp);
        f.Value(ref MpMax);
        f.Value(ref Mp);
        f.Value(ref WeightMax);
        f.Value(ref Weight);
        f.Value(ref Str);
        f.Value(ref StrBonus);
        f.Value(ref Sta);
        f.Value(ref StaBonus);
        f.Value(ref Dex);
        f.Value(ref DexBonus);
        f.Value(ref Int);
        f.Value(ref IntBonus);
        f.Value(ref Cha);
        f.Value(ref ChaBonus);
        f.Value(ref Attack);
        f.Value(ref Guard);
        f.Value(ref RFire);
        f.Value(ref RCold);
        f.Value(ref RLight);
        f.Value(ref RMagic);
        f.Value(ref RCurse);
        f.Value(ref RPoison);
        f.Value(ref Gold);
        f.Value(ref Authority);
        f.Value(ref KnightsRankC);
        f.Value(ref PersonalRankC);
        f.Values(Skill);
        foreach (var item in Items)
            item.Inventory(f);
        f.Value(ref AccountStatus);
        PremiumList(f);
        f.Value(ref PremiumInUse);
        f.Value(ref IsChicken);
        f.Value(ref Manner);
        f.Values(Military);
        f.Skip(1);
        f.Value(ref GenieTime);
        f.Value(ref RebirthLevel);
        f.Values(RebStat);
        f.Value(ref SealedExp);
        f.Value(ref CoverTitle);
        f.Value(ref SkillTitle);
        f.Value(ref ReturnSymbol);
        f.Skip(6);
    }

    private void Clan<T>(T f)
        where T : IFields
    {
        // Has to come before the test: when reading, only this step gives KnightsId the value that
        // chooses the branch.
        f.Value(ref KnightsId);
        f.Value(ref Fame);
        if (KnightsId < 1)
        {
            // Covers alliance (2), flag (1), one byte for the name, grade (1), rank (1) and mark
            // version (2), 8 in all; the later 4 cover three colours and the cape flag. CapeId
            // travels even without a clan.
            f.Skip(8);
            f.Value(ref CapeId);
            f.Skip(4);
            return;
        }
        f.Value(ref AllianceId);
        f.Value(ref KnightsFlag);
        f.Text8(ref KnightsName);
        f.Value(ref KnightsGrade);
        f.Value(ref KnightsRank);
        f.Value(ref MarkVersion);
        f.Value(ref CapeId);
        f.Value(ref CapeR);
        f.Value(ref CapeG);
        f.Value(ref CapeB);
        f.Value(ref CapeFlag);
    }

    private void PremiumList<T>(T f)
        where T : IFields
    {
        // When writing, this is the number to send: of 300 entries the first 255 go. When reading
        // into a new object it starts at 0, and the next step replaces it.
        var count = (byte)Math.Min(Premiums.Count, byte.MaxValue);
        f.Value(ref count);
        for (var i = 0; i < count; i++)
        {
            var (type, time) = i < Premiums.Count ? Premiums[i] : default;
            f.Value(ref type);
            f.Value(ref time);
            // True only when reading. With a count of 2, the list is empty at i = 0 and holds one
            // entry at i = 1, so each pair is appended. When writing, i stays below
            // Premiums.Count.
            if (i == Premiums.Count)
                Premiums.Add((type, time));
        }
    }
}
