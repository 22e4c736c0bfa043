/*
 * Lets the player write a subject and a description, choose between two types, and pass the report
 * to HostSend. The static Open makes or reuses the one window, whose Load finds the fields and
 * sets their limits. OnButton leads to SetType or Submit, and Submit closes the window after
 * handing the report over. The window lasts for one character, while HostSend stays until the
 * client is reset.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A short report to the game's staff, of a bug or of a cheating program.</summary>
public sealed class COffline2622Report : COffline2622Window
{
    private const byte Bug = 0, Cheating = 1;
    private const int LongestSubject = 25, LongestMessage = 40, MoveBar = 30;

    public static COffline2622Report? s_pInstance;

    /// <summary>Sends a report: its type, subject and description.</summary>
    public static Action<byte, string?, string?>? HostSend;

    /// <summary>
    /// Null when the layout lacks the field; Submit then treats its text as empty.
    /// </summary>
    public CQ7UIEdit? m_pSubject, m_pMessage;

    public byte m_byType;

    /// <param name="toggle">Whether a window that shows is closed instead.</param>
    public static void Open(bool toggle)
    {
        s_pInstance = Made(s_pInstance, @"ui\re_supportreport.uif", MoveBar);
        if (toggle)
            s_pInstance?.Toggle();
        else
            s_pInstance?.Open();
    }

    /// <summary>
    /// The limits are set here, once for each window, while Open only empties the fields.
    /// </summary>
    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        FixShortStrings(this);
        (m_pSubject, m_pMessage) = (Find<CQ7UIEdit>("edit_subject"), Find<CQ7UIEdit>("edit_message"));
        m_pSubject?.SetMaxString(LongestSubject);
        m_pMessage?.SetMaxString(LongestMessage);
        SetType(Bug);
        return true;
    }

    /// <summary>
    /// Sets both buttons each time, so that just the one of the current type stays down.
    /// </summary>
    public void SetType(byte type)
    {
        m_byType = type;
        Find<CQ7UIButton>("btn_bug")?.SetState(type == Bug ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        Find<CQ7UIButton>("btn_zuxp")?.SetState(type == Cheating ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    public override void Open()
    {
        // The fields are emptied after the base has opened the window, so no text or type is left
        // from an earlier report.
        base.Open();
        m_pSubject?.SetString("");
        m_pSubject?.SetFocus();
        m_pMessage?.SetString("");
        SetType(Bug);
    }

    public override void Close()
    {
        // The fields give up the keyboard before the window closes, so typing doesn't go on into a
        // hidden field.
        m_pSubject?.KillFocus();
        m_pMessage?.KillFocus();
        base.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_bug": SetType(Bug); break;
            case "btn_zuxp": SetType(Cheating); break;
            case "btn_report": Submit(); break;
            default: return base.OnButton(id, sender);
        }
        return true;
    }

    private void Submit()
    {
        // Trimmed first, so a text of blanks counts as empty. A refused report leaves the window
        // open with what was written.
        var (subject, message) = (m_pSubject?.GetString().Trim(), m_pMessage?.GetString().Trim());
        if (string.IsNullOrEmpty(subject) || string.IsNullOrEmpty(message))
        {
            SystemMsg(Q7Lang.L("Write a subject and a description.", "Konu ve açıklama yaz."));
            return;
        }
        HostSend?.Invoke(m_byType, subject, message);
        Close();
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);

    /// <summary>
    /// Apart from ResetForCharacter, because the callback has to outlive a change of character.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetHooks() => HostSend = null;
}
