/*
 * Checks that a press stays with whatever it began on, however the finger moves before it lifts.
 * The tests run on a phone client inside a BagPlay, which xUnit makes anew for each test along
 * with the class, and which Dispose ends. Where a drag must do nothing to a cell or a sign, the
 * same spot is clicked afterwards, to show that a plain click does act there. Carry is the drag
 * that those tests share.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>A finger belongs to what it pressed, until it lifts.</summary>
public sealed class FingerRuleTests : IDisposable
{
    private readonly BagPlay _play = new(ClientSetup.Phone);

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void What_drags_a_window_by_a_filled_cell_leaves_the_cell_filled()
    {
        const uint strike = 201001;
        COption25.SetText(COffline2622HotkeyPreset.OptKey("A0_S0_0"), $"{strike}");
        COffline2622HotkeyPreset.Toggle();
        Client.Wait(0.5f);
        var (presets, cell) = (COffline2622HotkeyPreset.s_pInstance!, COffline2622HotkeyPreset.s_pInstance!.m_pSlotImgs[0, 0]!);
        var before = presets.GetPos();
        Carry(cell);
        Assert.Equal((true, $"{strike}"), (presets.GetPos() != before, Kept()));
        // A click without a drag empties the cell to "0", which proves that the drag above began
        // on something that reacts.
        Client.Click(cell);
        Assert.Equal("0", Kept());

        static string Kept() => COption25.GetText(COffline2622HotkeyPreset.OptKey("A0_S0_0"), "");
    }

    [Fact]
    public void What_drags_the_life_bar_by_its_mail_sign_opens_no_mail()
    {
        var bar = _play.Main.m_pUIStateBarAndMiniMap!;
        var (sign, mail) = (bar.m_pMailOff25!, _play.Main.m_pUIMailBox25!);
        // The bar's place is read from the node that is shown for it, so the check is on what the
        // player sees move.
        Assert.True(PortBridge.Current!.TryGetNode(bar, out var shown));
        var before = shown.Rect!.Pos;
        Carry(sign);
        Client.Wait(0.5f);
        Assert.Equal((true, false), (shown.Rect.Pos != before, mail.m_bVisible));
        Client.Click(sign);
        Client.Wait(0.5f);
        Assert.True(mail.m_bVisible);
    }

    [Fact]
    public void A_finger_that_slips_off_a_button_of_a_setting_leaves_that_as_it_is()
    {
        Assert.True(_play.Main.MobilPencere25("opt"));
        Client.Wait(0.5f);
        var steppers = new List<UiKademeli>();
        Client.Tap("btn_kat_grafik1");
        Client.Wait(0.2f);
        Client.Shown("btn_kaydet").Up<UiWindow>()!.Entity.All(steppers);
        // With a Sayi of 5, a stepper whose Sira is 2 stays and one whose Sira is 3 goes. The test
        // needs at least one that stays, since it uses the first.
        steppers.RemoveAll(static stepper => stepper.Sira > stepper.Sayi - 3);
        var value = steppers[0].Deger;
        var (x, y) = WholeClient.Middle(steppers[0].Entity.Child("arti")!);
        // Pressed on the button but lifted 40 to the left of it, so the press must not count.
        Client.Drag(x, y, x - 40, y);
        Assert.Equal(value, steppers[0].Deger);
    }

    [Fact]
    public void A_quick_tap_that_closes_a_window_is_none_on_the_world_behind()
    {
        const short crab = 101;
        // Puts off the creatures' next step without end, so that the crab is still at the point
        // that is clicked.
        foreach (var creature in _play.OnServer.Zone.Creatures)
            creature.NextStep = double.MaxValue;
        var target = Client.StandBefore(crab);
        var (x, y) = Client.PointOn(target);
        Client.Click(x, y);
        Assert.Equal(target.IDNumber(), CGameBase.s_pPlayer!.m_iIDTarget);
        Client.Tap("btn_06");
        Client.Wait(0.5f);
        // Press and release fall into one frame, and the window closes on them. The target must
        // stay as it was, or the tap has gone through to the world.
        Client.InOneFrame(() => Client.Tap("btn_close"));
        Client.Wait(0.5f);
        Assert.Equal((false, target.IDNumber()), (_play.Inventory.m_bVisible, CGameBase.s_pPlayer.m_iIDTarget));
    }

    [Fact]
    public void A_thumb_walks_while_the_other_one_carries_an_item()
    {
        _play.OpenBag();
        Client.Wait(0.5f);
        var (from, joystick) = (_play.SlotOf(BagPlay.Broth), TouchJoystick.Instance!.BaseCenterScreen);
        // The first free slot of the bag, so that the item is not exchanged for another.
        var to = Enumerable.Range(ItemSlot.Bag, Bags.Slots).First(slot => _play.At(slot) == null);
        var ((fromX, fromY), (toX, toY)) = (WholeClient.Middle(_play.Cell(from)), WholeClient.Middle(_play.Cell(to)));
        Client.Point(fromX, fromY);
        Client.Press();
        Client.Point((fromX + toX) / 2, (fromY + toY) / 2);
        Client.Point(toX, toY);
        Client.Picture("touch/carried-while-walking");

        // The joystick's centre is in screen coordinates, while Point takes those of the client,
        // so it is converted first.
        var (start, thumb) = (BagPlay.Me.Position(), VirtualScreen.ScreenToClient(joystick.X, joystick.Y));
        Client.Point((int)thumb.X, (int)thumb.Y, Thumbs.Left);
        Client.Press(finger: Thumbs.Left);
        Client.Point((int)thumb.X, (int)thumb.Y - 90, Thumbs.Left);
        Client.Wait(1);
        Assert.True((BagPlay.Me.Position() - start).Magnitude() > 2);
        // The carrying finger lifts while the other still walks, and the item must land in the
        // slot all the same.
        Client.Release();
        Client.Release(finger: Thumbs.Left);
        _play.Settle();
        Assert.Equal(BagPlay.Broth, _play.At(to)?.GetItemID());
    }

    private void Carry(CQ7UIBase held)
    {
        var (x, y) = WholeClient.Middle(held);
        Client.Drag(x, y, x + 120, y + 80);
    }
}
