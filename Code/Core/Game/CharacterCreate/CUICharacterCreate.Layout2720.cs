/*
 * Arranges the race, class and name groups of the newer layout around the preview and turns the
 * preview by buttons. Offline2720AfterLoad finds the groups and starts their slide,
 * Offline2622SlideTick moves it on by a frame, and FollowScreen places them anew when the screen
 * changes. All three go through PlaceGroups, which reads the slide's distance and flag.
 * m_bOffline2720Layout must be set before Offline2720AfterLoad, which otherwise only resets the
 * turn and the hair colour.
 */
namespace Velquor.Core;

// The newer layout: three groups slide in from the edges, and the preview can be turned.
public sealed partial class CUICharacterCreate
{
    private const int SideMargin = 50, BottomMargin = 30, SafeMargin = 10;
    private const float TurnDegrees = 30, SlideSpeed = 1300, SlowestSlide = 2;

    public bool m_bOffline2720Layout;
    public CQ7UIBase? m_pBtnRotLeft2720, m_pBtnRotRight2720;
    public CQ7UIBase? m_pOffline2622Race, m_pOffline2622Class, m_pOffline2622Name;

    /// <summary>How many pixels the groups have come.</summary>
    public float m_fOffline2622Slide;

    /// <summary>
    /// While true, positions follow m_fOffline2622Slide; once false, the groups rest at their
    /// margins.
    /// </summary>
    public bool m_bOffline2622Sliding;

    // The groups keep off what the device covers.
    private static int LeftMargin => Math.Max(SideMargin, CHudPos25.s_iSafeLeft25 + SafeMargin);

    /// <summary>
    /// If the device covers 60 pixels on this side the margin is 70; if it covers none, it stays
    /// 50.
    /// </summary>
    private static int RightMargin => Math.Max(SideMargin, CHudPos25.s_iSafeRight25 + SafeMargin);

    public void Offline2720AfterLoad()
    {
        // Both values are static and outlive a window, so they are reset in either layout.
        CPlayerMySelf.s_fOfflineInvChrYawDeg = 0;
        s_dwOffline2622HairColor = 0;
        if (!m_bOffline2720Layout)
            return;
        HideWhatIsNotOffered();
        (m_pBtnRotLeft2720, m_pBtnRotRight2720) = (OfflineFind(this, "btn_rot_left"), OfflineFind(this, "btn_rot_right"));
        m_pOffline2622Race = GetChildByID("Group_race");
        m_pOffline2622Class = GetChildByID("Group_class");
        m_pOffline2622Name = GetChildByID("Group_name");
        if (COfflineUI.Mobil25)
            MobilBuyut25();
        (m_fOffline2622Slide, m_bOffline2622Sliding) = (0, true);
        SetRegion(new _RECT(0, 0, ScreenWidth, ScreenHeight));
        PlaceGroups();
        // Uses the groups' sizes and margins, not their present positions, so it is already right
        // while they slide in.
        Procedure.m_rcChr = RoomBetweenGroups();
        Offline2622HairInit();
    }

    /// <summary>A frame of the groups' way in, which slows down towards its end.</summary>
    public void Offline2622SlideTick()
    {
        if (!m_bOffline2622Sliding || m_pOffline2622Race is not { } races || m_pOffline2622Class is not { } stats || m_pOffline2622Name == null)
            return;
        // At least 1, because the next line divides by it.
        float width = Math.Max(1, stats.GetWidth());
        // With a width of 300 the speed is 1300 pixels a second at the start and 650 after 150
        // pixels. Past the full width the term turns negative, and the minimum of 2 pixels a frame
        // carries the groups on to their margin.
        m_fOffline2622Slide += Math.Max(SlowestSlide, (width - m_fOffline2622Slide) / width * s_fSecPerFrm * SlideSpeed);
        // Settled before PlaceGroups, so that the last frame puts the groups exactly at their
        // resting places.
        m_bOffline2622Sliding = (int)m_fOffline2622Slide - races.GetWidth() < LeftMargin;
        PlaceGroups();
    }

    /// <summary>Puts the groups at the edges of the screen as it is now.</summary>
    public void FollowScreen()
    {
        PlaceGroups();
        Offline2622PalettePlace();
        Procedure.m_rcChr = m_pArea_Character?.m_rcRegion ?? (m_bOffline2720Layout ? RoomBetweenGroups() : default);
    }

    /// <summary>
    /// Returns whether the click was used. Hair controls come first; a sender that is no turn
    /// button adds 0 degrees and gives false.
    /// </summary>
    public bool Offline2720Click(CQ7UIBase sender)
    {
        if (!m_bOffline2720Layout)
            return false;
        if (Offline2622HairClick(sender))
            return true;
        var turn = sender == m_pBtnRotLeft2720 ? TurnDegrees : sender == m_pBtnRotRight2720 ? -TurnDegrees : 0;
        CPlayerMySelf.s_fOfflineInvChrYawDeg += turn;
        return turn != 0;
    }

    /// <summary>
    /// Hides the other nation's races and the last of its classes, and with OSTREL_KAPALI25 also
    /// the last race and class of the player's own nation.
    /// </summary>
    private void HideWhatIsNotOffered()
    {
        var other = Offered == CreationChoices.Dorvask ? CreationChoices.Vantiel : CreationChoices.Dorvask;
        List<CreationChoices.Choice> hidden = [.. other.Races, other.Classes[^1]];
        if (CGameBase.OSTREL_KAPALI25)
            hidden.AddRange(Offered.Races[^1], Offered.Classes[^1]);
        hidden.ForEach(choice => OfflineFind(this, choice.Id)?.SetVisible(false));
    }

    private void PlaceGroups()
    {
        // The way of the right group from outside the screen to its rest. At a width of 300 and a
        // margin of 50 it is 350; after 175 pixels the share is a half, and 175 pixels of the
        // group's way are done.
        var sideWay = (m_pOffline2622Class?.GetWidth() ?? 0) + RightMargin;
        var share = m_bOffline2622Sliding ? Math.Min(1, m_fOffline2622Slide / sideWay) : 1;
        if (m_pOffline2622Race is { } races)
            races.SetPos(m_bOffline2622Sliding ? (int)m_fOffline2622Slide - races.GetWidth() : LeftMargin, ScreenHeight / 2 - races.GetHeight() / 2);
        if (m_pOffline2622Class is { } stats)
            stats.SetPos((int)(ScreenWidth - share * sideWay), ScreenHeight / 2 - stats.GetHeight() / 2);
        if (m_pOffline2622Name is not { } name)
            return;
        // The middle of a tablet is narrower: the right is full down to its description, the left has room below its buttons.
        var x = Math.Min((ScreenWidth - name.GetWidth()) / 2, ScreenWidth - sideWay - SafeMargin - name.GetWidth());
        // The name rises from below the screen by the same share. On a screen 1024 wide, with a
        // way of 350 and a name 400 wide, x is 264 instead of the centred 312.
        name.SetPos(x, ScreenHeight - (int)(share * (name.GetHeight() + BottomMargin)));
    }

    /// <summary>
    /// A missing group gives up its margin as well, as the sum is null before ?? applies. Half the
    /// width is held to a third of the height: with sides at 300 and 900 and a bottom of 620, half
    /// is 200, and the room spans 400 to 800 across and 20 to 610 down.
    /// </summary>
    private _RECT RoomBetweenGroups()
    {
        const int top = 20, gap = 10;
        var left = m_pOffline2622Race?.GetWidth() + LeftMargin ?? 0;
        var right = ScreenWidth - (m_pOffline2622Class?.GetWidth() + RightMargin ?? 0);
        var bottom = ScreenHeight - (m_pOffline2622Name?.GetHeight() + BottomMargin ?? 0);
        var (middle, half) = ((left + right) / 2, Math.Min((right - left) / 2, (bottom - top) / 3));
        return new _RECT(middle - half, top, middle + half, bottom - gap);
    }
}
