namespace Velquor.Protocol;

/// <summary>One item slot. Each message carries some of its fields, in its own order.</summary>
public sealed class ItemRecord
{
    /// <summary>The item number, 0 for an empty slot.</summary>
    public uint Num;

    /// <summary>Durability.</summary>
    public short Dur;
    public uint Count;
    public byte Flag;
    public ushort Rental;
    public uint Expire;
    public uint Price;
    public byte Pos;
    public ItemUnique Unique = new();

    /// <summary>A slot of the player's character.</summary>
    public static ItemRecord ReadInventory(ByteBuffer buffer)
    {
        var item = new ItemRecord();
        item.Inventory(new FieldReader(buffer));
        return item;
    }

    /// <summary>Up to <paramref name="max"/> slots of the player's character, as many as the message holds.</summary>
    public static List<ItemRecord> ReadInventoryList(ByteBuffer buffer, int max)
    {
        var items = new List<ItemRecord>();
        while (items.Count < max && buffer.rpos < buffer.size)
            items.Add(ReadInventory(buffer));
        return items;
    }

    /// <summary>A slot of a storage.</summary>
    public static ItemRecord ReadWarehouse(ByteBuffer buffer)
    {
        var item = new ItemRecord();
        item.Warehouse(new FieldReader(buffer));
        return item;
    }

    /// <summary>A slot of a player's stall.</summary>
    public static ItemRecord ReadMerchant(ByteBuffer buffer)
    {
        var item = new ItemRecord();
        item.Merchant(new FieldReader(buffer));
        return item;
    }

    /// <summary>An item that a finished trade brought.</summary>
    public static ItemRecord ReadExchangeDone(ByteBuffer buffer)
    {
        var item = new ItemRecord();
        item.ExchangeDone(new FieldReader(buffer));
        return item;
    }

    /// <summary>An item that the other side of a trade offers.</summary>
    public static ItemRecord ReadExchangeOtherAdd(ByteBuffer buffer)
    {
        var item = new ItemRecord();
        item.ExchangeOtherAdd(new FieldReader(buffer));
        return item;
    }

    public void WriteInventory(PacketWriter writer) => Inventory(new FieldWriter(writer));

    public void WriteWarehouse(PacketWriter writer) => Warehouse(new FieldWriter(writer));

    public void WriteMerchant(PacketWriter writer) => Merchant(new FieldWriter(writer));

    public void WriteExchangeDone(PacketWriter writer) => ExchangeDone(new FieldWriter(writer));

    public void WriteExchangeOtherAdd(PacketWriter writer) => ExchangeOtherAdd(new FieldWriter(writer));

    internal void Inventory<T>(T f)
        where T : IFields
    {
        f.Value(ref Num);
        f.Value(ref Dur);
        f.Short(ref Count);
        f.Value(ref Flag);
        f.Value(ref Rental);
        Unique.Fields(f);
        f.Value(ref Expire);
    }

    private void Warehouse<T>(T f)
        where T : IFields
    {
        f.Value(ref Num);
        f.Value(ref Dur);
        f.Short(ref Count);
        f.Value(ref Flag);
        Unique.Fields(f);
        f.Value(ref Expire);
    }

    private void Merchant<T>(T f)
        where T : IFields
    {
        f.Value(ref Num);
        f.Short(ref Count);
        f.Value(ref Dur);
        f.Value(ref Price);
        Unique.Fields(f);
    }

    private void ExchangeDone<T>(T f)
        where T : IFields
    {
        f.Value(ref Pos);
        f.Value(ref Num);
        f.Short(ref Count);
        f.Value(ref Dur);
        f.Skip(1);
        Unique.Fields(f);
    }

    private void ExchangeOtherAdd<T>(T f)
        where T : IFields
    {
        f.Value(ref Num);
        f.Value(ref Count);
        f.Value(ref Dur);
        Unique.Fields(f);
    }
}
