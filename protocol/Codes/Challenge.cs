namespace Velquor.Protocol;

/// <summary>The sub-codes of <see cref="Packets.WIZ_CHALLENGE"/>: between two players, and the same between two clans.</summary>
public static class Challenge
{
    public const byte Ask = 1, Cancel = 2, Accept = 3, Decline = 4, Waiting = 5;
    public const byte ClanAsk = 6, ClanCancel = 7, ClanAccept = 8, ClanDecline = 9, ClanWaiting = 10;
    public const byte Impossible = 11, NotHere = 12, NoClan = 13;

    public static PacketWriter Of(byte subCode) => PacketWriter.Of(Packets.WIZ_CHALLENGE).U8(subCode);
}
