/*
 * Handles the server's news of streaks. Recv reads the packet and chooses by kind and sub-kind:
 * running streaks open the assist or kill window, while resets and milestones become a line of
 * text. Announce builds the milestone line from table texts, and Write puts it out in NewsColor.
 */
using System.Text.RegularExpressions;

namespace Velquor.Core;

// What the server tells of streaks.
public static partial class COffline2622Narration
{
    public const byte WIZ_KILLASSIST = Packets.WIZ_KILLASSIST;

    private const byte OfKills = 1, OfAssists = 2;
    private const byte OwnStreak = 1, StreakEnded = 2, Milestone = 3;
    private const int KillsBetweenMilestones = 10;
    private const uint NewsColor = 0xFFADFF2F;

    public static void Recv(Packet pkt)
    {
        var news = KillAssist.Read(pkt);
        switch (news.Kind, news.Sub)
        {
            // An assist count of zero fails this guard and is told as a reset by the next case,
            // just like StreakEnded.
            case (OfAssists, not StreakEnded) when news.Count != 0:
                COffline2622AssistCount.Show(news.Count, news.Type);
                break;
            case (OfAssists, _):
                Write(T(44053, "Assist count has been reset."));
                break;
            case (OfKills, StreakEnded):
                Write(T(44052, "Kill count has been reset."));
                break;
            case (OfKills, OwnStreak):
                COffline2622KillCount.Show(news.Name, (byte)(CGameBase.s_pPlayer?.m_InfoBase.eNation ?? GameDef.NATION_DORVASK), news.Count);
                break;
            // A count of 30 is announced; 35 matches no case and is ignored.
            case (OfKills, Milestone) when news.Count > 0 && news.Count % KillsBetweenMilestones == 0:
                Announce(news);
                break;
        }
    }

    /// <summary>A numbered text with its placeholders still in it, or the default when the table lacks it.</summary>
    public static string T(uint id, string defaultText) => OfflineUI.TextOr(id, defaultText);

    public static string StripTags(string text) => Tags().Replace(text, "");

    private static void Announce(KillAssist news)
    {
        var name = T(news.Nation == GameDef.NATION_DORVASK ? 44042u : 44043u, "%s").Replace("%s", news.Name);
        var deed = T(44045, "User %s achieved.").Replace("%s", TitleOf(news));
        var count = T(44044, "(Continuous %d Kill)").Replace("%d", $"{news.Count}");
        // Tags are stripped after the name is filled in, so markup within the name goes too.
        Write(StripTags($"-{name}{deed}{count}-"));
    }

    /// <summary>
    /// Recv lets only multiples of ten through, so the last arm gets 30, 40 and 60 to 90.
    /// </summary>
    private static string TitleOf(KillAssist news) => news.Count switch
    {
        10 => T(44046, "Legend Kill"),
        20 => news.Nation == GameDef.NATION_VANTIEL ? T(44047, "Vantiel Hero") : T(44048, "Dorvask Hero"),
        50 => T(44050, "Legendary Hero"),
        >= 100 => T(44051, "No one can stop it."),
        _ => T(44049, "Legend"),
    };

    private static void Write(string line) => CGameProcedure.s_pProcMain?.MsgOutput(line, NewsColor);

    /// <summary>
    /// The closing bracket is optional: "a&lt;b&gt;c" becomes "ac", but "a&lt;bc" becomes "a",
    /// because an open tag runs to the end. A lone &gt; is removed as well.
    /// </summary>
    [GeneratedRegex("<[^>]*>?|>")]
    private static partial Regex Tags();
}
