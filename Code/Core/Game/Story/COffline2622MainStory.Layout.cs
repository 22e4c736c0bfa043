/*
 * Loads the three layouts of the story and fits them to the screen. Begin calls LoadParts and then
 * Layout once for each window, and Layout works on the regions as they were loaded. It scales them
 * first and then corrects single parts: the text, the full-width grounds, the backdrop and the
 * skip text. The parts may be missing, so the code that places them accepts null.
 */
namespace Velquor.Core;

// Three layouts of 1024 x 768, scaled to the screen: the text, the pictures behind it, and the foot.
public sealed partial class COffline2622MainStory
{
    private const string MainLayout = @"ui\co_quest_mainstory_1_us.uif", Ground = "img_background";
    private const float DesignWidth = 1024, DesignHeight = 768, TextInsetX = 0.04f, TextInsetY = 0.06f;
    private const int TextTop = 14, TextBottom = 124, SkipWidth = 300, SkipRight = 40, SkipBottom = 24;

    // What fades with the window, beside the pictures and the foot
    private readonly List<CQ7UIImage> m_Bgs = [];
    private CQ7UIBase? m_pPics, m_pBottom;
    private CQ7UIString? m_pStr;
    private CQ7UIImage? m_pPic1, m_pPic2;
    private int m_iLayoutW, m_iLayoutH;

    /// <summary>
    /// Compares the screen with the size that was last laid out. Show drops a window that no longer
    /// fits, and Tick stretches its backdrop in the meantime.
    /// </summary>
    private bool FitsScreen => m_iLayoutW == s_CameraData.vp.Width && m_iLayoutH == s_CameraData.vp.Height;

    private static int Round(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);

    /// <summary>
    /// Scales from the present region, so a second run on the same tree would scale it twice. That
    /// is why a change of screen needs a new window. With scale 0.9375 and x 160, a left edge of
    /// 100 goes to 160 + 94 = 254.
    /// </summary>
    private static void ScaleTree(CQ7UIBase? control, float scale, int x, int y)
    {
        if (control is not { m_rcRegion: var box })
            return;
        foreach (var child in control.m_Children)
            ScaleTree(child, scale, x, y);
        control.SetRegion(new _RECT(x + Round(box.left * scale), y + Round(box.top * scale), x + Round(box.right * scale), y + Round(box.bottom * scale)));
        if (control is not CQ7UIString text || text.GetFontHeight() == 0)
            return;
        // The height is kept at 1 or more, as a small scale could round it to 0. Name, bold and
        // italic are carried over, because SetFont sets them together.
        var (height, flags) = (Math.Max(1, Round(text.GetFontHeight() * scale)), text.GetFontFlags());
        text.SetFont(text.GetFontName(), height, (flags & CDFont.D3DFONT_BOLD) != 0, (flags & CDFont.D3DFONT_ITALIC) != 0);
    }

    private void LoadParts()
    {
        SetPos(0, 0);
        // Looks only at direct children. The two pictures have the same prefix but belong to the
        // second layout, and are kept in m_pPic1 and m_pPic2.
        m_Bgs.AddRange(m_Children.OfType<CQ7UIImage>().Where(image => image.m_szID.StartsWith(Ground, StringComparison.OrdinalIgnoreCase)));
        m_pStr = Str("str_mainstory");

        m_pPics = LoadPart(@"ui\co_quest_mainstory_2_us.uif");
        SendToBack(m_pPics);
        (m_pPic1, m_pPic2) = (COfflineUI.Find<CQ7UIImage>(m_pPics, Ground + "1"), COfflineUI.Find<CQ7UIImage>(m_pPics, Ground + "2"));
        m_pPic1?.SetTex(@"UI\co_startmission_01.dxt");
        m_pPic2?.SetTex(@"UI\co_startmission_02.dxt");
        Show(m_pPics, "str_introtext", false);

        if ((m_pBottom = LoadPart(@"ui\co_quest_mainstory_3_us.uif")) == null)
            return;
        // Of the foot only the skip text and the ground stay visible.
        foreach (var child in m_pBottom.m_Children.Where(child => !child.HasId(SkipText) && !child.HasId(Ground)))
            child.SetVisible(false);
        if (Mobil25)
            Text(m_pBottom, SkipText, Q7Lang.L("Tap the screen to skip", "Geçmek için ekrana dokun"));
    }

    /// <summary>
    /// Gives null when the layout does not load, after disposing of the part that was already
    /// attached to this window.
    /// </summary>
    private CQ7UIBase? LoadPart(string layout)
    {
        var part = new CQ7UIBase();
        part.Init(this);
        if (part.LoadFromFile(layout))
            return part;
        part.Dispose();
        return null;
    }

    private void SendToBack(CQ7UIBase? child)
    {
        if (child == null)
            return;
        // The child is already in the list, so it is taken out before it is added again at the
        // back.
        RemoveChild(child);
        AddChildBack25(child);
    }

    // On a small screen the story covers all of it; on a desktop it fits in.
    private void Layout()
    {
        var (width, height) = (m_iLayoutW, m_iLayoutH) = ((int)s_CameraData.vp.Width, (int)s_CameraData.vp.Height);
        // At 1280 x 720 the ratios are 1.25 and 0.9375. A desktop takes 0.9375, which leaves 160
        // pixels free at each side. Mobile takes 1.25, which makes the story 960 high and puts y
        // at -120, so 120 pixels are cut off above and below.
        var scale = Mobil25 ? Math.Max(width / DesignWidth, height / DesignHeight) : Math.Min(width / DesignWidth, height / DesignHeight);
        var (x, y) = (Round((width - DesignWidth * scale) / 2), Round((height - DesignHeight * scale) / 2));
        foreach (var part in (CQ7UIBase?[])[m_pStr, .. m_Bgs, m_pPics, m_pBottom])
            ScaleTree(part, scale, x, y);
        // Replaces the scaled top and bottom by fixed rows of the design, 14 to 124. Left and
        // right stay as scaled.
        m_pStr?.SetRegion(m_pStr.m_rcRegion with { top = y + Round(TextTop * scale), bottom = y + Round(TextBottom * scale) });

        foreach (var image in m_Bgs)
            image.SetRegion(new _RECT(0, 0, width, image.m_rcRegion.bottom));
        // The foot and its ground are drawn out to both sides and down to the edge of the screen,
        // to cover the margins that scaling leaves.
        foreach (var foot in (CQ7UIBase?[])[m_pBottom?.GetChildByID(Ground), m_pBottom])
            foot?.SetRegion(new _RECT(0, foot.m_rcRegion.top, width, height));
        m_pPics?.SetRegion(m_pPics.m_rcRegion with { left = 0, right = width });
        if (Mobil25)
            PutTextOnPictures();
        var screen = new _RECT(0, 0, width, height);
        // Comes after the scaling, since the backdrop is already in screen pixels and must not be
        // scaled.
        AddBackdrop(screen);
        KeepSkipOnScreen(scale);
        SetRegion(screen);
        m_rcMovable = default;
    }

    private void PutTextOnPictures()
    {
        // One picture stands in for the other if that is missing. With neither, the text keeps the
        // place that Layout gave it.
        if ((m_pPic1 ?? m_pPic2, m_pPic2 ?? m_pPic1) is not ({ m_rcRegion: var one }, { m_rcRegion: var other }))
            return;
        var (left, top) = (Math.Min(one.left, other.left), Math.Min(one.top, other.top));
        var (right, bottom) = (Math.Max(one.right, other.right), Math.Max(one.bottom, other.bottom));
        // The text is inset in proportion to the area around both pictures: 1000 x 500 pixels give
        // 40 at the left and right and 30 above and below.
        var (dx, dy) = (Round(TextInsetX * (right - left)), Round(TextInsetY * (bottom - top)));
        m_pStr?.SetRegion(new _RECT(left + dx, top + dy, right - dx, bottom - dy));
    }

    private void AddBackdrop(_RECT screen)
    {
        // Uses the same part of the texture as the first background, or the whole texture when
        // there is none.
        var part = m_Bgs.Count > 0 ? m_Bgs[0].m_frcUVRect : new __FLOAT_RECT(0, 0, 1, 1);
        var backdrop = Image(this, @"ui\quenby_op.dxt", screen, part.left, part.top, part.right, part.bottom);
        SendToBack(backdrop);
        // It must stay last in the list, because Tick finds it there as m_Bgs[^1].
        m_Bgs.Add(backdrop);
    }

    private void KeepSkipOnScreen(float scale)
    {
        // Mobile scaling can push the skip text off the screen. At 1280 x 720 a bottom edge of 768
        // lands at 840, so the text is moved to end at 1240 and 696, at least 375 wide. The
        // margins themselves are not scaled.
        if (Str(m_pBottom, SkipText) is not { m_rcRegion: var box } skip || box.left >= 0 && box.right <= m_iLayoutW && box.bottom <= m_iLayoutH)
            return;
        var (right, bottom) = (m_iLayoutW - SkipRight, m_iLayoutH - SkipBottom);
        skip.SetRegion(new _RECT(right - Math.Max(skip.GetWidth(), Round(SkipWidth * scale)), bottom - Math.Max(1, skip.GetHeight()), right, bottom));
    }
}
