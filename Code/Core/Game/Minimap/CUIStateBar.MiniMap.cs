/*
 * Keeps the minimap's view on the player and draws the marks over it. LoadMap sets the picture and
 * its size in metres, and UpdatePosition brings the player's place and direction. TickMiniMap
 * works out from these the middle of the view, the cut of the picture and the arrow.
 * RenderMiniMapOverlay then draws the arrow and the dots that PositionInfoAdd has gathered, using
 * m_vViewPos from the last tick, so a tick should come before drawing. HasMap guards both against
 * a missing picture or size.
 */
using System.Globalization;

namespace Velquor.Core;

// The minimap: the part of the zone's picture around the player's character, with north at the top, and the marks on it.
public sealed partial class CUIStateBar
{
    private const float LeastZoom = 1, MostZoom = 6, ZoomIn = 1.1f, ZoomOut = 0.9f;
    /// <summary>
    /// The arrow's unit is a thirtieth of the map's height, so it grows with the map but not with
    /// the zoom.
    /// </summary>
    private const float ArrowsInHeight = 30, ArrowDepth = 0.9f;
    private const uint ArrowColor = 0xFF00FF00;

    // The dot of the trader who was looked for is twice as large as the others, which it lies among.
    private const int MarkedDotHalf = 4;
    private const uint DotEdge = 0xFF000000;

    // Two triangles that point up.
    private static readonly (float X, float Y)[] s_arrow = [(0, -1), (0, 0.5f), (-1, 1), (0, -1), (1, 1), (0, 0.5f)];

    // For a minimap that is attached after its zone was loaded.
    private static string s_szLastMapFN25 = "";
    /// <summary>
    /// Static, so that they outlast a single bar; AttachMiniMap reads them.
    /// </summary>
    private static float s_fLastMapSizeX25, s_fLastMapSizeZ25;

    private readonly __VertexTransformedColor[] m_vArrows = new __VertexTransformedColor[s_arrow.Length];
    private CQ7UIButton? m_pBtn_ZoomIn, m_pBtn_ZoomOut;
    private float m_fMapSizeX, m_fMapSizeZ, m_fYawPlayer;
    private __Vector3 m_vPosPlayer, m_vViewPos;
    /// <summary>
    /// A value that no real position gives, so the first update writes the text.
    /// </summary>
    private int m_iPosX10_25 = int.MinValue, m_iPosZ10_25 = int.MinValue;

    /// <summary>The dots; those of the second list lie on top.</summary>
    public readonly List<__PositionInfo> m_Positions = [], m_PositionsTop = [];

    public CQ7UIBase? m_pGroup_MiniMap;
    public CQ7UIImage? m_pImage_Map;
    public CQ7UIString? m_pText_Position;

    /// <summary>At 1 the whole zone shows.</summary>
    public float m_fZoom { get; private set; } = MostZoom;

    /// <summary>
    /// Both sizes are divisors in TickMiniMap and PointOf, so neither may run with a size of 0. A
    /// missing picture makes the comparison false, which guards the last call.
    /// </summary>
    private bool HasMap => m_fMapSizeX > 0 && m_fMapSizeZ > 0 && m_pImage_Map?.GetWidth() > 0 && m_pImage_Map.GetHeight() > 0;

    /// <summary>Shows the picture of a zone, which covers so many metres; false when there is nothing to show it in.</summary>
    public bool LoadMap(string szMiniMapFN, float fMapSizeX, float fMapSizeZ)
    {
        (m_fMapSizeX, m_fMapSizeZ) = (fMapSizeX, fMapSizeZ);
        // Remembered even when there is no picture control yet and the result is false.
        RememberMap25(szMiniMapFN, fMapSizeX, fMapSizeZ);
        m_pImage_Map?.SetTex(szMiniMapFN);
        // The engine would go on showing the last zone's.
        m_pImage_Map?.SetVisible(szMiniMapFN.Length > 0);
        return m_pImage_Map != null;
    }

    public void ZoomSet(float fZoom) => m_fZoom = Math.Clamp(fZoom, LeastZoom, MostZoom);

    public void UpdatePosition(float x, float y, float z, float fYaw)
    {
        if (m_pText_Position == null)
            return;
        // The text is made anew only when a tenth of a metre changes: 812.31 and 812.34 both give
        // 8123 and leave it alone.
        var tenths = ((int)(x * 10), (int)(z * 10));
        if (tenths != (m_iPosX10_25, m_iPosZ10_25))
        {
            (m_iPosX10_25, m_iPosZ10_25) = tenths;
            m_pText_Position.SetString(string.Create(CultureInfo.InvariantCulture, $"{x:F1}, {z:F1}"));
        }
        (m_vPosPlayer, m_fYawPlayer) = (new __Vector3(x, y, z), fYaw);
    }

    public void PositionInfoClear()
    {
        m_Positions.Clear();
        m_PositionsTop.Clear();
    }

    public void PositionInfoAdd(int iID, float x, float y, float z, uint crID, bool bDrawTop) =>
        (bDrawTop ? m_PositionsTop : m_Positions).Add(new __PositionInfo(new __Vector3(x, y, z), iID, crID));

    /// <summary>Draws the dots and the arrow over the map.</summary>
    public void RenderMiniMapOverlay()
    {
        if (m_pGroup_MiniMap is not { m_bVisible: true } || !HasMap)
            return;
        var map = m_pImage_Map!.m_rcRegion;
        // What MinimapBegin returns has to go to MinimapEnd, with the dots drawn between the two.
        // The top list follows the other, so its dots lie above.
        var first = UiDraw.MinimapBegin(map, m_fZoom);
        RenderDots(map, m_Positions, onTop: false);
        RenderDots(map, m_PositionsTop, onTop: true);
        UiDraw.MinimapEnd(first, m_vArrows);
        // Drawn after MinimapEnd, so that the larger mark covers the ordinary dots and the arrow
        // around it.
        foreach (var dot in m_PositionsTop)
        {
            // The var pattern only names the point; the tests are the number and whether the
            // middle of the dot lies on the map.
            if (dot.iID == Offline2622MarkedNpc && PointOf(dot, map) is var (x, y) && Contains(map, new _POINT(x, y)))
                UiDraw.TooltipFrame(new _RECT(x - MarkedDotHalf, y - MarkedDotHalf, x + MarkedDotHalf, y + MarkedDotHalf), LineColor.White, DotEdge, LineColor.White);
        }
    }

    private static void RememberMap25(string file, float sizeX, float sizeZ)
    {
        s_szLastMapFN25 = file;
        s_fLastMapSizeX25 = sizeX;
        s_fLastMapSizeZ25 = sizeZ;
    }

    private void AttachMiniMap(CUIHudPart25 part)
    {
        m_pMiniMap25 = part;
        part.Owner = this;
        part.bMiniMap = true;
        m_pGroup_MiniMap = COfflineUI.Find(part, "Group_MiniMap");
        m_pImage_Map = m_pGroup_MiniMap?.GetChildByID<CQ7UIImage>("Img_MiniMap");
        m_pBtn_ZoomIn = COfflineUI.Find<CQ7UIButton>(part, "Btn_ZoomIn");
        m_pBtn_ZoomOut = COfflineUI.Find<CQ7UIButton>(part, "Btn_ZoomOut");
        m_pText_Position = COfflineUI.Find<CQ7UIString>(part, "Text_Position");
        // A newly attached text control gets its text at the next update even if the player stands
        // still.
        m_iPosX10_25 = m_iPosZ10_25 = int.MinValue;
        Hide(part, "Group_Battle", "Group_Toggle", "Group_Mark", "area_note");
        // Only a bar with no size of its own takes over the remembered zone. The picture has to be
        // found by now, or there would be nothing to show it in.
        if (s_szLastMapFN25.Length > 0 && m_fMapSizeX <= 0)
            LoadMap(s_szLastMapFN25, s_fLastMapSizeX25, s_fLastMapSizeZ25);
        Offline2622MiniMapAdapt(part);
    }

    private bool ZoomBy(CQ7UIBase button)
    {
        if (button != m_pBtn_ZoomIn && button != m_pBtn_ZoomOut)
            return false;
        // One step in and one out do not cancel: from 5, in gives 5.5 and out then 4.95. ZoomSet
        // keeps the result between 1 and 6.
        ZoomSet(m_fZoom * (button == m_pBtn_ZoomIn ? ZoomIn : ZoomOut));
        return true;
    }

    private void TickMiniMap()
    {
        if (!HasMap)
            return;
        var map = m_pImage_Map!;
        var (width, height) = (map.GetWidth(), map.GetHeight());
        // Pixels for each metre: a picture 200 wide over 1000 metres at zoom 2 gives 0.4, so the
        // view spans 500 metres.
        var (scaleX, scaleZ) = (m_fZoom * width / m_fMapSizeX, m_fZoom * height / m_fMapSizeZ);
        // Near an edge the view stops and the arrow moves on instead. In that example the middle
        // stays between 250 and 750, so a player at 100 is seen from 250 and the arrow stands 60
        // pixels left of the middle.
        m_vViewPos = new __Vector3(InsideMap(m_vPosPlayer.x, scaleX, width), m_vPosPlayer.y, InsideMap(m_vPosPlayer.z, scaleZ, height));

        var u = m_vViewPos.x / m_fMapSizeX;
        // Turned round, because z grows to the north while v grows downwards in the picture.
        var v = 1 - m_vViewPos.z / m_fMapSizeZ;
        // The view covers 1 / zoom of the picture, half of it to each side of the middle. At zoom
        // 2 and u 0.25 it runs from 0 to 0.5.
        var half = 0.5f / m_fZoom;
        if (map.m_frcUVRect != new __FLOAT_RECT(u - half, v - half, u + half, v + half))
            map.SetUVRect(u - half, v - half, u + half, v + half);

        // Takes the player's distance from the middle of the view, which is 0 away from the edges.
        // The z part is subtracted, since the screen's y grows downwards.
        PlaceArrow(map.m_rcRegion.left + width / 2 + scaleX * (m_vPosPlayer.x - m_vViewPos.x),
            map.m_rcRegion.top + height / 2 - scaleZ * (m_vPosPlayer.z - m_vViewPos.z), height / ArrowsInHeight);
    }

    // The nearest middle of the view at which nothing beyond the picture shows.
    private float InsideMap(float metres, float pixelsPerMetre, int side) =>
        Math.Min(Math.Max(metres, side / 2 / pixelsPerMetre), (m_fZoom * side - side / 2) / pixelsPerMetre);

    private void PlaceArrow(float x, float y, float size)
    {
        // Turns the arrow about the player's point. At yaw 0 it points up, to the north; at a
        // quarter turn its tip, at (0, -1), lands on the right, to the east.
        var (sin, cos) = MathF.SinCos(m_fYawPlayer);
        for (var i = 0; i < s_arrow.Length; i++)
        {
            var (across, down) = (s_arrow[i].X * size, s_arrow[i].Y * size);
            m_vArrows[i].Set(x + across * cos - down * sin, y + across * sin + down * cos, ArrowDepth, 1, ArrowColor);
        }
    }

    private void RenderDots(in _RECT map, List<__PositionInfo> dots, bool onTop)
    {
        foreach (var dot in dots)
        {
            var (x, y) = PointOf(dot, map);
            // Tests the middle of the dot only; one beyond the view is left out, not moved to the
            // edge.
            if (Contains(map, new _POINT(x, y)))
                UiDraw.MinimapPoint(x, y, dot.crType, onTop);
        }
    }

    private (int X, int Y) PointOf(in __PositionInfo dot, in _RECT map)
    {
        var (width, height) = (map.right - map.left, map.bottom - map.top);
        // The same scale as the arrow's, so dots and arrow agree. At zoom 2, on a map 200 wide for
        // 1000 metres, a dot 50 metres east of the middle lies 20 pixels to its right.
        return ((int)(map.left + width * 0.5f - m_fZoom * width * ((m_vViewPos.x - dot.vPos.x) / m_fMapSizeX)),
            (int)(map.top + height * 0.5f + m_fZoom * height * ((m_vViewPos.z - dot.vPos.z) / m_fMapSizeZ)));
    }

    private void ForgetMiniMap()
    {
        m_pGroup_MiniMap = null;
        m_pImage_Map = null;
        m_pText_Position = null;
        m_pBtn_ZoomIn = null;
        m_pBtn_ZoomOut = null;
        m_fZoom = MostZoom;
        // With the sizes at 0 HasMap is false, and the next AttachMiniMap may load the remembered
        // zone, which stays in the static fields.
        m_fMapSizeX = 0;
        m_fMapSizeZ = 0;
        m_fYawPlayer = 0;
        m_vPosPlayer = m_vViewPos = default;
        Array.Clear(m_vArrows);
    }

    [Reset(Lifetime.Character)]
    private static void ResetMiniMapStatics()
    {
        // Otherwise a bar attached for the next character would load the last one's zone. The
        // filter goes back to all players until Offline2622MiniMapAdapt reads the stored one.
        RememberMap25("", 0, 0);
        (Offline2622PlayerFilter, Offline2622MarkedNpc) = (0, NoNpc);
    }
}
