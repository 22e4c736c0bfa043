/*
 * Ready-made server answers for the panels of devices, tickets, seal code and rankings, built byte
 * by byte with PacketWriter. The fields hold one filled answer each, the methods build lists of a
 * chosen length, and All adds the short answers that carry a result code. The order of the calls
 * is the order on the wire, so a field added or left out shifts everything behind it. Writers
 * append in place, so code that adds to a shared field would change it for all its users.
 */
namespace Velquor.Tests.Practice;

/// <summary>What the server says to the panels of the player's account, with things to see.</summary>
internal static class AccountAnswers
{
    private const uint Time = 1_800_000_000;

    /// <summary>
    /// Five devices with numbers 1 to 5, each with a name, two times and a closing byte. The first
    /// has a long name and 0 for its second time.
    /// </summary>
    public static readonly PacketWriter Devices = Extension.OfMobile(CMobil25.SYS_CIHAZ, 1).U8(0).U8(1).U8(1).U8(1).U8(1).U8(5).U8(5)
        .U32(1).Text16("Ayşe's old telephone in the kitchen, blue").U32(Time).U32(0).U8(0)
        .U32(2).Text16("PC").U32(Time + 90).U32(Time + 5000).U8(1).U32(3).Text16("Tablet").U32(Time).U32(Time).U8(2)
        .U32(4).Text16("Ödünç").U32(Time).U32(Time).U8(0).U32(5).Text16("Work").U32(Time).U32(Time).U8(0);

    public static readonly PacketWriter Tickets = ManyTickets(17);

    public static readonly PacketWriter Ticket = Extension.OfMobile(CMobil25.SYS_DESTEK, 2).U8(0).U32(12).Text16("Bug / Hata").Text16("Kayık suda değil, ağaçta")
        .Text16("İskelenin yanındaki kayık ağacın üstünde duruyor. Şövalyeler gülüyor, çocuklar ağlıyor.").Text16("We look into it.").U8(1).U8(2)
        .U8(1).Text16("Tern").Text16("The boat is back in the water.").U32(Time).U8(0).Text16("Tilda").Text16("Teşekkürler!").U32(Time + 600);

    public static readonly PacketWriter SealStatus = Extension.OfMobile(CMobil25.SYS_MUHUR, 1).U8(0).U8(1).U32(130).U8(0).U32(0);

    public static readonly PacketWriter SealVerified = Extension.OfMobile(CMobil25.SYS_MUHUR, 1).U8(0).U8(1).U32(130).U8(1).U32(600);

    public static readonly PacketWriter Hour = HourOf(("Ayşegül", 120), ("MarlaSedge", 44), ("Tilda", 7), ("Osk", 1));

    public static readonly PacketWriter HourRewards = Extension.OfMobile(CMobil25.SYS_SAATLIK, 2).U8(5).U8(9).U8(23).U8(3)
        .U8(1).U8(1).U32(BagPlay.Hat).U16(1).U8(2).U8(3).U32(BagPlay.Broth).U16(10).U8(4).U8(5).U32(BagPlay.Claw).U16(3);

    public static readonly PacketWriter Day = DayOf(14);

    public static readonly PacketWriter Month = MonthOf(11);

    /// <summary>
    /// Nine filled answers, then 2 x 3 for devices, 3 x 5 for tickets and 4 for the seal code: 34
    /// in all. The short ones are built anew whenever they are listed.
    /// </summary>
    public static IEnumerable<PacketWriter> All =>
    [
        Devices, Tickets, Ticket, SealStatus, SealVerified, Hour, HourRewards, Day, Month,
        .. from operation in (byte[])[2, 3]
           from result in (byte[])[0, 12, 13]
           select Extension.OfMobile(CMobil25.SYS_CIHAZ, operation).U8(result),
        .. from operation in (byte[])[3, 4, 5]
           from result in (byte[])[0, 2, 9, 11, 12]
           select Extension.OfMobile(CMobil25.SYS_DESTEK, operation).U8(result).U32(12),
        .. from result in (byte[])[0, 9, 11, 14] select Extension.OfMobile(CMobil25.SYS_MUHUR, 2).U8(result),
    ];

    public static PacketWriter ManyTickets(byte count)
    {
        var list = Extension.OfMobile(CMobil25.SYS_DESTEK, 1).U8(0).U8(count);
        // Counts down, so the highest number comes first, and its last time is the latest: ticket
        // 17 lies 17 hours after Time. i % 3 runs through 0, 1 and 2, and every third ticket gets
        // the long title.
        for (uint i = count; i > 0; i--)
            list.U32(i).Text16("Bug / Hata").Text16(i % 3 == 0 ? "Kayık suda değil, ağaçta; şövalyeler de gülüyor" : $"Ticket {i}").U8((byte)(i % 3)).U32(Time).U32(i * 3600 + Time);
        return list;
    }

    /// <summary>
    /// Both nations get the same fighters. Their order is their place, from 1 on, and their number
    /// must fit into a byte.
    /// </summary>
    public static PacketWriter HourOf(params (string Name, ushort Kills)[] fighters)
    {
        var list = Extension.OfMobile(CMobil25.SYS_SAATLIK, 1).U8(0).U8(0).U8(1).U32(1500).U32(Time).U8(2);
        foreach (var nation in (byte[])[1, 2])
        {
            list.U8(nation).U8((byte)fighters.Length);
            foreach (var (place, (name, kills)) in fighters.Index())
                list.U8((byte)(place + 1)).Text16(name).U16(kills);
        }
        return list.U16(7).U8(3);
    }

    private static PacketWriter DayOf(ushort count)
    {
        var list = PacketWriter.Of(Packets.WIZ_RANK).U8(1);
        foreach (var nation in (byte[])[1, 2])
        {
            list.U16(count);
            // place is a byte, so count may be 254 at most: one more and the loop would never pass
            // its end.
            for (byte place = 1; place <= count; place++)
                list.Text16(place == 3 ? "Tilda" : $"Guest{place}").U8(nation).U32(0).Text16("Heron Guard").U32(90_000u / place).U16(0).U8(place);
        }
        // The closing 3 and 30,000 agree with Tilda's row: place 3, and 90,000 / 3.
        return list.U16(3).U32(30_000);
    }

    private static PacketWriter MonthOf(byte count)
    {
        var list = PacketWriter.Of(Packets.WIZ_RANK).U8(4).U8(2).U8(5);
        foreach (var _ in (byte[])[1, 2])
        {
            list.U8(count);
            // The first number starts at 96, so a list of 11 runs to 106 and shows both two and
            // three digits.
            for (ushort place = 1; place <= count; place++)
                list.U16((ushort)(place + 95)).Text16($"AyşegülKarabul{place}").Text16("Heron Guard").U32(9_000_000u / place);
        }
        return list;
    }
}
