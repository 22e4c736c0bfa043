using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A small question that belongs to the window which opens it with <see cref="CQ7UIBase.ShowWindow"/> and gets the answer.</summary>
public class CUIMsgBoxOkCancel : CQ7UIBase
{
    private const int Ok = 1;
    private const int Cancel = 2;

    private CQ7UIButton? _cancel;
    private CQ7UIString? _text;
    private UiMessageRoom _room;

    public CQ7UIButton? m_pBtn_OK { get; private set; }

    /// <summary>
    /// Whether Return is OK. For all else the player has to point at the button: who meant the chat shall not lose an item or a fortune.
    /// </summary>
    public bool IsReturnOk { get; init; }

    public void SetText(string? text)
    {
        _text?.SetString(text);
        _room.Fit(this, _text);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out var ok, GetChildByID<CQ7UIButton>("btn_ok"));
        Q7_VERIFY_UI_COMPONENT(out _cancel, GetChildByID<CQ7UIButton>("btn_cancel"));
        Q7_VERIFY_UI_COMPONENT(out _text, GetChildByID<CQ7UIString>("text_msg"));
        m_pBtn_OK = ok;
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pBtn_OK = null;
        _cancel = null;
        _text = null;
        _room = default;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || sender != m_pBtn_OK && sender != _cancel)
            return base.ReceiveMessage(sender, message);
        Answer(sender == _cancel ? Cancel : Ok);
        return true;
    }

    /// <summary>Escape cancels. Return never reaches the chat behind the question.</summary>
    public override bool OnKeyPress(int key)
    {
        if (key is not (DInput.DIK_RETURN or DInput.DIK_NUMPADENTER or DInput.DIK_ESCAPE))
            return base.OnKeyPress(key);
        if (key == DInput.DIK_ESCAPE)
            Answer(Cancel);
        else if (IsReturnOk)
            Answer(Ok);
        return true;
    }

    private void Answer(int answer)
    {
        (var asker, var id) = (m_pParentUI, m_iChildID);
        // Hidden first: the asker may ask the next question with the same box.
        SetVisible(false);
        asker?.CallBackProc(id, answer);
    }
}
