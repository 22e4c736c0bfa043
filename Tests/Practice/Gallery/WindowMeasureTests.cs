namespace Velquor.Tests.Practice;

/// <summary>
/// A window that has seen another measure, of the texts or of the screen, looks as one that opens afresh, and a larger font makes larger letters.
/// New windows need no line here.
/// WINDOW=re_help ./test WindowMeasure takes one alone, and leaves both pictures in artifacts/pictures/measures.
/// </summary>
public sealed class WindowMeasureTests
{
    private const float SettlingSeconds = 0.5f;

    public enum Measure
    {
        SmallTexts, LargeTexts, SmallScreen, WideScreen, SmallWindowsWithLargeTexts,
    }

    [Theory]
    [InlineData(Measure.SmallScreen)]
    [InlineData(Measure.WideScreen)]
    public void A_window_of_the_desktop_follows_the_size_of_the_screen(Measure measure) => Check(UiSet.PC, measure);

    [Theory]
    [InlineData(Measure.SmallScreen)]
    [InlineData(Measure.WideScreen)]
    public void A_window_of_the_phone_follows_the_size_of_the_screen(Measure measure) => Check(UiSet.Mobil, measure);

    [Theory]
    [InlineData(Measure.SmallTexts)]
    [InlineData(Measure.LargeTexts)]
    [InlineData(Measure.SmallWindowsWithLargeTexts)]
    public void A_window_of_the_phone_follows_the_size_of_the_texts(Measure measure) => Check(UiSet.Mobil, measure);

    private static void Check(UiSet set, Measure measure)
    {
        using var client = new WholeClient(ClientSetup.On(set) with { HasSteadyFinger = true }).Start();
        List<string> faults = [];
        foreach (var exhibit in Exhibit.Chosen().Where(exhibit => exhibit.IsOn(set)))
        {
            if (Opened(client, exhibit, measure, null) is not { } fresh)
                continue;
            var moves = WindowShape.Differences(fresh, Opened(client, exhibit, measure, null)!).Select(static fault => fault.Path).ToHashSet();
            foreach (var stays in (bool[])[false, true])
            {
                var seen = Opened(client, exhibit, measure, stays)!;
                faults.AddRange(WindowShape.Differences(fresh, seen).Where(fault => !moves.Contains(fault.Path))
                    .Select(fault => $"{exhibit.Name}, changed while {(stays ? "open" : "closed")}: {fault.Path} {fault.What}"));
            }
            if (measure != Measure.SmallTexts)
                continue;
            var stuck = WindowShape.Stuck(fresh, Opened(client, exhibit, null, null)!);
            faults.AddRange(stuck.Where(static fault => !WindowMeasureExceptions.AllowsOneSize(fault)).Select(fault => $"{exhibit.Name}, with larger texts: {fault}"));
        }
        faults.RemoveAll(WindowMeasureExceptions.Allows);
        if (faults.Count > 0)
            Assert.Fail(string.Join('\n', faults));
    }

    // It opens when all is changed already, or else before that, and then stays or opens once more.
    private static WindowShape? Opened(WholeClient client, Exhibit exhibit, Measure? measure, bool? stays)
    {
        Gallery.Clear(client);
        Change(client, stays == null ? measure : null);
        client.Point(0, 0);
        var pointer = client.PointerInWindow;
        var window = exhibit.Open(client);
        client.Wait(SettlingSeconds);
        if (client.PointerInWindow != pointer)
            return null; // what hangs on the pointer
        // The screens before the game stay until the next one comes.
        stays |= CGameProcedure.s_pProcActive!.GetType() != typeof(CGameProcedure);
        foreach (var shown in stays == false ? CGameProcedure.s_pUIMgr!.m_Children.ToArray() : [])
            shown.SetVisible(false);
        if (stays != null)
            Change(client, measure);
        if (stays == false)
            window = exhibit.Open(client);
        client.Wait(SettlingSeconds);
        if (Exhibit.Wanted.Length > 0)
            client.Picture($"measures/{client.Setup.Set}-{measure}/{exhibit.Name}-{(stays == null ? "fresh" : stays == true ? "open" : "closed")}");
        // On the desktop a window keeps its distance to the nearer edge.
        return new WindowShape(UiHost.Instance!.NativeSet!, client.Setup.Set == UiSet.PC && window != null ? PortBridge.ObjectOf(window) : null);
    }

    // Null for the usual one.
    private static void Change(WholeClient client, Measure? measure)
    {
        var (width, height) = client.Setup.Size;
        AppWindow.Resize(measure == Measure.SmallScreen ? 1064 : measure == Measure.WideScreen ? width * 5 / 4 : width, measure == Measure.SmallScreen ? 768 : height);
        COption25.Set("Velquor/FontScale", measure switch { Measure.SmallTexts => 80, Measure.LargeTexts or Measure.SmallWindowsWithLargeTexts => 130, _ => 100 });
        UiYaziStandardi.CarpanAyarla(COption25.Get("Velquor/FontScale") / 100f);
        // The player's size of the windows counts only in the world.
        var (shownWidth, shownHeight) = AppWindow.Size;
        var view = OmbraUIScale.ComputeViewSize(shownWidth, shownHeight, measure == Measure.SmallWindowsWithLargeTexts ? 60 : 100);
        CHaldrethMain.OnViewportChanged(view.cx, view.cy);
        client.Wait(SettlingSeconds);
    }
}
