namespace Velquor.Tests.Practice;

/// <summary>
/// What is covered takes no touch: while a question lies over a window of the gallery, presses open, change and send nothing, neither where the
/// window's controls show nor where the game has them. The screen is one on which windows are shrunk, so these are two places.
/// WINDOW=re_help ./test CoveredWindow takes one alone.
/// </summary>
public sealed class CoveredWindowTests
{
    [Fact]
    public void Nothing_behind_a_question_takes_a_touch_in_windows_from_A_to_C() => Press(static letter => letter <= 'C');

    [Fact]
    public void Nothing_behind_a_question_takes_a_touch_in_windows_from_D_to_L() => Press(static letter => letter is > 'C' and <= 'L');

    [Fact]
    public void Nothing_behind_a_question_takes_a_touch_in_windows_from_M_to_P() => Press(static letter => letter is > 'L' and <= 'P');

    [Fact]
    public void Nothing_behind_a_question_takes_a_touch_in_windows_from_Q_to_Z() => Press(static letter => letter > 'P');

    private static void Press(Func<char, bool> isAsked)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Size = (1600, 1000), HasSteadyFinger = true }).Start();
        WorldScreen.Begin();
        var found = Exhibit.Chosen().Where(exhibit => isAsked(exhibit.Letter) && exhibit.IsOn(UiSet.Mobil) && SilentControls.IsInTheWorld(exhibit))
            .SelectMany(exhibit => new CoveredWindow(client, exhibit).Touched()).ToArray();
        if (found.Length > 0)
            Assert.Fail("These take a touch:\n" + string.Join('\n', found));
    }
}
