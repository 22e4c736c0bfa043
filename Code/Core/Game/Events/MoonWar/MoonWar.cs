/*
 * Handles the moon war's messages and windows, while scores, owners and the windows themselves
 * live in the main procedure, which must exist before any of this runs. Load makes both windows
 * hidden. Take stores what the server sends and writes it into them, and Tick shows or hides them
 * by zone and by signs that the war is on. Only the two cached clock texts are held here, and both
 * Load and Forget clear them.
 */
using static System.FormattableString;
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The moon war: the scores of the nations, and who owns the monuments.</summary>
internal static class MoonWar
{
    /// <summary>
    /// -1 cannot be mistaken for a score, since those arrive as unsigned numbers from 0 to 65535.
    /// </summary>
    public const int Monuments = 7, NotReceived = -1;

    private const int MoonScoreTop = 56, BattleScoreTop = 126;

    private static CQ7UIString? s_battleTime, s_eventTime;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_MAP_EVENT)]
    public static void Take(Packet pkt)
    {
        // The first byte picks the kind of message; a kind that is not listed, or one that is too
        // short for its guard, is ignored.
        const byte Owners = 0, MoonScores = 2, GoldShell = 9;
        switch (pkt.read_byte())
        {
            case Owners when pkt.BytesLeft > 0:
                TakeMonumentOwners(pkt);
                break;
            // Vantiel's score precedes Dorvask's in the packet, and the assignment reads them in
            // that order. Swapping the parts would swap the nations.
            case MoonScores when pkt.BytesLeft >= 2 * sizeof(ushort):
                (Main.m_iLunaVant25, Main.m_iLunaDorvask25) = (pkt.read_ushort(), pkt.read_ushort());
                COffline2622Window.Text(Main.m_pUILunaScore25, "str_runa_score_1", Invariant($"{Main.m_iLunaVant25}"));
                COffline2622Window.Text(Main.m_pUILunaScore25, "str_runa_score_2", Invariant($"{Main.m_iLunaDorvask25}"));
                break;
            case GoldShell when pkt.BytesLeft > 0:
                var (on, id) = (pkt.read_byte() == 1, pkt.read_uint());
                // The shell is switched only for id 0 or the player's own id, and only if that
                // changes its state.
                if (s_pPlayer is { } me && (id == 0 || id == me.IDNumber()) && on != COffline2622GoldShell.Active)
                    COffline2622GoldShell.Set(on);
                break;
        }
    }

    public static void Load(__TABLE_UI_RESRC row)
    {
        Main.m_pUILunaScore25 = MakeScore(@"UI\re_score_luna.uif");
        Main.m_pUIBattleScore25 = MakeScore(row.szUiCoBattleScore);
        (s_battleTime, s_eventTime) = (null, null);

        static CQ7UIBase? MakeScore(string? layout)
        {
            // A table row may name no layout; the window is then null, and the code that uses it
            // has to allow for that.
            if (string.IsNullOrEmpty(layout))
                return null;
            var window = new CUIClickThrough();
            if (window.TryFrom(layout))
                return window.AlsoStyled(HudStyle).Hidden();
            window.Release();
            return null;
        }
    }

    [EachFrame(420)]
    public static void Tick()
    {
        var isUnderWay = Main.m_iLunaDorvask25 != NotReceived || Main.m_Monuments25[0] != 0 || Main.m_pUITimer25 is { m_bVisible: true };
        // Scores that arrived earlier remain in the fields, so the zone test is what hides the
        // windows once the player is elsewhere.
        var isShown = InCalvere25 && isUnderWay;
        ShowScore(Main.m_pUILunaScore25, isShown, MoonScoreTop);
        ShowScore(Main.m_pUIBattleScore25, isShown, BattleScoreTop);
        if (!isShown || Main.m_pUIBattleScore25 == null || Main.m_pUITimer25 == null)
            return;
        // The lookup by name is done until it succeeds and then not again, which spares a search
        // in each frame.
        s_battleTime ??= COfflineUI.Find<CQ7UIString>(Main.m_pUIBattleScore25, "str_time");
        s_eventTime ??= COfflineUI.Find<CQ7UIString>(Main.m_pUITimer25, "str_time");
        // The hidden clock still has the time at which another event was left.
        var time = Main.m_pUITimer25.m_bVisible ? s_eventTime?.m_szString ?? "" : "";
        // An unchanged time is not written again; a hidden clock gives an empty text, which clears
        // the old one.
        if (s_battleTime != null && s_battleTime.m_szString != time)
            s_battleTime.SetString(time);
    }

    private static void ShowScore(CQ7UIBase? window, bool isShown, int top)
    {
        // A window that is already as wanted is left alone, so its place is worked out only on the
        // change from hidden to shown.
        if (window == null || window.m_bVisible == isShown)
            return;
        if (isShown)
            window.SetPos((WindowSetUp.Screen.Width - window.GetWidth()) / 2, top);
        window.SetVisible(isShown);
    }

    private static void TakeMonumentOwners(Packet pkt)
    {
        // No more than 7 owners are read, whatever count the server gives, as the array has no
        // room for more.
        var count = Math.Min((int)pkt.read_byte(), Monuments);
        if (count == 0)
            return;
        for (var i = 0; i < count && pkt.BytesLeft > 0; i++)
            Main.m_Monuments25[i] = pkt.read_byte();
        // The whole array is counted, not just the entries of this packet. With owners for 3
        // monuments, the other 4 count as they were last known.
        var dorvask = Main.m_Monuments25.Count(owner => owner == GameDef.NATION_DORVASK);
        var vantiel = Main.m_Monuments25.Count(owner => owner == GameDef.NATION_VANTIEL);
        COffline2622Window.Text(Main.m_pUIBattleScore25, "str_nation", Invariant($"Dorvask {dorvask} / Vantiel {vantiel}"));
    }

    /// <summary>
    /// The texts belong to windows of the old character's session; clearing them makes Tick search
    /// anew.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void Forget()
    {
        s_battleTime = null;
        s_eventTime = null;
    }
}
