namespace Velquor.Core;

/// <summary>A member of the player's clan.</summary>
public sealed class __KnightsMemberInfo
{
    public string szName = "";

    /// <summary>0 unknown, 1 chief, 2 vice chief, 3 punished, 4 trainee, 5 knight, 6 officer.</summary>
    public byte eDuty;

    public int iLevel;

    /// <summary>255 until a class is set.</summary>
    public byte eClass = byte.MaxValue;

    /// <summary>Not 0 while the member is logged in.</summary>
    public int iConnected;

    public string szMemo25 = "";

    /// <summary>In seconds since 1970 (UTC); 0 when none is recorded.</summary>
    public uint dwLastLogin25;

    public __KnightsMemberInfo Clone() => (__KnightsMemberInfo)MemberwiseClone();
}
