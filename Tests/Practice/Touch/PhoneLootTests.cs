/*
 * Kills creatures, opens the boxes they leave and takes the contents by touch, with room in the
 * bag and without. Slay kills a crab and waits for its corpse to carry a box; Open then drops a
 * box with chosen items on that corpse and opens it, so a test knows what lies in which slot.
 * These tests share _play, while the two about several boxes build a Field of their own with
 * boars. Results are read from the box window, the client's bag and messages, the floating gains
 * and the server's money.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What a monster leaves, taken by finger.</summary>
public sealed class PhoneLootTests : IDisposable
{
    private const short Crab = 101;

    private readonly BagPlay _play = new(ClientSetup.Phone);

    private WholeClient Client => _play.Client;

    private CUIDroppedItemDlg Window => _play.Main.m_pUIDroppedItemDlg;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_tap_takes_an_item_and_a_full_bag_leaves_the_rest()
    {
        var corpse = Slay();
        // The line about experience comes from the kill. Were it to arrive late, it would take the
        // last place, where the test looks for the money line.
        Client.Until(() => Client.InfoLines.Any(line => line.StartsWith("You gain ", StringComparison.Ordinal) && line.EndsWith(" experience.", StringComparison.Ordinal)));
        Open(corpse, (Bags.Money, 120), (Broth, 3), (Sword + 1, 1), (Axe, 1));
        Client.Picture("touch/loot");
        var broth = _play.Inventory.GetCountInInvByID(Broth);
        // Going down from slot 2 leaves the money in slot 0 for last, so its message is the
        // newest. The axe in slot 3 stays in the box for the second half.
        foreach (var slot in (int[])[2, 1, 0])
        {
            Client.Click(Icon(slot));
            Client.Until(() => Window.m_pMyDroppedItem[slot] == null);
        }
        Client.Wait(0.4f);
        Client.Picture("touch/gains");
        var lines = _play.Main.m_pUIMsgDlg;
        // The topmost message line must begin within 20 units of the corner of the window around
        // it.
        Assert.True(PortBridge.Current!.TryGetNode(lines.m_ppUILines[0]!, out var line) && PortBridge.Current.TryGetNode(lines, out var around)
            && Velquor.UI.Mobil.MobilPencereDuzen.Yer(line, around) is { X: >= 0 and < 20, Y: >= 0 and < 20 });
        _play.Settle();
        Assert.Equal((1, broth + 3), (_play.Inventory.GetCountInInvByID(Sword + 1), _play.Inventory.GetCountInInvByID(Broth)));
        Assert.Equal("You take 120 Crell.", Client.InfoLines[^1]);
        // Sorted from the largest Y down: the broth, taken after the sword, comes first. The money
        // makes no such text.
        Assert.Equal(["Nettle Broth", "Ferryman's Sword (+1)"], Gains().OrderByDescending(text => text.Entity.Position.Y).Select(text => text.Text));
        Client.Wait(2);
        Assert.Empty(Gains());
        for (var i = 0; i < 4; i++)
            CGameProcMain.MobilEsyaAlindi25!("", "Reed", 1);
        Client.Step();
        // Four gains come at once, and each must keep 40 to 80 units from its neighbour in height.
        var heights = Gains().Select(text => text.Entity.Position.Y).Order().ToArray();
        Assert.All(heights.Zip(heights.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 40, 80)); // none on another

        // An earring for every free slot fills the bag, so the axe that is left finds no room.
        _play.Give([.. Enumerable.Repeat(Earring, Bags.FreeSlots(_play.OnServer.Character))]);
        Client.Tap("btn_topla");
        Client.Until(() => Client.InfoLines[^1] == "Your bag is full.");
        Client.Picture("touch/loot-full");
        Assert.Equal((true, Axe), (Window.m_bVisible, Window.m_pMyDroppedItem[3]!.GetItemID()));

        _play.World.Bags.Take(_play.OnServer, Earring);
        Client.Tap("btn_topla");
        Client.Until(() => !Window.m_bVisible);
        _play.Settle();
        Assert.Equal(1, _play.Inventory.GetCountInInvByID(Axe));
    }

    [Fact]
    public void Taking_all_with_a_full_bag_passes_over_what_does_not_fit_and_says_so_once()
    {
        // The claw goes in before the bag is filled, so a second one can join it although no slot
        // is free. Axe and helmet would need slots of their own.
        _play.Give(Claw);
        _play.Give([.. Enumerable.Repeat(Earring, Bags.FreeSlots(_play.OnServer.Character))]);
        Open(Slay(), (Axe, 1), (Helmet, 1), (Claw, 1));
        Client.Tap("btn_topla");
        Client.Within(5, () => _play.Inventory.GetCountInInvByID(Claw) == 2);
        _play.Settle();
        // Emptied slots are null and OfType passes over them, leaving the two items that did not
        // fit, in their order.
        Assert.Equal([Axe, Helmet], Window.m_pMyDroppedItem.OfType<__IconItemSkill>().Select(static item => item.GetItemID()));
        Assert.Single(Client.InfoLines, static line => line == "Your bag is full.");
    }

    [Fact]
    public void The_box_opens_in_the_middle_and_follows_a_finger_inside_the_screen()
    {
        var corpse = Slay();
        Open(corpse, (Axe, 1));
        var set = UiHost.Instance!.NativeSet!;
        var box = set.Find("re_droppeditem")!.Rect;
        var middle = box.Pos;
        // Half of the width that the box leaves free, rounded: a box of 301 in a design of 1000
        // begins at 350, from 349.5.
        Assert.Equal(MathF.Round((set.DesignW - box.Rect.Width) / 2), middle.X);

        var (x, y) = WholeClient.Middle(box.Entity);
        Client.Drag(x, y, x + 200, y);
        Assert.Equal(middle.X + 200, box.Pos.X, 2f);
        (x, y) = WholeClient.Middle(box.Entity);
        Client.Drag(x, y, x, 2);
        // The finger ends 2 pixels from the top edge, which would carry the box beyond it; it
        // stops at 0 instead.
        Assert.Equal(0, box.Pos.Y);

        Client.Tap("btn_kapat");
        Assert.False(Window.m_bVisible);
        Open(corpse, (Axe, 1));
        // A box that opens again starts from the middle, not from where the last one was dragged
        // to.
        Assert.Equal(middle, box.Pos);
    }

    [Fact]
    public void Who_rests_on_an_item_takes_it_all_the_same()
    {
        Open(Slay(), (Axe, 1), (Sword, 1));
        Client.Point(Icon(0));
        Client.Press();
        // The finger stays down for 0.7 seconds before it lifts, so this is a long press and not a
        // tap.
        Client.Wait(0.7f);
        Client.Release();
        Client.Until(() => Window.m_pMyDroppedItem[0] == null);
    }

    [Fact]
    public void One_box_after_the_other_opens_at_the_first_tap()
    {
        using var field = new Field(Field.Warrior, ClientSetup.Phone);
        var (client, box) = (field.Client, field.Main.m_pUIDroppedItemDlg);
        Creature[] prey = [field.Spawn(Field.Boar, 3, -4), field.Spawn(Field.Boar, 4, -1), field.Spawn(Field.Boar, 3, 2)];
        foreach (var boar in prey)
            field.World.Fights.Damage(field.Hero, boar, boar.Health);
        client.Until(() => Buttons().Count() == prey.Length);
        client.Wait(1);
        for (var left = prey.Length; left > 0; left--)
        {
            // The first button still shown is looked up anew in each round, because the taken
            // box's button has gone.
            var (x, y) = WholeClient.Middle(client.Shown(Buttons().First()));
            client.Point(x, y);
            client.ClickAtOnce();
            // One tap must do, within a second; the loop does not try again.
            client.Within(1, () => box.m_bVisible);
            client.Tap("btn_topla");
            client.Until(() => !box.m_bVisible && Buttons().Count() == left - 1);
            client.Wait(0.2f);
        }

        // The query runs anew whenever it is counted or read, so it tells which buttons are shown
        // at that moment.
        IEnumerable<string> Buttons() => Enumerable.Range(0, prey.Length).Select(static chest => $"sandik_topla_{chest}").Where(client.Shows);
    }

    [Fact]
    public void A_box_of_which_a_full_bag_leaves_something_does_not_cover_the_next_one()
    {
        using var field = new Field(Field.Warrior, ClientSetup.Phone);
        var (client, box) = (field.Client, field.Main.m_pUIDroppedItemDlg);
        // Give returns false once a hat no longer fits, which ends the loop with a full bag.
        while (field.World.Bags.Give(field.Hero, BagPlay.Hat))
        {
        }
        for (var boar = 0; boar < 2; boar++)
            field.World.Loot.Drop(Slain(field.Spawn(Field.Boar, 3)), field.Hero, [(Bags.Money, 100), (BagPlay.Axe, 1)]);
        client.Until(() => client.Shows("sandik_topla_1"));
        client.Wait(1);
        var money = field.Hero.Character.Money;
        // The point is read once and used in both rounds. The second tap there must reach the
        // other box, although the first still holds its axe.
        var (x, y) = WholeClient.Middle(client.Shown("sandik_topla_0"));
        for (var taken = 1u; taken <= 2; taken++)
        {
            client.Click(x, y);
            client.ClickAtOnce(); // means the same box
            client.Until(() => box.m_bVisible);
            client.Tap("btn_topla");
            // Money needs no slot, so it tells which boxes were emptied: 100 more after the first
            // and 200 after the second. Taking from the first box again would leave it at 100.
            client.Until(() => field.Hero.Character.Money == money + 100 * taken);
            client.Wait(1);
            client.Strike(Key.Escape);
            client.Wait(1);
        }

        Creature Slain(Creature boar)
        {
            field.World.Fights.Damage(field.Hero, boar, boar.Health);
            return boar;
        }
    }

    private static List<GuiText> Gains()
    {
        var texts = new List<GuiText>();
        UiHost.Instance!.NativeSet!.Layers[(int)UiLayer.Overlay].Entity.Child("MobilKazanim")!.All(texts);
        return texts;
    }

    private CQ7UIIcon Icon(int slot) => Window.m_pMyDroppedItem[slot]!.pUIIcon!;

    // A crab dies by the player's hand.
    private CPlayerNPC Slay()
    {
        // Puts off the next step of the zone's creatures for good, so that the crab does not
        // wander from where the player stands before it.
        foreach (var creature in _play.OnServer.Zone.Creatures)
            creature.NextStep = double.MaxValue;
        var seen = Client.StandBefore(Crab);
        var body = (Creature)_play.OnServer.Zone.Find((uint)seen.IDNumber())!;
        _play.World.Fights.Damage(_play.OnServer, body, body.Health);
        // The corpse on the client must know of its box before anything is asked about it.
        Client.Until(() => CGameBase.s_pOPMgr!.CorpseGetByID(seen.IDNumber()) is { m_iDroppedItemID: > 0 });
        return seen;
    }

    // Another box in place of its own.
    private void Open(CPlayerNPC corpse, params (uint, ushort)[] items)
    {
        var body = (Creature)_play.OnServer.Zone.Find((uint)corpse.IDNumber())!;
        var bundle = _play.World.Loot.Drop(body, _play.OnServer, [.. items]);
        // The client must have the new box's number before it asks; otherwise the request would
        // still mean the box from the kill.
        Client.Until(() => corpse.m_iDroppedItemID == bundle);
        _play.Main.MsgSend_RequestItemBundleOpen(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.Wait(0.3f);
    }
}
