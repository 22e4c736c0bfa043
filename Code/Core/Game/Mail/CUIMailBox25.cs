/*
 * Lists letters in two tabs, new and read, and shows a form for writing in a third. Opening the
 * box or changing to a list tab empties the list and sends a request; the answer reaches Recv25
 * through CGameProcMain, which refills m_Letters, and Show25 then redraws everything from the
 * fields. Clicks work the same way: they change the page or the checked IDs and call Show25, so no
 * control holds state of its own. Show25 does nothing until Load has found the groups of the
 * window.
 */
using System.Globalization;
using static Velquor.Core.COffline2622Window;
using static Velquor.Core.Mail25;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The mail box: new letters, read ones, and the form for writing one. Each change of the tab asks the server anew.</summary>
public sealed partial class CUIMailBox25 : CUIFocusWindow
{
    /// <summary>
    /// The two list tabs have to stay below TAB_WRITE, which also is the length of the array of
    /// empty notes that they index.
    /// </summary>
    public const int TAB_NEW = 0, TAB_READ = 1, TAB_WRITE = 2;

    private const int Top = 80, MostDeleted = 5;
    private const int TextDaysLeft = 12400, TextSender = 12403, TextCount = 12419;

    /// <summary>The letters of the tab's last list.</summary>
    public readonly List<Letter25> m_Letters = [];

    public int m_iTab25, m_iPage25;

    /// <summary>
    /// IDs and not rows, so a tick survives a turn of the page and a fresh list. Being sorted, the
    /// set gives the lowest IDs to Delete25 first.
    /// </summary>
    private readonly SortedSet<uint> m_Checked25 = [];
    private readonly __IconItemSkill?[] m_RowIcons25 = new __IconItemSkill?[ROWS];
    private CQ7UIBase? m_pRecv, m_pRemove, m_pSend;

    // For the new and the read letters, made when first needed.
    private readonly CQ7UIString?[] _emptyNotes = new CQ7UIString?[TAB_WRITE];
    /// <summary>
    /// False from a change to a list tab until its first answer. Refresh25 leaves it alone, as the
    /// old list still shows then.
    /// </summary>
    private bool _hasList;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private CQ7UIBase? ListGroup => m_iTab25 == TAB_READ ? m_pRemove : m_pRecv;

    /// <summary>
    /// Rounds up: 11 letters at 5 rows give 15 / 5 = 3 pages. No letters give 4 / 5 = 0, which is
    /// raised to 1 so that the clamp in Show25 has a valid range.
    /// </summary>
    private int PageCount => Math.Max(1, (m_Letters.Count + ROWS - 1) / ROWS);

    /// <summary>
    /// The index in m_Letters of the top row. The mobile offset counts letters, the page counts
    /// whole screens: page 2 starts at letter 10.
    /// </summary>
    private int FirstShown => IsMobileDesign ? m_iBas25 : m_iPage25 * ROWS;

    public static bool IsChildOf(CQ7UIBase? control, CQ7UIBase? root) => root != null && control?.IsBelow25(root) == true;

    public void Open25(int tab)
    {
        // Placed only when it was hidden, so a box that is already open keeps its position. On a
        // screen 600 high a box of 560 goes to 40 instead of 80; one taller than the screen goes
        // to 0.
        if (!m_bVisible)
            SetPos(0, Math.Max(0, Math.Min(Top, WindowSetUp.Screen.Height - GetHeight())));
        SetVisible(true);
        GoOnWithBegunLetter();
        CGameProcedure.s_pProcMain?.m_pUIMailAlarm25?.SetVisible(false);
        Tab25(tab);
    }

    public void Tab25(int tab)
    {
        m_iTab25 = tab;
        m_iPage25 = 0;
        m_iBas25 = 0;
        m_Checked25.Clear();
        if (tab == TAB_WRITE)
        {
            if (!HasDraft) // a letter waits while others are read
                SetWrite25("", "", "");
            Text(m_pSend, "str_mailmoney", PostageText);
        }
        else
        {
            // Emptied at once, or the letters of the other tab would stand under this one until
            // the answer comes.
            m_Letters.Clear();
            _hasList = false;
            AskForList();
            Main.m_pUIMailList25?.SetVisible(false); // it belongs to the form
        }
        Show25();
    }

    /// <summary>Asks for the tab's letters anew. What is shown stays until they come.</summary>
    public void Refresh25()
    {
        if (m_iTab25 == TAB_WRITE)
            Tab25(TAB_NEW);
        else
            AskForList();
    }

    /// <summary>Takes a list, from behind its sub-code; false for one of a tab that no longer shows.</summary>
    public bool Recv25(int sub, Packet pkt)
    {
        // While the form shows, neither kind of list fits and both are refused. The caller then
        // leaves the count of unread letters as it was.
        if (m_iTab25 != (sub == LETTER_HISTORY ? TAB_READ : TAB_NEW))
            return false;
        m_Letters.Clear();
        // The number of letters follows only after a leading 1; with any other value the list ends
        // up empty.
        for (var left = pkt.read_byte() == 1 ? pkt.read_byte() : 0; left > 0; left--)
            m_Letters.Add(Letter25.Read(pkt));
        // Ticks of letters that are gone are dropped, as Delete25 would still send them and
        // CheckAll compares the two counts.
        m_Checked25.IntersectWith(m_Letters.Select(letter => letter.ID));
        _hasList = true;
        Show25();
        return true;
    }

    /// <summary>The attachment of a letter was taken.</summary>
    public void OnItemTaken(uint letter)
    {
        m_Letters.Find(listed => listed.ID == letter)?.Taken = true;
        Show25();
    }

    public void Show25()
    {
        if (m_pRecv == null)
            return;
        // Done before the return for the form too: the icons belong to rows that are about to be
        // hidden or filled anew, and ShowRow overwrites the slots without releasing what they
        // held.
        for (var row = 0; row < ROWS; row++)
            DropIcon(ref m_RowIcons25[row]);
        m_pRecv.SetVisible(m_iTab25 == TAB_NEW);
        m_pRemove?.SetVisible(m_iTab25 == TAB_READ);
        m_pSend?.SetVisible(m_iTab25 == TAB_WRITE);
        if (m_iTab25 == TAB_WRITE)
            return;

        // TurnPage steps without looking at the bounds and relies on this. It also catches a
        // shrunken list: with the sixth of 6 letters deleted, page 1 becomes page 0.
        m_iPage25 = Math.Clamp(m_iPage25, 0, PageCount - 1);
        m_iBas25 = Math.Clamp(m_iBas25, 0, Math.Max(0, m_Letters.Count - MobilGorunen25));
        Text(ListGroup, OfTab("str_page", "str_remove_page"), Fraction(m_iPage25 + 1, PageCount));
        Text(m_pRecv, "str_mailcount", T(TextCount).Replace("%d/%d", Fraction(m_Letters.Count, MAX_LETTERS), StringComparison.Ordinal));
        if (IsMobileDesign)
            ArrangeForSmallScreen();
        for (var row = 0; row < ROWS; row++)
            ShowRow(row);
        TellWhenEmpty();

        static string Fraction(int part, int whole) => string.Create(CultureInfo.InvariantCulture, $"{part}/{whole}");
    }

    /// <summary>Asks to delete the checked letters, five at most. The others stay checked.</summary>
    public void Delete25()
    {
        // With 7 letters ticked, the 5 lowest IDs go out and 2 stay for the next click. The
        // server's answer to the deletion then fetches the list again.
        uint[] letters = [.. m_Checked25.Take(MostDeleted)];
        if (letters.Length > 0)
            Delete(letters);
        else
            SystemMsg(Q7Lang.L("Tick the letters to delete first.", "Önce silinecek mektupları işaretle."));
        m_Checked25.ExceptWith(letters);
    }

    public string? RowIconFile25(int row) => m_RowIcons25.ElementAtOrDefault(row)?.szIconFN;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pRecv, m_pRemove) = (COfflineUI.Find(this, "group_receive_item"), COfflineUI.Find(this, "group_remove_item"));
        m_pSend = COfflineUI.Find(this, "group_mailsend");
        BindForm();
        Show25();
        return true;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        Show25();
    }

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_pre", "btn_next") || TurnPages(delta, "btn_remove_pre", "btn_remove_next");

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        // The form has to be left out: m_Letters keeps its letters behind it, so a row could still
        // be matched to one.
        if (m_iTab25 != TAB_WRITE && ClickRow(sender))
            return true;
        // Lower case by the invariant rules, since Turkish ones would turn an "I" into a dotless
        // "ı" and miss the id.
        switch (sender.m_szID.ToLowerInvariant())
        {
            case "btn_close" or "btn_remove_close": SetVisible(false); break;
            case "btn_pre" or "btn_remove_pre": TurnPage(-1); break;
            case "btn_next" or "btn_remove_next": TurnPage(1); break;
            case "btn_receive_item": Tab25(TAB_NEW); break;
            case "btn_remove_item": Tab25(TAB_READ); break;
            case "btn_remove_check_all": CheckAll(); break;
            case "btn_remove_delete": Delete25(); break;
            case "btn_address_list": sender.Toggles(ToggleAddress25); break;
            // The same id is on the button that sends the form and on the one that opens it. Only
            // the place below m_pSend tells them apart, so this case must come first.
            case "btn_mailsend" when IsChildOf(sender, m_pSend): SendUnlessJustSent(); break;
            case "btn_mailsend":
                Tab25(TAB_WRITE);
                if (!IsMobileDesign) // its keyboard would cover the form unasked
                    FocusEmptyEdit();
                break;
            default: return false;
        }
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_TAB || m_iTab25 != TAB_WRITE)
            return base.OnKeyPress(key);
        CQ7UIEdit.FocusNext(m_pEdTo, m_pEdSubject, m_pEdText);
        return true;
    }

    protected override void OnHidden25() => CGameProcedure.s_pProcMain?.m_pUIMailList25?.Hidden();

    private void AskForList() => Send(m_iTab25 == TAB_READ ? LETTER_HISTORY : LETTER_LIST);

    private string OfTab(string ofNew, string ofRead) => m_iTab25 == TAB_READ ? ofRead : ofNew;

    /// <summary>
    /// The id ends in a fixed 0 and the row, such as "group_mail02" for row 2. This holds for one
    /// digit only, so ROWS must not exceed 10.
    /// </summary>
    private CQ7UIBase? Row(int row) =>
        COfflineUI.Find(ListGroup, string.Create(CultureInfo.InvariantCulture, $"{OfTab("group_mail0", "group_remove_mail0")}{row}"));

    /// <summary>
    /// Null for a row past the last letter, which ShowRow takes as the sign to hide it.
    /// </summary>
    private Letter25? LetterOf(int row) => m_Letters.ElementAtOrDefault(FirstShown + row);

    private void ShowRow(int row)
    {
        var (group, letter) = (Row(row), LetterOf(row));
        group?.SetVisible(letter != null);
        if (group == null || letter == null)
            return;
        m_RowIcons25[row] = letter.ShowItem(COfflineUI.Find(group, OfTab("area_item", "area_remove_item")));
        if (Str(group, OfTab("str_count", "str_remove_count")) is { } count)
        {
            count.SetString(letter is { HasItem: true, ItemCount: > 1 } ? letter.ItemCount.ToString(CultureInfo.InvariantCulture) : "");
            count.m_pParent?.AddChild(count); // in front of the icon
        }
        Text(group, OfTab("str_subject", "str_remove_subject"), letter.Subject);
        Text(group, OfTab("str_sendretext", "str_remove_sender"), T(TextSender, letter.Sender));
        Text(group, OfTab("str_date", "str_remove_date"), DateText(letter.Date));
        Text(group, "str_eliminateday", T(TextDaysLeft, letter.Days));
        if (IsMobileDesign && m_iTab25 == TAB_NEW)
            NameTakeButton(row, letter);
        // The look of the button is set from the checked IDs at each redraw, whatever the click
        // itself did to it.
        COfflineUI.Find(group, "btn_check")?.SetState(m_Checked25.Contains(letter.ID) ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    // In place of the first letter, once the server has answered: until then nobody knows.
    private void TellWhenEmpty()
    {
        const uint style = UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNCENTER | UISTYLE_STRING_ALIGNVCENTER;
        var isEmpty = _hasList && m_Letters.Count == 0;
        // A reference into the array, so that a label made below is kept for its tab. Show25
        // returns earlier for the form, whose index would be out of range.
        ref var note = ref _emptyNotes[m_iTab25];
        if (note == null && isEmpty && ListGroup is { } group && Row(0) is { } row && Str(row, OfTab("str_sendretext", "str_remove_sender")) is { } like)
            note = COfflineUI.Label(group, like, "", row.m_rcRegion, style, like.m_Color, "str_empty");
        note?.SetString(isEmpty ? Q7Lang.L("There are no letters here.", "Burada mektup yok.") : "");
    }

    private bool ClickRow(CQ7UIBase sender)
    {
        // Finds the row that contains the control, then its letter. A control outside the rows
        // gives null, and the click goes on to the buttons in ReceiveMessage.
        if (Enumerable.Range(0, ROWS).Where(row => IsChildOf(sender, Row(row))).Select(LetterOf).FirstOrDefault() is not { } letter)
            return false;
        if (sender.HasId(OfTab("area_mail", "area_remove_mail")))
        {
            Main.m_pUIMailRead25?.OpenRead25(letter);
            return true;
        }
        if (!sender.HasId("btn_check"))
            return false;
        // Remove tells whether the ID was there, which makes the click a toggle.
        if (!m_Checked25.Remove(letter.ID))
            m_Checked25.Add(letter.ID);
        Show25();
        return true;
    }

    private void TurnPage(int by)
    {
        m_iPage25 += by;
        Show25();
    }

    private void CheckAll()
    {
        // Covers the letters of every page. With 3 of 8 ticked, a click ticks all 8 and the next
        // one clears them.
        if (m_Checked25.Count < m_Letters.Count)
            m_Checked25.UnionWith(m_Letters.Select(letter => letter.ID));
        else
            m_Checked25.Clear();
        Show25();
    }
}
