namespace Velquor.Protocol;

/// <summary>How the founding of a clan ended.</summary>
public static class ClanFounding
{
    public const byte Done = 1, LowLevel = 2, BadName = 3, TooPoor = 4, HasClan = 5, Failed = 6, WrongDay = 7, WrongServer = 8;
}
