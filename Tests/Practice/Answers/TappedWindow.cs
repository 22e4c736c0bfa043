/*
 * Finds what can be tapped in the phone windows that do not belong to the usual screen, and tells
 * whether a tap has a noticeable effect. Buttons leaves out what is chosen already. Answers makes
 * sure that the finger would hit the control, lets the screen settle, taps, and compares requests,
 * messages and looks.
 */
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>Taps what takes a finger in the windows that a phone shows for an exhibit.</summary>
internal sealed class TappedWindow(WholeClient client, Exhibit exhibit) : AnswerCheck<Entity>(client, exhibit)
{
    private const int FramesToRest = 8, FramesToAnswer = 6, MostLooks = 6;

    protected override IEnumerable<(string, Entity)> Buttons()
    {
        // Ticks are read from the engine's controls, then mapped to the entities that stand for
        // them on the phone.
        var chosen = Chosen(CGameProcedure.s_pUIMgr!).Select(PortBridge.ObjectOf).ToHashSet();
        return
            from shown in PhoneLook.Windows.Where(static shown => !WorldScreen.IsUsual(shown)).ToArray()
            from control in PhoneLook.Below<GuiSelectable>(shown)
            where !chosen.Contains(control.Entity) && control is { Interactable: true, Running: true } and not (GuiInput or GuiScrollBar or GuiSlider)
                && control.Entity.Get<GuiGraphic>() is { Hits: true, Running: true } && control.Entity.Up<GuiScrollBar>() == null
            select (PathOf(control.Entity), control.Entity);
    }

    protected override bool? Answers(Entity button)
    {
        var at = WholeClient.Middle(button);
        // If nothing or something else is on top at that point, the tap would miss the button, and
        // null says so.
        if (GuiEvents.Current!.Top(VirtualScreen.ClientToScreen(at.X, at.Y)) is not { } top || top != button && !top.IsUnder(button))
            return null;
        var (first, before) = (PhoneLook.Of(PhoneLook.Windows, button), PhoneLook.Of(PhoneLook.Windows, button));
        // With the first look also given as the earlier one, nothing counts as restless, so this
        // is a plain comparison. It ends when two looks eight frames apart agree, or after six
        // rounds (48 frames).
        for (var look = 0; look == 0 || look < MostLooks && ControlLook.Differ(first, before, first); look++) // a window that opens is arranged for a while
        {
            first = before;
            Client.Step(FramesToRest);
            before = PhoneLook.Of(PhoneLook.Windows, button);
        }
        var (told, message) = (WorldScreen.Told(Client), Client.Message);
        var sent = Client.SentBy(() =>
        {
            Client.Click(at.X, at.Y);
            Client.Step(FramesToAnswer);
        });
        // The button's own picture is part of these looks, so a tick that appears on it is an
        // answer.
        return SilentControls.HasRequest(sent) || !WorldScreen.IsThere || WorldScreen.TellsMore(Client, told) || message != Client.Message || ControlLook.Differ(before, PhoneLook.Of(PhoneLook.Windows, button), first);
    }

    // Who taps the tab that shows, or what is ticked among several, expects nothing.
    private static IEnumerable<CQ7UIBase> Chosen(CQ7UIBase control) =>
        control is CQ7UIButton { CheckOn25: true } ? [control] : control.m_Children.Where(static child => child.m_bVisible).SelectMany(Chosen);

    /// <summary>
    /// The climb stops below the window: btn in group_0 gives "/group_0/btn", the form that the
    /// patterns in SilentControls are written for.
    /// </summary>
    private static string PathOf(Entity node)
    {
        var path = node.Name;
        for (var above = node.Parent; above != null && above.Get<UiWindow>() == null; above = above.Parent)
            path = $"{above.Name}/{path}";
        return $"/{path}";
    }
}
