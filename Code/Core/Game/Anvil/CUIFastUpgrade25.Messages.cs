using System.Globalization;
using System.Text;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// The server's rules, and what came of a run.
public sealed partial class CUIFastUpgrade25
{
    private const byte Rules = 1, Run = 2;
    private const float SecondsUntilBagIsNew = 0.6f;

    // By the grade that an item has: what a try costs (bedel), and its chance (oran) in percent.
    private readonly List<uint> m_Bedel = [];
    private readonly List<int> m_Oran = [];

    private bool m_bAcik = true; // In English: "open".
    private int m_iAzami = 5, m_iHedef = 5, m_iKip; // In English: "most items", "grade to reach", "mode of failure".

    /// <summary>The NPC that the rules name.</summary>
    public int m_iNpc { get; private set; }

    private string CostOfFailure => m_iKip switch
    {
        0 => Q7Lang.L("a failure returns the item to +0", "başarısızlıkta eşya +0'a döner"),
        1 => Q7Lang.L("a failure keeps the grade", "başarısızlıkta derece kalır"),
        _ => Q7Lang.L("a failure DESTROYS the item", "başarısızlıkta eşya YOK OLUR"),
    };

    [MobileFeature(SYS_HIZLI)]
    public static void Recv(byte op, Packet packet)
    {
        if (op == Rules)
            s_p?.TakeRules(packet);
        else if (op == Run)
            TakeRun(R8(packet), packet);
    }

    /// <summary>What became of one item. In English: "result".</summary>
    public static string Sonuc(int code) => code switch
    {
        0 => Q7Lang.L("target reached", "hedefe ulaştı"),
        1 => Q7Lang.L("failed, back to +0", "başarısız, +0'a döndü"),
        2 => Q7Lang.L("failed, grade kept", "başarısız, derece kaldı"),
        3 => Q7Lang.L("failed, destroyed", "başarısız, yok oldu"),
        4 => Q7Lang.L("Crell ran out", "Crell bitti"),
        5 => Q7Lang.L("not suitable", "uygun değil"),
        _ => code.ToString(CultureInfo.InvariantCulture),
    };

    private void TakeRules(Packet packet)
    {
        m_bAcik = R8(packet) != 0;
        m_iAzami = R8(packet);
        m_iHedef = R8(packet);
        m_iKip = R8(packet);
        m_iNpc = R8(packet);
        m_Bedel.Clear();
        m_Oran.Clear();
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
        {
            m_Bedel.Add(R32(packet));
            m_Oran.Add(R8(packet));
        }
        if (!m_bAcik)
            Txt(this, "txt_bilgi", Rc(MobileResult.Closed));
        else if (Picks.Count > 0)
            Onizle(bTam: false); // what was picked sooner seemed to cost nothing
        Etkin("btn_yukselt", m_bAcik);
    }

    // What it costs, and how likely it is, to reach the wanted grade without a failure.
    private (long Cost, double Chance) ClimbFrom(int grade)
    {
        var (cost, chance) = (0L, 1.0);
        for (; grade < m_iHedef && grade < m_Bedel.Count; grade++)
        {
            cost += m_Bedel[grade];
            chance *= m_Oran[grade] / 100.0;
        }
        return (cost, chance);
    }

    private static void TakeRun(int result, Packet packet)
    {
        if (result != MobileResult.Done)
        {
            CMobil25.Box(result, Title, result switch
            {
                MobileResult.NotAtNpc => Q7Lang.L("Talk to the Blacksmith (Tumbel) and stay next to him.", "Demirci Tumbel ile konuş ve yanında kal."),
                MobileResult.Unsuitable => Q7Lang.L("None of the items can be upgraded.", "Eşyaların hiçbiri yükseltilemez."),
                _ => null,
            });
            return;
        }

        var (report, first) = (new StringBuilder(), 0u);
        report.Append(CultureInfo.InvariantCulture, $"{Q7Lang.L("Spent: ", "Harcanan: ")}{Num(R32(packet))} Crell\n");
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
        {
            var after = TakeItem(packet, report);
            first = first != 0 ? first : after;
        }
        if (s_p is { IsShown: true } panel)
            panel.Show(report.ToString(), first);
        else
            SystemMsg(report.ToString().Replace("\n", " · ", StringComparison.Ordinal));
    }

    // Adds what became of an item to the report, and gives its new number.
    private static uint TakeItem(Packet packet, StringBuilder report)
    {
        R8(packet);
        var (before, after) = (R32(packet), R32(packet));
        var from = R8(packet);
        var to = R8(packet);
        var outcome = R8(packet);
        R32(packet);
        var end = after != 0 ? string.Create(CultureInfo.InvariantCulture, $"+{to}") : Q7Lang.L("destroyed", "yok oldu");
        report.Append(CultureInfo.InvariantCulture, $"{ItemName(before)}: +{from} → {end} ({Sonuc(outcome)})\n");
        return after;
    }

    private void Show(string report, uint result)
    {
        Sec();
        ShowResult(result);
        SecimDegisti();
        Txt(this, "txt_bilgi", report);
        SonraCiz(SecondsUntilBagIsNew);
    }
}
