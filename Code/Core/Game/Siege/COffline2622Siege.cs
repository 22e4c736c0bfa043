using static System.FormattableString;
using static Velquor.Core.COffline2622Window;

namespace Velquor.Core;

/// <summary>The siege of the castle as this client knows it: who holds it, how long it still goes on, and who is an enemy there.</summary>
public static class COffline2622Siege
{
    public const int ZONE_MIRVANE = 300;

    /// <summary>States. Those between the two also count as a siege, which this character only watches.</summary>
    public const byte STATE_WAR = 1, STATE_FINISHED = 4;

    public const int SIDE_X = 246, SIDE_Y = 104;

    private const uint TEXT_SIEGE_TIME = 30100, TEXT_OCCUPY_TIME = 30101, TEXT_OWNER = 30102;
    private const int MoveBar = 20, GapToList = 2, BelowBanner = 12, SecondsOfAMinute = 60;
    private const float SmallestMobileText = 0.55f;

    public static byte State;

    /// <summary>The clan that holds the castle, 0 for none.</summary>
    public static int OwnerClanID;

    public static int OwnerVersion;

    public static string OwnerName = "";

    public static COffline2622SiegeWarfare? s_pWindow;
    public static COffline2622SiegeSituation? s_pSituation;

    /// <summary>The real time at which the siege ends.</summary>
    public static float s_fSiegeEnd;

    /// <summary>The real time at which its owner took the castle, null for none. It lies below 0 when that was before this run.</summary>
    public static float? s_fOccupyStart;

    /// <summary>The real time of the next look at the clock.</summary>
    public static float s_fNextText;

    public static bool s_bLoadFailed25;

    public static bool InMirvane => PlayerZone() == ZONE_MIRVANE;

    public static bool Active => InMirvane && State is >= STATE_WAR and < STATE_FINISHED;

    /// <summary>Whether the windows can be shown. After a failure it does not try again.</summary>
    public static bool Loaded25
    {
        get
        {
            if (!s_bLoadFailed25 && !MakeWindows())
                s_bLoadFailed25 = true;
            return !s_bLoadFailed25;
        }
    }

    private static float Now => (float)Utilities.RealTime();

    /// <summary>Somebody holds the castle. The siege counts as over until its next timer.</summary>
    public static void OnFlag25(int iOwnerClan, int iVersion)
    {
        State = 0;
        OwnerClanID = Math.Max(0, iOwnerClan);
        OwnerVersion = Math.Max(0, iVersion);
        OwnerName = CGameProcedure.s_pProcMain?.ClanName25(OwnerClanID) ?? "";
        s_fOccupyStart = null;
        Refresh();
    }

    /// <summary>The siege goes on for so many seconds.</summary>
    public static void OnTimer25(int iSeconds)
    {
        State = iSeconds < 1 ? STATE_FINISHED : STATE_WAR;
        s_fOccupyStart = null;
        s_fSiegeEnd = Now + Math.Max(0, iSeconds);
        Refresh();
    }

    /// <summary>Reads the whole state at once. What the packet lacks is 0.</summary>
    public static void RecvFlag(Packet pkt)
    {
        State = pkt.read_byte();
        OwnerClanID = pkt.read_ushort();
        OwnerVersion = pkt.read_ushort();
        pkt.read_ushort();
        var (held, left) = (pkt.read_uint(), pkt.read_ushort());
        int length = pkt.read_byte();
        OwnerName = length <= pkt.BytesLeft ? pkt.readString(length).TrimEnd(' ', '\0') : "";
        s_fSiegeEnd = Now + left;
        s_fOccupyStart = State == STATE_WAR ? Now - held : null;
        Refresh();
    }

    public static void Refresh()
    {
        s_fNextText = 0;
        if (!Active)
        {
            s_pWindow?.SetVisible(false);
            s_pSituation?.SetVisible(false);
            return;
        }
        if (!MakeWindows())
            return;
        s_pWindow!.Show("img_starting", State == STATE_WAR);
        s_pWindow.Show("img_bystand", State != STATE_WAR);
        if (!s_pWindow.m_bVisible)
            s_pSituation!.SetVisible(true);
        UpdateTexts();
    }

    public static void UpdateTexts()
    {
        if (s_pWindow is not { } window)
            return;
        var left = Math.Max(0, (int)(s_fSiegeEnd - Now));
        var held = (int?)(Now - s_fOccupyStart);
        if (OwnerClanID > 0 && OwnerName is "" or ['#', ..])
            OwnerName = CGameProcedure.s_pProcMain?.ClanName25(OwnerClanID) ?? OwnerName;
        if (UiSets.Current == UiSet.Mobil)
        {
            WriteMobile(window, left, held);
            return;
        }
        window.Text("str_info_1", OfflineUI.Text(TEXT_SIEGE_TIME, left / SecondsOfAMinute, left % SecondsOfAMinute));
        window.Text("str_info_2", held is { } time ? OfflineUI.Text(TEXT_OCCUPY_TIME, time / SecondsOfAMinute, time % SecondsOfAMinute) : "");
        window.Text("str_info_3", OfflineUI.Text(TEXT_OWNER, OwnerName));
        OfflineUI.FitLabels(window);
    }

    [EachFrame(220)]
    public static void Tick()
    {
        if (s_pWindow == null && s_pSituation == null)
            return;
        var showsAny = s_pWindow is { m_bVisible: true } || s_pSituation is { m_bVisible: true };
        if (!Active)
        {
            if (showsAny)
                Refresh();
            return;
        }
        if (!showsAny)
            s_pSituation?.SetVisible(true);
        if (Now < s_fNextText)
            return;
        s_fNextText = Now + 1;
        UpdateTexts();
    }

    public static void OpenWindow()
    {
        if (s_pWindow is not { } window)
            return;
        s_pSituation?.SetVisible(false);
        UpdateTexts();
        window.Open();
        CGameProcedure.s_pProcMain?.Rank25_SiegeRankOpen();
    }

    public static void CloseWindow()
    {
        s_pWindow?.Hide();
        if (Active)
            s_pSituation?.SetVisible(true);
    }

    /// <summary>Whether two players are enemies by the siege; null where it has no say.</summary>
    public static bool? PlayersHostile(CPlayerBase? me, CPlayerBase? rhs)
    {
        if (me == null || rhs == null || !InMirvane || me.m_ePlayerType == GameDef.PLAYER_NPC || rhs.m_ePlayerType == GameDef.PLAYER_NPC)
            return null;
        var (own, other) = (me.m_InfoBase.iKnightsID, rhs.m_InfoBase.iKnightsID);
        return State == STATE_WAR && own > 0 && other > 0 && own != other && !(Alliance(me) > 0 && Alliance(me) == Alliance(rhs));
    }

    public static int Alliance(CPlayerBase p) => p.m_InfoBase.iAllianceID > 0 ? p.m_InfoBase.iAllianceID : p.m_iOfflineAllianceID;

    private static bool MakeWindows()
    {
        s_pWindow = Placed(s_pWindow, @"ui\co_siegewarfare.uif", MoveBar);
        s_pSituation = Placed(s_pSituation, @"ui\co_siegewarfare_situation_open.uif", 0);
        return s_pWindow != null && s_pSituation != null;
    }

    private static T? Placed<T>(T? window, string file, int moveBar) where T : COffline2622Window, new()
    {
        if (window is { m_pParent: not null })
            return window;
        var made = new T();
        if (!made.Create(file, moveBar))
            return null;
        var besideMap = (CGameProcedure.s_pProcMain?.m_pUIStateBarAndMiniMap?.NpcListRight ?? 0) + GapToList;
        made.At(Math.Max(SIDE_X, besideMap), SIDE_Y + BelowBanner).Movable();
        return made;
    }

    private static void WriteMobile(COffline2622SiegeWarfare window, int left, int? held)
    {
        window.Text("str_info_1", Clock(Q7Lang.L("Siege: ", "Kuşatma: "), left));
        window.Text("str_info_2", held is { } time ? Clock(Q7Lang.L("Occupied: ", "İşgal: "), time) : "");
        window.Text("str_info_3", Q7Lang.L("Owner: ", "Sahip: ") + (OwnerName.Length > 0 ? OwnerName : "-"));
        foreach (var id in (string[])["str_info_1", "str_info_2", "str_info_3"])
            CMobilVeri25.YerliSigdir(window.Find(id), SmallestMobileText);

        static string Clock(string caption, int seconds) => Invariant($"{caption}{seconds / SecondsOfAMinute}:{seconds % SecondsOfAMinute:00}");
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        s_pWindow?.Dispose();
        s_pSituation?.Dispose();
        s_pWindow = null;
        s_pSituation = null;
        s_bLoadFailed25 = false;
        State = 0;
        OwnerClanID = 0;
        OwnerVersion = 0;
        OwnerName = "";
        s_fSiegeEnd = 0;
        s_fOccupyStart = null;
        s_fNextText = 0;
    }
}
