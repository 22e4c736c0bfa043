using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The server's events: what it tells of them goes to the tower, the rift, the border war or the temples.</summary>
internal static class ServerEvents
{
    public const byte MonsterStone = 6;

    private const byte BorderScores = 3, Announced = 7, Joined = 8, Withdrawn = 9, Ended = 10, Entrants = 16;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_EVENT)]
    public static void Take(Packet pkt)
    {
        var subCode = pkt.read_byte();
        if (TorvekTower.Take(subCode, pkt) || FullMoonRift.Take(subCode, pkt) || BorderWar.Take(subCode, pkt))
            return;
        switch (subCode)
        {
            case BorderScores: BorderWar.ShowScores(pkt); break;
            case MonsterStone: MonsterStoneLink.TellRefusal(pkt); break;
            case Announced: TempleEvents.Announce(pkt); break;
            case Joined: TempleEvents.TakeAnswer(pkt); break;
            case Withdrawn: TempleEvents.TakeWithdrawal(pkt); break;
            case Ended: TempleEvents.End(pkt); break;
            case Entrants: TempleEvents.CountEntrants(pkt); break;
            case CUIScheduler25.SUB_SCHEDULE: CUIScheduler25.Fill(pkt); break;
            case CUIScheduler25.SUB_WEEK: CUIScheduler25.FillWeek(pkt); break;
        }
    }

    public static void Load(__TABLE_UI_RESRC row)
    {
        if (!string.IsNullOrEmpty(row.szUiCoTime))
            Main.m_pUITimer25 = new CUITimer25().From(row.szUiCoTime).AlsoStyled(HudStyle).Hidden();
        Main.m_pUIBdwEnter25 = MakeWindow<CUITempleEnter25>(row.szUiReWarBorderdefenceEnter);
        Main.m_pUIChaosEnter25 = MakeWindow<CUITempleEnter25>(row.szUiReWarChaosEnter);
        Main.m_pUIBorderScore25 = MakeWindow<CUIBorderScore25>(row.szUiReBorderDFF);
    }

    // They lead into an event from where the character was, or out of the one that it was in.
    public static void HideDialogs()
    {
        CGameProcedure.s_pMsgBoxMgr?.CloseAllOf(EventExit.BEHAVIOR_LEAVE_EVENT);
        CGameProcedure.s_pMsgBoxMgr?.CloseAllOf(COffline2622TorvekRank.BEHAVIOR_OFFLINE_TORVEK_CERTIFICATE);
        CGameProcedure.s_pMsgBoxMgr?.CloseAllOf(COffline2622TorvekRank.BEHAVIOR_OFFLINE_TORVEK_TOWN);
        COffline2622TorvekRank.Hide();
        COffline2622NestIndun.s_pInstance?.SetVisible(false);
        Main.m_pUITorvekRank25?.SetVisible(false);
        Main.m_pUIFullMoon25?.SetVisible(false);
    }

    // It stays open when the character walks, and can be dragged wherever it has no control.
    private static T MakeWindow<T>(string? layout) where T : CQ7UIBase, new()
    {
        var window = new T();
        if (window.FromOptional(layout) is null)
            return window;
        window.Hidden().Styled(window.m_dwStyle & ~Q7UIDef.UISTYLE_USER_MOVE_HIDE | Q7UIDef.UISTYLE_HIDE_UNABLE);
        window.m_rcMovable = window.m_rcRegion;
        return window;
    }
}
