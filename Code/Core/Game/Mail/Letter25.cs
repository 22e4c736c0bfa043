namespace Velquor.Core;

/// <summary>A letter as the server lists it.</summary>
public sealed class Letter25
{
    private const byte WithAttachment = 2;

    public uint ID;
    public byte Status, Type;
    public string Subject = "", Sender = "";

    /// <summary>Null until it was fetched.</summary>
    public string? Text;

    /// <summary>The day of sending, as the decimal number yymmdd.</summary>
    public uint Date;

    /// <summary>How long the server still keeps it.</summary>
    public int Days;

    public uint ItemId, Gold;
    public ushort ItemCount;

    /// <summary>The attachment was taken since the list came.</summary>
    public bool Taken;

    public bool HasAttachment => Type == WithAttachment && !Taken && (ItemId != 0 || Gold != 0);

    public bool HasItem => HasAttachment && ItemId != 0;

    public static Letter25 Read(Packet pkt)
    {
        var letter = new Letter25 { ID = pkt.read_uint(), Status = pkt.read_byte() };
        letter.Subject = pkt.readString(pkt.read_byte());
        letter.Sender = pkt.readString(pkt.read_byte());
        letter.Type = pkt.read_byte();
        if (letter.Type == WithAttachment)
        {
            letter.ItemId = pkt.read_uint();
            letter.ItemCount = pkt.read_ushort();
            letter.Gold = pkt.read_uint();
        }
        (letter.Date, letter.Days) = (pkt.read_uint(), pkt.read_ushort());
        return letter;
    }

    /// <summary>The icon of its item on an area of a window; null without either.</summary>
    public __IconItemSkill? ShowItem(CQ7UIBase? area) =>
        HasItem && area != null ? COffline2622Window.ItemIcon(ItemId, Math.Max(1, (int)ItemCount), area.m_pParent, area.m_rcRegion) : null;
}
