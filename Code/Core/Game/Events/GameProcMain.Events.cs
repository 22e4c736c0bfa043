using static Velquor.Core.COffline2622Torvek;

namespace Velquor.Core;

// What the rest of the game knows of the events. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public const int EVENT_BDW25 = 4, EVENT_CHAOS25 = 24, EVENT_SABRUNT25 = 100;
    public const int ZONE_TORVEK25 = 95; // as the server counts
    public const uint TORVEK_CERTIFICATE25 = CERTIFICATE_OF_TORVEK;
    public const int ZONE_CALVERE25 = 64; // as the server counts

    public CUITempleEnter25? m_pUIBdwEnter25, m_pUIChaosEnter25;

    /// <summary>The temple event that the server announced last and that has not ended; 0 for none.</summary>
    public int m_iTempleEvent25;

    /// <summary>The last answer to a request to join, 1 for yes, and its event.</summary>
    public int m_iTempleJoin25 = TempleEvents.NeverJoined, m_iTempleJoinEv80 = -1;

    public CUITimer25? m_pUITimer25;
    public CUIBorderScore25? m_pUIBorderScore25;
    public CUITorvekRank25? m_pUITorvekRank25;
    public CUITorvekChapter25? m_pUITorvekChapter25;

    /// <summary>The last answer to a request to enter.</summary>
    public int m_iTorvekLastEnter25 = -100;

    public int m_iTorvekStage25, m_iTorvekSub25;
    public CUIVoteBoard25? m_pUIVoteBoard25;
    public CUIClanSub25? m_pUIScore25;
    public int m_iTourRed25 = -1, m_iTourBlue25 = -1;
    public float m_fTourEnd25;
    public CUIFullMoon25? m_pUIFullMoon25;
    public CQ7UIBase? m_pUILunaScore25, m_pUIBattleScore25;

    /// <summary>The nation that owns each monument; 0 for none.</summary>
    public readonly byte[] m_Monuments25 = new byte[MoonWar.Monuments];

    public int m_iLunaDorvask25 = MoonWar.NotReceived, m_iLunaVant25 = MoonWar.NotReceived;

    /// <summary>Asked before a small screen's button talks to an NPC; true would mean that an event has handled it, and none does.</summary>
    public static bool NpcClick25(int npc) => false;

    /// <summary>The one window that serves all three events.</summary>
    public CUITempleEnter25? TempleWnd25(int id) => m_pUIBdwEnter25 ?? m_pUIChaosEnter25;

    public static bool InTempleZone25(int zone) => zone is (>= 840 and <= 850) or 870 or 890 or 450 or 950;

    /// <summary>Joins the announced event (8) or withdraws from it (9).</summary>
    public void MsgSend_TempleEvent25(byte sub) => Send(Request(Packets.WIZ_EVENT).U8(sub));

    public static string TempleName25(int id) => TempleEvents.NameOf(id);

    public void StartTimer25(int seconds) => m_pUITimer25?.Start(seconds, EventTimers.TimeLeftNote);

    public void MsgRecv_EventTimer25(Packet pkt) => EventTimers.TakeInMenu(pkt);

    public void MsgSend_TorvekEnter25(byte chapter, uint item) => Send(Request(Packets.WIZ_EVENT).U8(SUB_ENTER).U32(item).U8(chapter));

    public void OpenTorvek25() => TorvekTower.Open();

    /// <summary>By the server's number of a zone, or by the client's, which is ten times that.</summary>
    public static bool IsTournamentZone25(int zone) => (zone < 100 ? zone : ZoneNumber.ToServer(zone)) is 77 or 78 or (>= 96 and <= 99);

    public void MsgSend_DungeonDefenceSign25() => Send(Request(Packets.WIZ_EVENT).U8(FullMoonRift.SignUp));

    /// <summary>Whether the player's character leads a party of at least two.</summary>
    public bool IsPartyLeader25() => m_pUIPartyOrForce.MemberCount() > 1 && m_pUIPartyOrForce.MobilLider82(s_pPlayer?.IDNumber() ?? -1);

    public static bool InCalvere25 => ZoneNumber.ToServer(s_pPlayer?.m_InfoExt.iZoneCur ?? 0) == ZONE_CALVERE25;

    public void SendMonsterStone25(uint item) => Send(Request(Packets.WIZ_EVENT).U8(ServerEvents.MonsterStone).U32(item));

    public bool UseMonsterStone25(uint item) => MonsterStoneLink.Use(item);

    private void InitEvents25(__TABLE_UI_RESRC row) => ServerEvents.Load(row);

    private void InitTorvek25(__TABLE_UI_RESRC row) => TorvekTower.Load(row);

    private void InitBoard25(__TABLE_UI_RESRC row) => EventBoards.Load(row);

    private void InitLunar25(__TABLE_UI_RESRC row) => MoonWar.Load(row);
}
