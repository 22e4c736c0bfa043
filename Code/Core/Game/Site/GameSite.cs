namespace Velquor.Core;

/// <summary>The pages of the game's web site to which players are sent.</summary>
public static class GameSite
{
    public const string Register = "/Register", Events = "/Events", News = "/News", Store = "/pus";

    /// <summary>False when the game has no site, or nothing to show it with.</summary>
    public static bool Exists => CGameBase.s_szSiteUrl.Length > 0 && CGameBase.HostOpenUrl != null;

    public static string Address(string page) => CGameBase.s_szSiteUrl.TrimEnd('/') + page;

    /// <summary>Opens a page in the browser; false when none has opened, which the player has been told if there is a site.</summary>
    public static bool Open(string page) => Exists && CGameBase.HostOpenUrl!(Address(page));
}
