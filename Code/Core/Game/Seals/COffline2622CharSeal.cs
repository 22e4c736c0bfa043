/*
 * Leads the player through sealing and releasing on three pages: a choice, the character to seal,
 * and the empty slot for a release. The Open methods go through Begin, which notes the item and
 * resets the selection, and ShowPage, which switches the panel and repaints the slots. Buttons are
 * read by page and id, and end in SendScroll or SendRing. The slots stay locked until the list has
 * arrived, which m_bListReady and m_bListPending keep track of.
 */
using static System.FormattableString;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Seals a character of the account into a ring, and releases one from its ring into an empty slot.</summary>
public sealed partial class COffline2622CharSeal : CharacterSealPages
{
    public const uint ITEM_SEAL_SCROLL25 = 800111000, ITEM_CYPHER_RING25 = 800112000;

    /// <summary>
    /// A text less than 200 below the top of the sealing panel explains sealing, one further down
    /// explains releasing.
    /// </summary>
    private const int MoveBar = 40, LongestPassword = 16, SecondTextBelow = 200;

    public static COffline2622CharSeal? s_pInstance;

    /// <summary>This window is opening the panel for the seal code. In English: "code window".</summary>
    private static bool s_bKodPenceresi25;

    // Whom the ring holds, 0 for a scroll
    private uint _held;

    // What was asked last before a release
    private string _question = "";

    public Page m_ePage;

    /// <summary>The bag slot of the scroll or the ring, -1 for none.</summary>
    public int m_iSlot = -1;

    /// <summary>The chosen slot of the account, -1 for none.</summary>
    public int m_iSel = -1;

    /// <summary>
    /// Set by Begin: true when it opens the release page, false for the other two.
    /// </summary>
    public bool m_bRing;
    /// <summary>
    /// True once _slots holds the server's list; until then no slot can be chosen.
    /// </summary>
    public bool m_bListReady;
    /// <summary>
    /// A list was asked for and not answered. It keeps Begin from asking twice.
    /// </summary>
    public bool m_bListPending;
    /// <summary>
    /// A seal was sent and not answered. ScrollResult needs it to tell a failed seal from a refused
    /// list.
    /// </summary>
    public bool m_bScrollPending;

    public enum Page
    {
        /// <summary>Seal or release?</summary>
        Choose,

        /// <summary>Which character is to be sealed?</summary>
        Select,

        /// <summary>Which empty slot is to take the character?</summary>
        Unseal,
    }

    public static COffline2622CharSeal? Get() => s_pInstance = Made(s_pInstance, Layout, MoveBar);

    /// <summary>
    /// Drops the preview too, which belongs to the same character.
    /// </summary>
    [Reset(Lifetime.Character)]
    public static void Reset25()
    {
        WindowSetUp.Drop(ref s_pInstance);
        COffline2622CharPreview.Reset25();
    }

    /// <summary>
    /// The list is asked for already on the first page, so that it may be there when the next one
    /// opens.
    /// </summary>
    public static void OpenScroll(int iSlot) => Get()?.OpenWithList(iSlot, Page.Choose);

    /// <param name="iSlot">The ring's bag slot.</param>
    /// <param name="dwUnique">The ring's own id, 0 when it is not known.</param>
    public static void OpenRing(int iSlot, uint dwUnique)
    {
        if (Get() is not { } window)
            return;
        // The window opens before the preview is asked for, because the preview takes its place
        // from the visible window.
        window.OpenWithList(iSlot, Page.Unseal);
        if (dwUnique != 0)
            SendPreview(dwUnique);
    }

    /// <summary>Opens the first page without an item in hand. On small screens the seal code is asked for before.</summary>
    public static void OpenInn25()
    {
        // On small screens a call while Acik25 is set goes on to the window, verified or not.
        // Otherwise a missing code opens the code panel and ends the call, and the window needs
        // another one.
        if (COfflineUI.Mobil25 && CUISealCode25.Acik25)
            CUISealCode25.Kapat25();
        else if (COfflineUI.Mobil25 && CUISealCode25.VerifiedCode == null)
        {
            CUISealCode25.Open25();
            return;
        }
        if (Get() is not { } window)
            return;
        (window.m_bListReady, window.m_bListPending) = (false, false);
        // With both flags cleared, the first page asks for nothing; Begin sends the request once a
        // page with slots is chosen. The cell may be -1 here, and BeginSealing then searches
        // again.
        window.Begin(FindBagItem(ITEM_SEAL_SCROLL25), Page.Choose);
        window.Open();
        if (COfflineUI.Mobil25 || CUISealCode25.VerifiedCode != null || s_bKodPenceresi25)
            return;
        // Set only while OpenBeside runs, so a call that comes back here from it stops at the test
        // above instead of opening the panel again.
        s_bKodPenceresi25 = true;
        CUISealCode25.OpenBeside(window);
        s_bKodPenceresi25 = false;
    }

    public static int FindBagItem(uint dwItem) => COffline2622Seal.FindBag(dwItem);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pEdit?.SetMaxString(LongestPassword);
        foreach (var line in Find("txt_kod_etiket") != null ? CodeLine : [])
            line.SetVisible(false); // the label asks for a password instead
        foreach (var text in Explanations)
        {
            text.SetString(text.m_rcRegion.top - m_pSealing!.m_rcRegion.top < SecondTextBelow
                ? Q7Lang.L("Seals this character's power into a Cypher Ring. The sealed character leaves the account until the ring is unsealed.",
                    "Bu karakterin gücünü bir Cypher Yüzüğüne mühürler. Mühürlü karakter yüzük çözülene dek hesaptan ayrılır.")
                : Q7Lang.L("Unseal the power within Cypher's Ring into an empty character slot.",
                    "Cypher Yüzüğündeki gücü boş bir karakter yuvasına çözer."));
        }
        ShowPage(Page.Choose);
        return true;
    }

    public override void Open()
    {
        base.Open();
        TellOfPassword();
    }

    public void ShowPage(Page page)
    {
        // Must be set first: the panel, the choosable slots and the repainting all follow m_ePage.
        m_ePage = page;
        ShowOnly(PanelOfPage);
        // A password panel left open would otherwise stand over the new page.
        ShowCodePanel(false);
        FillList();
    }

    public void FillList()
    {
        for (var slot = 0; slot < SLOTS25 && m_ePage != Page.Choose; slot++)
        {
            if (SlotButton(PanelOfPage, slot) is not { } button)
                continue;
            COfflineUI.SetButtonText(button, Caption(_slots[slot]));
            // The lock is tested before the selection, so a chosen slot that may no longer be
            // chosen shows as disabled.
            button.SetState(!MayChoose(slot) ? UI_STATE_BUTTON_DISABLE : slot == m_iSel ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        }
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        // Must come before the pages, since the password panel has a "btn_ok" as well, which would
        // otherwise ask for the password again.
        if (m_pInput != null && sender.m_pParent == m_pInput)
        {
            if (id == "btn_ok")
                SendScroll();
            return id == "btn_ok";
        }
        if (SlotOf(id) is { } slot)
        {
            // A click on a locked slot keeps the earlier choice.
            m_iSel = MayChoose(slot) ? slot : m_iSel;
            FillList();
            return true;
        }
        // The same two ids mean something else on each page, so the page is part of the key. What
        // is not listed goes to the base class.
        Action? act = (m_ePage, id) switch
        {
            (Page.Choose, "btn_ok") => BeginSealing,
            (Page.Choose, "btn_cancle") => BeginReleasing,
            (Page.Select, "btn_ok") => AskForPassword,
            (Page.Select, "btn_cancle") => () => ShowPage(Page.Choose),
            (Page.Unseal, "btn_ok") => ConfirmRelease,
            (Page.Unseal, "btn_cancle") => Close,
            _ => null,
        };
        act?.Invoke();
        return act != null || base.OnButton(id, sender);
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        // Enter counts only in the password field, and only while its panel is visible.
        if (edit != m_pEdit || m_pInput is not { m_bVisible: true })
            return false;
        SendScroll();
        return true;
    }

    // The bag may be open beside this window, and the ring be moved there.
    private int RingCell => _held == 0 ? m_iSlot
        : Enumerable.Range(0, COffline2622Seal.BagCells).FirstOrDefault(cell => COffline2622Seal.BagItem(cell)?.pUnique25?.Id == _held, -1);

    private CQ7UIBase? PanelOfPage => m_ePage switch { Page.Choose => m_pSealing, Page.Select => m_pSelect, _ => m_pRelease };

    /// <summary>
    /// Sealing needs a slot that can be sealed, releasing an empty one, and the first page allows
    /// none. A selection of -1 may be passed in, as ElementAtOrDefault does not throw.
    /// </summary>
    private bool MayChoose(int slot) => m_bListReady && _slots.ElementAtOrDefault(slot) is { } place
        && (m_ePage == Page.Select ? place.CanBeSealed : m_ePage == Page.Unseal && place.IsEmpty);

    private string Caption(AccountSlot slot) =>
        !m_bListReady ? Q7Lang.L("(loading)", "(yükleniyor)")
        : slot.IsEmpty ? Q7Lang.L("(empty slot)", "(boş yuva)")
        : Invariant($"lv.{slot.Level}    {slot.Name}{(slot.IsOwn ? Q7Lang.L(" (you)", " (siz)") : "")}  {ClassName25(slot.Class)}");

    private void OpenWithList(int cell, Page page)
    {
        // Goes before Begin, which sees the pending flag and does not send a second request.
        RequestList();
        Begin(cell, page);
        Open();
    }

    private void Begin(int cell, Page page)
    {
        if (COffline2622Prompt.IsAsking(_question))
            COffline2622Prompt.Withdraw(); // It was about another ring
        m_bRing = page == Page.Unseal;
        m_iSlot = cell;
        // 0 when the item holds nobody; RingCell then relies on m_iSlot alone.
        _held = COffline2622Seal.BagItem(cell)?.pUnique25?.Id ?? 0;
        // An index chosen on one page means nothing on the next, and ShowPage below already paints
        // the selection.
        m_iSel = -1;
        if (page != Page.Choose && !m_bListReady && !m_bListPending)
            RequestList();
        ShowPage(page);
    }

    private void BeginSealing()
    {
        // The window may have been opened without a scroll, so the bag is searched once more
        // before giving up.
        if (!m_bRing && m_iSlot < 0)
            m_iSlot = FindBagItem(ITEM_SEAL_SCROLL25);
        if (m_bRing || m_iSlot < 0)
            SystemMsg(Q7Lang.L("You need a Character Seal Scroll.", "Karakter Mühür Parşömeni gerekir."));
        else
            Begin(m_iSlot, Page.Select);
    }

    private void BeginReleasing()
    {
        var cell = FindBagItem(ITEM_CYPHER_RING25);
        if (cell < 0)
        {
            SystemMsg(Q7Lang.L("You need a Cypher Ring to unseal a character.", "Karakter çözmek için Cypher Yüzüğü gerekir."));
            return;
        }
        // Begin opens the release page for this ring first; the preview is asked for only if the
        // ring has an id.
        Begin(cell, Page.Unseal);
        if (COffline2622Seal.BagItem(cell)?.pUnique25 is { Id: not 0 } held)
            SendPreview(held.Id);
    }

    private void AskForPassword()
    {
        if (!MayChoose(m_iSel))
        {
            SystemMsg(Q7Lang.L("Select the character to seal.", "Mühürlenecek karakteri seçin."));
            return;
        }
        // Refreshed right before the panel shows, as the code may have been verified in the
        // meantime.
        TellOfPassword();
        ShowCodePanel(true);
    }

    // The server may have confirmed the code since the window opened. Then an empty field means that one.
    private void TellOfPassword() => Text("txt_kod_etiket", CUISealCode25.VerifiedCode == null
        ? Q7Lang.L("Enter your seal password.", "Mühür şifreni gir.")
        : Q7Lang.L("Your seal code is verified: \"OK\" is enough.", "Mühür kodun doğrulandı: \"Tamam\" yeter."));

    private void ConfirmRelease()
    {
        // Copied, because the selection can change while the question is open. The ring's cell is
        // looked up only on the answer, so a ring moved meanwhile is still found.
        var slot = m_iSel;
        if (!MayChoose(slot))
            SystemMsg(Q7Lang.L("Select an empty character slot.", "Boş bir karakter yuvası seçin."));
        else if (RingCell < 0)
            SystemMsg(Q7Lang.L("You need a Cypher Ring.", "Cypher Yüzüğü gerekir."));
        else
        {
            // Kept so that Begin can recognise and withdraw the question. The player reads slots
            // from 1, while SendRing gets them from 0.
            _question = Q7Lang.L(Invariant($"Unseal the character in the Cypher Ring into slot {slot + 1}? The ring is consumed."),
                Invariant($"Cypher Yüzüğündeki karakter {slot + 1}. yuvaya çözülsün mü? Yüzük tükenir."));
            COffline2622Prompt.Choose(Q7Lang.L("Unseal Character", "Karakteri Çöz"), _question, () => SendRing(RingCell, slot), null);
        }
    }
}
