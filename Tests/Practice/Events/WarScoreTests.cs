/*
 * Checks on the laid-out screen that the achievement banner, the war scores, the clock and the
 * gauge of rage do not hide one another. Each test starts the event by a chat command, waits until
 * the windows are visible and the hero is in the world, and then shows the banner itself. The
 * helpers at the end turn a control into its node and the node into a rectangle, and the tests
 * compare those rectangles or the order of the nodes.
 */
namespace Velquor.Tests.Practice;

/// <summary>The scores that show while a war goes on, beside what else tells something in the upper middle of the screen.</summary>
public sealed class WarScoreTests
{
    [Theory]
    [InlineData(UiSet.PC, "EN")]
    [InlineData(UiSet.Mobil, "EN")]
    [InlineData(UiSet.Mobil, "TR")]
    public void They_and_the_gauge_of_rage_leave_the_banner_of_an_achievement_free(UiSet set, string language)
    {
        using var play = new BagPlay(ClientSetup.On(set) with { IsLively = true, Language = language });
        var main = play.Main;
        play.Client.Say("+level 50");
        play.Client.Say("+event moon");
        play.Client.Until(() => main.m_pUILunaScore25 is { m_bVisible: true } && main.m_pUIBattleScore25 is { m_bVisible: true });
        play.Client.UntilInWorld();
        COffline2622AchieveComplete.Show("[Level 60] MASTER IT", 50, 3);
        play.Client.Wait(1);
        play.Client.Picture($"events/banner-in-war-{set}-{language}");
        AssertInFrontOfRage();
        COffline2622Anger.s_pInstance!.SetVisible(false); // it comes back in a moment, as to who completes one by his arrival
        // The gauge has to be back within these steps, for the check below wants both to be
        // active, and it must not have come back in front of the banner.
        play.Client.Step(3);
        AssertInFrontOfRage();
        var banner = Place(COffline2622AchieveComplete.s_pInstance!);
        // The ground image is measured, not the whole window. It has to start at or beyond the
        // banner's far edge on X or on Y; touching edges are allowed.
        foreach (var scores in (CQ7UIBase[])[main.m_pUILunaScore25!, main.m_pUIBattleScore25!])
        {
            var ground = Place(scores.Control("img_ground"));
            Assert.True(ground.X >= banner.Max.X || ground.Y >= banner.Max.Y, $"{ground} lies on {banner}");
        }
    }

    // Clock and scores stand lower then, for the player's frame has buttons.
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    public void The_clock_and_the_banner_are_both_read_while_a_player_is_the_target(int width, int height)
    {
        using var play = new BagPlay(ClientSetup.Phone with { Size = (width, height), IsLively = true });
        var main = play.Main;
        play.Client.Say("+event moon");
        play.Client.Until(() => main.m_pUILunaScore25 is { m_bVisible: true });
        play.Client.UntilInWorld();
        play.Client.Until(() => main.m_pUITimer25 is { m_bVisible: true } && CGameBase.s_pOPMgr!.m_UPCs.Count > 0);
        main.TargetSelect(CGameBase.s_pOPMgr!.m_UPCs.Values.First());
        main.m_pUIBorderScore25!.SetVisible(true);
        play.Client.Wait(1);
        // Measured with the player already targeted and the border score shown, but before the
        // banner, so the last check compares like with like.
        var usual = Place(main.m_pUITimer25!);

        COffline2622AchieveComplete.Show("[Level 60] MASTER IT", 50, 3);
        play.Client.Wait(1);
        play.Client.Picture($"events/banner-and-clock-{width}");
        CQ7UIBase[] windows = [COffline2622AchieveComplete.s_pInstance!, main.m_pUITimer25!, main.m_pUIBorderScore25, main.m_pUILunaScore25!, main.m_pUIBattleScore25!];
        // Compares each pair once, ten for five windows. Two are apart when one starts where the
        // other ends or later, on either axis: a window from X 0 to 100 and one from X 100 pass,
        // one from X 99 must be clear of it on Y.
        for (var i = 0; i < windows.Length; i++)
        {
            for (var j = 0; j < i; j++)
            {
                var (one, other) = (Place(windows[i]), Place(windows[j]));
                Assert.True(one.X >= other.Max.X || other.X >= one.Max.X || one.Y >= other.Max.Y || other.Y >= one.Max.Y, $"{one} lies on {other}");
            }
        }

        // The clock may only return to its place after the banner has gone, hence the short wait
        // before it is measured again.
        play.Client.Until(() => !COffline2622AchieveComplete.s_pInstance!.m_bVisible);
        play.Client.Wait(0.2f);
        Assert.Equal(usual, Place(main.m_pUITimer25!));
    }

    /// <summary>
    /// A sibling index orders only the children of one parent, so the common parent is checked
    /// along with it.
    /// </summary>
    private static void AssertInFrontOfRage()
    {
        var (banner, rage) = (Shown(COffline2622AchieveComplete.s_pInstance!), Shown(COffline2622Anger.s_pInstance!));
        Assert.True(banner.ActiveInTree && rage.ActiveInTree && banner.Parent == rage.Parent && banner.SiblingIndex > rage.SiblingIndex);
    }

    private static RectF Place(CQ7UIBase control) => TouchFaults.Place(Shown(control), UiHost.Instance!.NativeSet!);

    /// <summary>
    /// A control without a node fails here, before its place or order is asked for.
    /// </summary>
    private static Entity Shown(CQ7UIBase control)
    {
        Assert.True(PortBridge.Current!.TryGetNode(control, out var shown));
        return shown;
    }
}
