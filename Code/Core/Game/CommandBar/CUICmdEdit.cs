/*
 * Shows a small window that completes a chosen command with typed text. Open puts the command into
 * the title and the last entry into the box; on Enter or OK, ReceiveMessage joins both into a chat
 * command and hands it to the main procedure. The entry stays in m_szArg1 until Release empties
 * it.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Asks for the rest of a command that was chosen from the list.</summary>
public sealed class CUICmdEdit : CQ7UIBase
{
    private CQ7UIString? m_pText_Title;
    private CQ7UIButton? m_pBtn_Ok, m_pBtn_Cancel;
    private CQ7UIEdit? m_pEdit_Box;

    /// <summary>What was entered last.</summary>
    public string m_szArg1 = "";

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pText_Title, GetChildByID<CQ7UIString>("Text_cmd"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Ok, GetChildByID<CQ7UIButton>("btn_ok"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Cancel, GetChildByID<CQ7UIButton>("btn_cancel"));
        Q7_VERIFY_UI_COMPONENT(out m_pEdit_Box, GetChildByID<CQ7UIEdit>("edit_cmd"));
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pText_Title = null;
        m_pBtn_Ok = null;
        m_pBtn_Cancel = null;
        m_pEdit_Box = null;
        m_szArg1 = "";
    }

    public void Open(string command)
    {
        // The title is more than a label: its text becomes the command word on confirmation.
        m_pText_Title?.SetString(command);
        SetVisible(true);
        m_pEdit_Box?.SetFocus();
        m_pEdit_Box?.Preset(m_szArg1);
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        var isOk = message == UIMSG_EDIT_RETURN || (message == UIMSG_BUTTON_CLICK && sender == m_pBtn_Ok);
        // Anything but Enter, OK or Cancel is left unhandled, and the window stays open.
        if (!isOk && (message != UIMSG_BUTTON_CLICK || sender != m_pBtn_Cancel))
            return false;
        if (isOk)
        {
            m_szArg1 = m_pEdit_Box?.GetString() ?? "";
            // With the title "abc" and the entry "Bob" this runs "/abc Bob".
            CGameProcedure.s_pProcMain?.ParseChattingCommand($"/{m_pText_Title?.m_szString} {m_szArg1}");
        }
        // Cancel comes here too, without touching m_szArg1, so the earlier entry is offered again.
        SetVisible(false);
        return true;
    }
}
