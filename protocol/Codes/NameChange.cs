namespace Velquor.Protocol;

/// <summary>The sub-codes of <see cref="Packets.WIZ_NAME_CHANGE"/>. The answers about a clan follow <see cref="Clan"/>.</summary>
public static class NameChange
{
    public const byte Character = 0, Clan = 16;
    public const byte Open = 1, Invalid = 2, Changed = 3, NotAllowed = 4, IsKing = 5;
    public const byte ClanChanged = 16;
    public const int LongestName = 20;

    public static PacketWriter Of(byte subCode) => PacketWriter.Of(Packets.WIZ_NAME_CHANGE).U8(subCode);
}
