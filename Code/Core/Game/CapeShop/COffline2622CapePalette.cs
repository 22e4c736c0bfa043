using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The palette beside the cape shop, from whose picture the player takes a paint of his own.</summary>
public sealed class COffline2622CapePalette : COffline2622Window, IBesideWindow
{
    private const string Layout = @"ui\co_palette_us.uif", CostText = "Paint costs 36,000 clan points.";
    private const int Gap = 4, FingerGap = 16; // the shop's head reaches over its edge
    private const float FingerScale = 3;

    private static COffline2622CapePalette? s_pInstance;

    private CUIKnightsMantleShop? m_pShop;
    private CQ7UIImage? m_pImg;
    private byte[]? m_RGBA;
    private int m_iW, m_iH;

    /// <summary>Opens the palette beside a shop.</summary>
    public static void Show(CUIKnightsMantleShop pShop)
    {
        var known = s_pInstance;
        if ((s_pInstance = Made(known, Layout, moveBar: 0)) is not { } palette)
            return;
        if (palette != known)
            palette.Prepare();
        palette.m_pShop = pShop;
        palette.PlaceBeside();
        palette.Open();
    }

    public static void Hide()
    {
        if (s_pInstance is { m_bVisible: true } palette)
            palette.Close();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!IsPress(flags) || m_pImg == null || m_RGBA == null || !m_pImg.IsIn(current.x, current.y))
            return base.MouseProc(flags, current, previous);
        if (PalettePixels.Under(current, m_pImg, m_RGBA, m_iW, m_iH) is [var r, var g, var b])
            m_pShop?.OfflineSetCustomPaint((uint)(r << 16 | g << 8 | b));
        return UI_MOUSEPROC_DONESOMETHING;
    }

    // A phone places the shop by itself, after it has opened or the screen has changed.
    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && COfflineUI.Mobil25)
            PlaceBeside();
    }

    public void PlaceBeside()
    {
        if (COfflineUI.Mobil25 && m_pImg is { } colors)
            PlaceForFingers(colors);
        else
            this.PutBeside(m_pShop!, Gap);
    }

    // As high as the screen, at the right of the shop, which leaves as much room as it takes.
    private void PlaceForFingers(CQ7UIImage colors)
    {
        var screen = WindowSetUp.Screen;
        var room = screen.Height - GetHeight() + colors.GetHeight();
        PalettePixels.SetColorSize(this, colors, colors.GetWidth() / PalettePixels.Side, Math.Min(PalettePixels.Fingertip, room / PalettePixels.Side));
        var rightmost = screen.Width - CHudPos25.s_iSafeRight25 - GetWidth();
        var place = new _POINT(Math.Min(m_pShop!.m_rcRegion.right + FingerGap, rightmost), (screen.Height - GetHeight()) / 2);
        if (GetPos() != place)
            SetPos(place.x, place.y);
    }

    private void Prepare()
    {
        if (COfflineUI.Mobil25)
            CUICharacterCreate.OlcekleYerinde25(this, FingerScale);
        m_pImg = Find<CQ7UIImage>("img_palette");
        if (m_pImg != null)
            (m_RGBA, m_iW, m_iH) = PalettePixels.Read(m_pImg);
        COfflineUI.SetButtonTextUif(Find("group_bottom"), CostText);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
