namespace Velquor.UI.Mobil;

/// <summary>Fits the windows to a phone: told of each one that comes, opens, moves or closes. In English: "mobile platform of the windows".</summary>
public sealed partial class MobilPlatformUi : IPlatformUi
{
    private const string Entry = "Giris", Story = "co_quest_mainstory_1_us", Tooltip = "co_tooltip";

    private static readonly int s_mkYer88 = Profiler.Marker("Velquor.Ac.Yerlesim"); // In English: "placement".
    private static readonly int s_mkHud88 = Profiler.Marker("Velquor.Ac.Hud");

    public UiSet Set => UiSet.Mobil;

    public bool TouchFirst => true;

    public static void Register() => PlatformUi.Register(new MobilPlatformUi());

    public void OnSetRootCreated(Entity root)
    {
        if (root.Get<UiSetRoot>() is not { } set)
            return;
        MobilStandart.Kur();
        CGameCursor.Hidden25 = true;
        MobilRefHud.Ensure(set);
        // The HUD has a menu of its own.
        TouchJoystick.MenuButton = false;
        TouchJoystick.Instance?.SetMenuVisible(false);
    }

    public void OnWindowAdopted(UiWindow w)
    {
        if (w.Root && MobilRefHud.Instance is { } hud)
            Step("MobilRefHud.Register", w, () => hud.Register(w));
    }

    public void OnWindowOpened(UiWindow w)
    {
        if (!w.Root || !w.Set)
            return;
        UiYaziStandardi.Mark(w);
        using (VelquorMarkers.Sample(s_mkHud88))
            Step("MobilRefHud", w, () => MobilRefHud.Instance?.OnWindowOpened(w));
        foreach (var setUp in WindowSteps.WhenOpened[w.Id.Value])
            Step(setUp.Method.Name, w, () => setUp(w));
        using (VelquorMarkers.Sample(s_mkYer88))
            Step("MobilPlatformUi", w, () => Place(w, false));
        if (IsArranged(w))
            MobilPencereDuzen.Acildi(w);
    }

    /// <summary>Whether a window is laid out for the phone: the story lays itself out, and tooltips do not show.</summary>
    internal static bool IsArranged(UiWindow w) => w.Id.Value is not (Story or Tooltip);

    public void OnWindowClosed(UiWindow w) => Step("MobilRefHud", w, () => MobilRefHud.Instance?.OnWindowClosed(w));

    public bool OnWindowMoved(UiWindow w) => w.Root && w.Set && Place(w, true);

    public bool OnSubWindowMoved(UiWindowRoot root, RectNode rect, CQ7UIBase control, int width, int height)
    {
        if (!root || !rect)
            return false;
        MobilRefHud.Instance?.WireSub(rect.Entity);
        var placed = MobilRefYerlesim.PlaceSub(root, rect);
        MobilStandart.Uygula(rect.Entity.Up<UiWindow>(), false);
        MobilPencereDuzen.AltPencere(rect.Entity);
        return placed;
    }

    // The steps of an opening do not depend on each other, and a window half set up still has to open and close.
    private static void Step(string what, UiWindow w, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.warn("{} {}: {}", what, w.Id, e.Message);
            Log.Fault(e);
        }
    }
}
