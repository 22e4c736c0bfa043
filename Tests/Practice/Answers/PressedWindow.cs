/*
 * Finds the enabled buttons of an exhibit's desktop window and tells, for one at a time, whether a
 * press changes anything the player can notice. Buttons walks down the visible controls; Answers
 * points, waits, presses, releases and compares the screen before and after. The result is null
 * when the press did not reach the button.
 */
namespace Velquor.Tests.Practice;

/// <summary>Clicks the buttons of a window on the desktop.</summary>
internal sealed class PressedWindow(WholeClient client, Exhibit exhibit) : AnswerCheck<CQ7UIButton>(client, exhibit)
{
    private const int FramesToRest = 6, FramesToHold = 3, FramesToAnswer = 4;

    protected override IEnumerable<(string, CQ7UIButton)> Buttons() => Below(Window!, "");

    protected override bool? Answers(CQ7UIButton button)
    {
        var all = CGameProcedure.s_pUIMgr!;
        Client.Point(button);
        Client.Step(2);
        // Taken with the pointer already on the button, so hover effects are in it. What differs
        // between this look and the next, six frames later, moves by itself and does not count.
        var first = ControlLook.Of(all, button);
        Client.Step(FramesToRest);
        var (before, wasOn, told, message) = (ControlLook.Of(all, button), button.CheckOn25, WorldScreen.Told(Client), Client.Message);
        var isReached = false;
        var sent = Client.SentBy(() =>
        {
            Client.Press();
            isReached = CQ7UIBase.s_pMouseCapture25 == button;
            Client.Step(FramesToHold);
            Client.Release();
            Client.Step(FramesToAnswer);
        });
        if (!isReached)
            return null;
        // The button's tick is compared apart, because the looks leave out the content of the
        // button itself.
        return SilentControls.HasRequest(sent) || !WorldScreen.IsThere || wasOn != button.CheckOn25 || WorldScreen.TellsMore(Client, told) || message != Client.Message
            || ControlLook.Differ(before, ControlLook.Of(all, button), first);
    }

    private static IEnumerable<(string, CQ7UIButton)> Below(CQ7UIBase control, string path)
    {
        foreach (var child in control.m_Children.Where(static child => child.m_bVisible && child is not (CQ7UIScrollBar or CQ7UIList)))
        {
            var at = $"{path}/{child.m_szID}";
            if (child is not CQ7UIButton button)
            {
                foreach (var below in Below(child, at))
                    yield return below;
            }
            else if (button.m_eState != Q7UIDef.UI_STATE_BUTTON_DISABLE)
            {
                yield return (at, button);
            }
        }
    }
}
