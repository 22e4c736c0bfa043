using System.Globalization;
using Velquor.Practice.Server;
using Velquor.Protocol;

namespace Velquor.Practice.Play;

/// <summary>The realm of a player who plays at home.</summary>
internal static class OwnRealm
{
    // At its usual ports a second game finds it. Without its web site one can still play.
    private static readonly ServerSettings s_usual = new() { SitePort = 15181, HasResidents = true, AllowsWords = true, KeepsCalendar = true, Game = ServerSettings.UsualGame };
    private static readonly ServerSettings s_elsewhere = s_usual with { Port = 0, GamePort = 0, SitePort = 0 };
    private static readonly ServerSettings s_least = s_elsewhere with { SitePort = null };

    /// <summary>Opens it, at free ports when it cannot have one of the usual ones.</summary>
    public static PracticeServer Open() => TryOpen(s_usual) ?? TryOpen(s_elsewhere) ?? new PracticeServer(s_least);

    /// <summary>The start options by which the game finds it.</summary>
    public static IEnumerable<string> Addresses(PracticeServer server)
    {
        string[] addresses = ["-centralAddress", "127.0.0.1", "-centralPort", server.Port.ToString(CultureInfo.InvariantCulture)];
        return server.Site == null ? addresses : [.. addresses, "-siteUrl", server.Site.TrimEnd('/')];
    }

    private static PracticeServer? TryOpen(ServerSettings settings)
    {
        try
        {
            return new PracticeServer(settings);
        }
        catch (PortException refused)
        {
            Log.warn("{}", refused.Message);
            return null;
        }
    }
}
