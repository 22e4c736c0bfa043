/*
 * Drives the window and the bar of the automatic hunt through a real client and compares what they
 * show with the state of the practice server. Time to hunt is kept on both sides, as HuntSeconds
 * on the server and m_iMinutes in the client, so tests set or await the side they need. Settle
 * lets the client catch up after a change made directly on the server. Pupil gives a character in
 * the world, and Field one with monsters spawned at a chosen distance.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.HuntSteps;
using static Velquor.Tests.Practice.Pupil;
using static Velquor.Tests.Practice.SkillBarPlay;

namespace Velquor.Tests.Practice;

public sealed class AutoHuntTests
{
    [Fact]
    public void The_window_takes_what_fits_its_slots_and_keeps_it_for_the_character()
    {
        const uint tail = 379002000, dew = 389165000;
        using var pupil = new Pupil(level: 10);
        var client = pupil.Client;
        Main.TaskbarButton25("btn_genie");
        Genie.SetPos(300, 100);
        pupil.Toggle(Key.K);
        // Sprint is a support skill, so the attack slot must refuse it and say why.
        client.Drag(InTree(Sprint), Genie.ShownArea(2)!);
        Assert.Equal("Only attack skills can be placed in this slot.", LastLine);
        // A right click finds the fitting slot itself: Strike lands in slot 1 and Sprint in the
        // first support slot. Slot 2 is then filled by a drag, and dragging slot 1 to slot 4 moves
        // Strike there.
        client.Click(InTree(Strike), WholeClient.RightButton);
        client.Click(InTree(Sprint), WholeClient.RightButton);
        client.Drag(InTree(201003), Genie.ShownArea(2)!);
        client.Drag(Genie.ShownArea(1)!, Genie.ShownArea(4)!);
        client.Picture("autohunt/window");
        var standing = CGameBase.s_pPlayer!.Position();
        // Dropping an icon on the open ground empties slot 2. The drop must not count as a click
        // on the ground, so the player may not have moved a second later.
        client.Drag(Genie.ShownArea(2)!.GetPos().x + 9, Genie.ShownArea(2)!.GetPos().y + 9, 760, 460);
        client.Wait(1);
        Assert.Equal(0, CGameBase.s_pPlayer.Distance(standing));
        client.Click("btn_not_attack");
        pupil.Toggle(Key.K);
        pupil.Toggle(Key.I);
        client.Click("btn_recovery");
        pupil.World.Bags.Give(pupil.Hero, tail, 1);
        pupil.Settle();
        client.Drag(InBag(tail), Genie.ShownArea(FirstPotion)!);
        Assert.Equal(("This item has no skill to use.", 0u), (LastLine, Genie.SlotValue(FirstPotion)));
        client.Drag(InBag(BrothItem), Genie.ShownArea(FirstPotion)!);
        pupil.World.Bags.Give(pupil.Hero, dew, 1);
        pupil.Settle();
        client.Drag(InBag(dew), Genie.ShownArea(FirstPotion)!);
        // The refused item must leave the slot as it was, with the broth still in it.
        Assert.Equal(("Only potions for health can be placed in this slot.", BrothItem), (LastLine, Genie.SlotValue(FirstPotion)));
        client.Drag(InBag(BrothItem), Slot(1));
        client.Drag(Slot(1), Genie.ShownArea(FirstPotion + 1)!);
        // A drag from the skill bar copies: the potion slot takes the item's number, while the bar
        // keeps the skill that it holds for it.
        Assert.Equal((BrothItem, Broth), (Genie.SlotValue(FirstPotion + 1), Bar.OfflineSkillAt(0, 1)));
        client.Click("btn_hp_recovery_on");

        // The options are read before the slider is dragged from its middle to its right end,
        // since setting the potion rate to 100 must not write into the game's own options.
        var (slider, options) = (((CQ7UIScrollBar)client.Find("scr_hp_recovery_rate")).m_rcRegion, client.Read("Option.ini"));
        client.Drag((slider.left + slider.right) / 2, slider.top + 8, slider.right, slider.top + 8);
        Assert.Equal(options, client.Read("Option.ini"));
        client.Picture("autohunt/potions");

        pupil.LogInAgain();
        // Slots 1 to 3 are empty again, 4 holds the moved Strike, and the potion and Sprint are
        // where they were put, all of it read back after a new login.
        Assert.Equal([0, 0, 0, Strike, BrothItem, Sprint], new[] { 1, 2, 3, 4, FirstPotion, FirstAssist }.Select(Genie.SlotValue));
        Assert.Equal((true, true, 100), (Genie.m_bNoBasicAttack, Genie.m_bPotionOn[HpPotion], Genie.m_iPotionRate[HpPotion]));
        // After the promotion the slots hold the skills of the new class: Strike has become 205001
        // and Sprint 205002 by the time the hunt runs.
        pupil.World.ClassMaster.Promote(pupil.Hero);
        pupil.Settle();
        client.Click("btn_genie_start");
        client.Until(() => Genie.m_bRunning);
        Assert.Equal((205001u, 205002u), (Genie.SlotValue(4), Genie.SlotValue(FirstAssist)));

        client.Restart();
        // Whoever enters next finds an empty slot, a hunt at rest and 120 minutes, so nothing of
        // the first character's settings has passed over.
        client.EnterWorld("Odo", "Sedge");
        Assert.Equal((0u, false, 120), (Genie.SlotValue(4), Genie.m_bRunning, Genie.m_iMinutes));
    }

    [Fact]
    public void An_impatient_start_spends_one_spirit()
    {
        using var pupil = new Pupil();
        pupil.Hero.Character.HuntSeconds = 0;
        pupil.World.Bags.Give(pupil.Hero, SPIRIT_OF_GENIE, 3);
        pupil.Settle();
        // The client must also believe that no time is left, or the start would not need a spirit.
        // Two requests in a row may take the three spirits down to two, not to one; the wait gives
        // a second loss time to show.
        Genie.m_iMinutes = 0;
        Genie.RequestStart();
        Genie.RequestStart();
        pupil.Client.Until(() => Genie.m_bRunning);
        pupil.Client.Wait(1);
        Assert.Equal(2, CountInBag(SPIRIT_OF_GENIE));
    }

    [Fact]
    public void It_walks_up_to_its_prey_whatever_the_camera()
    {
        using var field = new Field(Field.Warrior);
        // An hour in hand lets the hunt start without a spirit.
        field.Hero.Character.HuntSeconds = AutoHunts.Hour;
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_BACKWARD);
        var boar = field.Spawn(Field.Boar, 8);
        field.Client.Click("btn_genie_start");
        field.Client.Within(20, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void Without_time_a_start_spends_a_spirit_and_the_hammer_mends_what_is_worn()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        pupil.Hero.Character.HuntSeconds = 0;
        client.Click("btn_genie_start");
        client.Until(() => Genie.m_iMinutes == 0);
        Assert.StartsWith("The Ridod could not be started", LastLine);
        // The first refusal taught the client that it has no minutes, so a second click is turned
        // down without asking the server.
        Assert.False(client.Sends(Packets.WIZ_GENIE, () => client.Click("btn_genie_start")));

        pupil.World.Bags.Give(pupil.Hero, SPIRIT_OF_GENIE, 3);
        pupil.World.Bags.Give(pupil.Hero, Repairs.Hammer, 2);
        pupil.World.Wear.SetAll(pupil.Hero, 0);
        pupil.Settle();
        Genie.m_bEtc[UsesHammer] = Genie.m_bEtc[UsesSpirit] = Genie.m_bEtc[WeaponBroken] = true; // which the hammer spares him the way to town for
        client.Click("btn_genie_start");
        var weapon = Main.m_pUIInventory.m_pMySlot[GameDef.ITEM_SLOT_HAND_RIGHT]!;
        // Both have to come true: the spirit starts the hunt, and the hammer brings the weapon
        // back from zero to full durability.
        client.Until(() => Genie.m_bRunning && weapon.iDurability == weapon.MaxDurability);
        Assert.Equal(0u, weapon.pUIIcon!.m_dwStyle & Q7UIDef.UISTYLE_DURABILITY_EXHAUST);
        Assert.Contains("Spirit of Ridod: +1 day.", client.InfoLines);
        Assert.Equal((24 * 60, 2, 1), (Genie.m_iMinutes, CountInBag(SPIRIT_OF_GENIE), CountInBag(Repairs.Hammer)));

        // One spirit in the last hour, and one when the time ends all at once.
        foreach (var (seconds, spirits) in new[] { (AutoHunts.Hour + 0.2, 1), (0.2, 0) })
        {
            // Just over the limit, so that the hunt itself crosses it 0.2 seconds later. The
            // spirits go from two to one at the hour, and from one to none when the time runs out.
            pupil.Hero.Character.HuntSeconds = seconds;
            // More than 60 minutes shows that the new day has been credited; the two flags show
            // that the server hunts on and no start is still open.
            client.Until(() => CountInBag(SPIRIT_OF_GENIE) == spirits && Genie is { m_iMinutes: > 60, m_bServerRunning: true, m_bStartPending: false });
            Assert.True(Genie.m_bRunning);
        }
        client.Click("btn_genie_stop");
        // m_bGenieOn25 goes out with the stop, so after it both the window and the server's hero
        // must be at rest.
        client.Until(() => !Main.m_bGenieOn25);
        Assert.False(Genie.m_bRunning || pupil.Hero.IsHunting);
    }

    [Fact]
    public void The_bar_names_the_monsters_to_hunt_and_stays_where_it_was_dragged()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        pupil.Hero.Place = new Spot(816, 549);
        pupil.LogInAgain();
        // The nearest kinds can be told only when the client knows every creature of the zone and
        // has finished loading.
        client.Until(() => CGameBase.s_pOPMgr!.m_NPCs.Count == pupil.Hero.Zone.Creatures.Count && !VelquorPerfStats.ZoneLoading);
        var own = CGameBase.s_pPlayer!;
        // Sorted by distance before the names are made distinct, so each kind is represented by
        // its nearest monster: kinds[0] is the closest kind and kinds[1] the next.
        var kinds = CGameBase.s_pOPMgr!.m_NPCs.Select(entry => entry.Value).Where(own.IsHostileTarget)
            .OrderBy(npc => npc.Distance(own.Position())).DistinctBy(npc => npc.IDString()).ToArray();
        client.Click("btn_TargetOneOn");
        client.Until(() => client.InfoLines.Contains("Choose a monster first. Ridod then hunts only its kind."));
        client.DoubleClick(client.Find("btn_genie_open"));
        client.Wait(1);
        Assert.True(Genie.m_bVisible);
        Genie.SetVisible(false);
        Name(kinds[1], "btn_TargetOneOn");
        client.Click("btn_genie_start");
        client.Until(() => Genie.m_bRunning);
        // Only the second nearest kind is on the list, so for six seconds the hunter must leave
        // the closer one alone.
        Assert.False(client.Sends(Packets.WIZ_ATTACK, () => client.Wait(6)));

        client.Click("btn_TargetOneAdd");
        Name(kinds[0], "btn_TargetTwoOn");
        client.Click("btn_TargetOneOn");
        // The click on the first tick changes nothing while a second monster stands below it; the
        // player is pointed to the minus instead.
        Assert.Equal([true, true, false], Genie.m_bTarget);
        client.Until(() => client.InfoLines.Contains("There is another monster below this one. Use the minus beside it to take this one off the list."));
        client.Until(() => own.m_bAttackContinous && own.IsAttackableTarget(own.TargetPointerCheck(true)));
        client.Picture("autohunt/hunting");
        client.Click("btn_TargetOneReturn");
        // The minus takes the first row off and the second moves up into its place.
        Assert.Equal([kinds[0].IDString(), "", ""], Genie.m_szTarget);
        var english = kinds[0].IDString();
        Gallery.Speak(client, "TR");
        Assert.NotEqual(english, kinds[0].IDString());
        // The list stores names, so a change of language has to translate them, or they would no
        // longer match the monsters.
        Assert.Equal(kinds[0].IDString(), Genie.m_szTarget[0]);
        Gallery.Speak(client, "EN");

        var corner = s_pBar!.GetPos();
        client.Drag(corner.x + 20, corner.y + 12, corner.x - 280, corner.y + 212);
        pupil.LogInAgain();
        // Grabbed at (20, 12) and let go at (-280, 212), both from its corner, the bar has moved
        // by (-300, 200) and must be there after a new login.
        Assert.Equal(new _POINT(corner.x - 300, corner.y + 200), s_pBar.GetPos());

        void Name(CPlayerBase monster, string tick)
        {
            Main.TargetSelect(monster);
            client.DoubleClick(client.Find(tick)); // the second click does not take the monster off again
        }
    }
}
