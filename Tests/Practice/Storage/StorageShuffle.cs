/*
 * Adds three storages to the random play of ItemShuffle: its actions open one, move items and
 * money about, use a key or fetch a delivery, and leave again. Storages ties each window to the
 * vault on the server and to the call that opens it, and most other methods start from that list.
 * Innkeeper must supply a keeper within reach before a storage is opened, and Leave checks that
 * the bag has gone back to the inventory. Compare runs between the actions, holds the windows
 * against the vaults and notes in Fates what has been reached.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What the storages add to the <see cref="ItemShuffle"/>.</summary>
internal static class StorageShuffle
{
    /// <summary>Among the fates, once an item or money was seen in each.</summary>
    public static readonly string[] Used = ["warehouse", "VIP storage", "clan bank"];

    /// <summary>Among the fates, once a key has bought days of the VIP storage.</summary>
    public const string KeyUsed = "VIP storage's key";

    /// <summary>
    /// Paid time that Storages grants without a key. Only days bought on top of it lift PaidUntil
    /// above this value, which is how Compare recognises that a key was used.
    /// </summary>
    private const uint UntilTheKey = int.MaxValue;
    /// <summary>
    /// A keeper spawned by Innkeeper stands 3 away, so the next call finds him again while the
    /// player stays near.
    /// </summary>
    private const float WellWithinReach = 6;
    private const int ShelvesInUse = 8;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Repeats the first two bytes of the request and adds a 0: one that begins 45 02 is answered
    /// with 45 02 00. The request must have at least two bytes.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_WAREHOUSE)]
    public static PacketWriter Refuse(byte[] request) => PacketWriter.Of(request[0]).U8(request[1]).U8(0);

    [ShuffleRequest(Packets.WIZ_VIPWAREHOUSE)]
    public static PacketWriter RefuseVip(byte[] request) => Refuse(request);

    [ShuffleRequest(Packets.WIZ_PVORL_CLAN)]
    public static PacketWriter RefuseBank(byte[] request) => Refuse(request);

    // While nothing is awaited, closed windows too show what the server keeps.
    [ShuffleRest]
    public static void Compare(ItemShuffle shuffle)
    {
        if (CQ7UIBase.s_bWaitFromServer || shuffle.Play.Inventory.IsUnsettled)
            return;
        if (shuffle.Play.OnServer.Account.VipStorage.PaidUntil > UntilTheKey)
            shuffle.Fates[KeyUsed] = 1;
        // Zip pairs by position, so Used and Storages must keep the same order. A storage without
        // a name at its place would be left out silently.
        foreach (var (name, (storage, vault, _)) in Used.Zip(Storages(shuffle)))
        {
            Assert.Empty(storage.Differences(vault));
            if (vault.Items.Count > 0 || vault.Money > 0)
                shuffle.Fates[name] = 1;
        }
    }

    [ShuffleAction(10)]
    public static void UseStorage(ItemShuffle shuffle)
    {
        var storage = Enter(shuffle, isCompact: shuffle.Dice.Next(2) == 0);
        // One to three moves, fewer if one of them closes the window.
        for (var moves = 1 + shuffle.Dice.Next(3); moves > 0 && storage.m_bVisible; moves--)
            Move(shuffle, storage);
        Leave(shuffle, storage);
    }

    [ShuffleAction(3)]
    public static void UseKey(ItemShuffle shuffle)
    {
        // Index 1 is the VIP storage. The call also grants the paid time that the key then adds
        // to.
        var (_, _, open) = Storages(shuffle)[1];
        var (storage, key) =
            (Main.m_pUIVipWare25, shuffle.Pick(CUIWareHouseDlg.VIP_VAULT_KEY25, CUIWareHouseDlg.VIP_SAFE_KEY_1_25, CUIWareHouseDlg.VIP_SAFE_KEY_7_25));
        AnvilShuffle.Supply(shuffle, key);
        Main.m_iNpcEventID25 = Innkeeper(shuffle).Id;
        open(shuffle.Play.OnServer);
        shuffle.Client.Until(() => storage.m_bVisible);
        shuffle.Client.Wait(1 + shuffle.Dice.NextSingle()); // mostly until nothing else is awaited
        // FindBag gives a negative slot when the key is not in the bag; then nothing is dragged
        // and no question is expected below.
        if (COffline2622Seal.FindBag(key) is >= 0 and var slot)
            shuffle.Client.Drag(shuffle.Play.Inventory.BagCell(slot)!, storage.Shelf(shuffle.Dice.Next(ShelvesInUse)));
        BagShuffle.Disturb(shuffle);
        if (CGameProcedure.s_pUIMgr!.m_Children.OfType<COffline2622Prompt>().FirstOrDefault() is { m_bVisible: true } question)
            question.Push(shuffle.Pick("Btn_Yes", "Btn_Yes", "Btn_No"));
        BagShuffle.Disturb(shuffle);
        Leave(shuffle, storage);
    }

    [ShuffleAction(2)]
    public static void TakeDelivery(ItemShuffle shuffle)
    {
        var (system, player) = (Main.m_pUISistemWare79, shuffle.Play.OnServer);
        shuffle.Play.World.SystemInventory.Deliver(player, shuffle.Play.World.Bags.Make(shuffle.Pick(BagPlay.Broth, BagPlay.Axe)));
        Main.SistemEnvanterAc79();
        shuffle.Client.Until(() => system.m_bVisible);
        shuffle.Client.Step(2);
        // A full bag leaves the delivery where it is. The wait below therefore accepts both ends:
        // slot 0 must be empty in the window exactly when the server has no delivery 0.
        shuffle.Client.Click(system.Shelf(0), WholeClient.RightButton);

        // The list that follows would open the window again.
        shuffle.Client.Until(() => !system.m_bSistemBekliyor79 && system.Stored(0) == null == !player.Character.Deliveries.ContainsKey(0));
        Leave(shuffle, system);
    }

    /// <summary>Opens one of the storages, which the innkeeper stands beside.</summary>
    public static CUIWareHouseDlg Enter(ItemShuffle shuffle, bool isCompact)
    {
        var (storage, _, open) = shuffle.Pick(Storages(shuffle));
        // The opening call relies on this id, so it is set first.
        Main.m_iNpcEventID25 = Innkeeper(shuffle).Id;
        CUIWareHouseDlg.s_bOpenCompact25 = isCompact;
        open(shuffle.Play.OnServer);
        shuffle.Client.Until(() => storage.m_bVisible);
        shuffle.Client.Step(2);
        return storage;
    }

    /// <summary>Whoever has just entered the world knows nothing of them.</summary>
    public static void LookIntoAll(ItemShuffle shuffle)
    {
        foreach (var (storage, _, open) in Storages(shuffle))
        {
            Main.m_iNpcEventID25 = Innkeeper(shuffle).Id;
            CUIWareHouseDlg.s_bOpenCompact25 = false;
            open(shuffle.Play.OnServer);
            shuffle.Client.Until(() => storage.m_bVisible);
            shuffle.Client.Step(2);
            Leave(shuffle, storage);
        }
    }

    private static (CUIWareHouseDlg Window, Vault Vault, Action<Visitor> Open)[] Storages(ItemShuffle shuffle)
    {
        var (world, player) = (shuffle.Play.World, shuffle.Play.OnServer);
        // Raises the time but never lowers it, so days bought with a key survive later calls.
        player.Account.VipStorage.PaidUntil = Math.Max(player.Account.VipStorage.PaidUntil, UntilTheKey);
        // The bank below needs a clan, so a player without one becomes chief of a new clan.
        if (player.Clan == null)
            world.Clans.Enrol(new Clan { Id = 1, Name = "Eels", Nation = player.Nation }, player, ClanMember.Chief);
        return
        [
            (Main.m_pUIWareHouseDlg, player.Account.Warehouse, world.Inn.OpenWarehouse),
            (Main.m_pUIVipWare25, player.Account.VipStorage, world.VipStorage.Open),
            (Main.m_pUIClanWare25, player.Clan!.Bank, visitor =>
            {
                StorageMessages.ForgetRefusal(); // as a player's own request does
                world.Inn.OpenBank(visitor);
            }),
        ];
    }

    private static void Move(ItemShuffle shuffle, CUIWareHouseDlg storage)
    {
        var client = shuffle.Client;
        var bag = shuffle.Play.Inventory;
        var dice = shuffle.Dice;
        // The leading 0 leaves Pick a choice even when the bag is empty; the cell picked may then
        // hold nothing.
        var carried = bag.BagCell(shuffle.Pick([0, .. Enumerable.Range(0, Bags.Slots).Where(slot => bag.BagSlot(slot) != null)]))!;
        var stored = storage.Shelf(shuffle.Pick([0, .. Enumerable.Range(0, 24).Where(slot => storage.Stored(slot) != null)]));
        var (from, anywhere) =
            (shuffle.Pick(carried, stored), shuffle.Pick(bag.BagCell(dice.Next(Bags.Slots))!, storage.Shelf(dice.Next(ShelvesInUse))));
        // The VIP storage has no money. Elsewhere one move in five is about money, and clicks and
        // drags share the other four fifths evenly.
        if (!storage.m_bVip25 && dice.Next(5) == 0)
            client.Click(storage.GetChildByID(shuffle.Pick("btn_gold", "btn_gold_warehouse"))!);
        else if (dice.Next(2) == 0)
            client.Click(from, WholeClient.RightButton);
        else
            client.Drag(from, anywhere);
        BagShuffle.Disturb(shuffle);
        if (CQ7UIWndBase.s_pCountableItemEdit is not { m_bVisible: true } count)
            return;
        // From 0 to 3, so a number of no pieces and one beyond the stack can both occur.
        count.SetQuantity(dice.Next(4));
        client.Strike(Key.Enter);
        // A refused number leaves the question open, which would stand in the way of the next
        // move.
        count.SetVisibleWithNoSound(false, work: true);
        BagShuffle.Disturb(shuffle);
    }

    private static Creature Innkeeper(ItemShuffle shuffle)
    {
        var player = shuffle.Play.OnServer;
        // Walking on could carry him out of reach of the keeper found here.
        Main.CommandMove(GameDef.MD_STOP, true);
        return player.Zone.Creatures.Find(npc => npc.Origin.Prototype == StorageSteps.Innkeeper && player.DistanceTo(npc) < WellWithinReach)
            ?? shuffle.Play.World.Monsters.Spawn(
                player.Zone, new CreaturePlace(StorageSteps.Innkeeper, player.Place.X - 3, player.Place.Z, player.Nation));
    }

    public static void Leave(ItemShuffle shuffle, CUIWareHouseDlg storage)
    {
        // Closes the window in one of two ways, directly or as walking off does; both must end in
        // the same state.
        shuffle.Pick<Action>(storage.LeaveWareHouseState, CGameProcedure.s_pUIMgr!.UserMoveHideUIs)();
        Assert.Equal((false, shuffle.Play.Inventory), (storage.m_bVisible, shuffle.Play.Inventory.BagHolder));
    }
}
