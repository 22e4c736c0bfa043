using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A text in one or several lines.</summary>
public partial class CQ7UIString : CQ7UIBase
{
    /// <summary>The font of texts that nobody gave one.</summary>
    internal const string DefaultFace = "Arial";
    internal const int DefaultHeight = 9;

    private const float PointsPerPixel = 0.75f;

    // The text under the last press, which may also have gone to a control behind it.
    private static CQ7UIString? s_pressed;

    /// <summary>The text, in byte or in-game form. The same object as long as it does not change.</summary>
    public string m_szString { get; private set; } = "";

    /// <summary>0xAARRGGBB.</summary>
    public uint m_Color = 0xFFFFFFFF;

    /// <summary>Measures the text and holds the lines that show; null for a string that has no font yet.</summary>
    public CDFont? m_pDFont { get; private set; }

    /// <summary>The English text by which a layout's text is found in other languages; null keeps the text as it was set.</summary>
    public string? m_szStringUif;

    /// <summary>Whether the font came from the layout.</summary>
    public bool m_bUifFont25;

    /// <summary>The font has been scaled from a design, and so has nothing of the player's size of texts yet.</summary>
    public bool HasUsualFont;

    /// <summary>The font is larger than the game wanted it: as large as the player reads at least.</summary>
    public bool IsRaised { get; private set; }

    /// <summary>
    /// Whether the text may carry tags: b, color and size, which take no room and are never cut. Off for whatever players write.
    /// </summary>
    public bool m_bTags25;

    /// <summary>The font has the player's size of texts already, so the text shows exactly as large as it is measured.</summary>
    public bool HasPlayersSize25;

    public CQ7UIString() => m_eType = UiNodeType.String;

    /// <summary>Sets the text, broken into lines as the style says.</summary>
    public virtual void SetString(string? text)
    {
        _wrap = true;
        Store(text);
        UiNative25.Sink?.StringChanged(this);
    }

    /// <summary>Sets the text, broken at its own line feeds alone.</summary>
    public void SetString_NoWordWrap(string? text)
    {
        _wrap = false;
        Store(text);
        UiNative25.Sink?.StringChanged(this);
    }

    /// <summary>Sets the text without a word to the engine's side, where it comes from.</summary>
    public void SetStringNative25(string? text)
    {
        _wrap = true;
        Store(text);
    }

    /// <summary>Breaks the text into lines anew, as after the size of all texts has changed; the same line stays on top.</summary>
    public void Refresh25()
    {
        Arrange();
        UiNative25.Sink?.StringChanged(this);
    }

    /// <summary>Sets a number in decimal digits.</summary>
    public virtual void SetStringAsInt(int number)
    {
        // Windows set their figures in every frame, nearly always the same ones.
        Span<char> digits = stackalloc char[11];
        number.TryFormat(digits, out var length, provider: CultureInfo.InvariantCulture);
        SetString(m_szString.AsSpan().SequenceEqual(digits[..length]) ? m_szString : digits[..length].ToString());
    }

    public void SetColor(uint color)
    {
        m_Color = color;
        UiNative25.Sink?.StringChanged(this);
    }

    /// <summary>Sets the font; its height is in points and never below the least that the window allows.</summary>
    public virtual void SetFont(string? face, int height, bool bold, bool italic)
    {
        var least = LeastHeight();
        IsRaised = height < least;
        height = Math.Max(height, least);
        var flags = (bold ? CDFont.D3DFONT_BOLD : 0) | (italic ? CDFont.D3DFONT_ITALIC : 0);
        if (m_pDFont != null && m_pDFont.m_szFontName == (face ?? "") && m_pDFont.m_dwFontHeight == height && m_pDFont.m_dwFontFlags == flags)
            return;

        var old = m_pDFont;
        m_pDFont = new CDFont(face, height, flags);
        m_pDFont.InitDeviceObjects(s_lpD3DDev);
        old?.Dispose();
        m_bUifFont25 = false;
        Refresh25();
    }

    /// <summary>The font's name, "" without a font.</summary>
    public string GetFontName() => m_pDFont?.m_szFontName ?? "";

    /// <summary>The font's height in points, 0 without a font.</summary>
    public int GetFontHeight() => m_pDFont?.m_dwFontHeight ?? 0;

    /// <summary>1 bold, 2 italic.</summary>
    public uint GetFontFlags() => m_pDFont?.m_dwFontFlags ?? 0;

    public override void SetStyle(uint style)
    {
        base.SetStyle(style);
        Refresh25();
    }

    /// <summary>Replaces one group of styles: the lines, the horizontal or the vertical alignment.</summary>
    /// <param name="kind">One of the UI_STR_TYPE_ constants.</param>
    /// <param name="style">One of the group's UISTYLE_STRING_ constants.</param>
    public void SetStyle(int kind, uint style)
    {
        uint group = kind switch
        {
            UI_STR_TYPE_LINE => UISTYLE_STRING_SINGLELINE,
            UI_STR_TYPE_HALIGN => UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNRIGHT | UISTYLE_STRING_ALIGNCENTER,
            UI_STR_TYPE_VALIGN => UISTYLE_STRING_ALIGNTOP | UISTYLE_STRING_ALIGNBOTTOM | UISTYLE_STRING_ALIGNVCENTER,
            _ => 0,
        };
        SetStyle((m_dwStyle & ~group) | (style & group));
    }

    /// <summary>Takes another string's place, look and text.</summary>
    public void Assign(CQ7UIString other)
    {
        SetRegion(other.m_rcRegion);
        if (other.m_pDFont != null)
            SetFont(other.GetFontName(), other.GetFontHeight(), (other.GetFontFlags() & CDFont.D3DFONT_BOLD) != 0, (other.GetFontFlags() & CDFont.D3DFONT_ITALIC) != 0);
        m_bUifFont25 = other.m_bUifFont25;
        m_bTags25 = other.m_bTags25;
        m_Color = other.m_Color;
        SetString(other.m_szString);
    }

    public override void SetRegion(_RECT region)
    {
        var resized = region.right - region.left != GetWidth() || region.bottom - region.top != GetHeight();
        base.SetRegion(region);
        if (resized)
            Refresh25();
        else
            Place();
    }

    public override bool MoveOffset(int dx, int dy)
    {
        var moved = base.MoveOffset(dx, dy);
        if (moved)
            Place();
        return moved;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        if (m_szStringUif != null && Q7Lang.SameText(m_szString, Q7Lang.Ui(m_szStringUif, oldLanguage)))
            SetString(Q7Lang.Ui(m_szStringUif));
    }

    public override void Release()
    {
        base.Release();
        m_pDFont?.Dispose();
        m_pDFont = null;
        m_szStringUif = null;
        m_bUifFont25 = false;
        m_bTags25 = false;
        HasPlayersSize25 = HasUsualFont = false;
        m_Color = 0xFFFFFFFF;
        m_iStartLine = 0;
        _wrap = true;
        Store("");
    }

    /// <summary>Draws the text; hosts take its lines from the font.</summary>
    public override void OnRender()
    {
        if (m_pDFont != null && m_szString.Length > 0)
            UiDraw.Text(this);
        base.OnRender();
    }

    /// <summary>Reports clicks on the text, which never count as done, so that what lies behind it gets them too.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        var result = RegionBits(current, previous);
        ShowTooltip(result);
        if ((result & UI_MOUSEPROC_INREGION) == 0)
            return result;
        if ((flags & UI_MOUSE_LBCLICK) != 0)
            s_pressed = this;
        Click(flags);
        return result;
    }

    /// <summary>The text below a control that was pressed and still has the pointer on it; it is given out once.</summary>
    internal static CQ7UIString? TakePressed(CQ7UIBase root, _POINT pointer)
    {
        var text = s_pressed;
        s_pressed = null;
        return text is { m_bVisible: true } && Contains(text.m_rcRegion, pointer) && text.IsBelow25(root) ? text : null;
    }

    /// <summary>Reports the click that the mouse flags hold, if any.</summary>
    internal void Click(int flags)
    {
        if ((flags & UI_MOUSE_LBCLICKED) != 0 && !Report(UIMSG_STRING_LCLICK))
            return;
        if ((flags & UI_MOUSE_LBDBLCLK) != 0)
            NotifyParent25(UIMSG_STRING_LDCLICK);
    }

    /// <summary>Besides the base's, gives the string a font to measure with: what the engine shows breaks into lines as every text does.</summary>
    public override void InitFromNative25(string? id, string? tooltip, _RECT region, uint style, int reserved, bool visible)
    {
        base.InitFromNative25(id, tooltip, region, style, reserved, visible);
        if (m_pDFont == null)
            SetFont(DefaultFace, DefaultHeight, false, false);
        m_bUifFont25 = true;
    }

    internal override void CopyFrom(CQ7UIBase source)
    {
        base.CopyFrom(source);
        var text = (CQ7UIString)source;
        m_Color = text.m_Color;
        m_szStringUif = text.m_szStringUif;
        m_bTags25 = text.m_bTags25;
        _wrap = text._wrap;
        if (text.m_pDFont is { } font)
            SetFont(font.m_szFontName, font.m_dwFontHeight, (font.m_dwFontFlags & CDFont.D3DFONT_BOLD) != 0, (font.m_dwFontFlags & CDFont.D3DFONT_ITALIC) != 0);
        m_bUifFont25 = text.m_bUifFont25;
        Store(text.m_szString);
        SetStartLine(text.m_iStartLine);
    }

    protected override void SetPayload(UifPayload payload)
    {
        if (payload is not UifText text)
            return;
        m_Color = text.Font.Color;
        SetFont(text.Font.Face, text.Font.Height, (text.Font.Flags & CDFont.D3DFONT_BOLD) != 0, (text.Font.Flags & CDFont.D3DFONT_ITALIC) != 0);
        m_bUifFont25 = true;
        m_szStringUif = text.Text.Length > 0 ? Q7Lang.ToGame(text.Text) : null;
        SetStringNative25(Q7Lang.Ui(m_szStringUif));
    }

    // The window's least text size is in pixels, a font's height in points.
    private int LeastHeight()
    {
        CQ7UIBase top = this;
        while (top.m_pParent is { HoldsWindows25: false } parent)
            top = parent;
        return (int)MathF.Ceiling(top.m_fLeastTextSize25 * PointsPerPixel);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_pressed = null;
}
