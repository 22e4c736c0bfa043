/*
 * Gives the ItemShuffle its random inventory actions, its refusals of requests and its way back to
 * rest. The player's moves open the window through Show, choose a cell with OccupiedCell and go
 * through the real pointer, while the actions marked ShuffleHand.Any call the server or the window
 * directly and so can also strike in the middle of a drag. Disturb and PutOn serve other features'
 * shuffles. Apart from the fixed list of gifts the class holds no state: world, client and dice
 * come with the shuffle that is passed in.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What the inventory adds to the <see cref="ItemShuffle"/>.</summary>
internal static class BagShuffle
{
    /// <summary>
    /// Gift and UseUp draw from the same list, so what is given can also be taken away. Broth
    /// stands twice and has two chances.
    /// </summary>
    private static readonly uint[] s_gifts =
        [Sword, Sword + 1, GreatSword, Axe, Shield, Helmet, Staff, ReedRing, ReedRing + 2, Earring, Broth, Broth, Claw, Wings, Hat,
            ItemMoves.MagicBag];

    /// <summary>
    /// The request's second byte tells its kind. Only a move gets a refusal here; other kinds, such
    /// as arranging, yield null.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_ITEM_MOVE)]
    public static PacketWriter? RefuseMove(byte[] request) =>
        request[1] == ItemMoves.Move ? PacketWriter.Of(Packets.WIZ_ITEM_MOVE).U8(1).U8(0) : null;

    [ShuffleRequest(Packets.WIZ_ITEM_REMOVE)]
    public static PacketWriter RefuseDestroying(byte[] request) => PacketWriter.Of(Packets.WIZ_ITEM_REMOVE).U8(0);

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        CUIItemDestroyConfirm25.Close25();
        // As the player's next move would, when the list was forgotten too.
        if (shuffle.Play.Inventory.IsUnsettled)
            shuffle.Play.Inventory.EsitlemeIste82();
    }

    /// <summary>
    /// The target may be empty, taken or unfit for the item, so moves that get refused are part of
    /// the play.
    /// </summary>
    [ShuffleAction(30)]
    public static void Drag(ItemShuffle shuffle)
    {
        PickUp(shuffle);
        DropOn(shuffle, shuffle.Play.Cell(shuffle.Play.AnySlot(shuffle.Dice)));
    }

    [ShuffleAction(30)]
    public static void RightClick(ItemShuffle shuffle) => shuffle.Client.Click(OccupiedCell(shuffle), WholeClient.RightButton);

    [ShuffleAction(6)]
    public static void Destroy(ItemShuffle shuffle)
    {
        PickUp(shuffle);
        DropOn(shuffle, shuffle.Play.Inventory.m_pArea_Destroy!);
        // One time in three something happens to the bag while the question about destroying may
        // be open.
        if (shuffle.Dice.Next(3) == 0)
            shuffle.Pick<Action<ItemShuffle>>(Gift, UseUp, Arrange, CloseBag)(shuffle);
        // The question may never have come up, or be gone after the interruption, so it is checked
        // before a key is struck. Enter stands twice: two confirmations to one cancellation.
        if (shuffle.Play.Inventory.m_bDestoyDlgAlive)
            shuffle.Client.Strike(shuffle.Pick(Key.Enter, Key.Enter, Key.Escape));
    }

    /// <summary>
    /// The change comes between press and release, and two steps let the client notice it while the
    /// item hangs on the pointer.
    /// </summary>
    [ShuffleAction(6)]
    public static void InterruptedDrag(ItemShuffle shuffle)
    {
        PickUp(shuffle);
        shuffle.Pick<Action<ItemShuffle>>(Gift, UseUp, Arrange, CloseBag)(shuffle);
        shuffle.Client.Step(2);
        DropOn(shuffle, shuffle.Play.Cell(ItemSlot.Bag + shuffle.Dice.Next(Bags.Slots)));
    }

    [ShuffleAction(2)]
    public static void FitBag(ItemShuffle shuffle)
    {
        // The index counts from the start of the bag and is -1 when no magic bag is carried;
        // ItemSlot.Bag is added below to make a slot of it.
        var slot = Array.FindIndex(shuffle.Play.Inventory.Bag, item => item?.GetItemID() == ItemMoves.MagicBag);
        Show(shuffle);
        if (slot >= 0)
            shuffle.Play.Drag(ItemSlot.Bag + slot, ItemSlot.Holders + shuffle.Dice.Next(CUIInventory.BAG_SLOT_COUNT));
    }

    [ShuffleAction(3, By = ShuffleHand.Any)]
    public static void Arrange(ItemShuffle shuffle) => shuffle.Play.Inventory.SendArrange();

    [ShuffleAction(3, By = ShuffleHand.Any)]
    public static void SendListUnasked(ItemShuffle shuffle) => ItemMoves.SendBag(shuffle.Play.OnServer, new Packet());

    [ShuffleAction(3, By = ShuffleHand.Any)]
    public static void TurnPage(ItemShuffle shuffle) => shuffle.Play.Inventory.ShowBagPage(shuffle.Dice.Next(CUIInventory.BAG_SLOT_COUNT));

    [ShuffleAction(2, By = ShuffleHand.Any)]
    public static void CloseBag(ItemShuffle shuffle) => shuffle.Play.Inventory.Close();

    [ShuffleAction(10, By = ShuffleHand.Any)]
    public static void Gift(ItemShuffle shuffle) => shuffle.Play.World.Bags.Give(shuffle.Play.OnServer, shuffle.Pick(s_gifts));

    [ShuffleAction(5, By = ShuffleHand.Any)]
    public static void UseUp(ItemShuffle shuffle) => shuffle.Play.World.Bags.Take(shuffle.Play.OnServer, shuffle.Pick(s_gifts));

    [ShuffleAction(2, By = ShuffleHand.Any)]
    public static void Money(ItemShuffle shuffle)
    {
        // Gives 0 to 999 before spending 0 to 699, so the purse tends to grow and amounts of zero
        // occur too.
        shuffle.Play.World.Bags.GiveMoney(shuffle.Play.OnServer, (uint)shuffle.Dice.Next(1000));
        shuffle.Play.World.Bags.SpendMoney(shuffle.Play.OnServer, (uint)shuffle.Dice.Next(700));
    }

    // Seldom, since a zone takes long to load.
    [ShuffleAction(1)]
    public static void Travel(ItemShuffle shuffle)
    {
        // Four times out of five nothing happens, which makes travelling rarer than the lowest
        // weight allows.
        if (shuffle.Dice.Next(5) > 0)
            return;
        var (world, player) = (shuffle.Play.World, shuffle.Play.OnServer);
        var zone = world.Zones.First(zone => zone != player.Zone);
        // The click leaves an item move possibly still on its way when the zone changes.
        RightClick(shuffle);
        world.Travel.Send(player, zone, zone.Plan.HomeOf(player.Nation));
        // Both sides are awaited, the server's stage and then the client, so the next action finds
        // a loaded world.
        shuffle.Client.Until(() => player.Stage == Stage.Playing);
        shuffle.Client.UntilInWorld();
    }

    /// <summary>Lets something happen to the bag, or nothing, while another feature is in the middle of its work.</summary>
    public static void Disturb(ItemShuffle shuffle)
    {
        // The empty action is one of the four choices; afterwards 0 to 3 steps pass, so the other
        // feature may go on before the client has seen the change.
        shuffle.Pick<Action<ItemShuffle>>(Gift, UseUp, Money, _ => { })(shuffle);
        shuffle.Client.Step(shuffle.Dice.Next(4));
    }

    /// <summary>Has the server put an item into a slot of the equipment, in place of what is there.</summary>
    public static void PutOn(ItemShuffle shuffle, byte slot, Item item)
    {
        // The server's record is set directly, so the client has to be told by this message, or
        // the two would differ. The message says a count of 1 whatever the item holds, so pass
        // single items only. Refresh comes last because the new item must already be in its slot.
        var (player, message) = (shuffle.Play.OnServer, PacketWriter.Of(Packets.WIZ_ITEM_COUNT_CHANGE));
        player.Character.Items[slot] = item;
        StackChange.Write(message, [new StackChange
        {
            Section = 0, Slot = slot, NewFlag = Packets.ITEM_COUNT_CHANGE_NEW,
            Num = item.Number, Count = 1, Dur = (ushort)item.Durability, Unique = item.Unique,
        }]);
        player.Send(message);
        shuffle.Play.World.Sheet.Refresh(player);
    }

    private static void Show(ItemShuffle shuffle)
    {
        shuffle.Play.OpenBag();
        if (!shuffle.Play.Inventory.m_bCosOpen)
            shuffle.Play.Inventory.Offline2622ShowCos(true);
    }

    private static CQ7UIArea OccupiedCell(ItemShuffle shuffle)
    {
        Show(shuffle);
        // The first slot of the bag is added unconditionally, so there is something to pick even
        // when no icon is visible; the chosen cell can therefore be empty.
        var slot = shuffle.Pick([ItemSlot.Bag,
            .. Enumerable.Range(0, ItemSlot.End).Where(slot => shuffle.Play.At(slot)?.pUIIcon?.m_bVisible == true)]);
        shuffle.Note($"    from slot {slot}");
        return shuffle.Play.Cell(slot);
    }

    /// <summary>
    /// Leaves the button pressed; the caller has to end with DropOn.
    /// </summary>
    private static void PickUp(ItemShuffle shuffle)
    {
        shuffle.Client.Point(OccupiedCell(shuffle));
        shuffle.Client.Press();
    }

    private static void DropOn(ItemShuffle shuffle, CQ7UIBase cell)
    {
        // The cells of a closed bag lie beyond the screen. A release there counts only when the pointer is back, and the player walks till then.
        if (shuffle.Play.Inventory.m_bVisible)
            shuffle.Client.Point(cell);
        shuffle.Client.Release();
    }
}
