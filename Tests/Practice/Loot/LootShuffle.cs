/*
 * Adds random looting and repairing to the item shuffle. The request methods build the refusals
 * that answer opening, taking and repairing, the action methods play one step each against the
 * server's world and the client's windows, and the rest method leaves the loot window's dropped
 * state. Boxes and repairs both go through Smith, which finds or spawns the creature they need
 * near the player. Chance is drawn from the shuffle's own Dice and Pick.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What looting and repairing add to the <see cref="ItemShuffle"/>.</summary>
internal static class LootShuffle
{
    /// <summary>
    /// Pairs of item number and count. Filtering keeps their order, so a place in the filtered
    /// array also serves as the index that Take sends.
    /// </summary>
    private static readonly (uint, ushort)[] s_loot = [(Bags.Money, 70), (Broth, 3), (Claw, 1), (Axe, 1), (Helmet, 1), (ReedRing, 1), (Hat, 1)];

    /// <summary>
    /// The refusal repeats the request's body after its first byte, the packet number, and ends
    /// with a zero.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_BUNDLE_OPEN_REQ)]
    public static PacketWriter RefuseOpening(byte[] request) => PacketWriter.Of(Packets.WIZ_BUNDLE_OPEN_REQ).Bytes(request[1..]).U8(0);

    [ShuffleRequest(Packets.WIZ_ITEM_GET)]
    public static PacketWriter RefuseTaking(byte[] request) => PacketWriter.Of(Packets.WIZ_ITEM_GET).U8(0);

    /// <summary>
    /// After the zero comes the money the server's character holds at that moment.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_ITEM_REPAIR)]
    public static PacketWriter RefuseRepair(byte[] request, ItemShuffle shuffle) =>
        PacketWriter.Of(Packets.WIZ_ITEM_REPAIR).U8(0).U32(shuffle.Play.OnServer.Character.Money);

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        if (!CUIDroppedItemDlg.FenwyrdSessiz25)
            shuffle.Play.Main.m_pUIDroppedItemDlg.LeaveDroppedState();
    }

    [ShuffleAction(6)]
    public static void LootByHand(ItemShuffle shuffle)
    {
        var window = shuffle.Play.Main.m_pUIDroppedItemDlg;
        Bundles.Open((int)Drop(shuffle));
        shuffle.Client.Step(3);
        // Next(4) gives 0 to 3 clicks. Visibility and the static flag are tested again before
        // every click, as the window can close in between.
        for (var clicks = shuffle.Dice.Next(4); clicks > 0 && window.m_bVisible && !CUIDroppedItemDlg.FenwyrdSessiz25; clicks--)
        {
            if (shuffle.Pick(window.m_pMyDroppedItem)?.pUIIcon is { } icon)
                shuffle.Client.Click(icon);
        }
    }

    // A friend has a share in the money, and takes things out of the same box.
    [ShuffleAction(4)]
    public static void LootWithAFriend(ItemShuffle shuffle)
    {
        var (world, player, window) = (shuffle.Play.World, shuffle.Play.OnServer, shuffle.Play.Main.m_pUIDroppedItemDlg);
        // The friend is in the party before the box is dropped; a failed join stops the action
        // here.
        var friend = TradeShuffle.NewPartner(shuffle);
        Assert.True(world.Parties.TryJoin(player, friend));
        (uint Item, ushort)[] found = [.. s_loot.Where(_ => shuffle.Dice.Next(3) > 0)];
        // Nothing is removed from found afterwards, so the friend may also ask for a thing that is
        // already taken.
        var box = world.Loot.Drop(Smith(shuffle), player, [.. found]);
        Bundles.Open((int)box);
        for (var turns = 2 + shuffle.Dice.Next(6); turns > 0; turns--)
        {
            shuffle.Client.Step(shuffle.Dice.Next(6));
            // The length test keeps an empty box from being indexed; each thing is left out with
            // one chance in three, so all can be missing. The turn then falls to the player's
            // click.
            if (shuffle.Dice.Next(2) == 0 && found.Length > 0)
                Take(world, friend, box, found, shuffle.Dice.Next(found.Length));
            else if (window.m_bVisible && !CUIDroppedItemDlg.FenwyrdSessiz25 && shuffle.Pick(window.m_pMyDroppedItem)?.pUIIcon is { } icon)
                shuffle.Client.Click(icon);
        }
        // Without this, partners would pile up in the world from one action to the next.
        world.Players.Leave(friend);
    }

    // The costume is moved about like any other item, so the looter comes and goes.
    [ShuffleAction(3)]
    public static void LootByCostume(ItemShuffle shuffle)
    {
        const uint lamp = CUIDroppedItemDlg.OFFLINE_FENWYRD_BASE;
        // Given only if the character holds none, so repeated actions don't fill the bag with
        // them.
        if (shuffle.Play.OnServer.Character.Items.Values.All(item => item.Number != lamp))
            shuffle.Play.World.Bags.Give(shuffle.Play.OnServer, lamp);
        Drop(shuffle);
    }

    [ShuffleAction(4)]
    public static void Repair(ItemShuffle shuffle)
    {
        var play = shuffle.Play;
        // Opening the repair window while an answer is due or the inventory is unsettled would mix
        // two item operations, so the action is passed over.
        if (CQ7UIBase.s_bWaitFromServer || play.Inventory.IsUnsettled)
            return;
        // Next(100) gives 0 to 99, so the wear is set below the full 100 percent.
        play.World.Wear.SetAll(play.OnServer, shuffle.Dice.Next(100));
        play.Main.m_iNpcEventID25 = (int)Smith(shuffle).Id;
        play.Inventory.Open(CUIInventory.INV_STATE_REPAIR);
        shuffle.Client.Step(3);
        // The candidates are gathered anew for each click, so a repaired slot drops out. The first
        // bag slot is listed without a test, which keeps the choice from being empty when nothing
        // is worn down.
        for (var clicks = 0; clicks < 3; clicks++)
            shuffle.Client.Click(play.Cell(shuffle.Pick([ItemSlot.Bag, .. Enumerable.Range(0, ItemSlot.Costumes).Where(IsWorn)])));
        play.Inventory.Close();

        bool IsWorn(int slot) => play.At(slot) is { } item && item.iDurability < item.MaxDurability;
    }

    /// <summary>
    /// Builds the body of a take request, with box, item number and 16-bit index, and hands it
    /// straight to the server's loot without a client.
    /// </summary>
    private static void Take(GameWorld world, Visitor friend, uint box, (uint Item, ushort)[] found, int index)
    {
        var request = new PacketWriter().U32(box).U32(found[index].Item).U16((ushort)index).ToArray();
        world.Loot.TakePick(friend, Packet.Wrap(request, 0, request.Length));
    }

    private static uint Drop(ItemShuffle shuffle) =>
        shuffle.Play.World.Loot.Drop(Smith(shuffle), shuffle.Play.OnServer, [.. s_loot.Where(_ => shuffle.Dice.Next(2) == 0)]);

    // The shuffle's player goes from zone to zone, so a smith comes to where it stands; the boxes lie at his feet.
    private static Creature Smith(ItemShuffle shuffle)
    {
        var (world, player) = (shuffle.Play.World, shuffle.Play.OnServer);
        return player.Zone.Creatures.Find(npc => world.NpcTalk.Near(player, npc.Id, NpcRole.Smith) != null)
            ?? world.Monsters.Spawn(player.Zone, new CreaturePlace(NpcSteps.Smith, player.Place.X + 3, player.Place.Z, player.Nation));
    }
}
