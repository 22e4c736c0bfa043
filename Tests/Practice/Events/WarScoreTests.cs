namespace Velquor.Tests.Practice;

/// <summary>The scores that show while a war goes on, beside what else tells something in the upper middle of the screen.</summary>
public sealed class WarScoreTests
{
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void They_leave_the_banner_of_an_achievement_free(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set) with { IsLively = true });
        var main = play.Main;
        play.Client.Say("+event moon");
        play.Client.Until(() => main.m_pUILunaScore25 is { m_bVisible: true } && main.m_pUIBattleScore25 is { m_bVisible: true });
        play.Client.UntilInWorld();
        COffline2622AchieveComplete.Show("[Level 60] MASTER IT", 50, 3);
        play.Client.Wait(1);
        play.Client.Picture($"events/banner-in-war-{set}");
        var banner = Place(COffline2622AchieveComplete.s_pInstance!);
        foreach (var scores in (CQ7UIBase[])[main.m_pUILunaScore25!, main.m_pUIBattleScore25!])
        {
            var ground = Place(scores.Control("img_ground"));
            Assert.True(ground.X >= banner.Max.X || ground.Y >= banner.Max.Y, $"{ground} lies on {banner}");
        }
    }

    private static RectF Place(CQ7UIBase control)
    {
        Assert.True(PortBridge.Current!.TryGetNode(control, out var shown));
        return TouchFaults.Place(shown, UiHost.Instance!.NativeSet!);
    }
}
