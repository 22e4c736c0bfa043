/*
 * Begins a drag, lets the player turn to another program and back, and checks that nothing was
 * dropped. Begin opens the right window for a named drag and returns where it starts, where it
 * ends and how to tell that a drop has happened. Leave is the interruption: the button comes up
 * while the game is in the background. Each test builds its own BagPlay, because they need
 * different interfaces, and Dispose closes it.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>The player turns to another program, or a call comes in, while he drags something. Nobody has dropped it.</summary>
public sealed class DragsLeftBehindTests : IDisposable
{
    private const uint Strike = 201001;

    /// <summary>
    /// Empty until a test has chosen its setup, so Dispose has to allow for a test that failed
    /// before that.
    /// </summary>
    private BagPlay _play = null!;

    private WholeClient Client => _play.Client;

    private CUIMerchant Stall => _play.Main.m_pUIOfflineMerchant!;

    private static CUIHotKeyDlg Bar => CGameProcedure.s_pProcMain!.m_pUIHotKeyDlg;

    public void Dispose() => _play?.Dispose();

    /// <summary>Each drag does something when it is dropped: it asks for a price, a count or whether to destroy the item, or takes a skill away.</summary>
    [Theory]
    [InlineData(UiSet.PC, "onto the stall")]
    [InlineData(UiSet.PC, "pressed on the stall")]
    [InlineData(UiSet.PC, "into the bin")]
    [InlineData(UiSet.PC, "into the shop's cart")]
    [InlineData(UiSet.PC, "out of Ridod's slots")]
    [InlineData(UiSet.PC, "out of the skill bar")]
    [InlineData(UiSet.Mobil, "onto the stall")]
    [InlineData(UiSet.Mobil, "into the bin")]
    [InlineData(UiSet.Mobil, "into the shop's cart")]
    [InlineData(UiSet.Mobil, "out of the skill bar")]
    public void What_is_dragged_when_the_player_turns_away_stays_where_it_was(UiSet set, string drag)
    {
        _play = new BagPlay(ClientSetup.On(set));
        var (from, to, hasDropped) = Begin(drag);
        Client.Wait(0.7f);
        Client.Point(from.X, from.Y);
        Client.Press();
        // A stop half-way makes it a movement over several points and not a jump from start to
        // end.
        Client.Point((from.X + to.X) / 2, (from.Y + to.Y) / 2);
        Client.Point(to.X, to.Y);
        var sent = Client.SentBy(Leave);
        Client.Picture($"commands/left-{set}-{drag.Replace(' ', '-')}");
        // Neither the sign of a drop nor a message to the server may appear.
        Assert.Equal((false, ""), (hasDropped(), sent));

        // The same drag, now finished in the game, has to work. It shows that the first one failed
        // to drop because of the interruption and not because the points were wrong.
        Client.Drag(from.X, from.Y, to.X, to.Y);
        Client.Until(hasDropped);
    }

    [Fact]
    public void The_generator_shows_what_comes_into_the_bag_after_that()
    {
        _play = new BagPlay();
        _play.Give(CraftingPlay.Gem);
        Client.TalkTo(CraftingPlay.Tinker);
        Client.Pick("Start your generator.");
        Client.Until(() => COffline2622Chaotic.s_pInstance is { m_bVisible: true });
        Client.Wait(1);
        var window = COffline2622Chaotic.s_pInstance!;
        // The slot's name contains the gem's position in the bag, so it follows wherever the gem
        // was put.
        Client.Point(window.Control($"a_slot_{_play.PositionOf(CraftingPlay.Gem)}"));
        Client.Press();
        Client.Point(window.Control("a_piece"));
        // The gem is abandoned over the field for the piece, and never dropped there.
        Leave();
        _play.Give(Claw);
        // The window keeps its own copies of the bag's items, with empty places among them. The
        // claw must turn up there, which it would not if the window still believed in a drag.
        Client.Until(() => window.m_pBag.Any(static copy => copy?.GetItemID() == Claw));
    }

    /// <summary>A mouse plays the finger when somebody tries the phone's windows on a desktop.</summary>
    [Fact]
    public void Whom_the_finger_rests_on_is_not_chosen()
    {
        _play = new BagPlay(new ClientSetup { Set = UiSet.Mobil, Size = (1920, 1080), Options = ["-touch"] });
        var grocer = Client.StandBefore(NpcSteps.Grocer);
        Client.Wait(1);
        var camera = CQ7Base.s_CameraData;
        var face = grocer.Position() + new __Vector3(0, grocer.Height() * .85f, 0); // the button to talk covers the rest
        var at = MathUtils._Convert3D_To_2DCoordinate(face, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        Client.Point(at.x, at.y);
        Client.Press();
        Leave();
        Client.Picture("commands/left-grocer");
        // The finger was lifted elsewhere, so the grocer must not be chosen. The full click that
        // follows at the same point shows that it does hit him.
        Assert.NotEqual(grocer.IDNumber(), Me.m_iIDTarget);
        Client.Click(at.x, at.y);
        Assert.Equal(grocer.IDNumber(), Me.m_iIDTarget);
    }

    private void Leave()
    {
        // The order is the point of it: away first, then the release, then back. The five frames
        // afterwards give a late drop time to show itself.
        Client.TurnTo(game: false);
        Client.Release();
        Client.TurnTo(game: true);
        Client.Step(5);
    }

    private ((int X, int Y) From, (int X, int Y) To, Func<bool> HasDropped) Begin(string drag)
    {
        switch (drag)
        {
            case "onto the stall" or "pressed on the stall":
                _play.Give(Axe);
                Client.Say("/stall");
                // The touch interface has no such button to press on the way to the stall.
                if (!Client.Setup.Touch)
                    Client.Click("btn_sell");
                Client.Until(() => Stall.m_bVisible);
                Client.Wait(1);
                // The stall counts its bag cells from 0, while SlotOf counts from the start of the
                // whole inventory, so the bag's first slot is taken off.
                var cell = WholeClient.Middle(Stall.m_pAreaInv[_play.SlotOf(Axe) - ItemSlot.Bag]!);
                // For "pressed on the stall" start and end are the same cell, so the item is held
                // but not carried anywhere. Either way a pending item number of 0 or more shows
                // that the drop was accepted.
                return (cell, drag == "onto the stall" ? WholeClient.Middle(Stall.m_pAreaSlot[5]!) : cell, () => Stall.m_iPendingInv >= 0);
            case "into the bin":
                _play.Give(Claw);
                _play.OpenBag();
                Client.Wait(1);
                return (WholeClient.Middle(_play.Cell(_play.SlotOf(Claw))), WholeClient.Middle(_play.Inventory.m_pArea_Destroy!), () => _play.Inventory.m_bDestoyDlgAlive);
            case "into the shop's cart":
                Client.OpenShop(NpcSteps.Grocer);
                Client.Wait(1);
                // Goods dropped on the bag are not bought at once; the sign of the drop is the
                // window that asks for the count.
                return (WholeClient.Middle(ShopSteps.Ware(Broth).pUIIcon!), WholeClient.Middle(_play.Inventory.BagCell(9)!), () => CQ7UIWndBase.s_pCountableItemEdit is { m_bVisible: true });
            case "out of Ridod's slots":
                _play.Main.TaskbarButton25("btn_genie");
                var genie = COffline2622Genie.s_pInstance!;
                genie.SetSlot(1, Strike);
                // The end point lies away from the slots. A skill let go there is taken out, which
                // leaves 0 in the slot.
                return (WholeClient.Middle(genie.ShownArea(1)!), (40, 300), () => genie.SlotValue(1) == 0);
            default:
                // Stands for "out of the skill bar"; a misspelt name would end up here as well.
                Bar.OfflineSetSkillAt(0, 0, Strike);
                Client.Wait(1);
                return (WholeClient.Middle(Bar.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_SKILL_HOTKEY, 0)!), (700, 200), () => Bar.OfflineSkillAt(0, 0) == 0);
        }
    }
}
