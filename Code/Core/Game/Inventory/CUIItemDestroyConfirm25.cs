/*
 * Asks the player before an item is destroyed and hands the answer to the inventory as
 * ItemDestroyOK or ItemDestroyCancel. One box is kept and used again; with Mobil25 the shared
 * prompt asks instead, and its answers come through AnswerPrompt. The box remembers its asker in
 * m_pInv until TakeAsker hands it out, so each question is answered only once.
 */
using static Velquor.Core.DInput;

namespace Velquor.Core;

/// <summary>Asks whether an item is really to be destroyed. However it closes without an OK, the item is kept.</summary>
public sealed class CUIItemDestroyConfirm25 : COffline2622Window
{
    private static CUIItemDestroyConfirm25? s_pInstance;

    // On small screens the question shows in the shared prompt.
    private static bool s_isInPrompt;

    /// <summary>
    /// Set only while the box has an unanswered question; the prompt's callbacks hold their
    /// inventory themselves.
    /// </summary>
    private CUIInventory? m_pInv;

    public static CUIItemDestroyConfirm25? Instance => s_pInstance;

    public static void Open25(CUIInventory? inventory, string? itemName)
    {
        // A box that has lost its parent is replaced by a new one, as is one that was never made.
        if (s_pInstance is not { m_pParent: not null })
        {
            var window = new CUIItemDestroyConfirm25();
            s_pInstance = window.Create(@"ui\re_trademessagebox.uif", 0) ? window : null;
        }
        if (s_pInstance is not { } box)
        {
            // Nobody can be asked, so the item is kept and the inventory does not go on waiting
            // for an answer.
            inventory?.ItemDestroyCancel();
            return;
        }
        var name = string.IsNullOrEmpty(itemName) ? Q7Lang.L("this item", "bu eşya") : itemName;
        var question = Q7Lang.Fill(Q7Lang.L("Are you sure you want to destroy {0}? It cannot be recovered.", "{0} silinsin mi? Geri alınamaz."),
            name);
        if (COfflineUI.Mobil25)
        {
            COffline2622Prompt.Choose(Q7Lang.L("Delete item", "Eşyayı sil"), question, () => AnswerPrompt(inventory, destroys: true),
                () => AnswerPrompt(inventory, destroys: false),
                Q7Lang.L("Delete the item", "Sil"), Q7Lang.L("Keep the item", "Vazgeç"));
            s_isInPrompt = true;
            return;
        }
        box.m_pInv = inventory;
        box.Text("text_message", question);
        box.Center();
        if (CUIManager.IsActingLate)
            box.AskUnasked(); // whoever has clicked on meanwhile would destroy it unread
        box.Open();
    }

    /// <summary>
    /// The inventory's ReleaseItem calls this before it empties the slots, so that no question
    /// outlives its item.
    /// </summary>
    public static void Close25()
    {
        if (s_isInPrompt)
            COffline2622Prompt.Withdraw();
        if (s_pInstance is { m_bVisible: true, m_pParent: not null })
            s_pInstance.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id.Equals("btn_ok", StringComparison.OrdinalIgnoreCase))
            Agree();
        else if (id.Equals("btn_cancel", StringComparison.OrdinalIgnoreCase))
            Close();
        else
            return base.OnButton(id, sender);
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key != DIK_RETURN)
            return base.OnKeyPress(key);
        Agree();
        return true;
    }

    protected override void OnHidden25()
    {
        base.OnHidden25();
        // After an OK the asker has already been taken, and this does nothing; any other way of
        // hiding cancels.
        TakeAsker()?.ItemDestroyCancel();
    }

    private static void AnswerPrompt(CUIInventory? inventory, bool destroys)
    {
        s_isInPrompt = false;
        if (destroys)
            inventory?.ItemDestroyOK();
        else
            inventory?.ItemDestroyCancel();
    }

    private void Agree()
    {
        // The asker must be taken before Close, or hiding the box would cancel the very request
        // that is agreed to. A second OK finds null and destroys nothing.
        var inventory = TakeAsker();
        Close();
        inventory?.ItemDestroyOK();
    }

    private CUIInventory? TakeAsker()
    {
        var inventory = m_pInv;
        m_pInv = null;
        return inventory;
    }

    /// <summary>
    /// The flag goes together with the box: left true, it would make Close25 withdraw a prompt that
    /// this question did not open.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_pInstance);
        s_isInPrompt = false;
    }
}
