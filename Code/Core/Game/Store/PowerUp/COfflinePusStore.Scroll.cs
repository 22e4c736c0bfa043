/*
 * Scrolls a page inside a band between m_fClipT and m_fClipB by moving and cutting controls that
 * already exist. BeginClip sets the band, the helpers such as CPic and CHit create things at their
 * unscrolled place and record it, and EndClip works out the range, makes the thumb and calls
 * ApplyClip. ScrollBarHits has to run before EndClip, which reads the m_fSbLen that it sets. Later
 * presses and drags change m_fScroll and run ApplyClip again; it starts from the recorded places,
 * so rounding does not add up. Rebuild empties m_Clip before it makes a page.
 */
namespace Velquor.Core;

// The part of a page that scrolls, with its bar. Scrolling moves, cuts and hides what is there: nothing is built anew.
public sealed partial class COfflinePusStore
{
    private const float FullTrack = 527;
    private const int BarWidth = 16;

    /// <summary>By how much the page is scrolled.</summary>
    public float m_fScroll;

    private readonly List<ClipEl> m_Clip = [];
    /// <summary>
    /// Y is the unscrolled top. Hit.Y is overwritten at each scroll, so it cannot serve as the
    /// starting point.
    /// </summary>
    private readonly List<(Hit Hit, float Y)> m_ClipHits = [];
    private float m_fScrollMax, m_fClipT, m_fClipB, m_fContentH, m_fSbX, m_fSbY, m_fSbLen = FullTrack, m_fDragOff;
    private string m_szLine = "";
    private CQ7UIImage? m_pThumb, m_pThumbLine;
    private bool m_bDragThumb;
    private Hit? m_pThumbHit;

    /// <summary>
    /// Ends a drag when the mouse capture goes; PressThumb starts one only if TakeCapture succeeds.
    /// </summary>
    protected override void OnCaptureLost() => m_bDragThumb = false;

    /// <summary>
    /// The atlas offset of the piece is added to x and y. A piece that the atlas lacks gives null,
    /// and nothing is recorded.
    /// </summary>
    private CQ7UIImage? CPic(string piece, float x, float y) =>
        COfflinePusAtlas.TryGet(piece, out var found) ? CPicRect(piece, x + found.OX, y + found.OY, found.W, found.H) : null;

    private CQ7UIImage? CPicRect(string piece, float x, float y, float w, float h) => Scrolls(PicRect(m_pPage, piece, x, y, w, h), x, y, w, h);

    private CQ7UIString CTxt(string? text, float x, float y, float w, float h, int px, uint argb, uint align, bool bold = false, bool multi = false)
    {
        var control = Txt(m_pPage, text, x, y, w, h, px, argb, align, bold, multi);
        m_Clip.Add(new ClipEl(control, x, y, w, h, default, Img: false));
        return control;
    }

    private void CIcon(int itemId, float x, float y, float w, float h) => Scrolls(Icon(m_pPage, m_PageIcons, itemId, x, y, w, h)?.pUIIcon, x, y, w, h);

    private void CHit(float x, float y, float w, float h, Action click)
    {
        // AddHit puts the new hit at the end of the list, where the next line picks it up.
        AddHit(m_PageHits, x, y, w, h, click);
        m_ClipHits.Add((m_PageHits[^1], y));
    }

    private T? Scrolls<T>(T? image, float x, float y, float w, float h) where T : CQ7UIImage
    {
        // The texture part is recorded while it is still whole, because Clip narrows what the
        // image itself holds.
        if (image != null)
            m_Clip.Add(new ClipEl(image, x, y, w, h, image.m_frcUVRect, Img: true));
        return image;
    }

    // Scrolling cuts the new piece from then on.
    private void SetClipPiece(CQ7UIImage? image, string piece)
    {
        SetPiece(image, piece);
        // Without this the next Clip would bring back the texture part of the former piece. A null
        // image is found nowhere in the list, so it changes nothing.
        if (m_Clip.FindIndex(element => element.El == image) is >= 0 and var i)
            m_Clip[i] = m_Clip[i] with { UV = image!.m_frcUVRect };
    }

    private void BeginClip(float top, float bottom)
    {
        (m_fClipT, m_fClipB) = (top, bottom);
        m_ClipHits.Clear();
    }

    private void ScrollBarHits(float sbX, float sbTop, float scale)
    {
        const float arrow = 16, lowerArrow = 541.4f, track = 15, thumbStep = 12;
        m_fSbLen = FullTrack * scale;
        AddHit(m_PageHits, sbX, sbTop, BarWidth, arrow * scale, () => MoveThumb(-thumbStep));
        AddHit(m_PageHits, sbX, sbTop + lowerArrow * scale, BarWidth, arrow * scale, () => MoveThumb(thumbStep));
        // The last one, so it wins the pixel that it shares with an arrow. Presses on it are the window's.
        m_pThumbHit = new Hit { X = (int)sbX, Y = (int)(sbTop + track * scale), W = BarWidth, H = (int)m_fSbLen };
        m_PageHits.Add(m_pThumbHit);
    }

    private void EndClip(float contentH, float sbX, float sbY, string thumbPiece, string linePiece)
    {
        const float gripInset = 4;
        m_fContentH = contentH;
        // Content of 900 in a band of 500 can scroll by 400; content that fits gives 0.
        m_fScrollMax = Math.Max(0, contentH - (m_fClipB - m_fClipT));
        // A redraw of the same page keeps m_fScroll, and the content may have become shorter
        // since.
        m_fScroll = Math.Clamp(m_fScroll, 0, m_fScrollMax);
        m_fSbX = sbX;
        m_fSbY = sbY;
        m_szLine = linePiece;
        // The thumb and its line stay out of m_Clip, so they do not move with the content. The
        // full length is only a start: ApplyClip sets the real one.
        m_pThumb = PicRect(m_pPage, thumbPiece, sbX, sbY, BarWidth, m_fSbLen);
        m_pThumbLine = Pic(m_pPage, linePiece, sbX + gripInset, sbY);
        ApplyClip();
    }

    /// <summary>
    /// The thumb takes the share of the track that the band takes of the content: a track of 527, a
    /// band of 500 and content of 1000 give 263.5. Content that fits, or none, fills the track.
    /// </summary>
    private float ThumbLen() => m_fContentH <= 0 ? m_fSbLen : m_fSbLen * Math.Min(1, (m_fClipB - m_fClipT) / m_fContentH);

    /// <summary>
    /// Maps 0 to m_fScrollMax onto the room that the thumb leaves free. With 263.5 free and half
    /// the range scrolled, it stands 131.75 below m_fSbY.
    /// </summary>
    private float ThumbTop => m_fScrollMax <= 0 ? m_fSbY : m_fSbY + (m_fSbLen - ThumbLen()) * m_fScroll / m_fScrollMax;

    private void ApplyClip()
    {
        foreach (var element in m_Clip)
            Clip(element);
        foreach (var (hit, y) in m_ClipHits)
        {
            // A hit wholly outside the band is moved away, so that it cannot be pressed under what
            // lies there. One that touches the band keeps its full height.
            const int outOfReach = -10000;
            var shownY = y - m_fScroll;
            hit.Y = shownY + hit.H <= m_fClipT || shownY >= m_fClipB ? outOfReach : Whole(shownY);
        }
        PlaceThumb();
    }

    private void Clip(in ClipEl element)
    {
        // A text may stick out of the band by 2 above or 4 below and still show; beyond that it is
        // hidden whole.
        const float textInset = 2, overTop = 2, overBottom = 4;
        var (control, _, y, w, h, uv, isImage) = element;
        y -= m_fScroll;
        float top = Math.Max(y, m_fClipT), bottom = Math.Min(y + h, m_fClipB);
        // A text cannot be cut.
        var isShown = top < bottom && h > 0 && (isImage || (y >= m_fClipT - overTop && y + h <= m_fClipB + overBottom));
        control.SetVisible(isShown);
        if (!isShown)
            return;
        if (!isImage)
        {
            control.SetPos(control.m_rcRegion.left, WY(y + textInset));
            return;
        }
        // Texture height for one unit of the image. If 10 of 64 units lie above the band, the
        // texture starts 10 shares lower, so the picture is cut and not squeezed. Here h is above
        // 0, as isShown demands it.
        var (left, share) = (WX(element.X), (uv.bottom - uv.top) / h);
        control.SetRegion(new _RECT(left, WY(top), left + Whole(w), WY(bottom)));
        ((CQ7UIImage)control).SetUVRect(uv.left, uv.top + (top - y) * share, uv.right, uv.top + (bottom - y) * share);
    }

    private void PlaceThumb()
    {
        const float gripInset = 4;
        if (m_pThumb == null)
            return;
        float length = ThumbLen(), top = ThumbTop;
        m_pThumb.SetRegion(Region(m_fSbX, top, BarWidth, length));
        if (m_pThumbLine != null && COfflinePusAtlas.TryGet(m_szLine, out var grip))
            m_pThumbLine.SetRegion(Region(m_fSbX + gripInset, length / 2 + top - grip.H / 2f, grip.W, grip.H));
    }

    private void ScrollMain(float d)
    {
        if (m_fScrollMax <= 0)
            return;
        m_fScroll = Math.Clamp(m_fScroll + d, 0, m_fScrollMax);
        ApplyClip();
    }

    /// <summary>
    /// Turns a way of the thumb into a way of the content. With 500 to scroll and 263.5 of free
    /// track, a step of 12 scrolls by about 22.8. The check also keeps the divisor from being 0,
    /// since a thumb that can move is shorter than its track.
    /// </summary>
    private void MoveThumb(float d)
    {
        if (m_fScrollMax > 0)
            ScrollMain(d * m_fScrollMax / (m_fSbLen - ThumbLen()));
    }

    // Beside the thumb a press scrolls by what shows at once.
    private void PressThumb(float y)
    {
        if (m_fScrollMax <= 0)
            return;
        // Where the thumb was gripped is kept in m_fDragOff, so that it does not jump to the
        // pointer when the drag begins.
        var top = ThumbTop;
        if (y >= top && y < top + ThumbLen())
            (m_bDragThumb, m_fDragOff) = (TakeCapture(), y - top);
        else
            ScrollMain(y < top ? m_fClipT - m_fClipB : m_fClipB - m_fClipT);
    }

    private void DragThumb(float y)
    {
        // The reverse of ThumbTop: the place of the thumb in its free room gives the scroll.
        // Without room the page stays at its beginning.
        var room = m_fSbLen - ThumbLen();
        m_fScroll = room > 0 ? Math.Clamp(y - m_fDragOff - m_fSbY, 0, room) / room * m_fScrollMax : 0;
        ApplyClip();
    }

    // Something that scrolls: its place before that, and the part of its texture that shows when it is whole.
    private readonly record struct ClipEl(CQ7UIBase El, float X, float Y, float W, float H, __FLOAT_RECT UV, bool Img);
}
