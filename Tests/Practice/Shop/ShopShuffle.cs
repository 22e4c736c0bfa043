/*
 * Adds shop deals to a random run of item actions; the attributes mark the actions, the refusing
 * answer and the closing step. Buying, selling and moving first bring a merchant near the player
 * and open his goods without a talk, then leave in one of several ways. Buying back goes through
 * the talk menu instead, since its list is asked for there. All of them work on the client's one
 * shop window and one buy-back list, so a list that comes late is hidden before the next action
 * needs the bag.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.ShopSteps;

namespace Velquor.Tests.Practice;

/// <summary>What shops add to the <see cref="ItemShuffle"/>.</summary>
internal static class ShopShuffle
{
    /// <summary>How the lines of successful deals and of a refused repair begin. Those that were seen are among the fates.</summary>
    public static readonly string[] Deals = ["Purchased for", "Sold for", "Bought back", "The item could not be repaired"];

    private const byte BuyBackPurchase = 2;
    /// <summary>
    /// A new merchant is placed 3 away, so the next action finds him again unless the player has
    /// moved on.
    /// </summary>
    private const float WellWithinReach = 6;
    private const int LongestAnswer = 12;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// The arms are tried from the top, so a buy-back purchase meets its own refusal before the
    /// general buy-back arm. Other buy-back requests get no packet, and everything else gets the
    /// plain refusal.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_ITEM_TRADE)]
    public static PacketWriter? Refuse(byte[] request) => request switch
    {
        [_, BuyBack.Family, BuyBackPurchase, ..] => PacketWriter.Of(Packets.WIZ_ITEM_TRADE).U8(BuyBack.Family).U8(BuyBackPurchase).U8(0),
        [_, BuyBack.Family, ..] => null,
        _ => PacketWriter.Of(Packets.WIZ_ITEM_TRADE).U8(0).U8(2),
    };

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        HideList();
        // A fate is set to 1 and not counted up, so it tells only that such a line was seen.
        foreach (var deal in Deals.Where(deal => shuffle.Client.InfoLines.Any(line => line.StartsWith(deal, StringComparison.Ordinal))))
            shuffle.Fates[deal] = 1;
    }

    [ShuffleAction(6)]
    public static void Buy(ItemShuffle shuffle)
    {
        Enter(shuffle);
        // An empty cell gives null for its price, and null < 200 is false, so only filled cells
        // are offered.
        Fill(shuffle, () => [.. Enumerable.Range(0, 24).Select(cell => Shop.m_pMyTrade[0, cell]).Where(ware => ware?.GetBuyPrice() < 200)]);
        CheckOutAndLeave(shuffle, "btn_buy");
    }

    [ShuffleAction(7)]
    public static void Sell(ItemShuffle shuffle)
    {
        Enter(shuffle);
        Shop.SetSellMode25(true);
        Fill(shuffle, () => Shop.m_pMyTradeInv);
        CheckOutAndLeave(shuffle, "btn_sell");
    }

    [ShuffleAction(4)]
    public static void MoveInShop(ItemShuffle shuffle)
    {
        Enter(shuffle);
        var bag = shuffle.Play.Inventory;
        // Slot 0 is offered even when the bag is empty, so that there is something to pick; the
        // drag then starts from an empty cell.
        var from = shuffle.Pick([0, .. Enumerable.Range(0, Bags.Slots).Where(slot => bag.BagSlot(slot) != null)]);
        shuffle.Client.Drag(bag.BagCell(from)!, bag.BagCell(shuffle.Dice.Next(Bags.Slots))!);
        Leave(shuffle);
    }

    [ShuffleAction(4)]
    public static void BuyItBack(ItemShuffle shuffle)
    {
        var (menu, merchant) = (Main.m_pUIQuestMenu, Merchant(shuffle));
        // A list left open from before would pass for the new answer further down.
        HideList();
        menu.SetVisible(false); // a stray click may have opened another's
        Main.TargetSelect(CGameBase.s_pOPMgr!.NPCGetByID(merchant.Id, true)!);
        Main.MsgSend_NPCEvent(merchant.Id);
        shuffle.RoundTrip();
        shuffle.Client.Until(() => menu.m_bVisible);
        if (shuffle.Client.Choices.FirstOrDefault(text => text.m_szString.Contains("back", StringComparison.Ordinal)) is not { } choice)
        {
            menu.SetVisible(false);
            return;
        }
        // The menu hides once a click has reached its choice, so up to ten tries make up for
        // clicks that something else takes.
        for (var tries = 0; tries < 10 && menu.m_bVisible; tries++)
        {
            Main.m_pUIDroppedItemDlg.SetVisible(false); // one that opens late lies over the menu, and takes the click
            shuffle.Client.Click(choice);
        }
        for (var waited = 0; waited < LongestAnswer && COffline2622Rebuy.s_pInstance is not { m_bVisible: true }; waited++)
            shuffle.Client.Wait(1);
        if (COffline2622Rebuy.s_pInstance is not { m_bVisible: true } list)
            return; // the server forgot to answer
        // Next(3) gives 0 to 2, so one of group01 to group03 is picked.
        list.ReceiveMessage(COfflineUI.Find(list.Find($"group0{1 + shuffle.Dice.Next(3)}"), "btn_rebuy")!, Q7UIDef.UIMSG_BUTTON_CLICK);
        list.ReceiveMessage(list.Find("btn_ok")!, Q7UIDef.UIMSG_BUTTON_CLICK);
        shuffle.Client.Step(2);
        list.Close();
    }

    // It opens whenever it comes, and would cover the bag.
    private static void HideList() => COffline2622Rebuy.s_pInstance?.SetVisible(false);

    // The shuffle's player goes from zone to zone, so a merchant comes to where it stands.
    private static Creature Merchant(ItemShuffle shuffle)
    {
        var world = shuffle.Play.World;
        var player = shuffle.Play.OnServer;
        var prototype = shuffle.Pick(NpcSteps.Grocer, NpcSteps.Smith);
        Main.CommandMove(GameDef.MD_STOP, true); // after a stray click it would walk out of reach
        var merchant = player.Zone.Creatures.Find(npc => npc.Origin.Prototype == prototype && player.DistanceTo(npc) < WellWithinReach)
            ?? world.Monsters.Spawn(player.Zone, new CreaturePlace(prototype, player.Place.X + 3, player.Place.Z, player.Nation));
        // The merchant may have been spawned on the server just now, and the callers need the
        // client to know him too.
        shuffle.Client.Until(() => CGameBase.s_pOPMgr!.NPCGetByID(merchant.Id, true) != null);
        return merchant;
    }

    public static void Enter(ItemShuffle shuffle)
    {
        var merchant = Merchant(shuffle);
        HideList();
        // No talk with the merchant takes place here, so his number is set by hand before his
        // goods are opened.
        Main.m_iNpcEventID25 = merchant.Id;
        Main.DoCommercialTransaction(shuffle.Play.World.NpcTalk.PlanOf(merchant)!.Goods);
    }

    /// <summary>
    /// The offers are read anew for each of the one to three entries, so each pick sees the items
    /// as the last entry left them. Null is among the picks, so an entry can be skipped, and counts
    /// run from 0 to 5, so zero is tried too.
    /// </summary>
    private static void Fill(ItemShuffle shuffle, Func<__IconItemSkill?[]> offered)
    {
        for (var entries = 1 + shuffle.Dice.Next(3); entries > 0; entries--)
        {
            if (shuffle.Pick([null, .. offered().Where(item => item?.pUIIcon!.m_bVisible == true)]) is not { } item)
                continue;
            shuffle.Client.PutIntoCart(item);
            if (CQ7UIWndBase.s_pCountableItemEdit is not { m_bVisible: true } count)
                continue;
            count.SetQuantity(shuffle.Dice.Next(6));
            shuffle.Client.Strike(Key.Enter);
        }
    }

    private static void CheckOutAndLeave(ItemShuffle shuffle, string button)
    {
        // By the window, not by its name alone: a message of another feature may stand in the middle of the screen.
        shuffle.Client.Click(COfflineUI.Find(Shop, button)!);
        BagShuffle.Disturb(shuffle);
        // In one case of eight the question is not answered, and the shop is left with it open.
        if (Shop.m_pChildUI is { m_bVisible: true } question && shuffle.Dice.Next(8) > 0)
            shuffle.Client.Click(question.GetChildByID("btn_ok")!);
        Leave(shuffle);
    }

    public static void Leave(ItemShuffle shuffle)
    {
        BagShuffle.Disturb(shuffle);
        // Pick returns one of the three ways out, and the last parentheses run it. Whichever it
        // was, the shop must be hidden and the bag back with the inventory.
        shuffle.Pick<Action>(Shop.LeaveTransactionState, CGameProcedure.s_pUIMgr!.UserMoveHideUIs, () => shuffle.Play.Inventory.Open())();
        Assert.Equal((false, shuffle.Play.Inventory), (Shop.m_bVisible, shuffle.Play.Inventory.BagHolder));
    }
}
