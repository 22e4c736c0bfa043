/*
 * Fills the practice_kit layout with icons and a pressed button and expects WindowFaults to return
 * nothing for it. Filled only builds the window and checks nothing itself. The test enters the
 * world before it calls Filled, and waits before it takes the picture.
 */
namespace Velquor.Tests.Practice;

/// <summary>The parts that the windows of the world share, on one screen.</summary>
public sealed class WindowKitTests
{
    private static readonly uint[] s_items = [210002, 310002, 600002, 293001, 291001, 389163, 389196, 810943, 333002, 379001];
    private static readonly uint[] s_skills = [101001, 101002, 101003, 101004, 101005, 101006];

    [Fact]
    public void They_are_whole_over_the_village()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();

        var window = Filled(client);
        client.Wait(1);
        client.Picture("windows/kit");

        Assert.Empty(WindowFaults.Of(window));
    }

    [Exhibit("practice_kit")]
    internal static CQ7UIBase Filled(WholeClient client)
    {
        var window = Exhibit.Plain(@"ui\practice_kit.uif");
        // Item 210002 asks for the icon of 210002010. The part 45 / 64f shows only the first 0.703
        // of the texture in each direction.
        foreach (var (i, item) in s_items.Index())
            Show(window.Find<CQ7UIIcon>($"item{i}")!, CGameBase.ItemIconFN(item * 1000 + 10), 45 / 64f);
        foreach (var (i, skill) in s_skills.Index())
            Show(window.Find<CQ7UIIcon>($"icon{i}")!, CGameBase.OfflineSkillIconFN(skill), 1);
        window.Find<CQ7UIButton>("btn_arms")!.SetState(Q7UIDef.UI_STATE_BUTTON_DOWN);
        return window;
    }

    private static void Show(CQ7UIIcon icon, string texture, float part)
    {
        icon.SetTex(texture);
        icon.SetUVRect(0, 0, part, part);
    }
}
