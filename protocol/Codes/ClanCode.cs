namespace Velquor.Protocol;

/// <summary>The later sub-codes of <see cref="Packets.WIZ_KNIGHTS_PROCESS"/>; the first ones are the KNIGHTS_ constants of <see cref="Packets"/>.</summary>
public static class ClanCode
{
    public const byte Admit = 6, Reject = 7, Punish = 8, AppointChief = 9, AppointOfficer = 11, AllClans = 12;
    public const byte CrestPermission = 25, CrestUpload = 26, CapeMenu = 27, Mark = 35;
    public const byte AllyCreate = 28, AllyAsk = 29, AllyInsert = 30, AllyRemove = 31, AllyPunish = 32, AllyList = 34;
    public const byte CapeAndFlag = 36, MemberCame = 39, MemberWent = 40;
    public const byte Points = 59, PointMethod = 60, Donate = 61, Heirs = 62, HandOver = 63, Donations = 64, HandedOver = 79;
    public const byte Notice = 80, Memo = 88, OnlineCount = 98, Ladder = 100;

    /// <summary>What follows <see cref="Memo"/>.</summary>
    public const byte AllianceNotice = 2, OwnMemo = 3, MemberTitle = 6;

    /// <summary>What follows <see cref="Packets.WIZ_KNIGHTS_LIST"/>.</summary>
    public const byte AllNames = 1, NameAdded = 2, NameRemoved = 3;

    public static PacketWriter Of(byte subCode) => PacketWriter.Of(Packets.WIZ_KNIGHTS_PROCESS).U8(subCode);
}
