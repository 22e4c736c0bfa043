namespace Velquor.Tests.Practice;

/// <summary>
/// What looks like a button does something that the player notices, in every window of the gallery: something else than the button changes, a line
/// comes, or the server is asked. WINDOW=re_help ./test ControlAnswer takes one alone. What may stay silent stands in <see cref="SilentControls"/>.
/// </summary>
public sealed class ControlAnswerTests
{
    // Below it hints come by themselves, and would pass for answers.
    private const byte LevelWithoutHints = 12;

    [Fact]
    public void Every_button_answers_a_click_in_windows_from_A_to_M() => Click(static letter => letter <= 'M');

    [Fact]
    public void Every_button_answers_a_click_in_windows_from_N_to_Z() => Click(static letter => letter > 'M');

    [Fact]
    public void Every_button_answers_a_finger_in_windows_from_A_to_K() => Tap(static letter => letter <= 'K');

    [Fact]
    public void Every_button_answers_a_finger_in_windows_from_L_to_P() => Tap(static letter => letter is > 'K' and <= 'P');

    [Fact]
    public void Every_button_answers_a_finger_in_windows_from_Q_to_Z() => Tap(static letter => letter > 'P');

    [Fact]
    public void Every_list_that_has_more_scrolls()
    {
        using var client = new WholeClient().Start();
        Check(Exhibits(UiSet.PC), static _ => true, exhibit => ScrolledWindow.Stuck(client, exhibit));
    }

    [Theory]
    [InlineData(UiSet.PC, "re_partyboard", "btn_refresh")]
    [InlineData(UiSet.Mobil, "mobil_seek", "btn_ilan_ver")]
    public void A_button_that_does_nothing_is_found(UiSet set, string layout, string id)
    {
        using var client = new WholeClient(ClientSetup.On(set) with { HasSteadyFinger = true, Level = LevelWithoutHints }).Start();
        var whole = Exhibit.All().Single(exhibit => exhibit.Layout == layout);
        var exhibit = whole with
        {
            Open = client =>
            {
                var window = whole.Open(client);
                COfflineUI.Find(window, id)?.m_szID = "btn_nothing"; // which no window knows; some are kept, and have it already
                return window;
            },
        };
        WorldScreen.Begin();
        var silent = set == UiSet.PC ? new PressedWindow(client, exhibit).Silent() : new TappedWindow(client, exhibit).Silent();
        Assert.EndsWith(set == UiSet.PC ? "btn_nothing" : id, Assert.Single(silent));
    }

    private static void Click(Func<char, bool> isAsked)
    {
        using var client = new WholeClient(new ClientSetup { Level = LevelWithoutHints }).Start();
        Check(Exhibits(UiSet.PC), isAsked, exhibit => new PressedWindow(client, exhibit).Silent());
    }

    private static void Tap(Func<char, bool> isAsked)
    {
        using var client = new WholeClient(ClientSetup.Phone with { HasSteadyFinger = true }).Start();
        Check(Exhibits(UiSet.Mobil), isAsked, exhibit => new TappedWindow(client, exhibit).Silent());
    }

    private static Exhibit[] Exhibits(UiSet set) =>
        [.. Exhibit.Chosen().Where(exhibit => exhibit.IsOn(set) && SilentControls.IsInTheWorld(exhibit))];

    // Those of some letters. With WINDOW a part of the alphabet may have none.
    private static void Check(Exhibit[] exhibits, Func<char, bool> isAsked, Func<Exhibit, IEnumerable<string>> silent)
    {
        WorldScreen.Begin();
        Assert.NotEmpty(exhibits);
        var found = exhibits.Where(exhibit => isAsked(exhibit.Letter)).SelectMany(silent).ToArray();
        if (found.Length > 0)
            Assert.Fail("These do nothing:\n" + string.Join('\n', found));
    }
}
