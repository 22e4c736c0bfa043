namespace Velquor.Protocol;

/// <summary>A step of somebody's kill streak or of the player's assists.</summary>
public sealed class KillAssist
{
    /// <summary>1 a kill, 2 an assist.</summary>
    public byte Kind;

    /// <summary>2: the streak has ended.</summary>
    public byte Sub;
    public string Name = "";
    public byte Nation;
    public ushort Count;

    /// <summary>The grade of an assist.</summary>
    public byte Type;

    public static KillAssist Read(ByteBuffer buffer)
    {
        var f = new FieldReader(buffer);
        var notice = new KillAssist();
        f.Value(ref notice.Kind);
        f.Value(ref notice.Sub);
        if (notice.Sub == 2)
            return notice;
        if (notice.Kind == 1)
        {
            f.Skip(4);
            f.Text16(ref notice.Name);
            if (notice.Sub == 1)
                f.Skip(1);
            else
                f.Value(ref notice.Nation);
            f.Value(ref notice.Count);
            return notice;
        }
        f.Skip(3);
        f.Value(ref notice.Count);
        f.Value(ref notice.Type);
        return notice;
    }
}
