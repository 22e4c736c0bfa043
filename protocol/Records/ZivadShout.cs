namespace Velquor.Protocol;

/// <summary>A shout to the whole server: a player's text, or news of an item won.</summary>
public sealed class ZivadShout
{
    /// <summary>2 carries a shout; anything else the result of the player's shout.</summary>
    public byte Head;

    /// <summary>1 a coloured text, 4 an item, 5 the outcome of an upgrade.</summary>
    public byte Type;
    public byte R, G, B;
    public byte Result;
    public byte Rank;
    public string Text = "";
    public string Name = "";
    public uint Item;

    public static ZivadShout Read(ByteBuffer buffer)
    {
        var f = new FieldReader(buffer);
        var shout = new ZivadShout();
        f.Value(ref shout.Head);
        if (shout.Head != 2)
        {
            f.Value(ref shout.Result);
            return shout;
        }
        f.Value(ref shout.Type);
        switch (shout.Type)
        {
            case 1:
                f.Value(ref shout.R);
                f.Value(ref shout.G);
                f.Value(ref shout.B);
                f.Skip(1);
                f.Text8(ref shout.Text);
                f.Value(ref shout.Rank);
                break;
            case 5:
                f.Value(ref shout.Result);
                goto case 4;
            case 4:
                f.Text8(ref shout.Name);
                f.Value(ref shout.Item);
                f.Value(ref shout.Rank);
                break;
            case 6:
                f.Skip(1);
                break;
        }
        return shout;
    }
}
