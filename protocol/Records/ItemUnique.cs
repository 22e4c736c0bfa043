namespace Velquor.Protocol;

/// <summary>What belongs to one single item: the familiar or the sealed character that it holds.</summary>
public sealed class ItemUnique
{
    /// <summary>1 a familiar, 2 a sealed character.</summary>
    public byte Kind;

    /// <summary>0 when the item holds nothing.</summary>
    public uint Id;
    public string Name = "";
    public byte Attack;
    public byte Class;
    public byte Level;
    public byte Race;

    /// <summary>In hundredths of a percent.</summary>
    public ushort Exp;

    /// <summary>In hundredths of a percent.</summary>
    public short Satisfaction;

    public static ItemUnique Read(ByteBuffer buffer)
    {
        var unique = new ItemUnique();
        unique.Fields(new FieldReader(buffer));
        return unique;
    }

    public void Write(PacketWriter writer) => Fields(new FieldWriter(writer));

    internal void Fields<T>(T f)
        where T : IFields
    {
        f.Value(ref Kind);
        f.Value(ref Id);
        if (Id == 0)
            return;
        switch (Kind)
        {
            case 1:
                f.Text16(ref Name);
                f.Value(ref Attack);
                f.Value(ref Level);
                f.Value(ref Exp);
                f.Value(ref Satisfaction);
                f.Skip(1);
                break;
            case 2:
                f.Text16(ref Name);
                f.Value(ref Class);
                f.Value(ref Level);
                f.Value(ref Exp);
                f.Value(ref Race);
                f.Skip(2);
                break;
        }
    }
}
