/*
 * Runs the list of places beside the map and the walk to the chosen one. MobilButton25 turns
 * presses into a change of list, a selection or a walk. MobilListe25 rebuilds rows and marks from
 * Destinations(), and Select keeps the chosen id, place and kind for GoToSelected. One row number
 * serves m_MobilSatir25, m_MobilIds25 and m_MobilPos25 alike, so they are filled together. A
 * layout without row 0 gets its marks but no list.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The design for small screens, with a list of places to walk to. Satir: row; secili: selected; goster: show; yaratik: creature.
public sealed partial class COffline2622GlobalMap
{
    private const int MOBIL_SATIR25 = 14;
    private const string RowId = "satir_", RowAction = "mapsel:";
    private const uint SelectedRowColor = 0xFFFFD65A, RowColor = 0xFFF1E7D0;

    private readonly CQ7UIBase?[] m_MobilSatir25 = new CQ7UIBase?[MOBIL_SATIR25];
    private readonly int[] m_MobilIds25 = [.. Enumerable.Repeat(Nobody, MOBIL_SATIR25)];
    private readonly __Vector3[] m_MobilPos25 = new __Vector3[MOBIL_SATIR25];
    /// <summary>
    /// The list starts with NPCs, and the two buttons keep exactly one of the kinds switched on.
    /// </summary>
    private bool m_bMobilNpc25 = true, m_bMobilMob25, m_bMobilSatirKuruldu25;
    private int m_iMobilSecili25 = Nobody;
    private __Vector3 m_vMobilSecili25;
    private bool _isMonsterSelected;

    private bool HasRows => Find(RowId + "0") != null;

    private bool ListsTrades => m_bMobilNpc25 && !m_bMobilMob25;

    /// <summary>In English: "the row's text".</summary>
    public static CQ7UIString? SatirYazi25(CQ7UIBase? row) => row?.m_Children.OfType<CQ7UIString>().FirstOrDefault();

    /// <summary>In English: "the row's picture".</summary>
    public static CQ7UIImage? SatirResim25(CQ7UIBase? row) => row?.m_Children.OfType<CQ7UIImage>().FirstOrDefault();

    public override bool MobilButton25(string? id, string? act)
    {
        switch (id)
        {
            case "btn_npc_goster" or "btn_yaratik_goster":
                m_bMobilNpc25 = id == "btn_npc_goster";
                m_bMobilMob25 = !m_bMobilNpc25;
                MobilListe25();
                return true;
            case "btn_hedefe_git":
                GoToSelected();
                return true;
            default:
                // The id comes before the action: "satir_3" or "mapsel:3" gives row 3, while 14
                // and above are reported as not handled.
                if ((NumberAfter(id, RowId) ?? NumberAfter(act, RowAction)) is not ( >= 0 and < MOBIL_SATIR25 and var row))
                    return false;
                Select(row);
                return true;
        }
    }

    private static int? NumberAfter(string? text, string prefix)
    {
        if (text?.StartsWith(prefix, StringComparison.Ordinal) != true)
            return null;
        // A prefix without a readable number after it counts as row 0.
        return int.TryParse(text.AsSpan(prefix.Length), CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    private void Select(int row)
    {
        // Taken before MobilListe25, which sorts anew and may put somebody else in this row.
        var (id, text) = (m_MobilIds25[row], SatirYazi25(m_MobilSatir25[row])?.m_szString);
        (m_iMobilSecili25, m_vMobilSecili25, _isMonsterSelected) = (id, m_MobilPos25[row], row < _places.Count && _places[row].IsMonster);
        MobilListe25();
        m_iMobilSecili25 = id; // a creature that has fallen or gone since the list was made is still looked for where it was
        CUIStateBar.Offline2622MarkedNpc = id;
        if (id >= 0)
            CGameProcedure.s_pProcMain?.MsgOutput(Q7Lang.L("Target: ", "Hedef: ") + text, LineColor.White);
        else
            TaskbarButtons.Refuse(Q7Lang.L("No NPC of this kind in this zone.", "Bu bölgede bu türden NPC yok."));
    }

    private void GoToSelected()
    {
        if (m_iMobilSecili25 < 0)
        {
            TaskbarButtons.Refuse(Q7Lang.L("Select a target in the list first.", "Önce listeden bir hedef seç."));
            return;
        }
        // An NPC may have moved since it was listed, so its present position is preferred; the
        // stored one serves when it is not found.
        var place = CGameBase.s_pOPMgr?.NPCGetByID(m_iMobilSecili25, false)?.Position() ?? m_vMobilSecili25;
        Close();
        WalkTo(place, _isMonsterSelected);
    }

    /// <summary>Has the character walk to a place, or up to a monster.</summary>
    internal static void WalkTo(__Vector3 place, bool isMonster) => WayRound.SetOut(isMonster ? ShortOf(place) : place);

    // Monsters attack whoever comes near, and many live in packs. Whoever sees them already is led on to them by a second press.
    private static __Vector3 ShortOf(__Vector3 monster)
    {
        const float safe = 9;
        var here = CGameBase.s_pPlayer?.Position() ?? monster;
        var away = float.Hypot(monster.x - here.x, monster.z - here.z);
        // At 30 m the factor is 9 / 30 = 0.3, so the walk ends 9 m short, after 21 m. From 18 m or
        // less it goes all the way, which also keeps a distance of 0 out of the division.
        return away <= 2 * safe ? monster : monster + (here - monster) * (safe / away);
    }

    // Kur: set up
    private void MobilSatirKur25()
    {
        if (m_bMobilSatirKuruldu25 || Find(RowId + "0") is not { m_rcRegion: var at } first)
            return;
        // Rows with tops at 100 and 130 give a step of 30, so a missing row 5 is cloned at 250.
        // Without a second row the step is 1.
        var step = Math.Max(1, Find(RowId + "1")?.m_rcRegion.top - at.top ?? 1);
        for (var i = 0; i < MOBIL_SATIR25; i++)
            m_MobilSatir25[i] = Find(RowId + i) ?? COfflineUI.CloneAt(first, first.m_pParent, at.left, at.top + step * i, RowId + i);
        m_bMobilSatirKuruldu25 = true;
    }

    // Liste: list
    private void MobilListe25()
    {
        var places = _places = Destinations();
        // False sorts before true, so NPCs in the plain colour go last; the sort is stable and
        // otherwise keeps the list's order.
        _marked = [.. places.OrderBy(static place => place.Color == NpcColor)];
        if (!HasRows)
            return;
        MobilSatirKur25();
        Press("btn_npc_goster", ListsTrades);
        Press("btn_yaratik_goster", m_bMobilMob25);
        for (var i = 0; i < MOBIL_SATIR25; i++)
        {
            m_MobilSatir25[i]?.SetVisible(i < places.Count);
            (m_MobilIds25[i], m_MobilPos25[i]) = i < places.Count ? (places[i].Id, places[i].Place) : (Nobody, default);
            if (i < places.Count)
                FillRow(m_MobilSatir25[i], places[i]);
        }
        // A selection that has left the list is dropped here; Select puts its own back afterwards.
        if (!m_MobilIds25.Contains(m_iMobilSecili25))
            m_iMobilSecili25 = Nobody;
    }

    private void FillRow(CQ7UIBase? row, Destination place)
    {
        SatirResim25(row)?.SetColor(place.Color);
        if (SatirYazi25(row) is not { } text)
            return;
        text.SetString(Q7Lang.ToGame(place.Text));
        // Without the test against 0, the rows of missing trades would light up while nothing is
        // selected, since both hold Nobody.
        text.SetColor(place.Id >= 0 && place.Id == m_iMobilSecili25 ? SelectedRowColor : RowColor);
    }

    private void Press(string id, bool isDown) => Find<CQ7UIButton>(id)?.SetState(isDown ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);

    // Harita alani: the map's area, of which it takes the largest square.
    private void MobilHaritaAlani25()
    {
        if (m_pMap == null || !CMobilVeri25.MobilPrefab(this) || Find("area_client") is not { } area)
            return;
        var side = Math.Min(area.GetWidth(), area.GetHeight());
        // An area of 600 by 400 gives a side of 400, set in by 100 from the left.
        var (left, top) = (area.m_rcRegion.left + (area.GetWidth() - side) / 2, area.m_rcRegion.top + (area.GetHeight() - side) / 2);
        var square = new _RECT(left, top, left + side, top + side);
        // Tick comes here again and again, so an unchanged square ends the work.
        if (side < 1 || m_pMap.m_rcRegion == square)
            return;
        m_pMap.SetRegion(square);
        // The player's mark is placed by the map's region, so it has to follow.
        UpdateMark();
    }

    // Baslik: title
    private void MobilBaslik25()
    {
        if (CGameBase.s_pPlayer == null)
            return;
        var zone = Q7Lang.Plain(CUIStateBar.ZoneName25(PlayerZone()));
        if (Q7Lang.IsTurkish)
            zone = zone.Replace('i', 'İ').Replace('ı', 'I');
        zone = zone.ToUpperInvariant();
        UiNative25.Nodes?.Retitle(this, Q7Lang.L("MAP", "HARİTA") + (zone.Length > 0 ? Q7Lang.ToGame(" · " + zone) : ""), "HARİTA", "MAP");
    }
}
