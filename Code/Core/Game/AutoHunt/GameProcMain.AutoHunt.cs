using static Velquor.Core.COffline2622Genie;

namespace Velquor.Core;

// The server's side of the auto-hunt: it grants the time, in hours, and says whether the hunt may run.
public partial class CGameProcMain
{
    private const byte HuntFamily = 1;
    private const byte HuntSpirit = 1, HuntStart = 4, HuntStop = 5, HuntTime = 6, HuntOfCharacter = 7;
    private const int MinutesInHour = 60;

    /// <summary>The server's last word; the loop has a state of its own.</summary>
    public bool m_bGenieOn25;

    public int m_iGenieTarget25 = -1;

    /// <summary>-1 until the server has told.</summary>
    public int m_iGenieHours25 = -1;

    // The next time that the server tells is announced as a gain.
    private bool m_bGenieSpiritSent25;

    public static void OfflineGenieState(int id, bool on)
    {
        if (on)
            s_OfflineGenieOn.Add(id);
        else
            s_OfflineGenieOn.Remove(id);
    }

    public void InitGenie25()
    {
        HostStart = () => MsgSend_Genie25(HuntStart);
        HostStop = () => MsgSend_Genie25(HuntStop);
        HostUseSpirit = () => MobilCinRuhuKullan25(Array.Find(SPIRIT_OF_GENIE_ALL, item => OfflineCountInBag25(item) > 0));
        HostHammer = _ => MsgSend_GenieHammer25();
        COffline2622Genie.Create(this, WindowSetUp.Screen.Width, WindowSetUp.Screen.Height);
        ServerState(false, MinutesOfOwnRecord());
        TaskbarButtons.Register(OpenHuntWindow, "btn_genie");
        PanelKeys.Otherwise(OpenHuntWindow, "genie_settings");
        PanelKeys.Register(() => MsgSend_Genie25(m_bGenieOn25 ? HuntStop : HuntStart), "genie");

        static void OpenHuntWindow() => s_pInstance?.BarClick("btn_genie_open");
    }

    public void MsgSend_Genie25(byte sub) => Send(Request(WIZ_GENIE25).U8(HuntFamily).U8(sub));

    /// <summary>Asks to have all that is worn repaired with a hammer from the bag.</summary>
    public void MsgSend_GenieHammer25()
    {
        const byte WithHammer = 3, AllSlots = 255;
        Send(Request(Packets.WIZ_ITEM_REPAIR).U8(WithHammer).U8(AllSlots).U32(0).U32(0));
    }

    /// <summary>Turns a spirit into time; false for any other item.</summary>
    public bool UseGenieSpirit25(uint item)
    {
        if (!SPIRIT_OF_GENIE_ALL.Contains(item))
            return false;
        Send(Request(WIZ_GENIE25).U8(HuntFamily).U8(HuntSpirit).U32(item));
        return true;
    }

    /// <summary>"Use the genie's spirit", and tell the player what it brought.</summary>
    public bool MobilCinRuhuKullan25(uint item) => UseGenieSpirit25(item) && (m_bGenieSpiritSent25 = true);

    [GameMessage(Packets.WIZ_GENIE)]
    public void MsgRecv_Genie25(Packet pkt)
    {
        if (pkt.read_byte() != HuntFamily)
            return;
        switch (pkt.read_byte())
        {
            case HuntSpirit:
                TakeSpiritHours(pkt.read_ushort());
                break;
            case HuntStart:
                pkt.read_ushort();
                TakeHuntState(true, pkt.read_ushort());
                break;
            case HuntStop:
                TakeHuntEnd(isRefusal: pkt.read_ushort() == 0, pkt.read_ushort());
                break;
            case HuntTime:
                TakeHuntState(m_bGenieOn25, pkt.read_ushort());
                break;
            case HuntOfCharacter:
                TakeHuntOf(pkt.read_int(), pkt.read_byte() != 0);
                break;
        }
        UpdateGenieSub25();
    }

    /// <summary>"The time has come", with the player's record.</summary>
    public void GenieSureGeldi25(int hours) => TakeHuntState(m_bGenieOn25, m_iGenieHours25 < 0 ? Math.Max(0, hours) : m_iGenieHours25);

    /// <summary>The "minutes" that are left, -1 when they are not known.</summary>
    public int GenieDakika25() => m_iGenieHours25 >= 0 ? m_iGenieHours25 * MinutesInHour : MinutesOfOwnRecord();

    /// <summary>"In a trade": the hunt pauses.</summary>
    public bool GenieTakasta82() => IsTradingWithPlayer;

    /// <summary>The "obstacle" to a start, null for none.</summary>
    public string? GenieEngel82() => SetsUpStall ? StallObstacle : HuntEnd;

    /// <summary>What ends the hunt, null for nothing.</summary>
    internal string? HuntEnd =>
        m_bOfflineMerchant || m_bBuyMerchant25 ? StallObstacle
        : m_byMiningMode25 != 0 ? Q7Lang.L("Ridod cannot be used while mining or fishing.", "Maden kazarken / balık tutarken Ridod kullanılamaz.")
        : null;

    /// <summary>The player looks at the window in which a stall is set up. He may close it again, so the hunt only waits.</summary>
    internal bool SetsUpStall => m_pUIOfflineMerchant is { m_bVisible: true };

    private static string StallObstacle => Q7Lang.L("Ridod cannot be used while your stall is open.", "Pazar açıkken Ridod kullanılamaz.");

    [EachFrame(440)]
    private static void TickGenie25() => s_pInstance?.TickSliders();

    private static void UpdateGenieSub25() => s_pInstance?.RefreshBar();

    private static int MinutesOfOwnRecord() => s_pPlayer?.m_InfoExt.iGenieTime is >= 1 and { } hours ? hours * MinutesInHour : -1;

    private void TakeHuntState(bool isOn, int hours)
    {
        (m_bGenieOn25, m_iGenieHours25) = (isOn, hours);
        ServerState(isOn, hours * MinutesInHour);
    }

    private void TakeHuntEnd(bool isRefusal, int hours)
    {
        if (!isRefusal)
        {
            TakeHuntState(false, hours);
            return;
        }
        (m_bGenieOn25, m_iGenieHours25) = (false, hours);
        Rejected25(hours * MinutesInHour);
    }

    private void TakeSpiritHours(int hours)
    {
        const int HoursInDay = 24;
        if (m_bGenieSpiritSent25 && hours > m_iGenieHours25)
        {
            var days = Math.Max(1, (hours - m_iGenieHours25 + HoursInDay / 2) / HoursInDay);
            MsgOutput(Q7Lang.L($"Spirit of Ridod: +{days} {(days == 1 ? "day" : "days")}.", $"Spirit of Ridod: +{days} gün."), LineColor.Yellow);
        }
        m_bGenieSpiritSent25 = false;
        TakeHuntState(m_bGenieOn25, hours);
    }

    private void TakeHuntOf(int id, bool isOn)
    {
        OfflineGenieState(id, isOn);
        if (id != s_pPlayer?.IDNumber())
            return;
        m_bGenieOn25 = isOn;
        ServerState(isOn, GenieDakika25());
    }
}
