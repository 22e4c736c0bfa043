/*
 * Puts one number field with two buttons in front of the shop, the player trade or the storage,
 * and reports the answer to whichever of them asked. Open records the caller, its district and the
 * gold flag; a button, a key or a hiding with work set leads to Answer, which picks the caller's
 * method from these three. That method reads GetQuantity and calls Close, since Answer does
 * neither. One dialog serves one question at a time, because a second Open overwrites the recorded
 * caller.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

/// <summary>Asks how many items, or how much money, a window should move. It checks nothing: the caller reads the number and closes it.</summary>
public class CCountableItemEditDlg : CUIFocusWindow
{
    /// <summary>
    /// True from Open until Close or Release.
    /// </summary>
    private bool m_bLocked;
    private byte m_eCallerWnd = UIWND_UNKNOWN;
    private byte m_eCallerWndDistrict = UIWND_DISTRICT_UNKNOWN;
    private bool m_bWareGold;
    private CQ7UIButton? m_pBtnOk, m_pBtnCancel;

    private CQ7UIEdit? Edit => GetChildByID<CQ7UIEdit>("edit_trade");

    public bool IsLocked() => m_bLocked;

    public byte GetCallerWnd() => m_eCallerWnd;

    public byte GetCallerWndDistrict() => m_eCallerWndDistrict;

    /// <summary>The number that was typed; 0 without one.</summary>
    public int GetQuantity() => TypedAmount.Of(Edit?.GetString());

    /// <summary>Presets the number, which typing replaces; -1 empties the field.</summary>
    public void SetQuantity(int iQuantity) => Edit?.Preset(iQuantity == -1 ? "" : iQuantity.ToString(CultureInfo.InvariantCulture));

    /// <summary>Whether a typed number will do; if not, the player is told why.</summary>
    public static bool Takes(int typed, int available, bool isMoney = false)
    {
        // Both ends are allowed: with 10 available, 1 and 10 pass, while 0 and 11 each get their
        // own message.
        if (typed >= 1 && typed <= available)
            return true;
        var line = typed < 1 ? Q7Lang.L("Enter a number of at least 1.", "En az 1 olan bir sayı gir.")
            : isMoney ? Q7Lang.Fill(Q7Lang.L("There are only {0} Crell.", "Yalnız {0} Crell var."), COffline2622Window.Num(available))
            : Q7Lang.Fill(Q7Lang.L("You only have {0}.", "Bu eşyadan yalnız {0} adet var."), available);
        CGameProcedure.s_pProcMain?.MsgOutput(line, LineColor.Refusal);
        return false;
    }

    /// <summary>Shows the question over the window that asks.</summary>
    /// <param name="eUW">The caller: one of the UIWND_ constants.</param>
    /// <param name="eUD">Where the items come from: one of the UIWND_DISTRICT_ constants.</param>
    /// <param name="bCountGold">Asks for money, not for items.</param>
    /// <param name="bWareGold">The money goes into a storage or comes out of it.</param>
    public virtual void Open(byte eUW, byte eUD, bool bCountGold, bool bWareGold)
    {
        var prompt = bCountGold ? TextResources.IDS_EDIT_BOX_GOLD : TextResources.IDS_EDIT_BOX_COUNT;
        GetChildByID<CQ7UIString>("String_PersonTradeEdit_Msg")?.SetString(fmt.format_text_resource(prompt));
        Caption(m_pBtnOk, Q7Lang.L("Confirm", "Onayla"));
        Caption(m_pBtnCancel, Q7Lang.L("Cancel", "İptal"));
        m_bLocked = true;
        // Empties what the last question left. A caller that wants a preset must therefore call
        // SetQuantity after Open.
        SetQuantity(-1);
        SetVisible(true);
        Edit?.Ask();
        m_eCallerWnd = eUW;
        m_eCallerWndDistrict = eUD;
        m_bWareGold = bWareGold;
        // Centres the dialog on the caller: over a window from 100 to 300, a width of 80 gives 200
        // - 40 = 160. Without a known caller window the position stays as it was.
        if (CallerWindow() is { m_rcRegion: var over })
            SetPos((over.left + over.right) / 2 - GetWidth() / 2, (over.top + over.bottom) / 2 - GetHeight() / 2);
    }

    public virtual void Close()
    {
        m_bLocked = false;
        // Passes no work flag, so hiding here does not answer the question again. The caller and
        // district stay recorded, but IsAsking is false while the dialog is hidden.
        SetVisibleWithNoSound(false);
        s_pFocusedEdit?.KillFocus();
        if (CGameProcedure.s_pUIMgr is { } manager && manager.m_pUIFocused == this)
            manager.ReFocusUI(); // or Escape would not reach the window that has asked
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtnOk, GetChildByID<CQ7UIButton>("btn_ok"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnCancel, GetChildByID<CQ7UIButton>("btn_cancel"));
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_bLocked = false;
        m_bWareGold = false;
        m_pBtnOk = null;
        m_pBtnCancel = null;
        (m_eCallerWnd, m_eCallerWndDistrict) = (UIWND_UNKNOWN, UIWND_DISTRICT_UNKNOWN);
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        // A hidden dialog, or one without a caller, leaves the message to others. While it asks,
        // it claims messages from its children, even those that need no answer.
        if (sender == null || !IsAsking)
            return false;
        if (message == UIMSG_BUTTON_CLICK && (sender == m_pBtnOk || sender == m_pBtnCancel))
            Answer(sender == m_pBtnOk);
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key is not (DInput.DIK_ESCAPE or DInput.DIK_RETURN))
            return base.OnKeyPress(key);
        // Return counts as OK and Escape as cancel. Both are reported as handled even when Answer
        // finds nobody to tell.
        Answer(key == DInput.DIK_RETURN);
        return true;
    }

    public override void SetVisibleWithNoSound(bool visible, bool work = false, bool refocus = false)
    {
        // Cancels before the base hides the window, because IsAsking needs it visible. If the
        // caller's cancel method calls Close, that comes back here with work false, so it does not
        // loop.
        if (work)
            Answer(false);
        base.SetVisibleWithNoSound(visible, work, refocus);
    }

    private bool IsAsking => m_bVisible && m_eCallerWnd != UIWND_UNKNOWN && m_eCallerWndDistrict != UIWND_DISTRICT_UNKNOWN;

    private static void Caption(CQ7UIButton? button, string text)
    {
        COfflineUI.SetButtonTextUif(button, text);
        COfflineUI.MobilDugmeYazisi25(button, text);
    }

    /// <summary>
    /// Serves only to place the dialog; Answer finds the receiver by itself.
    /// </summary>
    private CQ7UIBase? CallerWindow() => m_eCallerWnd switch
    {
        UIWND_TRANSACTION => CGameProcedure.s_pProcMain?.m_pUITransactionDlg,
        UIWND_PER_TRADE => CGameProcedure.s_pProcMain?.m_pSubProcPerTrade.m_pUIPerTradeDlg,
        UIWND_WARE_HOUSE => CGameProcedure.s_pProcMain?.ActiveWare25,
        _ => null,
    };

    private void Answer(bool isOk)
    {
        if (!IsAsking || CGameProcedure.s_pProcMain is not { } main)
            return;
        var shop = main.m_pUITransactionDlg;
        var trade = main.m_pSubProcPerTrade;
        var storage = main.ActiveWare25;
        // The gold flag matters only for the storage, where the district gives the direction:
        // TRADE_MY with gold pays in, TRADE_NPC with gold takes out. The shop and the player trade
        // ignore the flag. A combination that is not listed gives null, and the answer goes
        // nowhere.
        Action? callback = (m_eCallerWnd, m_eCallerWndDistrict, m_bWareGold) switch
        {
            (UIWND_TRANSACTION, UIWND_DISTRICT_TRADE_NPC or UIWND_DISTRICT_TRADE_MY, _) => isOk ? shop.ItemCountOK : shop.ItemCountCancel,
            (UIWND_PER_TRADE, UIWND_DISTRICT_PER_TRADE_MY, _) => isOk ? trade.ItemCountOK : trade.ItemCountCancel,
            (UIWND_WARE_HOUSE, UIWND_DISTRICT_TRADE_NPC or UIWND_DISTRICT_TRADE_MY, false) => isOk ? storage.ItemCountOK : storage.ItemCountCancel,
            (UIWND_WARE_HOUSE, UIWND_DISTRICT_TRADE_MY, true) => isOk ? storage.GoldCountToWareOK : storage.GoldCountToWareCancel,
            (UIWND_WARE_HOUSE, UIWND_DISTRICT_TRADE_NPC, true) => isOk ? storage.GoldCountFromWareOK : storage.GoldCountFromWareCancel,
            _ => null,
        };
        callback?.Invoke();
    }
}
