namespace Velquor.Protocol;

/// <summary>The sub-codes of <see cref="Packets.WIZ_REPORT"/>.</summary>
public static class ReportCode
{
    public const byte File = 9, Withdraw = 10, Agree = 12, Disagree = 13, List = 14, OpenList = 18;

    /// <summary>The result of a request that was granted.</summary>
    public const byte Done = 1;

    /// <summary>How many reports a page shows, and how many voters of each side a report names.</summary>
    public const int PageSize = 8, NamedVoters = 3;

    public static PacketWriter Of(byte subCode) => PacketWriter.Of(Packets.WIZ_REPORT).U8(subCode);
}
