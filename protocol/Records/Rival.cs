namespace Velquor.Protocol;

/// <summary>A rival found or lost, or the state of the anger gauge.</summary>
public sealed class Rival
{
    /// <summary>1 tells of a rival, 5 and 6 of the gauge.</summary>
    public byte Op;
    public byte Gauge;
    public uint Id;
    public uint Coins;
    public uint Loyalty;
    public string Clan = "";
    public string Name = "";

    public static Rival Read(ByteBuffer buffer)
    {
        var f = new FieldReader(buffer);
        var rival = new Rival();
        f.Value(ref rival.Op);
        switch (rival.Op)
        {
            case 1:
                f.Value(ref rival.Id);
                f.Skip(4);
                f.Value(ref rival.Coins);
                f.Value(ref rival.Loyalty);
                f.Text16(ref rival.Clan);
                f.Text16(ref rival.Name);
                break;
            case 5 or 6:
                f.Value(ref rival.Gauge);
                break;
        }
        return rival;
    }
}
