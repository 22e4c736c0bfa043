using System.Collections;

namespace Velquor.Core;

/// <summary>The root of the game's own objects, and what they all share: tables, world, characters and random numbers.</summary>
public partial class CGameBase : CQ7Base
{
    /// <summary>The owner of the world that the player is in; null outside a started client, as the next two.</summary>
    public static CQ7WorldManager? s_pWorldMgr;

    /// <summary>All other characters.</summary>
    public static CPlayerOtherMgr? s_pOPMgr;

    /// <summary>The player's character.</summary>
    public static CPlayerMySelf? s_pPlayer;

    /// <summary>The random numbers of the game.</summary>
    public static readonly CrtRandom s_ClientCrt = GameRandom.Row;

    /// <summary>The language of the player's system, as Windows numbers languages; 1033 is English.</summary>
    public static Func<int>? HostGetUserDefaultLangID = () => 1033;

    /// <summary>Opens an address in the browser. When that fails the host tells the player, and returns false.</summary>
    public static Func<string, bool>? HostOpenUrl;

    /// <summary>Runs code that works in steps over several frames; without it such code runs to its end at once.</summary>
    public static Action<IEnumerator>? HostCoroutine85;

    /// <summary>The address of the game's web site.</summary>
    public static string s_szSiteUrl = "";

    /// <summary>The world of the current zone.</summary>
    public static CQ7WorldBase? ACT_WORLD => s_pWorldMgr?.m_pActiveWorld;

    // The initialisers of this class's files run in no order that one could rely on: what needs another member stands here.
    static CGameBase()
    {
        for (var i = 0; i < s_pTbl_Items_Exts.Length; i++)
            s_pTbl_Items_Exts[i] = new();
        TablePackageFetch.HostLanguage = () => Q7Lang.IsTurkish ? "tr" : "en";
    }

    /// <summary>Loads the game tables and creates the managers: once, before the procedures are created.</summary>
    public static void StaticMemberInit()
    {
        LoadTables();
        ReapplySelfName();
        s_pWorldMgr = new CQ7WorldManager();
        s_pOPMgr = new CPlayerOtherMgr();
        s_pPlayer = new CPlayerMySelf();
    }

    /// <summary>Disposes the managers; the tables stay.</summary>
    public static void StaticMemberRelease()
    {
        s_pPlayer?.Dispose();
        s_pPlayer = null;
        s_szSelfName = null;
        s_pOPMgr?.Dispose();
        s_pOPMgr = null;
        s_pWorldMgr?.Dispose();
        s_pWorldMgr = null;
    }

    /// <summary>The next random number, 0 to 32767.</summary>
    public static int rand() => s_ClientCrt.rand();

    /// <summary>Starts the random numbers anew.</summary>
    public static void srand(uint seed) => s_ClientCrt.srand(seed);

    public static int GetUserDefaultLangID() => HostGetUserDefaultLangID?.Invoke() ?? 1033;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        HostGetUserDefaultLangID = () => 1033;
        HostOpenUrl = null;
        HostCoroutine85 = null;
        s_szSiteUrl = "";
    }
}
