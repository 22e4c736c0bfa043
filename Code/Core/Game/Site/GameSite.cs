namespace Velquor.Core;

/// <summary>The pages of the game's web site to which players are sent.</summary>
public static class GameSite
{
    public const string Register = "/Register", Events = "/Events", News = "/News", Store = "/pus";

    /// <summary>The whole address of a page; null when the game has no site.</summary>
    public static string? AddressOf(string page) => CGameBase.s_szSiteUrl.Length == 0 ? null : CGameBase.s_szSiteUrl.TrimEnd('/') + page;

    /// <summary>Opens a page in the browser; false when the game has no site, or no browser to show it.</summary>
    public static bool Open(string page)
    {
        if (AddressOf(page) is not { } address || CGameBase.HostOpenUrl is not { } open)
            return false;
        open(address);
        return true;
    }
}
