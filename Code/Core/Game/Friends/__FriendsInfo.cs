namespace Velquor.Core;

/// <summary>A friend, as the server last told of him.</summary>
public sealed class __FriendsInfo
{
    public string szName = "";

    /// <summary>-1 when it is not known.</summary>
    public int iID;

    /// <summary>Whether he is logged in.</summary>
    public bool bRaViri;

    public bool bIsParty;

    public __FriendsInfo() => Init();

    /// <summary>Whether the first name is not below the second.</summary>
    public static bool Compare(__FriendsInfo a, __FriendsInfo b) => string.CompareOrdinal(a.szName, b.szName) >= 0;

    public void Init()
    {
        szName = "";
        iID = -1;
        bRaViri = false;
        bIsParty = false;
    }

    public __FriendsInfo Clone() => (__FriendsInfo)MemberwiseClone();
}
