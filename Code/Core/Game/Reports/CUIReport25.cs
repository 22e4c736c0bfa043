/*
 * Lets the player pick one of four charges against a named player and sends it. Open25 stores the
 * name, clears the choice and shows the form; ReceiveMessage then turns clicks into Choose or
 * Submit. Submit sends through CGameProcMain and hides the form without waiting for the answer.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The form in which a player is accused of one of four things.</summary>
public sealed class CUIReport25 : CUIClanSub25
{
    /// <summary>The charges as they are sent, in whichever language the form is.</summary>
    public static readonly string[] s_Crimes = ["Third Party", "NP Transfer", "Wall Hacking", "Website Ad"];

    public string m_szTarget = "";

    /// <summary>The chosen charge, -1 for none.</summary>
    public int m_iCrime = -1;

    public void Open25(string? target)
    {
        // Null becomes empty, which Submit refuses.
        m_szTarget = target ?? "";
        Set("text_name", m_szTarget);
        Choose(-1);
        Open25();
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // Matches just "btn_1" to "btn_4", and the digit gives the index in s_Crimes: "btn_3"
        // chooses 2, "Wall Hacking". Another charge needs a wider range here as well as its own
        // button.
        if (message == UIMSG_BUTTON_CLICK && sender.m_szID is ['b', 't', 'n', '_', >= '1' and <= '4' and var digit])
            Choose(digit - '1');
        else if (message == UIMSG_BUTTON_CLICK && sender.HasId("btn_report"))
            Submit();
        else
            return base.ReceiveMessage(sender, message);
        return true;
    }

    private void Choose(int crime)
    {
        m_iCrime = crime;
        for (var i = 0; i < s_Crimes.Length; i++)
            F($"btn_{i + 1}")?.SetState(i == crime ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    private void Submit()
    {
        // Without a charge or a name the player gets a message and the form stays open.
        if (m_iCrime < 0 || m_szTarget.Length == 0)
        {
            CGameProcedure.s_pProcMain?.MsgOutput(T(CGameProcMain.ReportFailedText), LineColor.Loss);
            return;
        }
        // MsgSend_Report25 cuts a charge after 15 characters; the longest one here has 12.
        CGameProcedure.s_pProcMain?.MsgSend_Report25(m_szTarget, s_Crimes[m_iCrime]);
        SetVisible(false);
    }
}
