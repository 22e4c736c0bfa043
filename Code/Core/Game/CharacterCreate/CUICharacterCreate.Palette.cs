using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The colour of the hair is a pixel of the palette's picture.
public sealed partial class CUICharacterCreate
{
    private const string PaletteLayout = @"ui\co_palette_us.uif";
    private const float FingerPaletteScale = 1.5f;

    // 0 would be no colour at all.
    private const uint Black = 0x010101;

    /// <summary>0xBBGGRR; 0 while none is picked.</summary>
    public static uint s_dwOffline2622HairColor;

    public CQ7UIBase? m_pBtnHairColor2622, m_pPalette2622;
    public CQ7UIImage? m_pPaletteImg2622;
    public byte[]? m_PaletteRGBA2622;
    public int m_iPaletteW2622, m_iPaletteH2622;

    public void Offline2622HairInit()
    {
        s_dwOffline2622HairColor = Player.m_dwOfflineHairColor = 0;
        m_pBtnHairColor2622 = OfflineFind(this, "btn_hair_color");
        m_pBtnHairColor2622?.SetVisible(true);
        var (palette, least) = (new CQ7UIBase(), m_fLeastTextSize25);
        palette.Init(this);
        // Its texts are scaled as they were designed and made readable after that, or they would grow twice.
        m_fLeastTextSize25 = 0;
        var isLoaded = palette.LoadFromFile(PaletteLayout);
        m_fLeastTextSize25 = Math.Max(m_fLeastTextSize25, least);
        if (!isLoaded)
        {
            palette.Dispose();
            return;
        }
        m_pPalette2622 = palette;
        palette.GetChildByID("group_bottom")?.SetVisible(false);
        palette.GetChildByID<CQ7UIString>("text_head")?.SetString(Q7Lang.L("Hair colour", "Saç rengi"));
        if (COfflineUI.Mobil25)
            ScaleForFingers(palette);
        m_pPaletteImg2622 = palette.GetChildByID<CQ7UIImage>("img_palette");
        palette.SetVisible(false);
        if (m_pPaletteImg2622 != null)
            (m_PaletteRGBA2622, m_iPaletteW2622, m_iPaletteH2622) = PalettePixels.Read(m_pPaletteImg2622);
    }

    // The heading has just the height of a usual line. Its letters become as large as the box allows that it has when they are scaled.
    private static void ScaleForFingers(CQ7UIBase palette)
    {
        if (palette.GetChildByID("text_head") is { } head)
            PalettePixels.Grow(palette, head, 0, (int)MathF.Ceiling(head.GetHeight() * Math.Max(0, s_fMobilYaziCarpan25 - 1)));
        OlcekleYerinde25(palette, FingerPaletteScale);
    }

    /// <summary>True for the palette's own button, which opens and closes it. Any other button closes it too.</summary>
    public bool Offline2622HairClick(CQ7UIBase sender)
    {
        var opens = sender == m_pBtnHairColor2622 && m_pPalette2622 is { m_bVisible: false };
        if (opens)
            Offline2622PalettePlace();
        m_pPalette2622?.SetVisible(opens);
        if (COfflineUI.Mobil25)
        {
            m_pOffline2622Race?.SetVisible(!opens); // its place is the palette's
            COfflineUI.SetButtonText(m_pBtnHairColor2622, opens ? Q7Lang.L("Done", "Tamam") : Q7Lang.L("Hair colour", "Saç rengi"));
        }
        return sender == m_pBtnHairColor2622;
    }

    /// <summary>Puts the palette beside its button, on a phone at the other side of the character.</summary>
    public void Offline2622PalettePlace()
    {
        const int gap = 8, withoutGroup = 260;
        if (m_pPalette2622 is not { } palette)
            return;
        if (COfflineUI.Mobil25 && m_pPaletteImg2622 is { } colors)
        {
            PlaceForFingers(palette, colors);
            return;
        }
        var (freeX, freeY) = (ScreenWidth - palette.GetWidth(), ScreenHeight - palette.GetHeight());
        var (x, y) = m_pOffline2622Class is { } group
            ? (group.m_rcRegion.left - palette.GetWidth() - gap, (m_pBtnHairColor2622 ?? group).m_rcRegion.bottom - palette.GetHeight())
            : (freeX - withoutGroup, freeY / 2);
        palette.SetPos(Math.Max(0, Math.Min(x, freeX)), Math.Max(0, Math.Min(y, freeY)));
    }

    // The colours are as large as a finger needs, or as the room between the screen's edge, the character and the name allows.
    private void PlaceForFingers(CQ7UIBase palette, CQ7UIImage colors)
    {
        const int top = 20;
        var (room, bottom) = (RoomBetweenGroups(), m_pOffline2622Name?.m_rcRegion.top ?? ScreenHeight);
        var width = (3 * room.left + room.right) / 4 - LeftMargin - (palette.GetWidth() - colors.GetWidth());
        var height = bottom - 2 * top - (palette.GetHeight() - colors.GetHeight());
        PalettePixels.SetColorSize(palette, colors, Math.Min(PalettePixels.Fingertip, width / PalettePixels.Side), Math.Min(PalettePixels.Fingertip, height / PalettePixels.Side));
        palette.SetPos(LeftMargin, top);
    }

    /// <summary>Picks the colour under a pointer that is down; true when it lies on the palette.</summary>
    public bool Offline2622PaletteMouse(int flags, _POINT point)
    {
        if (m_pPalette2622 is not { m_bVisible: true } || m_pPaletteImg2622 is not { } image || m_PaletteRGBA2622 is not { } pixels
            || (flags & (UI_MOUSE_LBCLICK | UI_MOUSE_LBDOWN)) == 0 || s_pMouseCapture25 != null || !image.IsIn(point.x, point.y))
            return false;
        if (PalettePixels.Under(point, image, pixels, m_iPaletteW2622, m_iPaletteH2622) is not [var r, var g, var b])
            return true;
        var color = (uint)(r | g << 8 | b << 16);
        Player.OfflineHairColorSet(s_dwOffline2622HairColor = color == 0 ? Black : color);
        return true;
    }

    /// <summary>The part of the texture that the engine shows as the palette.</summary>
    public __FLOAT_RECT PaletteUV25() => PalettePixels.ShownPart(m_pPaletteImg2622, m_iPaletteW2622, m_iPaletteH2622);

    [Reset(Lifetime.Character)]
    private static void ResetHairColor() => s_dwOffline2622HairColor = 0;
}
