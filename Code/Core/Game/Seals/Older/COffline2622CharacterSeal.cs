/*
 * Seals a character into a ring or releases one from it, on the pages of the shared layout. For
 * sealing, BeginSeal asks for the account's slots, the player picks and confirms one on m_pSelect,
 * and SendSeal sends the typed code. For releasing, BeginUnseal notes the ring and asks for the
 * same list, and Confirm sends the ring and the target slot. RecvList serves both and picks the
 * page by m_bForUnseal, so that flag must be set before the list is requested. RecvScroll and
 * RecvRing close the window on success.
 */
using static System.FormattableString;
using static Velquor.Core.COffline2622CharSeal;
using static Velquor.Core.COffline2622Seal;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The older window that seals characters, which nothing opens; players use <see cref="COffline2622CharSeal"/>.</summary>
public sealed class COffline2622CharacterSeal : CharacterSealPages
{
    private const int MoveBar = 50;
    private const byte Done = 1, SlotTaken = 3, WrongCode = 4;
    private const uint NoNpc = uint.MaxValue;
    private const uint TextSealed = 14031, TextSealFailed = 14032, TextReleased = 14033, TextReleaseFailed = 14034;
    private const uint TextSealWarning = 14035, TextAskRelease = 14036, TextEmptySlot = 14040, TextAskSeal = 32152;

    public static COffline2622CharacterSeal? s_pInstance;

    /// <summary>The chosen slot of the account, -1 for none.</summary>
    public int m_iChoice = -1;

    /// <summary>The bag slot of the ring to release, -1 for none.</summary>
    public int m_iRingPos = -1;

    /// <summary>
    /// Besides the page in RecvList, it decides in FillSlots which slots can be clicked.
    /// </summary>
    public bool m_bForUnseal;

    public static COffline2622CharacterSeal? Get() => s_pInstance = Made(s_pInstance, Layout, MoveBar);

    /// <summary>
    /// Asks the server for nothing yet; the list is requested when the player presses OK on the
    /// first page.
    /// </summary>
    public static void OpenFromInn()
    {
        if (Get() is not { } window)
            return;
        window.m_bForUnseal = false;
        window.m_iChoice = -1;
        window.m_iRingPos = -1;
        window.Page(window.m_pSealing);
        window.Open();
    }

    /// <summary>Asks for the account's slots; the answer opens the window.</summary>
    public static void BeginUnseal(int iRingPos)
    {
        if (Get() is not { } window)
            return;
        window.m_bForUnseal = true;
        window.m_iChoice = -1;
        window.m_iRingPos = iRingPos;
        Raw(Request(SUB_LIST25));
    }

    public static void RecvList(Rd answer)
    {
        if (Get() is not { } window || answer.B() != Done)
            return;
        // An answer may end early: with two characters in it, slots 0 and 1 are read and 2 and 3
        // become empty, so nothing of an earlier list stays.
        for (var slot = 0; slot < SLOTS25; slot++)
            window._slots[slot] = answer.Left > 0 ? AccountSlot.Read(answer) : AccountSlot.Empty;
        window.m_iChoice = -1;
        var page = window.m_bForUnseal ? window.m_pRelease : window.m_pSelect;
        // Needs the new slots and m_bForUnseal, both of which are set by now.
        window.FillSlots(page);
        window.Page(page);
        window.Open();
    }

    public static void RecvScroll(Rd answer)
    {
        var result = answer.B();
        // A refusal for a wrong code carries a second byte, and the special text shows when that
        // is 0. The && reads this byte just for that result; all other refusals get the general
        // text.
        if (result == Done)
            Finish(TextSealed);
        else
            SystemMsg(Txt(result == WrongCode && answer.B() == 0 ? COffline2622SealKey.TextWrongCode : TextSealFailed));
    }

    public static void RecvRing(Rd answer)
    {
        var result = answer.B();
        // Works like RecvScroll, with the taken slot as the refusal that has its own text.
        if (result == Done)
            Finish(TextReleased);
        else
            SystemMsg(result == SlotTaken && answer.B() == 0 ? Q7Lang.Ui("The character slot is not empty.") : Txt(TextReleaseFailed));
    }

    /// <summary>Gives every text below a control the same words.</summary>
    public static void SetStrings(CQ7UIBase parent, string words)
    {
        // Goes down through nested controls until it meets texts. One without any style is first
        // made a single centred line.
        foreach (var child in parent.m_Children)
        {
            if (child is not CQ7UIString text)
            {
                SetStrings(child, words);
                continue;
            }
            if (text.m_dwStyle == 0)
                text.SetStyle(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNCENTER | UISTYLE_STRING_ALIGNVCENTER);
            text.SetString(words);
        }
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // The field takes no more than the length that SendSeal demands.
        m_pEdit?.SetMaxString(COffline2622SealKey.KEY_LEN);
        // Explanations is sorted from top to bottom, so 0 is the upper text; a layout with fewer
        // texts is simply passed over.
        Explanations.ElementAtOrDefault(0)
            ?.SetString(Q7Lang.Ui("Seal the power of one of your characters into a Cypher Ring. A Character Seal Scroll is required."));
        Explanations.ElementAtOrDefault(1)
            ?.SetString(Q7Lang.Ui("Unseal the character in a Cypher Ring into an empty character slot of your account."));
        foreach (var text in CodeLine)
        {
            // The line has no id, so it is known by its first words; if the layout words it
            // differently, its own text stays.
            if (text.m_szString.StartsWith("To Seal", StringComparison.Ordinal))
                text.SetString(Q7Lang.Ui("To Seal, Please Enter the Code (8 digits)"));
        }
        return true;
    }

    /// <summary>Shows one page; the panel for the code lies over the characters.</summary>
    public void Page(CQ7UIBase? pShow)
    {
        // Asking for m_pInput keeps the characters visible beneath it. Any other page hides the
        // panel, which also empties the code field.
        ShowOnly(pShow == m_pInput ? m_pSelect : pShow);
        ShowCodePanel(pShow == m_pInput);
    }

    public void FillSlots(CQ7UIBase? pPage)
    {
        foreach (var (index, slot) in _slots.Index())
        {
            if (SlotButton(pPage, index) is not { } button)
                continue;
            var job = CGameBase.GetTextByClass((byte)slot.Class, out var name) ? name : "";
            SetStrings(button, slot.IsEmpty ? Txt(TextEmptySlot) : Invariant($"Lv.{slot.Level}    {slot.Name}    {job}"));
            // Releasing needs an empty slot, sealing a character other than the one in play. An
            // empty slot is thus enabled for a release and disabled for a seal.
            button.SetState((m_bForUnseal ? slot.IsEmpty : slot.CanBeSealed) ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DISABLE);
        }
    }

    public void Choose(CQ7UIBase? pPage, int choice)
    {
        m_iChoice = choice;
        for (var slot = 0; slot < SLOTS25; slot++)
        {
            // Disabled buttons are left alone, or choosing one slot would enable those that
            // FillSlots ruled out.
            if (SlotButton(pPage, slot) is { m_eState: not UI_STATE_BUTTON_DISABLE } button)
                button.SetState(slot == choice ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        }
    }

    public void SendSeal()
    {
        // The scroll is looked up again here, because the bag may have changed since BeginSeal
        // checked it.
        var (code, cell) = (TypedCode, FindBag(ITEM_SEAL_SCROLL25));
        if (code.Length != COffline2622SealKey.KEY_LEN)
            SystemMsg(Q7Lang.Ui("The secret key has 8 digits."));
        else if (cell < 0 || m_iChoice < 0)
            AskForScroll();
        else
        {
            // The character goes out by name, not by slot. The message is built before Page
            // empties the field, and the result comes later in RecvScroll.
            Raw(Request(SUB_SCROLL25).D(NoNpc).B(cell).D(ITEM_SEAL_SCROLL25).S(_slots[m_iChoice].Name).S(code));
            Page(m_pSealing);
        }
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        // The pages use the same button ids, so the parent decides what a click on "btn_ok" or
        // "btn_cancle" means.
        var page = sender.m_pParent;
        var isList = page == m_pSelect || page == m_pRelease;
        if (isList && SlotOf(id) is { } slot)
        {
            // SlotOf turns "btn_3" into 2, but also "btn_0" into -1 and "btn_9" into 8, hence the
            // range check. A click on such a button or a disabled one counts as handled and
            // chooses nothing.
            if (slot >= 0 && slot < SLOTS25 && sender.m_eState != UI_STATE_BUTTON_DISABLE)
                Choose(page, slot);
            return true;
        }
        Action? act = id switch
        {
            "btn_ok" when page == m_pSealing => BeginSeal,
            "btn_ok" when page == m_pInput => SendSeal,
            "btn_ok" when isList => () => Confirm(page),
            "btn_cancle" when page == m_pSealing => PickRing,
            "btn_cancle" when isList => () => Page(m_pSealing),
            _ => null,
        };
        act?.Invoke();
        return act != null || base.OnButton(id, sender);
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        if (edit == m_pEdit)
            SendSeal();
        return edit == m_pEdit;
    }

    private static Buf Request(byte subCode) => new Buf().B(OP_CHARACTER_SEAL25).B(subCode);

    private static void AskForScroll() => SystemMsg(Q7Lang.Ui("A Character Seal Scroll is required."));

    private static void Finish(uint text)
    {
        SystemMsg(Txt(text));
        // Uses s_pInstance instead of Get, so an answer that arrives after the window was dropped
        // just writes its message.
        s_pInstance?.Close();
    }

    private void BeginSeal()
    {
        // Checked before the list is requested, so that a player without a scroll learns it on the
        // first page.
        if (FindBag(ITEM_SEAL_SCROLL25) < 0)
        {
            AskForScroll();
            return;
        }
        // An earlier BeginUnseal may have left it set, and the list would then open on the release
        // page.
        m_bForUnseal = false;
        Raw(Request(SUB_LIST25));
    }

    private void PickRing()
    {
        Close();
        COffline2622CharacterSealTrans.Open2622();
    }

    private void Confirm(CQ7UIBase? page)
    {
        // Copied before the question shows: the release uses the ring and slot that were current
        // then, even if the fields change before the player agrees. Sealing reads m_iChoice again
        // in SendSeal.
        var (cell, slot) = (m_iRingPos, m_iChoice);
        if (slot < 0)
            SystemMsg(Q7Lang.Ui("Select a character slot."));
        else if (page == m_pSelect)
            Ask($"{COffline2622Merchant.Printf(TextAskSeal, _slots[slot].Name)}\n{Txt(TextSealWarning)}", () => Page(m_pInput));
        else
            Ask(Txt(TextAskRelease), () => Raw(Request(SUB_RING25).D(NoNpc).B(cell).D(ITEM_CYPHER_RING25).B(slot)));

        static void Ask(string question, Action onYes) => COffline2622Prompt.Choose("", question, onYes, null);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
