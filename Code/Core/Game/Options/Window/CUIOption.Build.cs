/*
 * Puts the options window together from controls copied out of other layouts. Build fetches those
 * layouts, then fills m_Rows, from which the height follows, and only then makes the frame, the
 * controls of each row and the buttons. The controls are kept in the Row records and in fields,
 * where the code for values, clicks and saving finds them by key or by reference. Labels start
 * empty: ApplyTexts and UpdateValues fill them when the window is shown.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Putting the window together.
public sealed partial class CUIOption
{
    /// <summary>
    /// Labels run from x 28 to 310 and controls from 318 to 550. Some edges are written out as
    /// plain numbers in BuildRow and the Make methods, so another width means changing those too.
    /// </summary>
    private const int WIDTH = 580;
    private const int ROW_H = 24;
    private const int LABEL_X = 28;
    private const int CTRL_X = 318;
    private const int CTRL_R = 550;

    private const int HeaderHeight = 28;
    private const int RowsTop = 44;
    /// <summary>
    /// Under the last row the note takes 6 to 40 and the buttons start at 46, which leaves 47 for
    /// their height and the lower edge.
    /// </summary>
    private const int BelowRows = 93;
    private const int ButtonGap = 14;
    private const float LargestOnSmallScreens = 2;

    private const uint OneLine = UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNVCENTER;
    private const uint LeftLine = OneLine | UISTYLE_STRING_ALIGNLEFT;
    private const uint White = 0xFFFFFFFF;

    /// <summary>
    /// In the order shown, from top to bottom. Filled before anything is measured.
    /// </summary>
    private readonly List<Row> m_Rows = [];
    private int m_iHeight;

    // The layouts that lend their controls, and the texts that lend their fonts
    private CQ7UIBase? m_pHelp, m_pMsgBox, m_pCatapult;
    private CQ7UIString? m_pStrSrc, m_pTitleSrc;

    private CQ7UIString? m_pTitle, m_pNote;
    /// <summary>
    /// A button stays null when no layout lends it. OnButton compares these with a sender that is
    /// not null, so a missing button matches no click.
    /// </summary>
    private CQ7UIBase? m_pBtnClose, m_pBtnOK, m_pBtnCancel, m_pBtnApply;

    /// <summary>
    /// Gives up before Init when the message box or one of the two texts is missing. Other missing
    /// pieces cost only their own control.
    /// </summary>
    private bool Build(CQ7UIBase parent)
    {
        m_pHelp = COfflineUI.HelpTemplate();
        m_pMsgBox = COfflineUI.MessageBoxTemplate();
        m_pCatapult = COfflineUI.CatapultTemplate();
        m_pStrSrc = COfflineUI.FindString(m_pHelp, "Page");
        m_pTitleSrc = COfflineUI.FindString(m_pHelp, " [F10]");
        if (m_pMsgBox == null || m_pStrSrc == null || m_pTitleSrc == null)
            return false;

        Init(parent);
        m_szID = "offline_option";
        AddRows();
        // With three headers and twelve options this is 44 + 3 * 28 + 12 * 24 = 416, and the
        // window is 509 high. The row "gamesettings" and its header add 52.
        var bottom = RowsTop + m_Rows.Sum(HeightOf);
        m_iHeight = bottom + BelowRows;
        SetRegion(new _RECT(0, 0, WIDTH, m_iHeight));
        BuildFrame();
        var y = RowsTop;
        foreach (var row in m_Rows)
        {
            BuildRow(row, y);
            y += HeightOf(row);
        }
        m_pNote = COfflineUI.Label(this, m_pStrSrc, "", new _RECT(18, bottom + 6, 562, bottom + 40), UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNTOP, 0xFFA0A0A0);
        BuildButtons(bottom + 46);
        // The strip for dragging ends at 548, short of the close button at 552.
        m_rcMovable = new _RECT(0, 0, 548, 30);
        SetStyle(UISTYLE_ALWAYSTOP); // a click beside it would bring the log-in in front, which fills the screen
        // Comes after all controls are made, because one added later would not be among those
        // fitted.
        if (COfflineUI.Mobil25)
            COfflineUI.FitForFingers(this, LargestOnSmallScreens);
        SetVisibleWithNoSound(false);
        return true;
    }

    /// <summary>
    /// The keys tie a row to its setting. A new check box also needs an entry in s_checks, and a
    /// new select or slider its cases in Step, UpdateSelectText, Chosen and Save as far as they
    /// apply; otherwise the row shows but does nothing.
    /// </summary>
    private void AddRows()
    {
        AddHeader("Graphics", "Grafik");
        AddCheck("window", "Window mode", "Pencere modu");
        AddSelect("resolution", "Window size", "Pencere boyutu");
        AddCheck("vsync", "Vertical sync (V-Sync)", "Dikey senkronizasyon (V-Sync)");
        AddCheck("shadow", "Shadows", "Gölgeler");
        AddSlider("viewdist", "View distance", "Görüş mesafesi");
        AddSelect("texture", "Texture quality", "Doku kalitesi", restart: true);
        AddHeader("Sound", "Ses");
        AddCheck("bgm", "Background music", "Arka plan müziği");
        AddCheck("sfx", "Sound effects", "Ses efektleri");
        AddSlider("snddist", "Effect sound distance", "Efekt sesi mesafesi");
        AddHeader("Game", "Oyun");
        AddSelect("language", "Language", "Dil");
        AddSlider("mouse", "Mouse sensitivity (right drag)", "Fare hassasiyeti (sağ tık sürükleme)");
        AddSelect("uiscale", "Interface size", "Arayüz boyutu");
        // Looked at only while the window is built, so the host has to set the hook before the
        // first Open.
        if (HostOpenGameSettings25 == null)
            return;
        AddHeader("More", "Diğer");
        AddSelect("gamesettings", "Quality, volumes, keys, layout", "Kalite, ses düzeyleri, tuşlar, yerleşim");
    }

    private void AddHeader(string en, string tr) => m_Rows.Add(new Row(Kind.Header, "", en, tr, false));

    private void AddCheck(string key, string en, string tr, bool restart = false) => m_Rows.Add(new Row(Kind.Check, key, en, tr, restart));

    private void AddSelect(string key, string en, string tr, bool restart = false) => m_Rows.Add(new Row(Kind.Select, key, en, tr, restart));

    private void AddSlider(string key, string en, string tr, bool restart = false) => m_Rows.Add(new Row(Kind.Slider, key, en, tr, restart));

    /// <summary>
    /// Serves both the sum in Build and the walk down the rows, so that the total height and the
    /// places of the rows agree.
    /// </summary>
    private static int HeightOf(Row row) => row.Kind == Kind.Header ? HeaderHeight : ROW_H;

    private void BuildFrame()
    {
        COfflineUI.BuildFrame(this, m_pHelp, 0, 0, WIDTH, m_iHeight);
        // The band behind the title is a little wider than the window, as everywhere.
        COfflineUI.CloneAt(COfflineUI.Find<CQ7UIImage>(m_pHelp, "img_head"), this, 0, 0)?.SetRegion(new _RECT(-6, 0, WIDTH + 6, 38));
        m_pTitle = COfflineUI.Label(this, m_pTitleSrc, "", new _RECT(6, 8, 540, 31), LeftLine, 0xFFFFD070);
        m_pBtnClose = COfflineUI.CloneAt(COfflineUI.Find(m_pHelp, "btn_close"), this, 552, 4, "btn_close");
    }

    private void BuildRow(Row row, int y)
    {
        if (row.Kind == Kind.Header)
        {
            row.Label = COfflineUI.Label(this, m_pStrSrc, "", new _RECT(18, y + 4, CTRL_R, y + HeaderHeight), LeftLine, 0xFFF0C040);
            return;
        }
        row.Label = COfflineUI.Label(this, m_pStrSrc, "", new _RECT(LABEL_X, y, 310, y + ROW_H), LeftLine, 0xFFE0E0E0);
        // A slider row reaches MakeSelect only when MakeSlider returned false; Step has cases for
        // the slider keys for that reason.
        if (row.Kind == Kind.Check)
            MakeCheck(row, y);
        else if (row.Kind != Kind.Slider || !MakeSlider(row, y))
            MakeSelect(row, y);
    }

    /// <summary>
    /// Two of the state images are made faint and the others keep their colour, so a box that is
    /// on, which SetCheck puts in the down state, stands out from one that is off.
    /// </summary>
    private void MakeCheck(Row row, int y)
    {
        const int normal = 0, under = 2;
        const uint faint = 0x38FFFFFF;
        row.Check = CloneButton("btn_dontdisplayagain", CTRL_X, y + 1, "chk_" + row.Key);
        row.Check?.SetVisibleWithNoSound(true); // the help lends it and does not show it
        row.Check?.OfflineStateImage(normal)?.SetColor(faint);
        row.Check?.OfflineStateImage(under)?.SetColor(faint);
    }

    /// <summary>
    /// The value is centred between the arrows, from 352 to 516. OnButton finds the row by
    /// comparing the sender with Left and Right.
    /// </summary>
    private void MakeSelect(Row row, int y)
    {
        row.Left = CloneButton("btn_left", CTRL_X, y + 4, "sel_l_" + row.Key);
        row.Right = CloneButton("btn_right", 518, y + 4, "sel_r_" + row.Key);
        row.Value = COfflineUI.Label(this, m_pStrSrc, "", new _RECT(352, y, 516, y + ROW_H), OneLine | UISTYLE_STRING_ALIGNCENTER, White);
    }

    // False without a bar to copy: the row gets arrows then.
    private bool MakeSlider(Row row, int y)
    {
        // Takes the first track bar directly below "scroll_bar". Without the layout, the element
        // or the bar the pattern fails and nothing has been added yet.
        if (COfflineUI.Find(m_pCatapult, "scroll_bar")?.m_Children.OfType<CQ7UITrackBar>().FirstOrDefault() is not { } template)
            return false;
        var height = template.GetHeight();
        // Centres the bar in its row: one 16 high starts 4 below y.
        var top = y + (ROW_H - height) / 2;
        row.Slider = (CQ7UITrackBar)COfflineUI.CloneAt(template, this, CTRL_X, top, "sld_" + row.Key)!;
        // The copy keeps its height but is set to a width of 168, which ends just before the
        // number at 490.
        row.Slider.SetRegion(new _RECT(CTRL_X, top, 486, top + height));
        row.Value = COfflineUI.Label(this, m_pStrSrc, "", new _RECT(490, y, CTRL_R, y + ROW_H), OneLine | UISTYLE_STRING_ALIGNRIGHT, White);
        return true;
    }

    private void BuildButtons(int y)
    {
        var ok = COfflineUI.Find(m_pMsgBox, "btn_ok");
        var cancel = COfflineUI.Find(m_pMsgBox, "btn_cancel");
        var crest = COfflineUI.Template(COfflineUI.UITable()?.szClanLogo);
        // When this layout has an OK button with a text, all three buttons become copies of one
        // template: its cancel button if that has a text too, else its OK button. Otherwise the
        // message box lends them.
        if (WithText(crest, "btn_ok") is { } own)
            ok = cancel = WithText(crest, "btn_cancel") ?? own; // OK stands at the left here, where no button is red
        // The window then has no lower buttons, but Return, Escape and the close button still
        // work.
        if (ok == null || cancel == null)
            return;
        var width = ok.GetWidth();
        // Centres three buttons and two gaps, as 552 is WIDTH less 2 * 14. With buttons 100 wide
        // they start at 126, 240 and 354, and the last ends at 454, again 126 from the edge.
        var x = (552 - 3 * width) / 2;
        m_pBtnOK = COfflineUI.CloneAt(ok, this, x, y, "btn_ok");
        m_pBtnCancel = COfflineUI.CloneAt(cancel, this, x + width + ButtonGap, y, "btn_cancel");
        m_pBtnApply = COfflineUI.CloneAt(ok, this, x + 2 * (width + ButtonGap), y, "btn_apply");
        // Boxes hide the buttons that they do not need.
        foreach (var button in (ReadOnlySpan<CQ7UIBase?>)[m_pBtnOK, m_pBtnCancel, m_pBtnApply])
            button?.SetVisibleWithNoSound(true);
    }

    /// <summary>
    /// Passes over a button without a string among its direct children, since the captions here are
    /// set as text.
    /// </summary>
    private static CQ7UIButton? WithText(CQ7UIBase? layout, string id) =>
        COfflineUI.Find<CQ7UIButton>(layout, id) is { } button && button.m_Children.OfType<CQ7UIString>().Any() ? button : null;

    private CQ7UIButton? CloneButton(string template, int x, int y, string id) =>
        (CQ7UIButton?)COfflineUI.CloneAt(COfflineUI.Find<CQ7UIButton>(m_pHelp, template), this, x, y, id);
}
