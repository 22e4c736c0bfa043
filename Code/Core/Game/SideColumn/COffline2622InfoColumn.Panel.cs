/*
 * Opens, fills, places and closes the one panel that explains a box of the side column. s_iPanel
 * holds which box is meant, and PanelBox, PlacePanel and UpdatePanel each choose by it.
 * TogglePanel changes it and calls Place for the new layout; PlacePanel then hides the panel or
 * frames it, writes its texts and lets it grow if they need more room. ClosePanelOnPressOutside
 * closes it on a press elsewhere, but skips the press that opened it.
 */
using System.Globalization;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The panel that tells more of one box.
public static partial class COffline2622InfoColumn
{
    /// <summary>
    /// A new number needs its case in PanelBox, or PlacePanel closes the panel at once, and in the
    /// switches for height and text, where it would otherwise be treated as the premium panel.
    /// </summary>
    public const int NoPanel = 0, NoticePanel = 1, ClockPanel = 2, PremiumPanel = 3, FlashPanel = 4, ClanPremiumPanel = 5;

    private const int PanelWidth = 140, PremiumPanelWidth = 170;
    private const int NoticePanelHeight = 96, ClockPanelHeight = 44, PanelLineHeight = 13, PanelFrameHeight = 24;

    public static Panel? s_pPanel;

    /// <summary>Which panel is open.</summary>
    public static int s_iPanel;

    // The press of this frame has opened the panel. Its box may have moved away from under the pointer since.
    private static bool s_isJustOpened;

    // The box of which the open panel tells more
    private static Box? PanelBox => s_iPanel switch
    {
        NoticePanel => s_pNotice,
        ClockPanel => s_pServer,
        PremiumPanel => s_pPremium,
        FlashPanel => s_pFlash,
        ClanPremiumPanel => s_pClanPremium,
        _ => null,
    };

    private static string ClanNoticeTitle => Q7Lang.L("Clan Notice", "Klan Duyurusu");

    /// <summary>
    /// Gives null while there is no UI manager to be the parent.
    /// </summary>
    private static Panel? MakePanel() => s_pUIMgr == null ? null : Keep(new Panel(s_pUIMgr));

    private static void TogglePanel(int which)
    {
        // A second press on the same box closes the panel; a press on another box changes over
        // without closing first.
        s_iPanel = s_iPanel == which ? NoPanel : which;
        s_bSwitchOpen = false;
        s_isJustOpened = true;
        Place();
    }

    /// <summary>Gives the lower edge of the panel, 0 while it does not show.</summary>
    private static int PlacePanel(int columnBottom)
    {
        // Also true for NoPanel, whose box is null, so the switch rows are closed along with the
        // panel.
        if (PanelBox is not { m_bVisible: true }) // folded away, or what it tells of is over
            (s_iPanel, s_bSwitchOpen) = (NoPanel, false);
        Show(s_pPanel, s_iPanel != NoPanel);
        if (s_pPanel is not { m_bVisible: true } panel)
            return 0;
        // The premium panel stands to the left of its box, level with the box's top. The others
        // hang below the column at its right edge.
        var (right, top, width) = s_iPanel == PremiumPanel && s_pPremium is { } box
            ? (box.m_rcRegion.left - GAP, box.m_rcRegion.top, PremiumPanelWidth)
            : (CHudPos25.FrameR - GAP, columnBottom + 1, PanelWidth);
        // The premium panel is sized by its estimated lines: 3 lines give 13 * 3 + 24 = 63.
        var height = s_iPanel switch
        {
            NoticePanel => NoticePanelHeight,
            ClockPanel or FlashPanel or ClanPremiumPanel => ClockPanelHeight,
            _ => PanelLineHeight * PremiumPanelLines() + PanelFrameHeight,
        };
        // Width and text must both be set before the lines are counted below, since the count
        // depends on how the text wraps.
        panel.Frame(new _RECT(right - width, top, right, top + height));
        UpdatePanel(panel);

        // A clan's notice may be long, and the lines of the premium's text are only estimated.
        var needed = panel.Body.m_iLineCount * panel.Body.m_pDFont!.LineHeight + PanelFrameHeight;
        if (needed > height)
            panel.Frame(panel.m_rcRegion with { bottom = top + needed });
        return panel.m_rcRegion.bottom;
    }

    /// <summary>
    /// Texts are made anew at each call, so the clock and the minutes left move on only as often as
    /// the panel is placed.
    /// </summary>
    private static void UpdatePanel(Panel panel)
    {
        var (title, body) = s_iPanel switch
        {
            NoticePanel => (ClanNoticeTitle, ClanNotice()),
            ClockPanel => (Q7Lang.L("Time", "Saat"), DateTime.Now.ToString("hh : mm : ss tt", CultureInfo.InvariantCulture)),
            FlashPanel => (FlashYazi25(), FlashAciklama25()),
            ClanPremiumPanel => (ClanPremiumTitle, ClanPremiumText()),
            _ => (PremiumName(s_iPremiumType), PremiumPanelText()),
        };
        panel.Title.SetString(title);
        panel.Body.SetString(body);
    }

    private static string ClanNotice()
    {
        // An empty notice counts as none, and the clan id then decides which of the two replies is
        // given.
        if (s_pProcMain?.m_pUIVar?.m_pPageKnights?.m_szNotice25 is { Length: > 0 } notice)
            return notice;
        return COffline2622Window.PlayerClanID() > 0
            ? Q7Lang.L("No clan notice.", "Klan duyurusu yok.")
            : Q7Lang.Ui("You are not in a clan.");
    }

    private static void ClosePanelOnPressOutside()
    {
        // Must be read before the next line clears the mark. The mark holds for one call only, so
        // the next press outside closes the panel.
        var isOpen = s_pPanel is { m_bVisible: true } && !s_isJustOpened;
        s_isJustOpened = false;
        if (!isOpen || s_pLocalInput is not { } input || (input.MouseGetFlag() & UI_MOUSE_LBCLICK) == 0 || BelongsToPanel(input.MouseGetPos()))
            return;
        (s_iPanel, s_bSwitchOpen) = (NoPanel, false);
        Place();
    }

    /// <summary>
    /// A press on the panel's own box is left to TogglePanel; closing here as well would make that
    /// press open it again. The premium panel's switch rows lie outside it but belong to it.
    /// </summary>
    private static bool BelongsToPanel(_POINT point) =>
        IsShownAt(s_pPanel, point) || IsShownAt(PanelBox, point) || s_iPanel == PremiumPanel && s_pSwitchRows.Any(row => IsShownAt(row, point));

    /// <summary>A title and a text on a dark ground.</summary>
    public sealed class Panel : CQ7UIBase
    {
        private const uint BackColor = 0xE0FFFFFF, TitleColor = 0xFFE1C477, BodyColor = 0xFFFFFFFF;
        private const int FontPoints = 9;

        public readonly CQ7UIImage Back;
        public readonly CQ7UIString Title, Body;

        public Panel(CQ7UIBase parent)
        {
            Init(parent);
            Back = COffline2622Window.Image(this, @"UI\co_black.dxt", default, 0, 0, 1, 1);
            Back.SetColor(BackColor);
            (Title, Body) = (AddText(TitleColor), AddText(BodyColor));
            // A first size only; PlacePanel frames the panel again whenever it shows.
            Frame(new _RECT(0, 0, PanelWidth, 64));
        }

        /// <summary>Gives the panel and all in it their places.</summary>
        public void Frame(_RECT area)
        {
            // The children have screen coordinates of their own, so each must be set again when
            // the panel moves.
            SetRegion(area);
            Back.SetRegion(area);
            Title.SetRegion(new _RECT(area.left + 6, area.top + 4, area.right - 4, area.top + 18));
            // The body begins 20 below the top and ends 4 above the bottom. These 24 are
            // PanelFrameHeight, so the two must change together.
            Body.SetRegion(new _RECT(area.left + 6, area.top + 20, area.right - 4, area.bottom - 4));
        }

        private CQ7UIString AddText(uint color)
        {
            var text = new CQ7UIString();
            text.Init(this);
            text.SetFont("Verdana", FontPoints, false, false);
            text.SetStyle(UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNTOP);
            text.SetColor(color);
            return text;
        }
    }
}
