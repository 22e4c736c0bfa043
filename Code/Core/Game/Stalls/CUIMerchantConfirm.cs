/*
 * Shows a ready-made question over a stall's window: Open writes the text, then shows the dialog,
 * and the inherited buttons and keys carry the answer to the window's CallBackProc.
 */
namespace Velquor.Core;

/// <summary>Asks whether a purchase at a stall is meant.</summary>
public sealed class CUIMerchantConfirm : CUIStallQuestion
{
    public CQ7UIString? m_pText_Message;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pText_Message, COfflineUI.Find<CQ7UIString>(this, "Text_Message"));
        return true;
    }

    public void Open(int id, CQ7UIBase parent, string message)
    {
        m_pText_Message?.SetString(message);
        ShowOver(parent, id);
    }
}
