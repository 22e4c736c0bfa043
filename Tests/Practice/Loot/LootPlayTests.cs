/*
 * Plays looting from both ends: the server world in BagPlay kills monsters and drops boxes, and
 * the client opens and empties them. Most tests start with Slay, which runs Meet, Kill and Drop
 * and returns once the client knows the corpse and its box. Then they click icons, or wear the
 * lamp and let the costume do it. Answers of the server can be held back, dropped or replaced by
 * handmade packets to test an awkward order. Kill sets _body, which Drop and several moves of the
 * character rely on, so a kill has to come first.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Emptying the boxes of monsters, by hand and with a looting costume.</summary>
public sealed class LootPlayTests : IDisposable
{
    private const short Crab = 101;
    /// <summary>
    /// MagicSword is shown as Ferryman's Sword (+1), and is what "/loot magic off" leaves lying.
    /// </summary>
    private const uint Lamp = CUIDroppedItemDlg.OFFLINE_FENWYRD_BASE, MagicSword = Sword + 11;

    private readonly BagPlay _play = new();
    /// <summary>
    /// The server's side of the monster killed last. Each new Kill replaces it, so a later Drop
    /// comes from the newer body, whichever corpse is passed.
    /// </summary>
    private Creature _body = null!;

    private WholeClient Client => _play.Client;

    private CUIDroppedItemDlg Window => _play.Main.m_pUIDroppedItemDlg;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_click_opens_the_box_of_a_corpse_and_clicks_empty_it()
    {
        var corpse = Slay((Bags.Money, 120), (Broth, 3), (MagicSword, 1));
        var gold = Me.m_InfoExt.iGold;
        ClickBox(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.Point(Icon(2));
        Assert.Equal("Ferryman's Sword (+1)", Window.m_pUITooltipDlg!.m_pstdstr[0]);
        Client.Picture("loot/box");

        // Several requests at once, one of them clicked twice: each answer must find its own slot.
        Client.IsServerSilent = true;
        // The second click on place 1 must send nothing, because its first request is still
        // unanswered. Once the answers come, only the money in place 0 is left.
        Array.ForEach([2, 1], slot => Client.Click(Icon(slot)));
        Assert.False(Client.Sends(Packets.WIZ_ITEM_GET, () => Client.Click(Icon(1))));
        Client.IsServerSilent = false;
        Client.Until(() => Window.m_pMyDroppedItem is [not null, null, null, ..]);
        // Floaters stand in the order of the clicks, not of the places, and name the count, which
        // the lines of text leave out.
        Assert.Equal(["Ferryman's Sword (+1)", "Nettle Broth x 3"], COffline2622FloatingIcons.s_Loot.Select(floater => floater.pText!.m_szString));
        Client.Wait(0.3f);
        Client.Picture("loot/floaters");

        Client.Click(Icon(0), WholeClient.RightButton); // as in a shop or a storage
        Client.Until(() => !Window.m_bVisible);
        _play.Settle();
        // A box number of zero on the corpse means that nothing is left to open.
        Assert.Equal((gold + 120, 0), (Me.m_InfoExt.iGold, corpse.m_iDroppedItemID));
        Assert.Equal(["You take Ferryman's Sword (+1).", "You take Nettle Broth.", "You take 120 Crell."], Client.InfoLines[^3..]);
        Client.Wait(2);
        Assert.Empty(COffline2622FloatingIcons.s_Loot);
    }

    [Fact]
    public void A_rare_find_is_told_by_its_own_name()
    {
        const uint eelsTooth = 110003903;
        var corpse = Slay((eelsTooth, 1));
        ClickBox(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.Click(Icon(0));
        Client.Until(() => !Window.m_bVisible);
        Assert.Equal("You take Eel's Tooth.", Client.InfoLines[^1]);
        Assert.Equal("Eel's Tooth", Assert.Single(COffline2622FloatingIcons.s_Loot).pText!.m_szString);
    }

    [Fact]
    public void A_long_click_on_a_box_some_steps_away_opens_it_and_does_not_walk_past()
    {
        const float away = 4;
        var (corpse, hero) = (Slay((Axe, 1)), _play.OnServer);
        // Moves the hero along X from the body. The wait below accepts half a step less than the
        // full distance, so rounding on the way does not block it.
        _play.World.Travel.Send(hero, hero.Zone, _body.Place with { X = _body.Place.X + away });
        Client.Until(() => Me.Distance(corpse.Position()) > away - 0.5f);
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_THIRD_PERSON); // the one in which the mouse steers
        Client.Wait(1.5f);
        var place = Me.Position();
        var (x, y) = BoxOf(corpse);
        Client.Point(x, y);
        Client.Press();
        // The button stays down long enough to count as a long click, which in this view could
        // also steer. The equal positions at the end show that it did not.
        Client.Wait(0.5f);
        Client.Release();
        Client.Wait(1);
        Assert.True(Window.m_bVisible);
        Assert.Equal(place, Me.Position());
    }

    [Fact]
    public void When_the_corpse_goes_the_player_is_told_and_his_next_click_is_not_for_the_world()
    {
        var corpse = Slay((Axe, 1));
        ClickBox(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.Point(Icon(0));
        // Nothing is clicked: the wait ends when the corpse vanishes by itself, with the pointer
        // still resting where the icon was.
        Client.Until(() => !Window.m_bVisible);
        Assert.Equal("Too late: the box has gone, with all that was left in it.", Client.InfoLines[^1]);
        Client.Wait(0.1f);
        // The counter tells whether a click reached the world. Shortly after the box has closed
        // under the pointer a click is swallowed, as it was meant for the icon; half a second
        // later clicks count again.
        var presses = CGameProcMain.s_iWorldPress25;
        Client.ClickAtOnce();
        Assert.Equal(presses, CGameProcMain.s_iWorldPress25);

        Client.Wait(0.5f);
        Client.ClickAtOnce();
        Assert.Equal(presses + 1, CGameProcMain.s_iWorldPress25);
    }

    [Fact]
    public void What_was_taken_in_the_last_moment_is_not_called_lost()
    {
        var corpse = Slay((Axe, 1));
        ClickBox(corpse);
        Client.Until(() => Window.m_bVisible);
        // The request is sent but its answer is held until the corpse has gone. The single
        // expected line shows that the item came and that nothing was reported as lost.
        Client.IsServerSilent = true;
        Client.Click(Icon(0));
        Client.Until(() => !Window.m_bVisible);
        Client.IsServerSilent = false;
        Client.Until(() => Client.InfoLines.Length > 0);
        Assert.Equal(["You take Peat Axe."], Client.InfoLines);
    }

    [Fact]
    public void Escape_closes_the_box_before_what_stands_behind_it()
    {
        var corpse = Slay((Broth, 3));
        _play.OpenBag();
        ClickBox(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.Strike(Key.Escape);
        // One Escape closes one window: the bag, opened earlier, stays.
        Assert.Equal((false, true), (Window.m_bVisible, _play.Main.m_pUIInventory.m_bVisible));

        ClickBox(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.Click(Icon(0));
        Client.Until(() => !Window.m_bVisible);
        _play.Settle();
        Assert.Equal("You take Nettle Broth.", Client.InfoLines[^1]);
    }

    [Fact]
    public void A_monster_that_dies_behind_ones_back_leaves_its_box_at_once()
    {
        var seen = Meet();
        // Points from the monster to the character. Adding it twice more puts him three times as
        // far away on the same side: from 2 steps to 6.
        var way = Me.Position() - seen.Position();
        _play.World.Travel.Send(_play.OnServer, _play.OnServer.Zone, new Spot(Me.Position().x + 2 * way.x, Me.Position().z + 2 * way.z));
        Client.Wait(2);
        // Facing along this line turns his back on the monster, and the first-person view keeps it
        // out of the picture too.
        Me.RotateTo(MathUtils._Yaw2D(way.x, way.z), true);
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_FIRST_PERSON);
        Client.Wait(1);
        Assert.True(seen.LODLevel() < 0);
        Kill(seen, (Bags.Money, 120));
        // Checked before and after the kill, so the box must have been made while the monster was
        // not drawn. Otherwise the test would prove nothing.
        Assert.True(seen.LODLevel() < 0);

        Me.RotateTo(MathUtils._Yaw2D(-way.x, -way.z), true);
        CGameProcedure.s_pEng.ViewPointChange(GameEngDef.VP_BACKWARD);
        Client.Wait(1.5f);
        Client.Picture("loot/behind");
        ClickBox(seen);
        Client.Until(() => Window.m_bVisible);
    }

    [Fact]
    public void The_costume_loots_unseen_what_the_filter_wants_and_waits_for_room_in_the_bag()
    {
        WearLamp();
        Client.Say("/loot magic off");
        // The answer in the chat shows that the filter is set; a crab slain earlier might be
        // looted under the old one.
        Client.Until(() => Client.InfoLines.Any(line => line.Contains("magic×")));
        var corpse = Slay((Bags.Money, 50), (MagicSword, 1), (Axe, 1), (Claw, 2));
        Client.Until(() => _play.Inventory.GetCountInInvByID(Claw) == 2 && !Window.m_bVisible);
        _play.Settle();
        // The sword is left by the filter and not for lack of room, and it keeps the box on the
        // corpse.
        Assert.Equal((1, 0), (_play.Inventory.GetCountInInvByID(Axe), _play.Inventory.GetCountInInvByID(MagicSword)));
        Assert.NotEqual(0, corpse.m_iDroppedItemID);
        Client.Picture("loot/automatic");

        // One earring for each free place fills the bag, whatever it held before.
        _play.Give([.. Enumerable.Repeat(Earring, Bags.FreeSlots(_play.OnServer.Character))]);
        Drop(corpse, (ReedRing, 1));
        Client.Until(() => Window.FenwyrdDolu86);
        // While the bag is full the costume must not keep asking for the box. Removing one earring
        // is what sets it going again.
        Assert.False(Client.Sends(Packets.WIZ_BUNDLE_OPEN_REQ, () => Client.Wait(3)));
        _play.World.Bags.Take(_play.OnServer, Earring);
        Client.Until(() => _play.Inventory.GetCountInInvByID(ReedRing) == 1);
        _play.Settle();
    }

    [Fact]
    public void With_a_full_bag_the_costume_still_brings_what_fits_and_says_once_that_the_rest_stays()
    {
        WearLamp();
        // The claw has to be there before the bag is filled: later claws join its stack, while a
        // ring needs a place of its own.
        _play.Give(Claw);
        _play.Give([.. Enumerable.Repeat(Earring, Bags.FreeSlots(_play.OnServer.Character))]);
        var corpse = Slay((ReedRing, 1));
        Client.Until(() => Window.FenwyrdDolu86);
        var gold = Me.m_InfoExt.iGold;
        for (var potion = 1; potion <= 3; potion++)
        {
            Drop(corpse, (Bags.Money, 50), (ReedRing, 1), (Claw, 1));
            // Each round adds 50 Crell and one claw. After the second, for example, the gold is up
            // by 100 and the claws are three, although the rings still lie there.
            Client.Within(5, () => Me.m_InfoExt.iGold == gold + 50 * potion && _play.Inventory.GetCountInInvByID(Claw) == 1 + potion);
            Assert.True(_play.World.Bags.Take(_play.OnServer, Broth)); // the looter tries the rings again
            Client.Wait(2);
        }
        string[] refusals = [fmt.format_text_resource(TextResources.IDS_INV_ITEM_FULL), fmt.format_text_resource(TextResources.IDS_ITEM_TOOMANY_OR_HEAVY)];
        // Exactly one line of either refusal may stand after all rounds, though the rings were
        // tried again in each.
        Assert.Single(Client.InfoLines, refusals.Contains);

        _play.World.Bags.Take(_play.OnServer, Earring);
        Client.Until(() => _play.Inventory.GetCountInInvByID(ReedRing) == 1);
        _play.Settle();
    }

    [Fact]
    public void The_costume_goes_on_after_a_step_and_past_a_box_that_does_not_open()
    {
        WearLamp();
        var corpse = Slay();
        // Queues a box number that no corpse has, ahead of the real one, so the costume has to get
        // past it.
        Window.FenwyrdEkle25(9999);
        Drop(corpse, (Axe, 1), (Shield, 1), (Helmet, 1));
        Client.Until(() => Window.m_bVisible);
        // Hides the windows as a step of the player does, in the middle of the looting. The
        // helmet, last of the three, shows that the box was still emptied.
        CGameProcedure.s_pUIMgr!.UserMoveHideUIs();
        Client.Until(() => _play.Inventory.GetCountInInvByID(Helmet) == 1);
        _play.Settle();
        Assert.Equal((0, false), (Window.FenwyrdSiraSayisi25, Window.m_bVisible));
    }

    [Fact]
    public void A_box_stays_open_while_Ridod_hunts_beside_it_until_the_player_walks_on()
    {
        var (corpse, hero) = (Slay((Axe, 1), (Shield, 1), (Helmet, 1)), _play.OnServer);
        Open();
        // The crab is kept from moving and gets 10,000 health, so it outlives the test and any
        // loss of health shows that the hunt has begun.
        var crab = _play.World.Monsters.Spawn(hero.Zone, new CreaturePlace(Crab, hero.Place.X + 4, hero.Place.Z));
        (crab.NextStep, crab.Health) = (double.MaxValue, 10_000);
        Client.Click("btn_genie_start");
        Client.Until(() => crab.Health < 10_000);
        Assert.True(Window.m_bVisible);
        Client.Hold(Key.W);
        Client.Step(3);
        Client.LetGo(Key.W);
        Assert.False(Window.m_bVisible);

        Open();
        // Being carried off closes the window as walking does, but the box itself stays on the
        // corpse.
        _play.World.Travel.Send(hero, hero.Zone, hero.Place with { X = hero.Place.X + 20 });
        Client.Within(2, () => !Window.m_bVisible);
        Assert.NotEqual(0, corpse.m_iDroppedItemID);

        void Open()
        {
            Bundles.Open(corpse.m_iDroppedItemID);
            Client.Until(() => Window.m_bVisible);
        }
    }

    [Fact]
    public void The_costume_brings_what_a_spell_has_killed_from_afar()
    {
        const float rangeOfSpells = 22;
        WearLamp();
        var corpse = Slay();
        _play.Settle();
        _play.World.Travel.Send(_play.OnServer, _body.Zone, _body.Place with { X = _body.Place.X + rangeOfSpells });
        Client.Until(() => Me.Distance(corpse.Position()) > rangeOfSpells - 1);
        // Dropped only after the move, so that the costume first learns of the box from afar and
        // cannot have emptied it close by.
        Drop(corpse, (Axe, 1));
        Client.Until(() => _play.Inventory.GetCountInInvByID(Axe) == 1);
        _play.Settle();
    }

    [Fact]
    public void The_costume_comes_back_to_a_box_from_which_the_player_has_called_it_away()
    {
        uint[] items = [Axe, Shield, Helmet, ReedRing, Staff];
        WearLamp();
        Client.Say("/loot magic off");
        Client.Until(() => Client.InfoLines.Any(line => line.Contains("magic×")));
        // This box holds only what the filter refuses, so it is still there to be opened by hand
        // later.
        var (left, hero) = (Slay((MagicSword, 1)), _play.OnServer);
        Client.Wait(3);
        var crab = _play.World.Monsters.Spawn(hero.Zone, new CreaturePlace(Crab, hero.Place.X + 2, hero.Place.Z));
        Client.Until(() => s_pOPMgr!.NPCGetByID((int)crab.Id, false) != null);
        Kill(s_pOPMgr!.NPCGetByID((int)crab.Id, false)!, [.. items.Select(item => (item, (ushort)1))]);
        Client.Until(() => Window.m_bVisible);
        // Gives the costume time to begin on the second box before the player asks for the first.
        Client.Wait(0.4f);
        _play.Main.MsgSend_RequestItemBundleOpen(left);
        // A visible window is not enough, as the costume's own box may still be open. The flag is
        // false once the box is the one the player asked for.
        Client.Until(() => Window.m_bVisible && !CUIDroppedItemDlg.FenwyrdSessiz25);
        Client.Click(Icon(0));
        // All five items must arrive, including those the costume had not reached when it was
        // called away.
        Client.Within(7, () => items.All(item => _play.Inventory.GetCountInInvByID(item) == 1));
        _play.Settle();
    }

    [Fact]
    public void An_answer_that_the_costume_no_longer_waits_for_shows_no_box()
    {
        WearLamp();
        var corpse = Slay();
        _play.Settle();
        List<Action> held = [];
        // Keeps back the answers to requests for a box and lets all others through. The cast gives
        // both branches the same delegate type.
        Client.Server.Door = (request, answer) => (request[0] == Packets.WIZ_BUNDLE_OPEN_REQ ? held.Add : (Action<Action>)(now => now()))(answer);
        Drop(corpse, (Axe, 1));
        Client.Wait(4);
        Client.Server.Door = (_, answer) => answer();
        // Without a held answer the rest would pass without testing anything.
        Assert.NotEmpty(held);
        held.ForEach(answer => answer());
        Client.Wait(1);
        Assert.False(Window.m_bVisible);

        // The late answers must not leave the window unable to open for the player himself.
        _play.Main.MsgSend_RequestItemBundleOpen(corpse);
        Client.Until(() => Window.m_bVisible);
    }

    [Fact]
    public void A_costume_is_looted_like_any_item_and_grants_what_its_tooltip_names()
    {
        const uint stone = CUIDroppedItemDlg.OFFLINE_QUORRAN_BASE;
        _play.Main.MsgSend_RequestItemBundleOpen(Slay((Lamp, 1), (stone, 1)));
        Client.Until(() => Window.m_bVisible);
        Array.ForEach([0, 1], slot => Client.Click(Icon(slot)));
        Client.Until(() => !Window.m_bVisible);
        _play.Settle();

        var (health, guard, attack, load) = Values();
        _play.OpenBag();
        // Both rows count from the values before any costume, so the stone must have replaced the
        // lamp and not added to it. Load is in tenths: the 30 that the lamp's tooltip names is 300
        // here. Attack is rounded down, so 110 would become 115.
        foreach (var (costume, values) in new[]
        {
            (Lamp, (health + 40, guard + 5, attack, load + 300)),
            (stone, (health + 300, guard + 50, attack * 105 / 100, load)),
        })
        {
            _play.RightClick(_play.SlotOf(costume));
            Client.Until(() => Me.m_dwOfflineCospre.Contains(costume));
            Assert.Equal(values, Values());
        }

        static (int, int, int, int) Values() => (Me.m_InfoBase.iHPMax, Me.m_InfoExt.iGuard, Me.m_InfoExt.iAttack, Me.m_InfoExt.iWeightMax);
    }

    [Fact]
    public void What_a_purse_has_no_room_for_stays_in_the_box()
    {
        WearLamp();
        var player = _play.OnServer;
        // Leaves room for 49, one less than the 50 in the box. Spending 1 below makes the money
        // fit exactly and fills the purse to its limit.
        _play.World.Bags.GiveMoney(player, Bags.MostMoney - player.Character.Money - 49);
        var corpse = Slay((Bags.Money, 50), (Axe, 1));
        Client.Until(() => _play.Inventory.GetCountInInvByID(Axe) == 1 && !Window.m_bVisible);
        _play.Settle();
        _play.Main.MsgSend_RequestItemBundleOpen(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.Click(Icon(0));
        Client.Until(() => Client.ChatLines.Any(static line => line.StartsWith("The purse of Tilda has no room for that much.", StringComparison.Ordinal)));
        Assert.Equal(Bags.MostMoney - 49, player.Character.Money);

        _play.World.Bags.SpendMoney(player, 1);
        Client.Click(Icon(0));
        Client.Until(() => Me.m_InfoExt.iGold == Bags.MostMoney && !Window.m_bVisible);
    }

    [Fact]
    public void What_is_too_heavy_is_not_blamed_on_the_bag()
    {
        // The bag has free places here, so only the weight of 9999 claws can be the reason for the
        // refusal.
        _play.Main.MsgSend_RequestItemBundleOpen(Slay((Claw, 9999)));
        Client.Until(() => Window.m_bVisible);
        Client.Click(Icon(0));
        Client.UntilTold(fmt.format_text_resource(TextResources.IDS_ITEM_TOOMANY_OR_HEAVY));
    }

    [Fact]
    public void What_the_party_shares_leaves_the_box_too()
    {
        var corpse = Slay((Bags.Money, 50), (Axe, 1), (Shield, 1));
        _play.Main.MsgSend_RequestItemBundleOpen(corpse);
        Client.Until(() => Window.m_bVisible);
        // The packet carries the new total, and the line tells the difference: 25. The next packet
        // brings no gain and no line.
        Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8(2).U32(0).U8(255).U32(Bags.Money).I32(Me.m_InfoExt.iGold + 25).U16(0));
        Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8(2).U32(0).U8(255).U32(Bags.Money).I32(Me.m_InfoExt.iGold).U16(0)); // too little for a share
        Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8(3).U32(0).U32(Axe).Text16("Osk").U16(1));
        Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8(5).U32(0).U8(20).U32(Shield).U16(1).U32(0).U16(2));
        Assert.Equal(["You take 25 Crell.", "Osk takes Peat Axe.", "You take Barrel Lid."], Client.InfoLines[^3..]);
        // The money and the axe have left their places. The shield has not, although the last
        // packet also put it into place 20 of the bag.
        Assert.Equal([0, 0, Shield, 0, 0, 0], Window.m_pMyDroppedItem.Select(item => item?.GetItemID() ?? 0));
        Assert.Equal(Shield, _play.Inventory.BagSlot(20)!.GetItemID());
    }

    [Fact]
    public void What_is_gone_leaves_the_box_also_after_the_party_has_shared_the_money_that_was_asked_for()
    {
        var corpse = Slay((Bags.Money, 50), (Axe, 1), (Shield, 1));
        _play.Main.MsgSend_RequestItemBundleOpen(corpse);
        Client.Until(() => Window.m_bVisible);
        // Drops the answers to requests for items, so that the client hears only the packets
        // written below.
        Client.Server.Door = static (request, answer) =>
        {
            if (request[0] != Packets.WIZ_ITEM_GET)
                answer();
        };
        Client.Click(Icon(0));
        Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8((byte)LootResult.GoldShared).I32(corpse.m_iDroppedItemID).U8(255).U32(Bags.Money).I32(Me.m_InfoExt.iGold + 25));
        Client.Click(Icon(1));
        // This answer names no place. It must go to the axe, asked for last, and not to the money,
        // whose request the shared gold has already settled.
        Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8((byte)LootResult.Gone));
        Assert.Equal([0, 0, Shield, 0, 0, 0], Window.m_pMyDroppedItem.Select(static item => item?.GetItemID() ?? 0));
    }

    [Fact]
    public void What_is_refused_stays_in_the_box_also_when_somebody_was_faster_at_what_was_asked_for_before()
    {
        var corpse = Slay((Axe, 1), (Shield, 1), (Helmet, 1));
        _play.Main.MsgSend_RequestItemBundleOpen(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.Server.Door = static (request, answer) =>
        {
            if (request[0] != Packets.WIZ_ITEM_GET)
                answer();
        };
        foreach (var lost in (int[])[0, 1]) // before what is refused, and between
        {
            // Opening the box again brings back all three items, so the second round starts like
            // the first.
            Bundles.Open(corpse.m_iDroppedItemID);
            Client.Wait(1);
            Array.ForEach([0, 1, 2], slot => Client.Click(Icon(slot)));
            Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8(3).I32(corpse.m_iDroppedItemID).U32(Window.m_pMyDroppedItem[lost]!.GetItemID()).Text16("Osk"));
            // The answers come in the order of the requests and name no item. With lost = 0 they
            // read gone, full, full: the one for the item Osk took must be used up without
            // emptying the place beside it.
            for (var slot = 0; slot < 3; slot++)
                Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8((byte)(slot == lost ? LootResult.Gone : LootResult.BagFull)));
            Assert.Equal([lost != 0, lost != 1, true], Window.m_pMyDroppedItem.Take(3).Select(static item => item != null));
        }
    }

    [Fact]
    public void What_comes_into_the_bag_while_its_box_opens_once_more_does_not_stay_in_the_box()
    {
        var corpse = Slay((Axe, 1), (Shield, 1));
        _play.Main.MsgSend_RequestItemBundleOpen(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.IsServerSilent = true;
        // Both answers are held and then come in order: the contents of the box first, the axe
        // after them. The axe must leave the freshly filled window as well.
        _play.Main.MsgSend_RequestItemBundleOpen(corpse);
        Client.Click(Icon(0));
        Client.IsServerSilent = false;
        Client.Until(() => _play.Inventory.GetCountInInvByID(Axe) == 1);
        Assert.Equal([Shield], Window.m_pMyDroppedItem.OfType<__IconItemSkill>().Select(static item => item.GetItemID()));
    }

    [Fact]
    public void What_others_take_from_another_box_stays_in_this_one_and_an_emptied_box_goes()
    {
        const int other = 9999;
        var corpse = Slay((Axe, 1), (Shield, 1));
        // Gives another monster a box with a different number, from which Osk then takes the same
        // kind of item as lies here.
        s_pOPMgr!.m_NPCs.Values.First().m_iDroppedItemID = other;
        _play.Main.MsgSend_RequestItemBundleOpen(corpse);
        Client.Until(() => Window.m_bVisible);
        Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_GET).U8(3).I32(other).U32(Axe).Text16("Osk"));
        Assert.Equal(Axe, Window.m_pMyDroppedItem[0]!.GetItemID());

        // Empties the box on the server without the window, and the client still has to clear the
        // corpse.
        _play.World.Loot.Fetch(_play.OnServer);
        Client.Until(() => corpse.m_iDroppedItemID == 0);
    }

    [Fact]
    public void Who_enters_the_zone_anew_finds_what_lies_ready_for_him()
    {
        var player = _play.OnServer;
        // Keeps the number and not the object, because the corpse is looked up afresh after the
        // zone has been entered again.
        var number = Slay((Axe, 1)).IDNumber();
        _play.World.Travel.Send(player, player.Zone, player.Place, entersAnew: true);
        Client.Until(() => player.Stage == Stage.Playing);
        Client.UntilInWorld();
        Client.Until(() => s_pOPMgr!.CorpseGetByID(number) is { m_iDroppedItemID: > 0 });
        Client.Wait(2);
        Client.Picture("loot/anew");
        _play.Main.MsgSend_RequestItemBundleOpen(s_pOPMgr!.CorpseGetByID(number)!);
        Client.Until(() => Window.m_bVisible);
        Client.Click(Icon(0));
        Client.Until(() => _play.Inventory.GetCountInInvByID(Axe) == 1 && s_pOPMgr.CorpseGetByID(number) == null);
    }

    [Fact]
    public void The_loot_settings_are_kept_by_the_server_and_follow_chat_and_options()
    {
        // Waits for the settings of the server, which could otherwise arrive late and overwrite
        // what is set here.
        Client.Until(() => _play.Main.m_bLootKnown25);
        Client.Say("/loot price lots");
        // A price that is not a number changes nothing and is answered with the usage line.
        Assert.Equal("/loot price N", Client.InfoLines[^1]);
        Client.Say("/loot fiyat 500");
        Client.Until(() => COffline2622Option.s_iLootMinPrice == 500);
        Assert.Equal([true, false], new[] { Sword + 2000, Sword }.Select(number => CUIDroppedItemDlg.OfflineFenwyrdWants(OfflineItemSpec(number, 1))));

        COption25.Set("PetOption/PetCountLoot", 0);
        // The change of an option must reach the server without undoing the price set by chat.
        Client.Until(() => _play.OnServer.Character.LootFilter is { Flags: [.., 1, 0], LeastPrice: 500 });
    }

    [Fact]
    public void The_options_of_floaters_are_saved_without_losing_those_stored_before()
    {
        COffline2622Option.StoreInt("loot_font", 19);
        Client.Say("/lootview");
        Array.ForEach(["btn_fontsize_up", "btn_fontsize_up", "btn_nomal", "btn_font_percent_down"], id => Client.Click(id));
        // Two clicks up from 19 end at 20, not 21. The -1 would show a key that was never stored.
        Assert.Equal([20, 0, 40], new[] { "loot_font", "loot_grade0", "loot_txt_ratio" }.Select(key => COffline2622Option.LoadInt(key, -1)));
        COffline2622FloatingIcons.Loot(Broth, 1);
        // The stored 40 percent comes back as 0.4 in a new floater.
        Assert.True(COffline2622FloatingIcons.s_Loot is [{ pImage: null, fFadeFrom: 0.4f }]);
        Client.Strike(Key.Escape);

        Client.Say("/skillview");
        COffline2622SkillViewOption.s_pInstance!.SetPos(40, 340);
        Client.Click("btn_sizeup");
        COffline2622FloatingIcons.Skill(101001);
        Client.Wait(0.2f);
        Client.Picture("loot/skillview");
        Client.Click("btn_onoff");
        COffline2622FloatingIcons.Skill(101001);
        // The second skill comes after the switch-off and adds nothing, so the one from before is
        // still alone.
        Assert.Equal(36, Assert.Single(COffline2622FloatingIcons.s_Skill).iW);
    }

    /// <summary>
    /// Looks the icon up at each call, and throws if the place is empty.
    /// </summary>
    private CQ7UIIcon Icon(int slot) => Window.m_pMyDroppedItem[slot]!.pUIIcon!;

    /// <summary>
    /// The bag must be open for the right click. It is closed again so that it does not lie over
    /// the box or the world.
    /// </summary>
    private void WearLamp()
    {
        _play.Give(Lamp);
        _play.OpenBag();
        _play.RightClick(_play.SlotOf(Lamp));
        Client.Until(CUIDroppedItemDlg.OfflineFenwyrdWorn);
        _play.Inventory.Close();
    }

    // A crab dies beside the character, and leaves these items in place of its own.
    private CPlayerNPC Slay(params (uint, ushort)[] items) => Kill(Meet(), items);

    private CPlayerNPC Meet()
    {
        // However long the client takes, no monster has walked off or between the box and the click.
        foreach (var creature in _play.OnServer.Zone.Creatures)
            creature.NextStep = double.MaxValue;
        return Client.StandBefore(Crab);
    }

    private CPlayerNPC Kill(CPlayerNPC seen, params (uint, ushort)[] items)
    {
        // The client's number finds the same monster on the server, which is where it has to die.
        _body = (Creature)_play.OnServer.Zone.Find((uint)seen.IDNumber())!;
        // The monster deals itself all the health it has left, so it dies at once and without a
        // fight.
        _play.World.Fights.Damage(_body, _body, _body.Health);
        Client.Until(() => s_pOPMgr!.CorpseGetByID(seen.IDNumber()) != null);
        if (items.Length > 0)
            Drop(seen, items);
        return seen;
    }

    private void ClickBox(CPlayerNPC corpse)
    {
        var (x, y) = BoxOf(corpse);
        Client.Click(x, y);
    }

    /// <summary>
    /// Projects the middle of the box with the camera of this moment. After a move or a change of
    /// view the camera must have come to rest, or the click lands beside the box.
    /// </summary>
    private static (int X, int Y) BoxOf(CPlayerNPC corpse)
    {
        var camera = CQ7Base.s_CameraData;
        var box = MathUtils._Convert3D_To_2DCoordinate(
            CPlayerOtherMgr.LootBoxCenter(corpse), camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        return (box.x, box.y);
    }

    private void Drop(CPlayerNPC corpse, params (uint, ushort)[] items)
    {
        // The box is made for this player. Waiting until the corpse bears its number lets callers
        // click or ask for it at once.
        var bundle = _play.World.Loot.Drop(_body, _play.OnServer, [.. items]);
        Client.Until(() => corpse.m_iDroppedItemID == bundle);
    }
}
