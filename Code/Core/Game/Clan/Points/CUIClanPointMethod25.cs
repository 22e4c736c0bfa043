/*
 * Lets the player see and choose how national points reach the clan. Open25 asks for the current
 * method, and Recv25 stores the answer and draws it. A click on one of the two method buttons only
 * changes m_iMethod25 and the look of the buttons; the confirm button sends the choice.
 * m_bChanging25 is set from then until the next answer, so that Recv25 can tell a change from a
 * mere question.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Whether the clan saves its members' national points automatically, or each gives freely.</summary>
public sealed class CUIClanPointMethod25 : CUIClanSub25
{
    public const byte KNIGHTS_POINT_METHOD25 = ClanCode.PointMethod;
    public const byte Automatic = 0, Free = 1;

    /// <summary>
    /// OnlyAsks is a value of the request, NotAllowed one of the answer's result. They are not two
    /// values of one set.
    /// </summary>
    private const byte OnlyAsks = 0, NotAllowed = 2;
    private const uint AutomaticText = 15708, FreeText = 15709, NotAllowedText = 15727, FailedText = 15728;

    /// <summary>Both are -1 while unknown.</summary>
    public int m_iMethod25 = -1, m_iLastResult25 = -1;

    /// <summary>A change waits for its answer.</summary>
    public bool m_bChanging25;

    private CQ7UIBase? m_pAuto, m_pFree;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pAuto, m_pFree) = (F("btn_autosave"), F("btn_freesave"));
        return true;
    }

    public override void Open25()
    {
        base.Open25();
        m_iLastResult25 = -1;
        Send25(KNIGHTS_POINT_METHOD25, OnlyAsks);
    }

    public void Show25()
    {
        // Both buttons are set each time, so at most one looks pressed. While the method is -1,
        // neither does.
        m_pAuto?.SetState(m_iMethod25 == Automatic ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        m_pFree?.SetState(m_iMethod25 == Free ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    /// <param name="method">-1 when the answer has none.</param>
    public void Recv25(byte result, int method)
    {
        m_iLastResult25 = result;
        // An answer without a method keeps the one that is known.
        if (method >= 0)
            m_iMethod25 = method;
        // A refusal or failure is told even for a mere question; success is told only when a
        // change was waiting, so opening the window stays silent.
        if (result != ClanResult.Done)
            CGameProcedure.s_pProcMain?.MsgOutput(T(result == NotAllowed ? NotAllowedText : FailedText), LineColor.Loss);
        else if (m_bChanging25)
            COffline2622Window.SystemMsg(T(m_iMethod25 == Automatic ? AutomaticText : FreeText));
        m_bChanging25 = false;
        Show25();
    }

    /// <summary>Drops the method of a clan that was left.</summary>
    public void Forget()
    {
        m_iMethod25 = -1;
        m_iLastResult25 = -1;
        m_bChanging25 = false;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // A confirm click while the method is still -1 is taken as handled but sends nothing.
        if (message != UIMSG_BUTTON_CLICK || !(sender == m_pAuto || sender == m_pFree || sender.HasId("btn_confirm")))
            return base.ReceiveMessage(sender, message);
        if (sender == m_pAuto || sender == m_pFree)
        {
            m_iMethod25 = sender == m_pAuto ? Automatic : Free;
            Show25();
        }
        else if (m_iMethod25 >= 0)
        {
            (m_bChanging25, m_iLastResult25) = (true, -1);
            // Sent one higher, because 0 is the question: Automatic (0) goes out as 1 and Free (1)
            // as 2.
            Send25(KNIGHTS_POINT_METHOD25, (byte)(m_iMethod25 + 1));
        }
        return true;
    }
}
