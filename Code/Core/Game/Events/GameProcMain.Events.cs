namespace Velquor.Core;

// The server's events: what it tells of them goes to the tower, the rift, the border war or the temples.
public partial class CGameProcMain
{
    private const byte BorderScores = 3, MonsterStone = 6, Announced = 7, Joined = 8, Withdrawn = 9, Ended = 10, Entrants = 16;

    public void MsgRecv_Event25(Packet pkt)
    {
        var subCode = pkt.read_byte();
        if (MsgRecv_Torvek25(subCode, pkt) || MsgRecv_DungeonDefence25(subCode, pkt) || MsgRecv_EventBdw25(subCode, pkt))
            return;
        switch (subCode)
        {
            case BorderScores: ShowBorderScores(pkt); break;
            case MonsterStone: TellStoneRefusal(pkt); break;
            case Announced: AnnounceTemple(pkt); break;
            case Joined: TakeTempleAnswer(pkt); break;
            case Withdrawn: TakeTempleWithdrawal(pkt); break;
            case Ended: EndTemple(pkt); break;
            case Entrants: CountEntrants(pkt); break;
            case CUIScheduler25.SUB_SCHEDULE: CUIScheduler25.Fill(pkt); break;
            case CUIScheduler25.SUB_WEEK: CUIScheduler25.FillWeek(pkt); break;
        }
    }

    /// <summary>Asked before a small screen's button talks to an NPC; true would mean that an event has handled it, and none does.</summary>
    public static bool NpcClick25(int npc) => false;

    private void InitEvents25(__TABLE_UI_RESRC row)
    {
        if (!string.IsNullOrEmpty(row.szUiCoTime))
            m_pUITimer25 = new CUITimer25().From(row.szUiCoTime).AlsoStyled(HudStyle).Hidden();
        m_pUIBdwEnter25 = MakeEventWindow<CUITempleEnter25>(row.szUiReWarBorderdefenceEnter);
        m_pUIChaosEnter25 = MakeEventWindow<CUITempleEnter25>(row.szUiReWarChaosEnter);
        m_pUIBorderScore25 = MakeEventWindow<CUIBorderScore25>(row.szUiReBorderDFF);
    }

    // They lead into an event from where the character was.
    private void HideEventDialogs()
    {
        COffline2622TorvekRank.Hide();
        COffline2622NestIndun.s_pInstance?.SetVisible(false);
        m_pUITorvekRank25?.SetVisible(false);
        m_pUIFullMoon25?.SetVisible(false);
    }

    // It stays open when the character walks, and can be dragged wherever it has no control.
    private static T MakeEventWindow<T>(string? layout) where T : CQ7UIBase, new()
    {
        var window = new T();
        if (window.FromOptional(layout) is null)
            return window;
        window.Hidden().Styled(window.m_dwStyle & ~Q7UIDef.UISTYLE_USER_MOVE_HIDE | Q7UIDef.UISTYLE_HIDE_UNABLE);
        window.m_rcMovable = window.m_rcRegion;
        return window;
    }
}
