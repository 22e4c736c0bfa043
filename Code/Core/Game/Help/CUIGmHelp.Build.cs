using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The window's parts, which are copies from the help window and the quest talk.
public sealed partial class CUIGmHelp
{
    private const int WIDTH = 560, HEIGHT = 440;
    private const int LIST_LEFT = 18, LIST_TOP = 58, LINE_H = 17;
    private const int LineCount = 21, ListRight = 516;
    private const uint LineStyle = UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER;

    private readonly List<CQ7UIString> m_Lines = [];
    private CQ7UIString? m_pTitle, m_pNote;
    private CQ7UIBase? m_pBtnClose;
    private CQ7UIScrollBar? m_pScroll;

    /// <summary>Puts an upright bar into a rectangle.</summary>
    public static void LayoutVScroll(CQ7UIScrollBar scroll, _RECT rect)
    {
        scroll.SetPos(rect.left, rect.top);
        var longer = rect.bottom - scroll.m_rcRegion.bottom;
        // The bar places its buttons and the thumb, but not the rail behind it.
        foreach (var rail in scroll.m_pTrackBarRef?.m_Children.ToArray() ?? [])
        {
            if (rail != scroll.m_pTrackBarRef!.m_pThumbRef)
                rail.SetRegion(rail.m_rcRegion with { bottom = rail.m_rcRegion.bottom + longer });
        }
        scroll.SetRegion(rect);
    }

    /// <summary>Puts the window together, hidden; false without the layouts that lend their texts.</summary>
    public bool Build(CQ7UIBase parent)
    {
        if (COfflineUI.HelpTemplate() is not { } template)
            return false;
        Init(parent);
        m_szID = "offline_gm_help";
        SetRegion(new _RECT(0, 0, WIDTH, HEIGHT));
        COfflineUI.BuildFrame(this, template, 0, 0, WIDTH, HEIGHT);
        if (COfflineUI.FindString(template, " [F10]") is not { } title || COfflineUI.FindString(template, "Page") is not { } text)
            return false;

        // The band behind the title is a little wider than the window, as everywhere.
        COfflineUI.CloneAt(COfflineUI.Find<CQ7UIImage>(template, "img_head"), this, 0, 0)?.SetRegion(new _RECT(-6, 2, WIDTH + 6, 33));
        m_pTitle = COfflineUI.Label(this, title, "", new _RECT(6, 8, 520, 31), LineStyle, 0xFFFFD070);
        m_pNote = COfflineUI.Label(this, text, "", new _RECT(LIST_LEFT, 34, 542, 52), LineStyle, Grey);
        m_pBtnClose = COfflineUI.CloneAt(COfflineUI.Find<CQ7UIButton>(template, "btn_close"), this, 532, 4, "btn_close");
        for (var line = 0; line < LineCount; line++)
        {
            var top = LIST_TOP + line * LINE_H;
            m_Lines.Add(COfflineUI.Label(this, text, "", new _RECT(LIST_LEFT, top, ListRight, top + LINE_H), LineStyle, White)!);
        }

        m_pScroll = (CQ7UIScrollBar?)COfflineUI.Clone(ScrollTemplate(), this);
        if (m_pScroll != null)
            LayoutVScroll(m_pScroll, new _RECT(522, 58, 539, 418));
        m_rcMovable = new _RECT(0, 0, 528, 30);
        SetStyle(UISTYLE_NONE);
        SetVisibleWithNoSound(false);
        return true;
    }

    // The two layouts of the quest talk name their bars differently.
    private static CQ7UIScrollBar? ScrollTemplate() => COfflineUI.UITable() is not { } row
        ? null
        : COfflineUI.Find<CQ7UIScrollBar>(COfflineUI.Template(row.szQuestTalk), "scroll")
            ?? COfflineUI.Find<CQ7UIScrollBar>(COfflineUI.Template(row.szUiReQuestNpcTalk2), "scroll_bar");
}
