namespace Velquor.Core;

// What shows on the map besides the player: whom the quests lead to, and on small screens the places of the list.
public sealed partial class COffline2622GlobalMap
{
    private const int MostMarks = MOBIL_SATIR25;
    private const string PersonTexture = @"ui\question.dxt", PlaceTexture = @"ui\map_place.dxt";
    private const uint PersonColor = 0xFFFFC860, White = 0xFFFFFFFF;

    // Sides on a map of the desktop's size
    private const int PersonSide = 26, PlaceSide = 14, SelectedSide = 24;

    // How far from a mark a finger still means it, as a share of the map
    private const float FingerReach = 0.05f;

    private readonly List<CQ7UIImage> _marks = [];
    private List<Destination> _places = [];

    // The same for the marks: the first one covers the others, and whom a quest leads to is wanted most.
    private List<Destination> _marked = [];

    /// <summary>Where an NPC of the player's zone stands: one in view, else one that the server has told of; null for one that nobody knows.</summary>
    internal static BolgeNpc25? PlaceOf(int prototype)
    {
        if (CGameBase.s_pOPMgr is not { } others)
            return null;
        var here = CGameBase.s_pPlayer?.Position() ?? default;
        CPlayerNPC? nearest = null; // of a pack
        foreach (var npc in others.m_NPCs.Values)
        {
            if (npc.m_iNpcProto25 == prototype && npc.IsAlive() && !(nearest?.Distance(here) <= npc.Distance(here)))
                nearest = npc;
        }
        if (nearest != null)
            return new BolgeNpc25(nearest.IDNumber(), 0, nearest.IDString(), nearest.Position().x, nearest.Position().z);
        var name = CGameProcMain.NpcName25(prototype, NpcNames);
        var known = HasServerList && name.Length > 0 ? s_BolgeNpc25.FindIndex(npc => npc.Ad == name) : -1;
        return known < 0 ? null : s_BolgeNpc25[known];
    }

    /// <summary>Asks the server for the NPCs of the zone, unless it has told them.</summary>
    internal static void AskForNpcs()
    {
        if (CGameBase.s_pPlayer != null && !HasServerList)
            CMobil25.Send(SYS_NPC25, NpcListOperation, null);
    }

    /// <summary>Selects the place of the list that is next to a point of the map, as by its row.</summary>
    /// <param name="u">From the left edge, as a share of the map.</param>
    /// <param name="v">From the lower edge.</param>
    public void SelectNear(float u, float v)
    {
        var (nearest, least) = (Nobody, FingerReach * m_fSize);
        for (var row = 0; row < MOBIL_SATIR25; row++)
        {
            var away = float.Hypot(m_MobilPos25[row].x - u * m_fSize, m_MobilPos25[row].z - v * m_fSize);
            if (m_MobilIds25[row] >= 0 && away < least)
                (nearest, least) = (row, away);
        }
        if (nearest >= 0)
            Select(nearest);
    }

    private static IEnumerable<Destination> Wanted(__Vector3 here) =>
        from prototype in QuestPersons.In(ZoneNumber.ToServer(PlayerZone()))
        let found = PlaceOf(prototype)
        where found != null
        let npc = found.Value
        let text = $"{Q7Lang.Plain(Q7Lang.L("Quest", "Görev"))} · {OwnName(npc.Ad)}"
        select new Destination(npc.Nid, new __Vector3(npc.X, here.y, npc.Z), WithDistance(text, float.Hypot(npc.X - here.x, npc.Z - here.z)), PersonColor,
            QuestData.IsMonster(prototype));

    // Behind the player's own mark.
    private void MakeMarks(int left, int top)
    {
        for (var i = 0; i < MostMarks; i++)
            _marks.Add(Image(this, null, new _RECT(left, top, left, top), 0, 0, 1, 1).Hidden());
    }

    private void ShowMarks()
    {
        var isReady = m_pMap is { m_bVisible: true } && m_fSize > 0;
        for (var i = 0; i < _marks.Count; i++)
        {
            var mark = _marks[_marks.Count - 1 - i];
            var shows = isReady && i < _marked.Count && _marked[i].Id >= 0;
            if (mark.m_bVisible != shows)
                mark.SetVisible(shows);
            if (shows)
                ShowMark(mark, _marked[i]);
        }
    }

    private void ShowMark(CQ7UIImage mark, in Destination place)
    {
        var isPerson = place.Color == PersonColor;
        var texture = isPerson ? PersonTexture : PlaceTexture;
        if (mark.m_szTexFN != texture)
            mark.SetTex(texture);
        var isSelected = place.Id == m_iMobilSecili25;
        mark.SetColor(isPerson ? White : isSelected ? SelectedRowColor : place.Color);
        var map = m_pMap!.m_rcRegion;
        var side = (isPerson ? PersonSide : isSelected ? SelectedSide : PlaceSide) * m_pMap.GetWidth() / MAP_SIDE;
        var (left, top) = OnMap(place.Place, side, side);
        var region = new _RECT(left, top, left + side, top + side);
        if (mark.m_rcRegion != region && map.right > map.left)
            mark.SetRegion(region);
    }

    // The upper left corner of a mark whose middle lies on a place.
    private (int Left, int Top) OnMap(__Vector3 place, int width, int height)
    {
        var map = m_pMap!;
        var (u, v) = (Math.Clamp(place.x / m_fSize, 0, 1), Math.Clamp(place.z / m_fSize, 0, 1));
        return (map.m_rcRegion.left + (int)(u * map.GetWidth()) - width / 2, map.m_rcRegion.top + (int)((1 - v) * map.GetHeight()) - height / 2);
    }
}
