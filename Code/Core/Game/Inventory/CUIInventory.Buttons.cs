/*
 * Turns clicks on the window's buttons into actions. OnButton hands a click to ReceiveMessage25,
 * which first lets Offline2622Click compare it with the bound controls of the newer layout and
 * then goes by id; what both decline can still close the window or answer the question about
 * destroying. The buttons for arranging and for the trash lock ask first and can share one notice
 * panel: ShowNotice notes in m_iNoticeKind what is asked, and AgreeToNotice acts on that.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// What the window's buttons do.
public sealed partial class CUIInventory
{
    public const uint TEXT_ARRANGE = 30700, TEXT_TRASH_CLOSE = 30703, TEXT_TRASH_OPEN = 30704, TEXT_TRASH_CLOSED = 30705;

    private const int NoNotice = 0, ArrangeNotice = 1, TrashLockNotice = 2;

    /// <summary>
    /// The question that the shared panel is asking. HideNotice sets it back to NoNotice, with
    /// which an OK does nothing.
    /// </summary>
    private int m_iNoticeKind;

    /// <summary>Has the server sort and stack the bag.</summary>
    public void SendArrange() => AskForList(ITEM_ARRANGE);

    /// <summary>The same after a message box, which may outlast the window. In English: "mobile: send arrange".</summary>
    public void MobilDuzenleGonder25()
    {
        // Checked after the question and not before it, since a trade can begin while the message
        // box is open.
        if (Main?.m_pSubProcPerTrade.IsUnderWay == true)
            Warn(Q7Lang.L("The inventory cannot be rearranged during a trade.", "Takas sırasında çanta düzenlenemez."));
        else
            SendArrange();
    }

    /// <summary>Asks for a part of a name, and marks and lists the items of the bag that have it.</summary>
    public void SearchItems25() => COffline2622Prompt.Ask(
        Q7Lang.L("Item search", "Eşya arama"), Q7Lang.L("Type a part of the item name.", "Eşya adının bir parçasını yaz."), "",
            text => Search(text.Trim()));

    /// <summary>The buttons of both layouts; false for a sender that is none of them.</summary>
    public bool ReceiveMessage25(CQ7UIBase sender)
    {
        if (Offline2622Click(sender, UIMSG_BUTTON_CLICK))
            return true;
        switch (sender.m_szID.ToLowerInvariant())
        {
            // A message box asks where there is no notice panel or Mobil25 is set; otherwise the
            // same id falls to the next case, which uses the panel.
            case "btn_item_arrangement" when m_pNoticeBase == null || COfflineUI.Mobil25:
                AskToArrange(Q7Lang.L("Rearrange the inventory? Items are sorted and stacked.",
                    "Çanta yeniden düzenlensin mi? Eşyalar sıralanır ve üst üste toplanır."));
                break;
            case "btn_item_arrangement":
                ShowNotice(ArrangeNotice, null);
                break;
            case "btn_inven_notice_ok":
                AgreeToNotice();
                break;
            case "btn_inven_notice_cancel":
                HideNotice();
                break;
            case "btn_bag_ok" or "btn_bag_cancel":
                m_pBagBase?.SetVisible(false);
                break;
            case "btn_open_cos" or "btn_close_cos":
                SetCosPanel25(sender == m_pBtnOpenCos2);
                break;
            case "btn_vipvault":
                OpenVipStorage(isCompact: false);
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>The buttons that only the newer layout has, or that act otherwise in it.</summary>
    public bool Offline2622Click(CQ7UIBase sender, uint message)
    {
        // False is no refusal: ReceiveMessage25 then tries the click by its id, as a layout
        // without "base_cos" needs.
        if (!m_bOffline2622Ready || message != UIMSG_BUTTON_CLICK)
            return false;
        // For the bag buttons the position in m_pBtnBag is the page, counted from 0: "btn_bag2"
        // shows page 1.
        if (sender == m_pBtnOpenCos2 || sender == m_pBtnCloseCos2)
            AfterLateClicks(() => Offline2622ShowCos(sender == m_pBtnOpenCos2));
        else if (Array.IndexOf(m_pBtnBag, sender) is >= 0 and var page)
            AfterLateClicks(() => ShowBagPage(page));
        else if (sender == m_pBtnArrange)
            OfferToArrange();
        else if (sender == m_pBtnTrashLock)
            OfferTrashLock();
        else if (sender == m_pBtnRankerFx)
            SetToggleState(sender, FlipOption(RankerFx));
        else if (sender == m_pBtnVipVault)
            OpenVipStorage(isCompact: true);
        else if (sender == m_pBtnSearch)
            SearchItems25();
        else
            return ToggleView(sender);
        return true;
    }

    /// <param name="kind">What an OK will do.</param>
    /// <param name="text">Null keeps the layout's.</param>
    public void ShowNotice(int kind, string? text)
    {
        m_iNoticeKind = kind;
        if (text != null)
            m_pNoticeText?.SetString(text);
        m_pNoticeBase?.SetVisible(true);
    }

    public void HideNotice()
    {
        m_iNoticeKind = NoNotice;
        m_pNoticeBase?.SetVisible(false);
    }

    private static void AskToArrange(string question) =>
        CGameProcedure.MessageBoxPost(question, "", MB_YESNO, GameDef.BEHAVIOR_MOBIL_DUZENLE25);

    // Beside it a right click stores things, and what was clicked before would be dropped.
    private static void OpenVipStorage(bool isCompact) => AfterLateClicks(() => Main?.MsgSend_VipOpen25("", isCompact));

    private void OnButton(CQ7UIBase sender)
    {
        if (ReceiveMessage25(sender))
            return;
        if (HasId(sender, "btn_close"))
            Close();
        else if (HasId(sender, "btn_Destroy_ok"))
            ItemDestroyOK();
        else if (HasId(sender, "btn_Destroy_cancel"))
            ItemDestroyCancel();
    }

    private void OfferToArrange()
    {
        // No question is put while an answer is awaited or the window is in another state, but the
        // click still counts as handled.
        if (s_bWaitFromServer || m_eInvenState != INV_STATE_NORMAL)
            return;
        if (COfflineUI.Mobil25 || m_pNoticeBase == null)
            AskToArrange(fmt.format_text_resource(TEXT_ARRANGE));
        else
            ShowNotice(ArrangeNotice, fmt.format_text_resource(TEXT_ARRANGE));
    }

    private void OfferTrashLock()
    {
        ApplyTrashLock();
        // The text names the change and not the state: a lock that is on asks with
        // TEXT_TRASH_OPEN. Nothing is flipped until AgreeToNotice.
        if (m_eInvenState == INV_STATE_NORMAL)
            ShowNotice(TrashLockNotice, fmt.format_text_resource(m_bTrashLock ? TEXT_TRASH_OPEN : TEXT_TRASH_CLOSE));
    }

    private void AgreeToNotice()
    {
        // Read before HideNotice, which resets the field; read afterwards it would match neither
        // kind, and the OK would do nothing.
        var kind = m_iNoticeKind;
        HideNotice();
        if (kind == ArrangeNotice)
            SendArrange();
        if (kind != TrashLockNotice)
            return;
        m_bTrashLock = FlipOption(TrashLock);
        ApplyTrashLock();
    }

    private void Search(string text)
    {
        const uint foundColor = 0xFF9B9BFF, notFoundColor = 0xFFFFFF00;
        // An empty text leaves the marks of the last search in place. It must not reach the loop,
        // where a slot without an item has an empty name and item! relies on that name not being
        // found.
        if (text.Length == 0)
            return;
        AllHighLightIconFree();
        var isFound = false;
        // Bag follows a loan, so while a shop or storage shows the bag, the icons there are
        // marked.
        foreach (var (slot, item) in Bag.Index())
        {
            var name = item?.pItemBasic != null ? CUITransactionDlg.GetItemName(item) : "";
            if (!Q7Lang.Finds(name, text))
                continue;
            isFound = true;
            item!.pUIIcon?.SetStyle(item.pUIIcon.m_dwStyle | UISTYLE_ICON_HIGHLIGHT);
            var line = Q7Lang.L("Found: {0} (bag slot {1}){2}", "Bulundu: {0} (çanta yuvası {1}){2}");
            // The player counts slots from 1, and a count is written only above 1: 5 pieces in
            // slot 0 end in "(bag slot 1) x5".
            Main?.MsgOutput(Q7Lang.Fill(line, name, slot + 1, item.iCount > 1 ? $" x{item.iCount}" : ""),
                foundColor);
        }
        if (!isFound)
            Main?.MsgOutput(Q7Lang.Fill(Q7Lang.L("No item named \"{0}\" in the bag.", "Çantada \"{0}\" adlı eşya yok."), text), notFoundColor);
    }
}
