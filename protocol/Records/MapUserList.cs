namespace Velquor.Protocol;

/// <summary>The players of a zone, or the one who has left it.</summary>
public sealed class MapUserList
{
    /// <summary>4: only <see cref="LeftName"/> is told.</summary>
    public byte Op;
    public string LeftName = "";
    public ushort Zone;
    public readonly List<Entry> Users = [];

    /// <summary>One player of the zone.</summary>
    public sealed class Entry
    {
        public string Name = "";
        public byte Nation;

        /// <summary>The place, in tenths of a world unit.</summary>
        public ushort X, Z;
        public uint ClanId;
        public ushort MarkVersion;
    }

    /// <summary>Reads the list, as many players as the message holds.</summary>
    public static MapUserList Read(ByteBuffer buffer)
    {
        var f = new FieldReader(buffer);
        var list = new MapUserList();
        f.Value(ref list.Op);
        if (list.Op == 4)
        {
            f.Text8(ref list.LeftName);
            return list;
        }
        f.Skip(1);
        f.Value(ref list.Zone);
        f.Skip(1);
        for (int left = buffer.read<ushort>(); left > 0 && buffer.rpos < buffer.size; left--)
        {
            var user = new Entry();
            f.Text8(ref user.Name);
            f.Value(ref user.Nation);
            f.Skip(2);
            f.Value(ref user.X);
            f.Value(ref user.Z);
            f.Value(ref user.ClanId);
            f.Value(ref user.MarkVersion);
            f.Skip(2);
            list.Users.Add(user);
        }
        return list;
    }
}
