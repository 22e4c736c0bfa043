using System.Globalization;
using Velquor.Practice.Server;
using Velquor.Protocol;

namespace Velquor.Practice.Play;

/// <summary>The realm of a player who plays at home.</summary>
internal static class OwnRealm
{
    private static readonly ServerSettings s_usual = new() { SitePort = 15181, HasResidents = true, AllowsWords = true, KeepsCalendar = true };

    /// <summary>Opens it at its usual ports, where a second game finds it, or at free ones when another program has taken one of those.</summary>
    public static PracticeServer Open()
    {
        try
        {
            return new PracticeServer(s_usual);
        }
        catch (PortTakenException taken)
        {
            Log.warn("{} The realm takes free ones.", taken.Message);
            return new PracticeServer(s_usual with { Port = 0, GamePort = 0, SitePort = 0 });
        }
    }

    /// <summary>The start options by which the game finds it.</summary>
    public static string[] Addresses(PracticeServer server) =>
        ["-centralAddress", "127.0.0.1", "-centralPort", server.Port.ToString(CultureInfo.InvariantCulture), "-siteUrl", server.Site!.TrimEnd('/')];
}
