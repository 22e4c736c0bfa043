/*
 * Adds random actions with the generator, crafting, boxes and rental to a long shuffle of the bag.
 * An action usually makes room and supplies an item, opens the window or visits the lender,
 * disturbs the bag in the middle, and then finishes and closes up. The interruption is the point:
 * a slot or a window may be out of date by the time the request goes out. Refusals for some
 * requests are offered too, and a rest closes the windows and notes which deeds have succeeded.
 * Windows and the byte channel are static, so an action has to leave them as the next one expects
 * them.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;
using static Velquor.Tests.Practice.CraftingPlay;
using Exchange = Velquor.Core.COffline2622RightExchange;

namespace Velquor.Tests.Practice;

/// <summary>What the generator, crafting, boxes and the rental add to the <see cref="ItemShuffle"/>.</summary>
internal static class CraftingShuffle
{
    /// <summary>How the lines of what must have succeeded begin. Those that were seen are among the fates.</summary>
    public static readonly string[] Deeds =
        ["The box was opened", "The combination succeeded", "Your item is on the board", "The rented item", "Your item is back"];

    /// <summary>
    /// Greater than the three units at which Meet places a new creature, so that one can be found
    /// again while the player stays near.
    /// </summary>
    private const float WellWithinReach = 6;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// The third byte tells what is asked. Giving and drawing can be refused; for anything else,
    /// such as a request for contents, there is no refusal here.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = Extension.RightExchange)]
    public static PacketWriter? RefuseBox(byte[] request) => request[2] is Boxes.Give or Boxes.Draw ? Boxes.Refusal : null;

    [ShuffleRequest(Packets.WIZ_RENTAL)]
    public static PacketWriter? RefuseRental(byte[] request) =>
        request[2] is Packets.RENTAL_ITEM_CHECK or Packets.RENTAL_REPORT ? null : Rentals.Answer(request[2]).I16(-2);

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        CloseAll();
        // Looks for the beginnings of lines, since some lines go on with the name of an item. A
        // deed is set to 1 however often it was seen.
        foreach (var deed in Deeds.Where(deed => shuffle.Client.InfoLines.Any(line => line.StartsWith(deed, StringComparison.Ordinal))))
            shuffle.Fates[deed] = 1;
    }

    [ShuffleAction(2)]
    public static void BreakGem(ItemShuffle shuffle)
    {
        var slot = Supply(shuffle, Gem);
        COffline2622Chaotic.Open(Meet(shuffle, Tinker).Id);
        var window = COffline2622Chaotic.s_pInstance!;
        // The slot is -1 when the gem has not reached the client. Then nothing is placed, but the
        // buttons are still pushed, so an empty start is tried as well.
        if (window.m_pBag.ElementAtOrDefault(slot)?.pUIIcon is { } icon)
            window.ReceiveMessage(icon, Q7UIDef.UIMSG_ICON_RUP);
        window.Push("btn_start");
        Disturb(shuffle);
        window.Push("btn_stop");
        shuffle.Client.Wait(shuffle.Dice.NextSingle() * 2);
        CloseAll();
    }

    [ShuffleAction(2)]
    public static void Craft(ItemShuffle shuffle)
    {
        var slot = Supply(shuffle, Iron);
        // Plugged in before the window opens and taken out at the end, because the channel is
        // static and would otherwise still answer for this play later.
        shuffle.Play.PlugByteChannel();
        COffline2622Combinate.Open2622(Meet(shuffle, Tinker).Id);
        var window = COffline2622Combinate.s_pInstance!;
        if (window.m_pBag.ElementAtOrDefault(slot)?.pUIIcon is { } icon)
            window.OnIconDown(icon);
        // Confirms the count that is asked for when a stack is placed, as pressing return in its
        // field would.
        window.OnEditReturn(window.Find<CQ7UIEdit>("edit_input")!);
        Disturb(shuffle);
        window.ReceiveMessage(window.GetChildByID("btn_ok")!, Q7UIDef.UIMSG_BUTTON_CLICK);
        CloseAll();
        COffline2622Seal.HostRaw = null;
    }

    [ShuffleAction(3)]
    public static void OpenBox(ItemShuffle shuffle)
    {
        var box = shuffle.Pick(Parcel, Casket);
        // The item number goes along with the slot, which may be -1 when the box has not come yet;
        // then the window need not open, and the button is left alone.
        if (Exchange.TryOpenById(Supply(shuffle, box), box))
            Exchange.s_pInstance!.Push("btn_exchange");
        Disturb(shuffle);
        CloseAll();
    }

    [ShuffleAction(1)]
    public static void ChooseFromChest(ItemShuffle shuffle)
    {
        Supply(shuffle, Chest);
        // Sent without the quest view, so that a choice the chest does not offer can be asked for
        // too.
        Exchange.HostGive!(Exchange.ChooseOne, Chest, shuffle.Pick(Staff, Gem)); // it holds no gem
        Disturb(shuffle);
    }

    [ShuffleAction(2)]
    public static void TakeBack(ItemShuffle shuffle)
    {
        Supply(shuffle, Rentals.Voucher);
        VisitLender(shuffle);
        Main.MsgSend_Rental(Packets.RENTAL_ITEM_CHECK);
        shuffle.RoundTrip();
        Disturb(shuffle);
        // The first cell is empty when nothing is lent, and then there is nothing to cancel. The
        // key of the cell, not its position, names the offer to the server.
        if (Main.m_pUIRentalMine!.m_Cells[0] is { Item: not null } lent)
            Main.MsgSend_Rental(Packets.RENTAL_ITEM_CANCEL, lent.Key);
        CloseAll();
    }

    [ShuffleAction(3)]
    public static void Lend(ItemShuffle shuffle)
    {
        Supply(shuffle, Rentals.Voucher);
        // Making room for the axe does not cost the voucher, because Supply spares vouchers when
        // it clears the bag.
        var (slot, entry) = (Supply(shuffle, Axe), Main.m_pUIRentalEntry!);
        VisitLender(shuffle);
        Main.OfflineRentalOpenEntry();
        if (slot >= 0)
            Main.OfflineRentalEntryCell(entry, entry.m_Cells[slot]);
        (Main.m_iRentalHours, Main.m_iRentalFee) = (6, 10);
        // Comes after the axe was laid in and before it is registered, so the chosen slot may
        // meanwhile hold something else.
        Disturb(shuffle);
        Main.OfflineRentalRegisterConfirmed();
        CloseAll();
    }

    // A new list opens its window whenever it comes, so the keys are tried: the first few that the server has handed out.
    [ShuffleAction(2)]
    public static void Rent(ItemShuffle shuffle)
    {
        const int FirstKeys = 9; // the player's offers, which cannot be rented, may have had the first three
        Supply(shuffle, Rentals.Voucher); // which makes room
        VisitLender(shuffle);
        shuffle.Play.World.Bags.GiveMoney(shuffle.Play.OnServer, 50);
        // Gives a key from 1 to 9. An offer with that key need not exist, so refusals are part of
        // what is tried.
        Main.MsgSend_Rental(Packets.RENTAL_LEND, 1 + shuffle.Dice.Next(FirstKeys));
        Disturb(shuffle);
    }

    private static void CloseAll()
    {
        // These three may not have been opened yet and can be null; the rental windows are taken
        // to exist once the player is in the game.
        Array.ForEach<COffline2622Window?>([COffline2622Chaotic.s_pInstance, COffline2622Combinate.s_pInstance, Exchange.s_pInstance], window =>
            window?.Close());
        Array.ForEach([Main.m_pUIRentalNpc, Main.m_pUIRentalEntry, Main.m_pUIRentalMine], window => window!.SetVisible(false));
    }

    private static void Disturb(ItemShuffle shuffle)
    {
        // Two of the five choices do nothing, so that actions also run undisturbed. Up to three
        // steps follow, which may let an answer arrive in between.
        shuffle.Pick<Action<ItemShuffle>>(BagShuffle.Gift, BagShuffle.UseUp, BagShuffle.Arrange, _ => { }, _ => { })(shuffle);
        shuffle.Client.Step(shuffle.Dice.Next(4));
    }

    // Makes room, and gives the slot in which the client then has the item; -1 when it has not come yet.
    private static int Supply(ItemShuffle shuffle, uint item)
    {
        const int Room = 5;
        var (world, player) = (shuffle.Play.World, shuffle.Play.OnServer);
        // Clears whole stacks from the last slot upwards until five slots are free and five axes
        // could be carried, so both space and weight suffice. It stops as soon as both hold, and
        // the first slots are cleared last.
        for (var slot = Bags.Slots - 1; slot >= 0 && (Bags.FreeSlots(player.Character) < Room || !world.Bags.CanCarry(player, Axe, Room)); slot--)
        {
            if (Bags.At(player.Character, slot) is { } stack && stack.Number != Rentals.Voucher)
                world.TakeAt(player, slot, stack.Number, stack.Count);
        }
        // Asked after the clearing, which may have taken this very item away.
        if (shuffle.Play.CountOf(item) == 0)
            world.Bags.Give(player, item);
        shuffle.Client.Step(3);
        return shuffle.Play.PositionOf(item);
    }

    private static Creature Meet(ItemShuffle shuffle, short prototype)
    {
        var player = shuffle.Play.OnServer;
        // Stops the player first, so that the distance measured below still holds when the request
        // is sent.
        Main.CommandMove(GameDef.MD_STOP, true);
        return player.Zone.Creatures.Find(npc => npc.Origin.Prototype == prototype && player.DistanceTo(npc) < WellWithinReach)
            ?? shuffle.Play.World.Monsters.Spawn(player.Zone, new CreaturePlace(prototype, player.Place.X - 3, player.Place.Z, player.Nation));
    }

    private static void VisitLender(ItemShuffle shuffle)
    {
        Main.MsgSend_NPCEvent(Meet(shuffle, Lender).Id);
        shuffle.Client.Until(() => Main.m_pUIRentalNpc!.m_bVisible);
        // The visit is needed for what the caller asks next, the window it opened is not.
        CloseAll();
    }
}
