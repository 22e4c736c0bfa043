namespace Velquor.Protocol;

/// <summary>One item slot whose content the server changed.</summary>
public sealed class StackChange
{
    /// <summary>Which group of slots; <see cref="Slot"/> counts within it.</summary>
    public byte Section;
    public byte Slot;
    public uint Num;
    public uint Count;

    /// <summary><see cref="Packets.ITEM_COUNT_CHANGE_NEW"/> for an item that the client names as received.</summary>
    public byte NewFlag;
    public ushort Dur;
    public ItemUnique Unique = new();
    public uint Expire;

    /// <summary>The announced changes, as many as the message holds.</summary>
    public static List<StackChange> Read(ByteBuffer buffer)
    {
        var changes = new List<StackChange>();
        for (int left = buffer.read<ushort>(); left > 0 && buffer.rpos < buffer.size; left--)
        {
            var change = new StackChange();
            change.Fields(new FieldReader(buffer));
            changes.Add(change);
        }
        return changes;
    }

    public static void Write(PacketWriter writer, IReadOnlyCollection<StackChange> changes)
    {
        writer.U16((ushort)changes.Count);
        foreach (var change in changes)
            change.Fields(new FieldWriter(writer));
    }

    private void Fields<T>(T f)
        where T : IFields
    {
        f.Value(ref Section);
        f.Value(ref Slot);
        f.Value(ref Num);
        f.Value(ref Count);
        f.Value(ref NewFlag);
        f.Value(ref Dur);
        Unique.Fields(f);
        f.Value(ref Expire);
        f.Skip(Unique.Kind != 0 ? 4 : 2);
    }
}
