namespace Velquor.Core;

// The events of the temple zones, which players join before they begin: border defence war, chaos dungeon and mountain event.
public partial class CGameProcMain
{
    public const int EVENT_BDW25 = 4, EVENT_CHAOS25 = 24, EVENT_SABRUNT25 = 100;

    private const int LeastChaosLevel = 10, LeastTempleLevel = 35, NeverJoined = -100, TempleJoined = 1;

    public CUITempleEnter25? m_pUIBdwEnter25, m_pUIChaosEnter25;

    /// <summary>The temple event that the server announced last and that has not ended; 0 for none.</summary>
    public int m_iTempleEvent25;

    /// <summary>The last answer to a request to join, 1 for yes, and its event.</summary>
    public int m_iTempleJoin25 = NeverJoined, m_iTempleJoinEv80 = -1;

    /// <summary>The one window that serves all three events.</summary>
    public CUITempleEnter25? TempleWnd25(int id) => m_pUIBdwEnter25 ?? m_pUIChaosEnter25;

    public static bool InTempleZone25(int zone) => zone is (>= 840 and <= 850) or 870 or 890 or 450 or 950;

    public static string TempleName25(int id) => id switch
    {
        EVENT_BDW25 => Q7Lang.L("Border Defense War", "Sınır Savunması"),
        EVENT_CHAOS25 => Q7Lang.L("Chaos Dungeon", "Kaos Zindanı"),
        EVENT_SABRUNT25 => Q7Lang.L("Sabrunt Mountain", "Sabrunt Dağı"),
        _ => "",
    };

    /// <summary>Joins the announced event (8) or withdraws from it (9).</summary>
    public void MsgSend_TempleEvent25(byte sub) => Send(Request(Packets.WIZ_EVENT).U8(sub));

    /// <summary>The entry of a small screen's menu. In English: "take part in the event".</summary>
    public void EtkinlikKatilim25()
    {
        const uint Amber = 0xFFFFD54A;
        if (TempleName25(m_iTempleEvent25) is { Length: > 0 } name && TempleWnd25(m_iTempleEvent25) is { KalanSn79: > 1 and var seconds } window)
            window.Show(m_iTempleEvent25, seconds, name);
        else
            UiHostLink.Current?.Toast(Q7Lang.Plain(Q7Lang.L("Registration is closed — it opens at the event time.", "Kayıt şu an kapalı — etkinlik saatinde açılır.")), Amber);
    }

    private void AnnounceTemple(Packet pkt)
    {
        var (id, seconds) = (pkt.read_short(), pkt.read_ushort());
        m_iTempleEvent25 = id;
        var least = id == EVENT_CHAOS25 ? LeastChaosLevel : LeastTempleLevel;
        if (TempleName25(id) is { Length: > 0 } name && seconds > 0 && s_pPlayer?.m_InfoBase.iLevel >= least)
            TempleWnd25(id)?.Show(id, seconds, name);
        else
            HideTempleWindows();
    }

    private void TakeTempleAnswer(Packet pkt)
    {
        var (result, id) = (pkt.read_byte(), pkt.read_short());
        var isRepeated = (result, id) == (TempleJoined, m_iTempleJoinEv80) && m_iTempleJoin25 == TempleJoined;
        (m_iTempleJoin25, m_iTempleJoinEv80) = (result, id);
        TempleWnd25(id)?.Joined(result == TempleJoined);
        if (isRepeated)
            return;
        if (result == TempleJoined)
            MsgOutput(TempleName25(id) + Q7Lang.L(": registered.", ": kayıt alındı."), LineColor.Yellow);
        else
            MsgOutput(TempleName25(id) + Q7Lang.L(": you cannot join now.", ": şu an katılamazsınız."), LineColor.Loss);
    }

    private void TakeTempleWithdrawal(Packet pkt)
    {
        if (pkt.read_byte() != TempleJoined)
            return;
        m_iTempleJoin25 = NeverJoined;
        TempleWnd25(m_iTempleEvent25)?.Joined(false);
    }

    private void CountEntrants(Packet pkt)
    {
        var (id, first) = (pkt.read_ushort(), pkt.read_ushort());
        var isChaos = id == EVENT_CHAOS25;
        TempleWnd25(id)?.Counts(first, isChaos ? 0 : pkt.read_ushort(), isChaos);
    }

    private void EndTemple(Packet pkt)
    {
        _ = pkt.read_ushort();
        var winner = pkt.read_sbyte() switch
        {
            GameDef.NATION_DORVASK => "Dorvask",
            GameDef.NATION_VANTIEL => "Vantiel",
            _ => Q7Lang.L("Draw", "Berabere"),
        };
        MsgOutput(TempleName25(m_iTempleEvent25) is { Length: > 0 } name ? $"{name}: {winner}" : winner, LineColor.Yellow);
        m_pUIBorderScore25?.SetVisible(false);
        m_pUIBorderScore25?.Reset25();
        m_pUITimer25?.SetVisible(false);
        HideTempleWindows();
        // Nobody takes part in what is over: the side column and the monster stones ask for these.
        m_iTempleEvent25 = 0;
        m_iTempleJoin25 = NeverJoined;
        m_iTempleJoinEv80 = -1;
    }

    private void HideTempleWindows()
    {
        m_pUIBdwEnter25?.SetVisible(false);
        m_pUIChaosEnter25?.SetVisible(false);
    }
}
