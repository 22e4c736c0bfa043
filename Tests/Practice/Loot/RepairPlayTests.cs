/*
 * Plays wear and repair through the whole client against the practice server, with a fresh BagPlay
 * for each test. The usual path is WarnedParts, which sets the wear of all items and reads the
 * warning figure, then OpenRepair, which talks to the smith until the window is ready, and then
 * clicks on cells. Several tests silence the server or drop its answers to see what becomes of
 * clicks made meanwhile. Full durability of the items checked here is 3000, so 10 percent is 300.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Wear, its warning, and repairs at the smith's.</summary>
public sealed class RepairPlayTests : IDisposable
{
    private const int Hand = WornSlot.RightHand;

    private readonly BagPlay _play = new();

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Worn_things_warn_until_the_smith_has_repaired_them()
    {
        _play.Give(Shield, ReedRing);
        _play.OpenBag();
        _play.RightClick(_play.SlotOf(Shield));
        _play.Settle();
        _play.Inventory.Close();
        // The border of the warning lies between 30 and 29 percent. The second call leaves all
        // things at 29 percent, which the repairs below rely on.
        Assert.Empty(WarnedParts(30));
        Assert.Equal([1, 2], WarnedParts(29).Where(part => part < 3));
        Client.Picture("loot/wear");

        OpenRepair();
        var gold = Me.m_InfoExt.iGold;
        Client.Point(_play.Cell(Hand));
        Assert.Equal("25 Crell", _play.Main.m_pUIRepairTooltip.m_pStr[0]!.m_szString);
        Client.Picture("loot/repair");
        Client.Click(_play.Cell(Hand));
        _play.Settle();
        Assert.Equal((3000, gold - 25), (_play.At(Hand)!.iDurability, Me.m_InfoExt.iGold));
        Assert.Equal("Ferryman's Sword repaired: 25 Crell paid.", Client.InfoLines[^1]);
        Client.Wait(1);
        // Only the sword was repaired, so part 1 alone is checked to have gone dark.
        Assert.False(COffline2622Durability.Get()!.m_pParts[1]!.m_bVisible);

        Assert.Equal("This item does not need repair.", Refusal(() => Client.Click(_play.Cell(Hand))));
        Assert.Equal("This item cannot be repaired.", Refusal(() => Client.Click(_play.Cell(_play.SlotOf(ReedRing)))));
        // In the repair window a drag to another slot is refused like a repair, and the sword
        // stays in the hand, as nothing is asked of the server.
        Assert.Equal("This item cannot be repaired.", Refusal(() => _play.Drag(Hand, WornSlot.LeftHand)));
        // The left hand still holds the worn shield, so with the purse emptied money is the only
        // ground left for a refusal.
        _play.World.Bags.SpendMoney(_play.OnServer, _play.OnServer.Character.Money);
        _play.Settle();
        Assert.Equal("You cannot pay for the repair.", Refusal(() => Client.Click(_play.Cell(WornSlot.LeftHand))));
    }

    [Fact]
    public void Whoever_clicks_faster_than_the_smith_works_gets_all_repaired()
    {
        WarnedParts(10);
        OpenRepair();
        // Slots below ItemSlot.Bag are the ones worn on the body.
        int[] worn = [.. Enumerable.Range(0, ItemSlot.Bag).Where(slot => _play.At(slot) != null)];
        Client.IsServerSilent = true;
        // Each piece gets two clicks while no answer comes. The second must neither bring a second
        // repair nor a message that none is needed, so the counts below have to match exactly.
        foreach (var slot in worn)
        {
            Client.Click(_play.Cell(slot));
            Client.ClickAtOnce();
        }
        Client.IsServerSilent = false;
        _play.Settle();
        // Keeps the test from passing with nothing, or almost nothing, to repair.
        Assert.InRange(worn.Length, 3, 9);
        Assert.Equal(worn.Length, Client.InfoLines.Count(line => line.Contains(" repaired: ", StringComparison.Ordinal)));
        Assert.DoesNotContain("This item does not need repair.", Client.InfoLines);
    }

    [Fact]
    public void A_click_counts_also_when_the_smith_begins_with_another_piece_before_the_button_is_up()
    {
        WarnedParts(10);
        OpenRepair();
        int[] worn = [.. Enumerable.Range(0, ItemSlot.Bag).Where(slot => _play.At(slot) != null).Take(3)];
        Client.IsServerSilent = true;
        Client.Click(_play.Cell(worn[0]));
        Client.Click(_play.Cell(worn[1]));
        // The third click is split: the button goes down while the server is silent and comes up
        // only after the second piece is repaired. The answers arriving in between must not
        // swallow it.
        Client.Point(_play.Cell(worn[2]));
        Client.Press();
        Client.IsServerSilent = false;
        Client.Until(() => _play.At(worn[1])!.iDurability == 3000);
        Client.Release();
        Client.Wait(1);
        Assert.All(worn, slot => Assert.Equal(3000, _play.At(slot)!.iDurability));
    }

    [Fact]
    public void All_that_was_clicked_is_repaired_also_when_the_player_leaves_before_the_answers()
    {
        WarnedParts(10);
        OpenRepair();
        int[] worn = [.. Enumerable.Range(0, ItemSlot.Bag).Where(slot => _play.At(slot) != null)];
        Client.IsServerSilent = true;
        foreach (var slot in worn)
            Client.Click(_play.Cell(slot));
        // The window has to be closed before the server speaks again, otherwise the answers would
        // find it still open and the test would prove nothing.
        Client.Strike(Key.Escape);
        Client.Until(() => !_play.Inventory.m_bVisible);
        Client.IsServerSilent = false;
        _play.Settle();
        Assert.All(worn, slot => Assert.Equal(3000, _play.At(slot)!.iDurability));
    }

    [Fact]
    public void An_item_is_repaired_also_when_the_first_request_was_lost()
    {
        WarnedParts(10);
        OpenRepair();
        // Door receives every request with the callback that lets it be answered. Not calling it
        // for repairs loses just those, while the other traffic goes on.
        Client.Server.Door = static (request, answer) =>
        {
            if (request[0] != Packets.WIZ_ITEM_REPAIR)
                answer();
        };
        Client.Click(_play.Cell(Hand));
        Client.Wait(9);
        Client.Server.Door = static (_, answer) => answer();
        // If the client still held the slot as waiting for the lost answer, this second click
        // would do nothing and the condition below would not be met.
        Client.Click(_play.Cell(Hand));
        Client.Until(() => _play.At(Hand)!.iDurability == 3000);
    }

    [Fact]
    public void A_broken_item_is_of_no_use_in_a_fight_until_it_is_repaired()
    {
        var (hero, sword) = (_play.OnServer, _play.World.Realm.Items[Sword]);
        // Must be read before the wear is set, as it is the value the repair has to bring back.
        var attack = hero.Attack;
        WarnedParts(0);
        // At zero durability the sword's damage is missing from the attack, and the guard falls to
        // the bare character level because the armour is broken too.
        Assert.Equal((attack - sword.Damage, (int)hero.Character.Level), (hero.Attack, hero.Guard));
        Assert.Equal(hero.Attack, BagPlay.Me.m_InfoExt.iAttack);

        OpenRepair();
        Client.Click(_play.Cell(Hand));
        _play.Settle();
        Assert.Equal((attack, attack), (hero.Attack, BagPlay.Me.m_InfoExt.iAttack));
    }

    [Fact]
    public void Repairs_begin_with_the_bag_open_and_go_on_while_somebody_else_is_spoken_to()
    {
        WarnedParts(10);
        _play.OpenBag();
        OpenRepair();
        Client.TalkTo(NpcSteps.Grocer);
        Client.Strike(Key.Escape);
        Client.Until(() => !_play.Main.m_pUIQuestMenu.m_bVisible);
        Client.Click(_play.Cell(Hand));
        _play.Settle();
        Assert.Equal(3000, _play.At(Hand)!.iDurability);

        // A click on a window over the bag is not meant for what lies beneath.
        WarnedParts(10);
        var (message, cell) = (CGameProcedure.MessageBoxPost("Eels?", "", Q7UIDef.MB_OK), _play.Cell(Hand).m_rcRegion);
        var box = CGameProcedure.s_pMsgBoxMgr!.m_UBMs[message];
        // The box begins 20 pixels left of and above the cell, so the click at 5, 5 within the
        // cell lands 25 pixels inside the box.
        box.SetPos(cell.left - 20, cell.top - 20);
        Client.Step(2);
        Assert.False(Client.Sends(Packets.WIZ_ITEM_REPAIR, () => Client.Click(cell.left + 5, cell.top + 5)));
    }

    [Fact]
    public void A_smith_who_is_out_of_reach_refuses()
    {
        WarnedParts(10);
        OpenRepair();
        // The hero is moved on the server while the window stays open, so the click is still made
        // and the durability stays at 300.
        _play.World.Travel.Put(_play.OnServer, _play.OnServer.Place with { X = _play.OnServer.Place.X + 40 });
        Client.Click(_play.Cell(Hand));
        _play.Settle();
        Assert.Equal(("The item could not be repaired.", 300), (Client.InfoLines[^1], _play.At(Hand)!.iDurability));
    }

    [Fact]
    public void Blows_wear_the_weapon_and_the_zone_scales_the_fee()
    {
        var pike = _play.World.Zones.SelectMany(zone => zone.Creatures).First();
        for (var blow = 0; blow < 16; blow++)
            _play.World.Wear.OfBlow(_play.OnServer, pike);
        _play.Settle();
        // Sixteen blows take 48 of 3000 points, 3 for each blow.
        Assert.Equal(2952, _play.At(Hand)!.iDurability);

        var broken = LootExhibits.Worn(Sword + 2000, 0);
        Assert.Equal(1555, CItemRepairMgr.CalcRepairGold(broken));
        (_play.Main.m_iRepairCostPct25, _play.Main.m_iRepairPremiumPct25) = (50, 80);
        // The result fits cutting off fractions after each percentage: 1555 at 50 percent gives
        // 777, and 777 at 80 percent gives 621.
        Assert.Equal(621, CItemRepairMgr.CalcRepairGold(broken));
    }

    /// <summary>
    /// Sets all of the hero's things to the percentage, lets client and server settle, and returns
    /// the indices of the visible parts, or none when the figure itself is hidden. Some callers
    /// want only the wear and drop the result.
    /// </summary>
    private int[] WarnedParts(int percent)
    {
        _play.World.Wear.SetAll(_play.OnServer, percent);
        _play.Settle();
        Client.Wait(1);
        var figure = COffline2622Durability.Get()!;
        return [.. Enumerable.Range(0, figure.m_pParts.Length).Where(part => figure.m_bVisible && figure.m_pParts[part]!.m_bVisible)];
    }

    private void OpenRepair()
    {
        Client.TalkTo(NpcSteps.Smith);
        Client.Pick("I want to make repairs.");
        // Visible is not enough: the window must also have finished opening and be in its repair
        // state before cells are clicked.
        Client.Until(() => _play.Inventory is { m_bVisible: true, m_bOpenningNow: false, m_eInvenState: CUIInventory.INV_STATE_REPAIR });
    }

    // The last message, after something that must not ask the server.
    private string Refusal(Action act)
    {
        Assert.False(Client.Sends(Packets.WIZ_ITEM_REPAIR, act));
        return Client.InfoLines[^1];
    }
}
