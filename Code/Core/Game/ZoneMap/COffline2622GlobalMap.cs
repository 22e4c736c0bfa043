/*
 * Shows the zone's picture in a window and keeps the player's mark on it. The static Open makes or
 * reuses s_pInstance, has Refresh set name and picture, then opens the window, which lists the
 * places and asks the server for NPCs it has not told. From then on Tick follows the player: a new
 * zone brings a full refresh, otherwise the player's mark is brought up to date. UpdateMark sets
 * m_fSize, by which places are turned into points of the map, so it has to run before ShowMarks.
 */
namespace Velquor.Core;

/// <summary>The map of the whole zone, with a mark where the player's character stands.</summary>
public sealed partial class COffline2622GlobalMap : COffline2622Window
{
    public const string Layout = @"ui\re_map1024.uif";

    private const int MAP_SIDE = 704, MAP_X = 164, MAP_Y = 48;
    private const int MoveBar = 36, MarkWidth = 40, MarkHeight = 41;
    private const string MarkTexture = @"ui\re_map.dxt";

    private static readonly __FLOAT_RECT s_dorvaskMark = new(0.302734375f, 0.453125f, 0.375f, 0.5234375f);
    private static readonly __FLOAT_RECT s_otherMark = new(0.234375f, 0.455078125f, 0.298828125f, 0.525390625f);

    private bool m_bMarkDorvask;
    /// <summary>
    /// Holds -1 until a zone has been shown, so that the first Refresh chooses a picture.
    /// </summary>
    private int m_iZone = -1;

    // The zone's side in metres; 0 without a world.
    private float m_fSize;

    public static COffline2622GlobalMap? s_pInstance;

    public CQ7UIImage? m_pMap, m_pMark;

    /// <summary>Shows the map; with <paramref name="bToggle"/> one that shows is closed.</summary>
    public static void Open(bool bToggle)
    {
        if ((s_pInstance = Made(s_pInstance, Layout, MoveBar)) is not { } map || map.ClosedAsToggle(bToggle))
            return;
        map.Refresh();
        map.Open();
    }

    /// <summary>Names the zone and its places on an open map in the new language.</summary>
    public override void RenewTableTexts()
    {
        // A hidden map needs nothing, as opening it runs both steps anyway.
        if (!m_bVisible)
            return;
        Refresh();
        ListPlaces();
    }

    /// <summary>The part of the marks' texture that shows a nation's.</summary>
    public static __FLOAT_RECT MarkUV(bool isDorvask) => isDorvask ? s_dorvaskMark : s_otherMark;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        HideUnused();
        var (left, top) = (m_rcRegion.left + MAP_X, m_rcRegion.top + MAP_Y);
        m_pMap = Image(this, null, new _RECT(left, top, left + MAP_SIDE, top + MAP_SIDE), 0, 0, 1, 1).Hidden();
        MakeMarks(left, top);
        m_bMarkDorvask = PlayerIsDorvask();
        var uv = MarkUV(m_bMarkDorvask);
        m_pMark = Image(this, MarkTexture, new _RECT(0, 0, MarkWidth, MarkHeight), uv.left, uv.top, uv.right, uv.bottom).At(left, top).Hidden();
        m_pMark.m_szID = "offline_mark";
        Show("Group_Mark", true);
        return true;
    }

    public override void Open()
    {
        base.Open();
        KeyTexts.Follow(Str("text_keys"));
        // Set before ListPlaces asks the server, so that the answer finds the window to refresh.
        s_pMobilAcik25 = this;
        ListPlaces();
        MobilHaritaAlani25();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        if (PlayerZone() != m_iZone)
        {
            Refresh();
            ListPlaces();
        }
        else
        {
            UpdateMark();
        }
        // The square is settled before ShowMarks, which places the marks by the map's region.
        MobilHaritaAlani25();
        ShowMarks();
    }

    public override bool OnButton(string id, CQ7UIBase sender) =>
        id.Equals("btn_close_edit", StringComparison.OrdinalIgnoreCase) || MobilButton25(id, "") || base.OnButton(id, sender);

    /// <summary>Shows the present zone.</summary>
    public void Refresh()
    {
        var zone = PlayerZone();
        var row = CGameBase.s_pTbl_Zones.Find((uint)zone);
        // The first name that is not empty wins: ZoneName25, the table's szName, then the bare
        // number, as in "Zone 210".
        ShowName(CUIStateBar.ZoneName25(zone) is { Length: > 0 } name ? name : row?.szName is { Length: > 0 } raw ? raw : $"Zone {zone}");
        if (m_bMarkDorvask != PlayerIsDorvask())
        {
            m_bMarkDorvask = !m_bMarkDorvask;
            var uv = MarkUV(m_bMarkDorvask);
            m_pMark?.SetUVRect(uv.left, uv.top, uv.right, uv.bottom);
        }
        // Ids and places of the old zone mean nothing in the new one, so the selection goes with
        // the picture. A zone without a picture hides the map, and the marks with it.
        if (zone != m_iZone && m_pMap != null)
        {
            m_iZone = zone;
            m_iMobilSecili25 = Nobody;
            var picture = row?.szMiniMapFN ?? "";
            if (picture.Length > 0)
                m_pMap.SetTex(picture);
            m_pMap.SetVisible(picture.Length > 0);
        }
        UpdateMark();
    }

    private void ListPlaces()
    {
        // The list below is made from what is known now; ReadNpcs has it filled again when the
        // answer comes.
        AskForNpcs();
        MobilListe25();
        MobilBaslik25();
    }

    private void ShowName(string name)
    {
        if (Find("Group_uiform") is not { } form)
            return;
        foreach (var child in form.m_Children)
        {
            if (child is CQ7UIString text && text.HasId("string_select"))
                text.SetString(name);
        }
    }

    /// <summary>
    /// The mark needs a visible map, a loaded world and a player. OnMap divides by m_fSize, so a
    /// size of 0 must not reach it.
    /// </summary>
    private void UpdateMark()
    {
        // Asked each time: the zone's number changes before its world is loaded.
        m_fSize = Math.Max(0, CGameBase.ACT_WORLD?.GetWidthByMeterWithTerrain() ?? 0);
        if (m_pMark == null)
            return;
        if (m_pMap is not { m_bVisible: true } || m_fSize <= 0 || CGameBase.s_pPlayer?.Position() is not { } place)
        {
            m_pMark.SetVisible(false);
            return;
        }
        // With a zone of 2000 m and a map 704 wide and high, x = 500 lies 176 from the left. z
        // counts from the lower edge, so z = 500 lies 528 from the top. Half the mark's size is
        // then taken off.
        var (left, top) = OnMap(place, m_pMark.GetWidth(), m_pMark.GetHeight());
        m_pMark.SetPos(left, top);
        m_pMark.SetVisible(true);
    }

    // A layout may have tools that this window does not serve.
    private void HideUnused()
    {
        ShowAll(false, "Group_list", "Group_MsgBox", "Group_Note", "Group_NoteEdit", "Group_find_list", "Group_luna_D", "Group_global",
            "Group_select", "Group_NPCMark");
        if (Find("Group_uiform") is not { } form)
            return;
        string[] unused = ["btn_quest_check", "btn_find_check", "btn_togglefindlist", "btn_togglelist", "string_find_select"];
        foreach (var child in form.m_Children)
        {
            if (child is CQ7UIString { m_szID: "" } || unused.Any(child.HasId))
                child.SetVisible(false);
        }
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => TaskbarButtons.Register(static () => Open(true), "btn_globalmap");

    [Reset(Lifetime.Character)]
    private static void ResetMapStatics()
    {
        WindowSetUp.Drop(ref s_pInstance);
        // Forgotten together with the window, so that a late answer does not refresh a dropped
        // one.
        s_pMobilAcik25 = null;
        s_BolgeNpc25.Clear();
        // The empty list and -1 make HasServerList false, so the next map that opens asks anew.
        s_iBolgeNpcZone25 = -1;
    }
}
