using static Velquor.Core.DInput;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A dialog with a text, perhaps an edit, and OK and Cancel. Its owner says what they do.</summary>
/// <param name="editId">The id of the edit, "" for none.</param>
/// <param name="textId">The id of the text, "" for none.</param>
public class CUIOfflineDlgB(string editId = "edit_id", string textId = "text_msg") : CQ7UIBase
{
    private CQ7UIEdit? _edit;
    private CQ7UIString? _text;

    /// <summary>Run when the dialog is confirmed.</summary>
    public Action? OnOk;

    /// <summary>Run when the dialog is closed in any other way.</summary>
    public Action? OnCancel;

    /// <summary>What was typed, "" without an edit.</summary>
    public string EditText => _edit?.GetString() ?? "";

    /// <summary>Shows the dialog with an empty edit and the focus; null keeps the text.</summary>
    public void Open(string? text = null)
    {
        if (text != null)
            _text?.SetString(text);
        _edit?.SetString("");
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
        _edit?.SetFocus();
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        _edit = COfflineUI.Find<CQ7UIEdit>(this, editId);
        _text = COfflineUI.Find<CQ7UIString>(this, textId);
        return true;
    }

    public override void Release()
    {
        base.Release();
        (_edit, _text) = (null, null);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_EDIT_RETURN || message == UIMSG_BUTTON_CLICK && sender.HasId("btn_ok"))
            Finish(OnOk);
        else if (message == UIMSG_BUTTON_CLICK && (sender.HasId("btn_cancel") || sender.HasId("btn_close")))
            Finish(OnCancel);
        else
            return base.ReceiveMessage(sender, message);
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key is not (DIK_RETURN or DIK_NUMPADENTER or DIK_ESCAPE))
            return base.OnKeyPress(key);
        Finish(key == DIK_ESCAPE ? OnCancel : OnOk);
        return true;
    }

    private void Finish(Action? answer)
    {
        SetVisible(false);
        CGameProcedure.s_pUIMgr?.ReFocusUI();
        answer?.Invoke();
    }
}
