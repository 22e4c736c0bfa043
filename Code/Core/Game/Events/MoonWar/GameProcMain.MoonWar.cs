/*
 * Keeps the state of the moon war and shows it in two windows at the top of the screen.
 * MsgRecv_MapEvent25 takes scores, monument owners and the golden shell from the server; the first
 * two go into fields and at once into the windows' texts. InitLunar25 makes the windows hidden,
 * and TickLunar25 decides whether they show and copies the event clock into the battle score.
 */
using static System.FormattableString;

namespace Velquor.Core;

// The moon war: the scores of the nations, and who owns the monuments.
public partial class CGameProcMain
{
    public const int ZONE_CALVERE25 = 64; // as the server counts

    /// <summary>
    /// Zero is a real score, so -1 marks that none has come yet.
    /// </summary>
    private const int Monuments = 7, MoonScoreTop = 56, BattleScoreTop = 126, NotReceived = -1;

    public CQ7UIBase? m_pUILunaScore25, m_pUIBattleScore25;

    /// <summary>The nation that owns each monument; 0 for none.</summary>
    public readonly byte[] m_Monuments25 = new byte[Monuments];

    public int m_iLunaDorvask25 = NotReceived, m_iLunaVant25 = NotReceived;

    /// <summary>
    /// Found once and then kept; they belong to the windows, so InitLunar25 forgets them when it
    /// makes new ones.
    /// </summary>
    private CQ7UIString? _battleTime, _eventTime;

    /// <summary>
    /// The player's zone is turned into the server's number before the comparison; without a
    /// player, zone 0 is asked for.
    /// </summary>
    public static bool InCalvere25 => ZoneNumber.ToServer(s_pPlayer?.m_InfoExt.iZoneCur ?? 0) == ZONE_CALVERE25;

    public void MsgRecv_MapEvent25(Packet pkt)
    {
        const byte Owners = 0, MoonScores = 2, GoldShell = 9;
        switch (pkt.read_byte())
        {
            case Owners when pkt.BytesLeft > 0:
                TakeMonumentOwners(pkt);
                break;
            // Both scores need four bytes. Vantiel's comes first, and the tuple reads from left to
            // right, so the order of its parts must stay.
            case MoonScores when pkt.BytesLeft >= 2 * sizeof(ushort):
                (m_iLunaVant25, m_iLunaDorvask25) = (pkt.read_ushort(), pkt.read_ushort());
                COffline2622Window.Text(m_pUILunaScore25, "str_runa_score_1", Invariant($"{m_iLunaVant25}"));
                COffline2622Window.Text(m_pUILunaScore25, "str_runa_score_2", Invariant($"{m_iLunaDorvask25}"));
                break;
            case GoldShell when pkt.BytesLeft > 0:
                var (on, id) = (pkt.read_byte() == 1, pkt.read_uint());
                // An id of 0 concerns whoever receives it, any other only the player who has it.
                // Set is called only when the state changes.
                if (s_pPlayer is { } me && (id == 0 || id == me.IDNumber()) && on != COffline2622GoldShell.Active)
                    COffline2622GoldShell.Set(on);
                break;
        }
    }

    private void InitLunar25(__TABLE_UI_RESRC row)
    {
        m_pUILunaScore25 = MakeScore(@"UI\re_score_luna.uif");
        m_pUIBattleScore25 = MakeScore(row.szUiCoBattleScore);
        (_battleTime, _eventTime) = (null, null);

        static CQ7UIBase? MakeScore(string? layout)
        {
            if (string.IsNullOrEmpty(layout))
                return null;
            var window = new CUIClickThrough();
            if (window.TryFrom(layout))
                return window.AlsoStyled(HudStyle).Hidden();
            // A window whose layout did not load is released here, and null tells the callers that
            // there is none.
            window.Release();
            return null;
        }
    }

    private void TickLunar25()
    {
        // Being in the zone is not enough: a score, an owner of the first monument or a running
        // clock must also show that the war is on.
        var isShown = InCalvere25 && (m_iLunaDorvask25 != NotReceived || m_Monuments25[0] != 0 || m_pUITimer25 is { m_bVisible: true });
        ShowScore(m_pUILunaScore25, isShown, MoonScoreTop);
        ShowScore(m_pUIBattleScore25, isShown, BattleScoreTop);
        if (!isShown || m_pUIBattleScore25 == null || m_pUITimer25 == null)
            return;
        _battleTime ??= COfflineUI.Find<CQ7UIString>(m_pUIBattleScore25, "str_time");
        _eventTime ??= COfflineUI.Find<CQ7UIString>(m_pUITimer25, "str_time");
        // The hidden clock still has the time at which another event was left.
        var time = m_pUITimer25.m_bVisible ? _eventTime?.m_szString ?? "" : "";
        // The text is set only when it differs, since this runs again and again with the same
        // second.
        if (_battleTime != null && _battleTime.m_szString != time)
            _battleTime.SetString(time);
    }

    private static void ShowScore(CQ7UIBase? window, bool isShown, int top)
    {
        // Work is done only when the visibility changes, so the window is centred at the moment it
        // appears: 200 wide on a screen of 1000, it stands at 400.
        if (window == null || window.m_bVisible == isShown)
            return;
        if (isShown)
            window.SetPos((WindowSetUp.Screen.Width - window.GetWidth()) / 2, top);
        window.SetVisible(isShown);
    }

    private void TakeMonumentOwners(Packet pkt)
    {
        // The server's count is cut to the length of the array: 9 becomes 7. A count of 0 changes
        // nothing.
        var count = Math.Min((int)pkt.read_byte(), Monuments);
        if (count == 0)
            return;
        // A packet that ends early leaves the remaining monuments with their former owners, and
        // the count below includes those.
        for (var i = 0; i < count && pkt.BytesLeft > 0; i++)
            m_Monuments25[i] = pkt.read_byte();
        var (dorvask, vantiel) = (m_Monuments25.Count(owner => owner == GameDef.NATION_DORVASK), m_Monuments25.Count(owner => owner == GameDef.NATION_VANTIEL));
        COffline2622Window.Text(m_pUIBattleScore25, "str_nation", Invariant($"Dorvask {dorvask} / Vantiel {vantiel}"));
    }
}
