namespace Velquor.Protocol;

/// <summary>How a request about a member of a clan ended.</summary>
public static class ClanResult
{
    public const byte Failed = 0, Done = 1, NoSuchPlayer = 2, Dead = 3, Enemy = 4, OtherClan = 5, NoRight = 6, NoClan = 7, Full = 8;
    public const byte Oneself = 9, NotJoined = 10, TurnedDown = 11, BattleZone = 12;
}
