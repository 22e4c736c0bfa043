/*
 * Leafs through the two lists of the achievements window by finger, in English and in Turkish, and
 * begins a timed challenge. A list is pictured and checked for layout faults only after its states
 * have arrived.
 */
namespace Velquor.Tests.Practice;

/// <summary>The achievements on a phone, with nothing but a finger.</summary>
public sealed class PhoneAchievementTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void Both_lists_are_leafed_through_and_a_challenge_is_begun(string language)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Language = language }).Start();
        var main = client.EnterWorld();
        var (window, folder) = (main.m_pUIAchieve25!, $"touch/achievements-{language}");
        client.Tap("btn_menu");
        client.Step(2);
        client.Tap("btn_m_basarim");
        // States arrive after the window opens. Here those of the first page's rows are enough;
        // the shorter wait for the challenges below asks for all of the list.
        client.Until(() => window.m_bVisible && window.m_List.Take(CUIAchieve25.ROWS).All(window.m_Status.ContainsKey));
        client.Wait(0.6f);
        client.Picture($"{folder}/character");
        Assert.Empty(Faults());
        client.Tap("btn_right");
        Assert.Equal(1, window.m_iPage);

        client.Tap("btn_Section_0");
        client.Until(() => window.m_List.All(window.m_Status.ContainsKey));
        client.Wait(0.6f);
        client.Picture($"{folder}/challenges");
        Assert.Empty(Faults());
        client.Tap("btn_right");
        client.Step(2);
        // A row that can be begun is known by its visible open button. Once begun, the same row
        // must show btn_close.
        var timed = window.m_Rows.First(static row => row!.GetChildByID("btn_open")!.m_bVisible)!;
        client.Click(timed.GetChildByID("btn_open")!);
        client.Until(() => timed.GetChildByID("btn_close")!.m_bVisible);
        client.Wait(0.3f);
        client.Picture($"{folder}/begun");
    }

    /// <summary>
    /// Looks only at open windows with this id and yields nothing if there is none, so it is called
    /// after the window has become visible.
    /// </summary>
    private static IEnumerable<string> Faults() => UiHost.Instance!.NativeSet!.OpenWindows.Where(static window => window.Id.Value == "re_achieve").SelectMany(TouchFaults.Of);
}
