/*
 * Shows an offer that can be accepted for ten seconds, counted down in digits and on a bar. Begin
 * sets the end time, then Tick redraws the rest through ShowLeft until it runs out and closes the
 * offer. The buttons act through the game procedure, which holds the full and the small form and
 * hides both together. Only acceptance is sent; refusing or running out just closes.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The offer to be the vanguard, or its small form, where the content lacks the later windows.</summary>
public sealed class CUIVanguard25 : CUIClanSub25
{
    public const float SecondsToAnswer = 10;

    private static readonly string[] s_bars = ["prg_count", "prg_m_count"];

    /// <summary>The time at which the offer ends, 0 for none.</summary>
    public float m_fEnd;

    /// <summary>
    /// The whole second last written to str_count. As -1 is no second that is counted, the first
    /// one gets written.
    /// </summary>
    public int m_iShownSec25 = -1;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    /// <summary>Begins the countdown, under the sign of the player's nation.</summary>
    public void Begin(bool isDorvask)
    {
        m_fEnd = TimeGet() + SecondsToAnswer;
        F("img_do")?.SetVisible(isDorvask);
        F("img_va")?.SetVisible(!isDorvask);
        foreach (var id in s_bars)
            (F(id) as CQ7UIProgress)?.SetRange(0, 100);
        ShowLeft(SecondsToAnswer);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        switch (sender.m_szID)
        {
            case "btn_ok" or "btn_m_yes":
                Main?.MsgSend_Vanguard25();
                Main?.CloseVanguard25();
                return true;
            case "btn_cancle" or "btn_m_no":
                Main?.CloseVanguard25();
                return true;
            case "btn_view":
                Main?.m_pUIVanguard25?.Open25();
                return true;
            default:
                return base.ReceiveMessage(sender, message);
        }
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || m_fEnd <= 0)
            return;
        if (m_fEnd - TimeGet() is > 0 and var left)
            ShowLeft(left);
        else
            Main?.CloseVanguard25();
    }

    private void ShowLeft(float seconds)
    {
        // Rounds up: 9.2 seconds read as 10 while the bars stand at 92, so the text gets down to 1
        // but not to 0 before Tick closes the offer. The text is written only when the second
        // changes, the bars on every call.
        if ((int)MathF.Ceiling(seconds) is var shown && shown != m_iShownSec25)
        {
            m_iShownSec25 = shown;
            Set("str_count", shown.ToString(CultureInfo.InvariantCulture));
        }
        foreach (var id in s_bars)
            (F(id) as CQ7UIProgress)?.SetCurValue((int)(seconds * 100 / SecondsToAnswer));
    }
}
