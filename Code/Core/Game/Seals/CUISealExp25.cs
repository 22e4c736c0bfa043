/*
 * Shows how much experience is sealed, switches the sealing and asks the server to fill a jar with
 * one of three amounts. The window changes neither the switch nor the total itself: clicks go out
 * through CGameProcMain, whose handler stores the answer and calls Refresh. A jar's slot comes in
 * through Open25 and is set to -1 again when the server has answered, so each jar needs a new
 * opening.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Turns the sealing of experience on and off, and pours what was sealed into a jar.</summary>
public sealed class CUISealExp25 : CUIClanSub25
{
    public const uint JAR = 810354000;

    /// <summary>The sealed experience that shows as 100 percent.</summary>
    public const long MAX = 1_000_000_000;

    private const int MoveStrip = 44;
    private const uint ErrorColor = 0xFFFF3B3B;

    /// <summary>
    /// The ids are looked up inside _choices, and the first amount is the one preset in m_iAmount.
    /// </summary>
    private static readonly (string Id, long Amount)[] s_amounts = [("Group_One", 100_000_000), ("Group_Five", 500_000_000), ("Group_Ten", MAX)];

    /// <summary>
    /// Opening the window does not reset it, so the last choice stays for the next jar.
    /// </summary>
    public long m_iAmount = s_amounts[0].Amount;

    /// <summary>The bag slot of the jar, -1 for none.</summary>
    public int m_iJarPos = -1;

    private CQ7UIBase? _choices;

    // The jar is being filled. Asked for twice, it would be refused the second time.
    private bool _isAsked;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    private static long Sealed => CGameBase.s_pPlayer?.m_InfoExt.iSealedExp ?? 0;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_rcMovable = m_rcRegion with { bottom = m_rcRegion.top + MoveStrip };
        _choices = F("Group_ExpSave");
        _choices?.SetVisible(false);
        return true;
    }

    /// <summary>
    /// A slot of -1 opens the window for the switch alone. This is the one place that clears
    /// _isAsked, so without it a second jar could not be asked for.
    /// </summary>
    public void Open25(int jarPos)
    {
        (m_iJarPos, _isAsked) = (jarPos, false);
        Refresh();
        Open25();
    }

    public void Refresh()
    {
        var isOn = Main?.m_bSealExpOn25 == true;
        Set("text_realexp", COffline2622Window.Num(Sealed));
        // One percent is 10,000,000, so 250,000,000 shows as 25. The division drops the rest, and
        // a total above MAX shows more than 100.
        Set("text_realpercent", (Sealed / (MAX / 100)).ToString(CultureInfo.InvariantCulture));
        Set("text_box", COffline2622Window.Num(m_iAmount));
        (F("btn_on") as CQ7UIButton)?.SetState(isOn ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        (F("btn_off") as CQ7UIButton)?.SetState(isOn ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DOWN);
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // An open list gets the click before the base class does; a click beside the three choices
        // is passed on and leaves the list as it is.
        if (!m_bVisible || _choices is not { m_bVisible: true } || (flags & UI_MOUSE_LBCLICK) == 0)
            return base.MouseProc(flags, current, previous);
        foreach (var (id, amount) in s_amounts)
        {
            if (F(_choices, id)?.IsIn(current.x, current.y) != true)
                continue;
            m_iAmount = amount;
            _choices.SetVisible(false);
            Refresh();
            return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        }
        return base.MouseProc(flags, current, previous);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        switch (message == UIMSG_BUTTON_CLICK ? sender.m_szID : null)
        {
            case "btn_on" or "btn_off":
                Main?.MsgSend_SealExp25(sender.m_szID == "btn_on" ? CGameProcMain.SealExpOn : CGameProcMain.SealExpOff);
                Refresh(); // the switch moves when the server says so
                return true;
            case "btn_boxbtn":
                sender.Toggles(_choices);
                return true;
            case "btn_start":
                FillJar();
                return true;
            case "btn_exit":
                SetVisible(false);
                return true;
            default:
                return base.ReceiveMessage(sender, message);
        }
    }

    private void FillJar()
    {
        // The order decides which message shows: a missing jar comes before a short total, and a
        // repeated click on a request under way stays silent.
        if (m_iJarPos < 0)
        {
            Main?.MsgOutput(Q7Lang.L("Right-click an empty Seal Jar.", "Boş mühür kavanozuna sağ tıklayın."), ErrorColor);
        }
        else if (Sealed < m_iAmount)
        {
            Main?.MsgOutput(Q7Lang.L("Not enough sealed EXP.", "Mühürlü tecrübe yetersiz."), ErrorColor);
        }
        else if (!_isAsked)
        {
            _isAsked = true;
            Main?.MsgSend_SealJar25(COffline2622Seal.FindBag(JAR, m_iJarPos), m_iAmount);
        }
    }
}
