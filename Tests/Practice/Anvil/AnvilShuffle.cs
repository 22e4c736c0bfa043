/*
 * Lets the item shuffle work at the anvil windows in random ways while the bag changes around
 * them. Each action hands its window, its request and its items to Work, which supplies the items,
 * places them, sends the request and closes the window, with disturbances in between. Refuse
 * builds the answer that turns a request down, and Rest notes which deeds have succeeded.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.AnvilSteps;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What the anvil and its relatives add to the <see cref="ItemShuffle"/>.</summary>
internal static class AnvilShuffle
{
    /// <summary>What must have happened on the server; what did is among the fates.</summary>
    public static readonly string[] Deeds = ["upgrade won", "upgrade lost", "accessory", "combined", "divided", "sealed"];

    private const float WellWithinReach = 6;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Byte 1 of the request names its family, and each family has its own form of answer: an
    /// upgrade repeats byte 2 and adds 2, while a division has only the 16-bit 4. Null means that
    /// there is no refusal for the request.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_ITEM_UPGRADE)]
    public static PacketWriter? Refuse(byte[] request) => request[1] switch
    {
        Packets.ITEM_UPGRADE_PROCESS or Packets.ITEM_UPGRADE_ACCESSORIES or ItemSeals.Request => Forge.Answer(request[1]).U8(request[2]).U8(2),
        CharacterSeals.Family => SealShuffle.Refuse(request),
        Combinations.Request or Packets.ITEM_KELVARET_EXCHANGE => Forge.Answer(request[1]).U8(0),
        Divisions.Request => Forge.Answer(request[1]).U16(4),
        Hatchery.Hatch or Hatchery.Change => Forge.Answer(request[1]).U8(0).U8(3),
        _ => null,
    };

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        // The entries stand in the order of Deeds and are matched by index, so both lists have to
        // change together. A window keeps only its last result, but a fate once noted stays.
        bool[] happened =
        [
            Main.m_pUIItemUpgrade.m_iLastResult25 == 1, Main.m_pUIItemUpgrade.m_iLastResult25 == 0, Main.m_pUIRingUpgrade!.m_iLastResult25 is 0 or 1,
            Main.m_pUICombine25.m_iLastResult25 == 1, Main.m_pUIItemDivide25.m_iLastError25 == 1, Main.m_pUIItemSeal25.m_iLastSeal25 == 1,
        ];
        foreach (var deed in Deeds.Where((_, i) => happened[i]))
            shuffle.Fates[deed] = 1;
    }

    /// <summary>
    /// Next(3) gives 0 to 2, so the target runs from Tempered to Tempered + 2. One of the three
    /// choices adds a charm.
    /// </summary>
    [ShuffleAction(3)]
    public static void Upgrade(ItemShuffle shuffle) => Work(shuffle, Main.m_pUIItemUpgrade, window => window.SendToServerUpgradeMsg(),
        [Tempered + (uint)shuffle.Dice.Next(3), Upgrades.Scroll, .. shuffle.Pick<uint[]>([], [], [Upgrades.Charm])]);

    [ShuffleAction(2)]
    public static void UpgradeRing(ItemShuffle shuffle) =>
        Work(shuffle, Main.m_pUIRingUpgrade!, window => window.SendToServerUpgradeMsg(), ReedRing, ReedRing, ReedRing, Upgrades.AccessoryScroll);

    [ShuffleAction(2)]
    public static void Combine(ItemShuffle shuffle) => Work(shuffle, Main.m_pUICombine25, window =>
    {
        // Answers the question for the amount with the three Claws, which are placed last.
        window.InputOk25("3");
        window.SendCombine25();
    }, [.. shuffle.Pick<uint[]>([], [Forge.ShadowPiece]), Claw, Claw, Claw]);

    [ShuffleAction(2)]
    public static void Divide(ItemShuffle shuffle) => Work(shuffle, Main.m_pUIItemDivide25,
        window => window.ReceiveMessage(window.GetChildByID("btn_start"), Q7UIDef.UIMSG_BUTTON_CLICK), shuffle.Pick(Tempered + 1, ReedRing));

    [ShuffleAction(2)]
    public static void Seal(ItemShuffle shuffle) =>
        Work(shuffle, Main.m_pUIItemSeal25, window => window.SendSeal25(window.SealOp25(), shuffle.Play.SealCode), Earring);

    private static void Work<T>(ItemShuffle shuffle, T window, Action<T> ask, params uint[] items) where T : CUIItemUpgrade
    {
        var (play, isLucky) = (shuffle.Play, shuffle.Dice.Next(2) == 0);
        play.World.Forge.Wins = _ => isLucky;
        window.SetNpcID(Near(shuffle, Forgemaster).Id);
        Supply(shuffle, items);
        // The window is shown only after Supply, so that its copy of the bag holds the new items.
        window.SetVisible(true);
        foreach (var (number, count) in items.CountBy(number => number))
        {
            // A stack fills one position and gets one click, while single items get one click
            // each, up to the count asked for.
            foreach (var position in Enumerable.Range(0, Bags.Slots).Where(at => window.m_pMyUpgradeInv[at]?.GetItemID() == number).Take(count))
                window.RightClickInv25(position);
        }
        if (shuffle.Dice.Next(4) == 0)
            Disturb(shuffle);
        ask(window);
        // The bag may change while the answer is still on its way, so the window has to cope with
        // items that have moved or gone.
        Disturb(shuffle);
        shuffle.Pick<Action>(window.Close, CGameProcedure.s_pUIMgr!.UserMoveHideUIs, () => play.Inventory.Open())();
        // Whichever way was picked above, the window ends up closed for the next action.
        window.Close();
    }

    // The bag is full most of the time, so room is made first.
    public static void Supply(ItemShuffle shuffle, params uint[] items)
    {
        var (bags, player) = (shuffle.Play.World.Bags, shuffle.Play.OnServer);
        // The list is made first because Take changes the slots during the loop.
        foreach (var item in Enumerable.Range(0, Bags.Slots).Select(slot => Bags.At(player.Character, slot)).OfType<Item>().ToList())
        {
            // For four items this goes on until six slots are free and at least 100 of weight is
            // left.
            if (Bags.FreeSlots(player.Character) <= items.Length + 1 || player.Values.Weight > player.Values.MaxWeight - 100)
                bags.Take(player, item.Number, item.Count);
        }
        foreach (var (number, count) in items.CountBy(number => number))
        {
            // Only what is missing is given, so items already in the bag count.
            for (var had = Bags.CountOf(player.Character, number); had < count; had++)
                bags.Give(player, number);
        }
        bags.GiveMoney(player, ItemSeals.Fee);
        // The client has to catch up before its window is filled from the bag.
        shuffle.Client.Until(() => Me.m_InfoExt.iGold == player.Character.Money);
    }

    // The shuffle's player goes from zone to zone, so one comes to where it stands.
    public static Creature Near(ItemShuffle shuffle, short npc)
    {
        var player = shuffle.Play.OnServer;
        // Stops the player, so that the distance measured next still holds when the request is
        // sent.
        Main.CommandMove(GameDef.MD_STOP, true);
        // A new creature stands 3 away, inside the reach of 6, so a later call from the same spot
        // finds it again.
        return player.Zone.Creatures.Find(one => one.Origin.Prototype == npc && player.DistanceTo(one) < WellWithinReach)
            ?? shuffle.Play.World.Monsters.Spawn(player.Zone, new CreaturePlace(npc, player.Place.X - 3, player.Place.Z, player.Nation));
    }

    public static void Disturb(ItemShuffle shuffle)
    {
        shuffle.Pick<Action<ItemShuffle>>(BagShuffle.Gift, BagShuffle.UseUp, BagShuffle.Arrange, _ => { })(shuffle);
        // Between 0 and 3 steps pass, so the change may or may not have reached the client when
        // the caller goes on.
        shuffle.Client.Step(shuffle.Dice.Next(4));
    }
}
