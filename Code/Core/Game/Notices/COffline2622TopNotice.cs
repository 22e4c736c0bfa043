using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The banner at the top of the screen. Texts run through it one after the other; the permanent one whenever no other waits.</summary>
public sealed class COffline2622TopNotice : COffline2622Window
{
    /// <summary>Pixels a second.</summary>
    public const float SPEED = 70;

    public static COffline2622TopNotice? s_pInstance;

    public CQ7UIString? m_pText;

    private readonly Queue<string> m_Queue = [];
    private string m_szPermanent = "", m_szCurrent = "";

    // Where the text begins, from the left of its area
    private float m_fX;

    // That area, from the window's corner
    private int m_iInnerLeft, m_iInnerRight, m_iTextTop, m_iTextBottom;

    // The width of the first so many characters
    private int[] m_Cum = [0];

    private (int First, int End) _shown;

    /// <summary>The text that is running; empty while the banner is hidden.</summary>
    public static string Current => s_pInstance is { m_bVisible: true } banner ? banner.m_szCurrent : "";

    public static string Permanent => s_pInstance?.m_szPermanent ?? "";

    private int AreaWidth => m_iInnerRight - m_iInnerLeft;

    /// <summary>The banner, built when it is first needed; null without its layout.</summary>
    public static COffline2622TopNotice? Instance()
    {
        if (s_pInstance == null && new COffline2622TopNotice() is var banner && banner.Build())
            s_pInstance = banner;
        return s_pInstance;
    }

    /// <summary>Shows a text once, after those that are waiting.</summary>
    public static void Push(string? text)
    {
        if (ServerText.OneLine(text).Trim() is not { Length: > 0 } line || Instance() is not { } banner)
            return;
        if (banner.m_bVisible)
            banner.m_Queue.Enqueue(line);
        else
            banner.Start(line);
    }

    /// <summary>Sets the permanent text; an empty one clears the banner.</summary>
    public static void Set(string? text)
    {
        if (ServerText.OneLine(text).Trim() is not { Length: > 0 } line)
        {
            Clear();
        }
        else if (Instance() is { } banner)
        {
            banner.m_szPermanent = line;
            if (!banner.m_bVisible)
                banner.Start(line);
        }
    }

    public static void Clear()
    {
        if (s_pInstance is not { } banner)
            return;
        banner.m_szPermanent = "";
        banner.m_Queue.Clear();
        banner.SetVisible(false);
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || m_pText == null)
            return;
        m_fX -= SPEED * s_fSecPerFrm;
        if (m_fX + m_Cum[^1] >= 0)
            Arrange();
        else if ((m_Queue.TryDequeue(out var next) ? next : m_szPermanent) is { Length: > 0 } text)
            Start(text);
        else
            SetVisible(false);
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous) => 0;

    public override bool OnKeyPress(int key) => false;

    private bool Build()
    {
        if (!Create(@"ui\re_maintopnotice.uif", 0))
            return false;
        SetStyle(UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE);
        if ((m_pText = Str("text_notice")) == null)
            return true;
        var (area, corner) = (m_pText.m_rcRegion, GetPos());
        (m_iInnerLeft, m_iInnerRight) = (area.left - corner.x, area.right - corner.x);
        (m_iTextTop, m_iTextBottom) = (area.top - corner.y, area.bottom - corner.y);
        m_pText.SetStyle(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER);
        m_pText.SetString("");
        return true;
    }

    private void Start(string text)
    {
        m_szCurrent = text;
        m_Cum = new int[text.Length + 1];
        m_fX = AreaWidth;
        _shown = default;
        var advances = m_pText?.AdvancesOf(text) ?? [];
        for (var i = 0; i < advances.Length; i++)
            m_Cum[i + 1] = m_Cum[i] + advances[i];
        SetVisible(true);
        Arrange();
    }

    // Controls are not clipped, so the text control gets only the characters that touch its area.
    private void Arrange()
    {
        SetPos(Math.Max(0, ((int)s_CameraData.vp.Width - GetWidth()) / 2), 0);
        if (m_pText == null)
            return;
        var x = (int)m_fX;
        var first = FirstBeyond(-x, _shown.First);
        var end = Math.Min(m_szCurrent.Length, FirstBeyond(AreaWidth - x, first) + 1);
        if ((first, end) != _shown)
            m_pText.SetString_NoWordWrap(m_szCurrent[first..end]);
        _shown = (first, end);

        // The last character may reach over the edge; a text that is wider than its control would be shrunk.
        var corner = GetPos();
        var left = corner.x + m_iInnerLeft + Math.Max(0, x + m_Cum[first]);
        var right = Math.Max(corner.x + m_iInnerRight, left + m_Cum[end] - m_Cum[first] + 1);
        m_pText.SetRegion(new _RECT(left, corner.y + m_iTextTop, right, corner.y + m_iTextBottom));
    }

    /// <summary>The first character, from one on, that ends beyond so many pixels of the text; its length when there is none.</summary>
    private int FirstBeyond(int pixels, int from)
    {
        while (from < m_szCurrent.Length && m_Cum[from + 1] <= pixels)
            from++;
        return from;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
