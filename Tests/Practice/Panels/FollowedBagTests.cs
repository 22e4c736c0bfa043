/*
 * Follows one bag slot through the fast upgrade panel on both sets of windows: Axe is picked, late
 * rules change its price, money coming in leaves the preview alone, and then Sword takes the slot.
 * Bag changes are made on the server side of BagPlay, so the client has to be stepped or waited
 * for before the panel's text is read again.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>A panel in which one picks things of the bag, while the bag changes.</summary>
public sealed class FollowedBagTests
{
    private static CUIFastUpgrade25 Panel => CUIFastUpgrade25.Get()!;

    private static string Info => Panel.TextOf("txt_bilgi");

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void What_comes_into_a_slot_shows_and_is_not_picked_by_a_tap_for_what_lay_there(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var client = play.Client;
        play.Give(Axe);
        var slot = play.PositionOf(Axe);
        play.OpenPanel(set, "FastUpgrade", "upg_fast");
        var cell = Panel.Control($"canta_{slot}");
        client.DoubleClick(cell); // the second one does not take it back
        client.Wait(0.5f);
        Assert.StartsWith("1 item → +5, at least 6,200 Crell", Info, StringComparison.Ordinal);

        // Rules that come late have their say too.
        PanelAnswers.To(CUIFastUpgrade25.Recv, Extension.OfMobile(CMobil25.SYS_HIZLI, 1).U8(1).U8(5).U8(5).U8(0).U8(0).U8(1).U32(700).U8(50));
        Assert.StartsWith("1 item → +5, at least 700 Crell", Info, StringComparison.Ordinal);

        client.Click(Panel.Control("btn_onizle"));
        var preview = Info;
        Assert.Contains("700 Crell, %50\n", preview, StringComparison.Ordinal);
        play.World.Bags.GiveMoney(play.OnServer, 10);
        play.Settle();
        client.Step(2);
        Assert.Equal(preview, Info);

        // The pointer goes to the cell while Axe still lies there. The tap follows one step after
        // Sword has arrived, so it stands for a tap that was meant for Axe.
        client.Point(cell);
        Assert.True(play.World.Bags.Take(play.OnServer, Axe));
        Assert.True(play.World.Bags.Give(play.OnServer, Sword));
        client.Until(() => play.PositionOf(Sword) == slot);
        client.Step();
        Assert.Equal("Tap items in your bag to add them.", Info);
        client.ClickAtOnce();
        Assert.Equal("Tap items in your bag to add them.", Info);
        client.Picture($"panels/followed-{set}");
        // An ordinary click later on does pick Sword, so the slot is not shut for good.
        client.Click(cell);
        Assert.StartsWith("1 item → +5", Info, StringComparison.Ordinal);
    }
}
