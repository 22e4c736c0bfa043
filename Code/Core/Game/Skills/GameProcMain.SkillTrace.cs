using System.Globalization;
using System.Text;

namespace Velquor.Core;

// The last skill packets as lines, for finding out why a skill did not show.
public partial class CGameProcMain
{
    private const int SkillTraceLength = 600, SkillTraceCut = 200;
    private const int SkillTraceHeadBytes = 12, SkillTraceValues = 9;

    /// <summary>Whether packets are noted in <see cref="s_BuyuIz25"/>.</summary>
    public static bool s_bBuyuIz25;

    /// <summary>"Skill trace": sub-code, skill, caster, target and values, the oldest line first.</summary>
    public static readonly List<string> s_BuyuIz25 = [];

    /// <summary>"Write the skill trace": notes a packet and leaves it unread.</summary>
    public static void BuyuIzYaz25(int eSP, Packet pkt)
    {
        var start = pkt.rpos;
        var line = new StringBuilder().Append(eSP);
        if (pkt.BytesLeft >= SkillTraceHeadBytes)
        {
            line.Append(';').Append(pkt.read_uint());
            for (var i = 0; i < SkillTraceValues && pkt.BytesLeft >= sizeof(int); i++)
                line.Append(CultureInfo.InvariantCulture, $";{pkt.read_int()}");
        }
        pkt.rpos = start;

        if (s_BuyuIz25.Count >= SkillTraceLength)
            s_BuyuIz25.RemoveRange(0, SkillTraceCut);
        s_BuyuIz25.Add(line.ToString());
        if (CMagicSkillMng.s_bDenemeIz81)
            CMagicSkillMng.Iz81($"pkt {line}");
    }

    [Reset(Lifetime.Character)]
    private static void ForgetSkillTrace() => s_BuyuIz25.Clear();

    [Reset(Lifetime.Client)]
    private static void EndSkillTrace() => s_bBuyuIz25 = false;
}
