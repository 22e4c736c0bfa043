/*
 * Gives the stall's dialogs their buttons, keys and way of answering. ShowOver centres the dialog
 * and links it to the window under an id; a button or key then leads to Finish, which hides the
 * dialog and passes that id and the answer to the window's CallBackProc. The window may open its
 * next question from there.
 */
using static Velquor.Core.DInput;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A dialog over a stall's window, which gets the answer in its CallBackProc.</summary>
public abstract class CUIStallQuestion : CQ7UIBase
{
    public const int CALLBACK_OK = 1, CALLBACK_CANCEL = 2;

    public CQ7UIButton? m_pBtn_Ok, m_pBtn_Cancel;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Ok, COfflineUI.Find<CQ7UIButton>(this, "btn_ok"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Cancel, COfflineUI.Find<CQ7UIButton>(this, "btn_cancel"));
        return true;
    }

    public void Finish(int flag)
    {
        // Hiding takes the focus from an edit, and ends the link to the window.
        var (window, id) = (m_pParentUI, m_iChildID);
        SetVisible(false);
        window?.CallBackProc(id, flag);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_EDIT_RETURN || (message == UIMSG_BUTTON_CLICK && sender == m_pBtn_Ok))
            Finish(CALLBACK_OK);
        else if (message == UIMSG_BUTTON_CLICK && sender == m_pBtn_Cancel)
            Finish(CALLBACK_CANCEL);
        // Messages that match no case are reported as handled too.
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key is not (DIK_ESCAPE or DIK_RETURN or DIK_NUMPADENTER))
            return base.OnKeyPress(key);
        // Escape cancels, and both Enter keys accept just as the OK button does.
        Finish(key == DIK_ESCAPE ? CALLBACK_CANCEL : CALLBACK_OK);
        return true;
    }

    protected void ShowOver(CQ7UIBase window, int id)
    {
        var region = window.m_rcRegion;
        // Centres the dialog on the window: between 100 and 500, a dialog 200 wide starts at (600
        // - 200) / 2 = 200 and ends at 400.
        SetPos((region.left + region.right - GetWidth()) / 2, (region.top + region.bottom - GetHeight()) / 2);
        ShowWindow(id, window);
    }
}
