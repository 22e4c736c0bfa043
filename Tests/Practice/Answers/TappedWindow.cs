using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>Taps what takes a finger in the windows that a phone shows for an exhibit.</summary>
internal sealed class TappedWindow(WholeClient client, Exhibit exhibit) : AnswerCheck<Entity>(client, exhibit)
{
    private const int FramesToRest = 8, FramesToAnswer = 6, MostLooks = 6;

    private static IEnumerable<UiWindow> Windows => UiHost.Instance!.NativeSet!.OpenWindows.Where(static window => window.Alive);

    protected override IEnumerable<(string, Entity)> Buttons()
    {
        var chosen = Chosen(CGameProcedure.s_pUIMgr!).Select(PortBridge.ObjectOf).ToHashSet();
        return
            from shown in Windows.Where(static shown => !WorldScreen.IsUsual(shown)).ToArray()
            from control in Below<GuiSelectable>(shown)
            where !chosen.Contains(control.Entity) && control is { Interactable: true, Running: true } and not (GuiInput or GuiScrollBar or GuiSlider)
                && control.Entity.Get<GuiGraphic>() is { Hits: true, Running: true } && control.Entity.Up<GuiScrollBar>() == null
            select (PathOf(control.Entity), control.Entity);
    }

    protected override bool? Answers(Entity button)
    {
        var at = WholeClient.Middle(button);
        if (GuiEvents.Current!.Top(VirtualScreen.ClientToScreen(at.X, at.Y)) is not { } top || top != button && !top.IsUnder(button))
            return null;
        var (first, before) = (Look(button), Look(button));
        for (var look = 0; look == 0 || look < MostLooks && ControlLook.Differ(first, before, first); look++) // a window that opens is arranged for a while
        {
            first = before;
            Client.Step(FramesToRest);
            before = Look(button);
        }
        var (told, message) = (WorldScreen.Told(Client), Client.Message);
        var sent = Client.SentBy(() =>
        {
            Client.Click(at.X, at.Y);
            Client.Step(FramesToAnswer);
        });
        return SilentControls.HasRequest(sent) || !WorldScreen.IsThere || WorldScreen.TellsMore(Client, told) || message != Client.Message || ControlLook.Differ(before, Look(button), first);
    }

    // Who taps the tab that shows, or what is ticked among several, expects nothing.
    private static IEnumerable<CQ7UIBase> Chosen(CQ7UIBase control) =>
        control is CQ7UIButton { CheckOn25: true } ? [control] : control.m_Children.Where(static child => child.m_bVisible).SelectMany(Chosen);

    private static string PathOf(Entity node)
    {
        var path = node.Name;
        for (var above = node.Parent; above != null && above.Get<UiWindow>() == null; above = above.Parent)
            path = $"{above.Name}/{path}";
        return $"/{path}";
    }

    // Of the button itself only a picture that stays another one counts, as a tick.
    private static Dictionary<string, string> Look(Entity button)
    {
        var looks = new Dictionary<string, string>(StringComparer.Ordinal);
        var shown =
            from window in Windows
            from graphic in Below<GuiGraphic>(window)
            where graphic.Running && !SilentControls.IsRestless(window.Id.Value, graphic.Entity.Name)
            select graphic;
        foreach (var graphic in shown)
        {
            var isOwn = graphic.Entity == button || graphic.Entity.IsUnder(button);
            var corner = WholeClient.Middle(graphic.Entity);
            looks[$"{graphic.Entity.Id}"] = $"{(graphic as GuiImage)?.Sprite?.Name}|" + (isOwn ? "" : $"{corner.X},{corner.Y}|{(graphic as GuiText)?.Text}|{graphic.Color}");
        }
        return looks;
    }

    private static List<T> Below<T>(UiWindow window) where T : Component
    {
        var found = new List<T>();
        window.Entity.All(found);
        return found;
    }
}
