/*
 * Asks for one number, either in its own dialog or, on small screens, in the shared prompt. The
 * edit's id decides which control is bound and which wording the prompt uses. Both ways end in the
 * parent's CallBackProc with the id given to Open, and the parent then reads the number with
 * Value.
 */
namespace Velquor.Core;

/// <summary>Asks for a count or a unit price.</summary>
public sealed class CUIMerchantInput(string editId) : CUIStallQuestion
{
    public const string CountEdit = "edit_count", PriceEdit = "edit_money";

    public readonly string m_szEditID = editId;
    public CQ7UIEdit? m_pEdit;

    // The question on small screens.
    private string? _asked;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pEdit, COfflineUI.Find<CQ7UIEdit>(this, m_szEditID));
        return true;
    }

    /// <summary>Asks, with a number that is suggested; below 1 for none.</summary>
    public void Open(int id, CQ7UIBase parent, int suggested = 0)
    {
        var text = suggested >= 1 ? StallUi.Digits(suggested) : "";
        if (COfflineUI.Mobil25)
        {
            AskInPrompt(id, parent, text);
            return;
        }
        ShowOver(parent, id);
        m_pEdit?.Ask();
        m_pEdit?.Preset(text);
    }

    /// <summary>Takes the question back, for a window that closes beneath it.</summary>
    public void Drop()
    {
        // The prompt is shared, so it is withdrawn only while it still shows this question;
        // another one stays open.
        if (_asked != null && COffline2622Prompt.IsAsking(_asked))
            COffline2622Prompt.Withdraw();
    }

    public int Value() => TypedAmount.Of(m_pEdit?.GetString());

    private void AskInPrompt(int id, CQ7UIBase parent, string suggested)
    {
        var (title, question) = m_szEditID == CountEdit
            ? (Q7Lang.L("Quantity", "Adet"), Q7Lang.L("Enter the quantity of the item.", "Eşya adedini girin."))
            : (Q7Lang.L("Unit price", "Birim fiyat"),
                Q7Lang.L("Enter the unit price of the item", "Eşyanın birim fiyatını girin") + (CUIMerchant.s_bTC25 ? " (TC)." : " (Crell)."));
        _asked = question;
        // The dialog is not shown in this case, so the parent is called directly and not through
        // Finish.
        COffline2622Prompt.Ask(title, question, suggested, Take, () => parent.CallBackProc(id, CALLBACK_CANCEL));

        void Take(string typed)
        {
            // The typed text must be in the edit before the callback, because the parent calls
            // Value from within it.
            m_pEdit?.SetString(typed);
            parent.CallBackProc(id, CALLBACK_OK);
        }
    }
}
