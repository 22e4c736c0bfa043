/*
 * Plays with pets as a player would, by clicks and keys in a whole client that is joined to a
 * practice server. Hatch, Call, Feed and Fight hold the longer steps, while other tests put the
 * pet into the cloak's slot on the server and summon it there to save the way. Such a change
 * reaches the client only after some steps, so the tests wait with Until, Wait or Settle before
 * they look. Pet is what the client knows and OnServer what the server holds, and many checks
 * compare the two. IsServerSilent holds back the answers to test what happens while a request is
 * pending.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class PetPlayTests : IDisposable
{
    private const short Keeper = 13080;
    /// <summary>
    /// Keeper and Boar are numbers of creatures, while Crab and Toad below are the items that hold
    /// a pet.
    /// </summary>
    private const short Boar = 103;
    private const uint Egg = CUIPetQuest25.EGG, Crab = 610001000, Toad = 610002000, Scroll = 381002000, Whistle = 381003000;
    private const uint Minnows = 389570000, Pie = 389590000, Collar = 389601000, Claws = 389602000;

    private readonly BagPlay _play = new();

    private WholeClient Client => _play.Client;

    /// <summary>
    /// Looked up at each use, because the owner's travels can put another pet here. It must not be
    /// used while none is out.
    /// </summary>
    private Pet OnServer => _play.World.Pets.Of(_play.OnServer)!;

    private static COffline2622Pet.PetStateInfo Pet => COffline2622Pet.State;

    private static COffline2622PetWindow Window => COffline2622PetWindow.s_pInstance!;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void An_egg_becomes_a_pet_that_is_called_fed_dressed_and_sent_to_fight()
    {
        _play.Give(Egg, Whistle, Minnows, Pie, Collar, Claws);
        // One portion is eaten, and the second is needed to be refused once the pet is full.
        _play.World.Bags.Give(_play.OnServer, Minnows, 1);
        Hatch("Clicker");
        Assert.Equal("Clicker", _play.At(_play.SlotOf(Crab))!.pUnique25!.Name);
        Client.Picture("pets/hatched");
        COffline2622PetUpgrade.s_pInstance!.Close();

        // Without a pet the key only tells what to do.
        Client.Strike(Key.P);
        Client.UntilTold("No pet is with you. Wear one, then blow a whistle.");
        Call();
        Client.Wait(1);
        Assert.Equal(("Clicker", 1, true), (Pet.Name, Pet.Level, COffline2622Pet.s_pBar!.m_bVisible));
        Client.Picture("pets/called");
        var bar = COffline2622Pet.s_pHotkey!;
        var edge = bar.m_rcRegion.right;
        // Turning the bar must leave its right edge in place, both on the way to the other form
        // and on the way back.
        for (var turn = 0; turn < 2; turn++)
        {
            bar.OnButton("btn_change", bar);
            Assert.Equal(edge, bar.m_rcRegion.right);
        }

        // Fed
        OnServer.Life.Satisfaction = 3000;
        Client.Click(COffline2622Pet.s_pBar!);
        Client.ClickIn(Window, "btn_item");
        Client.ClickIn(Window.m_pPageItem, "area_pet");
        Feed(Minnows, "pets/feeding");
        // The minnows add about 2000 to the 3000. The range leaves room for the hunger that grows
        // while the client waits.
        Client.Until(() => Pet.Satisfaction is > 4900 and <= 5000);
        Feed(Pie);
        Client.Until(() => Pet.Satisfaction == PetLife.FullStomach);
        // Nothing more fits now, so this food is refused with a message.
        Feed(Minnows);
        Client.UntilTold("Your pet is full.");

        // Dressed
        var attack = OnServer.Attack;
        // The first thing goes over with the left button and the second with the right, as both
        // must work.
        foreach (var (thing, button) in new[] { (Collar, WholeClient.LeftButton), (Claws, WholeClient.RightButton) })
        {
            Client.Click(Window.m_pBagAreas[_play.SlotOf(thing) - ItemSlot.Bag]!, button);
            _play.Settle();
        }
        Assert.Equal([Collar, Claws, 0, 0], Pet.ItemIds);
        // Together the two things must add 14 to the attack, and the server must hold the collar
        // in the first place.
        Assert.Equal((attack + 14, Collar), (OnServer.Attack, OnServer.Life.Items[0]!.Number));
        Client.Step(2);
        Client.Picture("pets/things");
        Client.ClickIn(Window, "btn_state");
        Client.Step(2);
        Client.Picture("pets/state");

        // A skill for its bar
        Client.ClickIn(Window, "btn_skill");
        Client.ClickIn(Window.m_pPageSkill, "1");
        Client.Picture("pets/skills");
        // The first click chose the skill, and this one puts it into the first cell of the bar,
        // which Fight uses later.
        Client.ClickIn(Window.m_pPageSkill, "1");
        Assert.Equal(301001u, COffline2622Pet.s_pHotkey!.m_Cells[0]);
        Window.Close();

        Fight();

        // A thing that is taken back leaves what it has learnt as it is
        var life = OnServer.Life;
        Client.Click(COffline2622Pet.s_pBar!);
        Client.ClickIn(Window, "btn_item");
        Client.Click(Window.m_pPetAreas[0]!);
        _play.Settle();
        Client.Wait(1);
        // Taking the collar back makes the server tell the pet's state again, and that must not
        // change what the client shows as learnt.
        Assert.Equal(life.Experience, Pet.Exp);

        // The icon of the pet in the row of effects sends it home
        CMagicSkillMng.OfflineSendPetCancel(Pets.SummonSkill);
        Client.UntilTold("Your familiar is gone.");
        // The pet is gone, so the key must not open its window.
        Client.Strike(Key.P);
        Assert.False(Window.m_bVisible);
        // Both numbers are kept in hundredths of a percent, and the division drops the rest: 4250
        // is shown as 42%.
        Assert.Contains($"Exp {life.Experience / 100}%  Satisfaction {life.Satisfaction / 100}%", CUIImageTooltipDlg.ItemStateLines25(_play.At(_play.SlotOf(Crab)))[^1]);
        Assert.Equal((false, -1, false), (Pet.Out, COffline2622PetHooks.PetHpPercent, COffline2622Pet.s_pBar!.m_bVisible));
    }

    [Fact]
    public void A_pet_stays_in_the_world_beside_its_window_and_keeps_its_icon_when_its_owner_dies()
    {
        _play.Give(Egg, Whistle);
        Hatch("Clicker");
        COffline2622PetUpgrade.s_pInstance!.Close();
        Call();
        Client.Click(COffline2622Pet.s_pBar!);
        Client.Wait(1);
        // Counted while both are alive, to compare with the number after the death: the icon must
        // be neither lost nor doubled.
        var effects = _play.Main.m_pUIStateBarAndMiniMap.MobilBufSayisi25();
        Client.Picture("pets/beside-its-window");
        Window.Close();

        // Takes all the health of the owner at once, with the pet as the one that deals the
        // damage.
        _play.World.Fights.Damage(OnServer, _play.OnServer, _play.OnServer.Health);
        Client.Until(() => _play.Main.m_pOffline2622Resurrection!.m_bVisible);
        Client.Click("btn_ok");
        Client.Until(() => Me.IsAlive() && COffline2622PetWindow.PetInWorld() != null);
        Assert.Equal((1, 1), (effects, _play.Main.m_pUIStateBarAndMiniMap.MobilBufSayisi25()));
    }

    [Fact]
    public void A_scroll_turns_a_pet_into_another_kind_and_its_name_stays()
    {
        _play.Give(Egg, Scroll, Collar);
        // The egg gets a flag that must pass on to the pet and later through the change of its
        // kind.
        _play.Change(Egg, egg => egg with { Flag = ItemFlag.Unbound }); // which it stays
        Hatch("Clicker");
        Assert.Equal((ItemFlag.Unbound, (byte)ItemFlag.Unbound), (_play.OnServer.Character.Items[_play.SlotOf(Crab)].Flag, _play.At(_play.SlotOf(Crab))!.byFlag25));
        var window = COffline2622PetUpgrade.s_pInstance!;
        // The window asks for what is missing, one thing after the other: first the pet and then
        // the scroll.
        Client.ClickIn(window, "btn_ok");
        Client.UntilTold("Put the familiar or Ibbet's Egg");
        ClickBag(window, Crab);
        Client.ClickIn(window, "btn_ok");
        Client.UntilTold("Put the transformation scroll");
        // The window accepts the collar in the scroll's place, and the refusal comes as a line of
        // chat.
        ClickBag(window, Collar);
        Client.ClickIn(window, "btn_ok");
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("That takes a Scroll of Another Coat.", StringComparison.Ordinal)));
        // Takes the collar out again, to make room for the scroll.
        Client.ClickIn(window, "area_item0");
        ClickBag(window, Scroll);
        // With the answer held back the first request stays open, so that the second click can be
        // tested against it.
        Client.IsServerSilent = true;
        Client.ClickIn(window, "btn_ok");
        Assert.False(Client.Sends(Packets.WIZ_ITEM_UPGRADE, () => Client.ClickIn(window, "btn_ok"))); // nor a second scroll
        Client.IsServerSilent = false;
        Client.Until(() => window.m_pResult?.GetItemID() == Toad);
        _play.Settle();
        Assert.Equal(ItemFlag.Unbound, _play.OnServer.Character.Items[_play.SlotOf(Toad)].Flag);
        // The name has passed to the new kind, and the one scroll is used up.
        Assert.Equal(("Clicker", 0), (_play.OnServer.Character.Items[_play.SlotOf(Toad)].Pet!.Name, Bags.CountOf(_play.OnServer.Character, Scroll)));
        Client.Picture("pets/changed");

        // The window stays open when he walks away from the keeper
        _play.World.Travel.Send(_play.OnServer, _play.OnServer.Zone, new Spot(813, 611));
        Client.Wait(2);
        ClickBag(window, Toad);
        ClickBag(window, Collar);
        Client.ClickIn(window, "btn_ok");
        // The open window still sends its request, but the server refuses it because of the
        // distance.
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("You are too far away to be heard.", StringComparison.Ordinal)));
    }

    [Fact]
    public void Of_two_pets_the_one_that_was_picked_is_changed_or_none()
    {
        _play.Give(Scroll);
        // Both pets lie in items of the same number, so only the slot and the life inside tell
        // them apart.
        foreach (var (id, name) in new[] { (1u, "Clicker"), (2u, "Biter") })
            Assert.True(_play.World.Bags.Give(_play.OnServer, _play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = id, Name = name } }));
        _play.Settle();
        // SlotOf finds the first of the two, which is Clicker, and Biter lies in the next slot.
        var slot = _play.SlotOf(Crab);
        OpenNest();
        var window = COffline2622PetUpgrade.s_pInstance!;
        Assert.Equal(["Clicker", "Biter"], new[] { slot, slot + 1 }.Select(each => window.m_pBag[each - ItemSlot.Bag]!.pUnique25?.Name));
        ClickBag(window, Crab);
        ClickBag(window, Scroll);
        Assert.Equal("Clicker", window.m_pPet!.pUnique25?.Name);

        Client.Strike(Key.I);
        Client.Step(2);
        // The two pets change places, so the slot that was picked now holds the other one.
        _play.Drag(slot, slot + 1);
        _play.Settle();
        Client.Step(2);
        // The window lets go of the pet rather than change the wrong one. The scroll has not moved
        // and stays in.
        Assert.Equal((null, Scroll), (window.m_pPet, window.m_pMat[0]?.GetItemID()));
        // Clicker lies one slot further now, and picking that slot must change him and not Biter.
        Client.ClickIn(window, $"a_slot_{slot + 1 - ItemSlot.Bag}");
        Client.ClickIn(window, "btn_ok");
        Client.UntilTold("Familiar ready: Clicker");
    }

    [Fact]
    public void Food_that_was_moved_while_the_question_stood_is_eaten()
    {
        _play.Give(Minnows);
        _play.OnServer.Character.Items[WornSlot.Cloak] = _play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = 5, Name = "Clicker", Satisfaction = 3000 } };
        _play.World.Pets.Summon(_play.OnServer);
        Client.Until(() => COffline2622PetWindow.PetInWorld() != null);
        Client.Click(COffline2622Pet.s_pBar!);
        Client.ClickIn(Window, "btn_item");
        var slot = _play.SlotOf(Minnows);
        // Opens the question whether to feed, which stands while the food is moved.
        Client.Click(Window.m_pBagAreas[slot - ItemSlot.Bag]!);
        Client.Strike(Key.I);
        Client.Step(2);
        // The question was asked about the old slot, so the answer must find the food in its new
        // one.
        _play.Drag(slot, slot + 1);
        Client.Until(() => _play.SlotOf(Minnows) == slot + 1);
        Client.Wait(1);
        Client.ClickIn(Window.m_pFeedMsg, "btn_ok");
        // From 3000 the satisfaction can pass 4500 only if the food was eaten.
        Client.Until(() => OnServer.Life.Satisfaction > 4500);
        Assert.Equal(0, _play.CountOf(Minnows));
    }

    [Theory]
    [InlineData(WholeClient.LeftButton, false)]
    [InlineData(WholeClient.RightButton, false)]
    [InlineData(WholeClient.LeftButton, true)]
    public void Things_that_are_clicked_faster_than_the_server_answers_are_all_handed_over_and_all_taken_back(int button, bool isFoodAskedAbout)
    {
        _play.Give(Collar, Claws, Minnows);
        _play.OnServer.Character.Items[WornSlot.Cloak] = _play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = 5, Name = "Clicker" } };
        _play.World.Pets.Summon(_play.OnServer);
        Client.Until(() => COffline2622PetWindow.PetInWorld() != null);
        Client.Click(COffline2622Pet.s_pBar!);
        Client.ClickIn(Window, "btn_item");
        // In this case the question about the food stands open while the other things are handed
        // over.
        if (isFoodAskedAbout)
            Client.Click(Window.m_pBagAreas[_play.SlotOf(Minnows) - ItemSlot.Bag]!);
        // The cells are collected before the first click, because SlotOf could no longer find a
        // thing that has already been moved.
        ClickBoth([.. new[] { Collar, Claws }.Select(thing => Window.m_pBagAreas[_play.SlotOf(thing) - ItemSlot.Bag]!)]);
        Assert.Equal([Collar, Claws, 0, 0], OnServer.Life.Items.Select(item => item?.Number ?? 0));
        ClickBoth(Window.m_pPetAreas[..2]!);
        Assert.All(OnServer.Life.Items, Assert.Null);

        void ClickBoth(CQ7UIArea[] cells)
        {
            // No answer comes between the clicks, so the second one falls into the time in which
            // the first is still pending.
            Client.IsServerSilent = true;
            foreach (var cell in cells)
            {
                Client.Click(cell, button);
                Client.Wait(0.2f);
            }
            Client.IsServerSilent = false;
            // Only when the client has nothing pending any more has each click been answered.
            Client.Until(() => !CQ7UIBase.MustWait);
            Client.Wait(1);
        }
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_key_for_the_nearest_NPC_passes_over_pets(bool isOwn)
    {
        var hero = _play.OnServer;
        hero.Character.Items[WornSlot.Cloak] = _play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = 5, Name = "Clicker", Satisfaction = 5000 } };
        _play.World.Pets.Summon(hero);
        Client.Until(() => COffline2622PetWindow.PetInWorld() != null);
        var number = Pet.Nid;
        // The client then no longer knows the pet as its owner's, which stands for the pet of
        // somebody else.
        if (!isOwn)
            Pet.Nid = -1; // all else is the same
        Client.Strike(Key.B);
        // A negative number would mean that nothing was chosen, so the key must find a creature,
        // and not the pet.
        Assert.False(CGameBase.s_pPlayer!.m_iIDTarget is var chosen && (chosen < 0 || chosen == number), $"{chosen} was chosen.");
    }

    [Fact]
    public void A_skill_that_another_order_came_before_need_not_wait()
    {
        const uint nip = 301001, lickWounds = 301002;
        var hero = _play.OnServer;
        hero.Character.Items[WornSlot.Cloak] = _play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = 5, Name = "Clicker", Level = 3, Satisfaction = 5000 } };
        _play.World.Pets.Summon(hero);
        var boar = _play.World.Monsters.Spawn(hero.Zone, new CreaturePlace(Boar, hero.Place.X + 18, hero.Place.Z));
        // The boar stays 18 away, so the pet has to walk before it can bite.
        boar.NextStep = double.MaxValue;
        Client.Until(() => COffline2622PetWindow.PetInWorld() != null && CGameBase.CharacterGetByID(boar.Id, true) != null);
        _play.Main.TargetSelect(boar.Id, true);
        COffline2622PetWindow.UseSkill(nip);
        // Comes while the pet is still on its way, so the first skill is given up before it has
        // been used.
        COffline2622PetWindow.UseSkill(lickWounds);
        Client.Until(() => COffline2622PetWindow.s_Recast.ContainsKey(lickWounds));
        Client.Wait(1);
        // The skill that was given up has had no effect, so it must work again at once instead of
        // waiting for its pause to end.
        COffline2622PetWindow.UseSkill(nip);
        Client.Within(5, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void A_pet_that_shall_attack_leaves_a_monster_alone_once_its_owner_has_chosen_none()
    {
        var hero = _play.OnServer;
        hero.Character.Items[WornSlot.Cloak] = _play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = 5, Name = "Clicker", Satisfaction = 5000 } };
        _play.World.Pets.Summon(hero);
        var boar = _play.World.Monsters.Spawn(hero.Zone, new CreaturePlace(Boar, hero.Place.X + 18, hero.Place.Z));
        Client.Until(() => COffline2622PetWindow.PetInWorld() != null && CGameBase.CharacterGetByID(boar.Id, true) != null);
        _play.Main.TargetSelect(boar.Id, true);
        // Long enough for a look to grow stale, but the client still has the boar as its target,
        // so the order must come nevertheless.
        Client.Wait(7);
        COffline2622Pet.SendMode(COffline2622Pet.MODE_ATTACK);
        Client.Within(2, () => OnServer.Order?.Target == boar);

        COffline2622Pet.SendMode(COffline2622Pet.MODE_DEFENCE);
        _play.Main.TargetSelect(null);
        // With no target chosen the last look has to grow stale before the pet may attack again.
        Client.Wait(5);
        // The button stands for the present mode, and a click on it asks for the next, which is to
        // attack.
        Client.ClickIn(COffline2622Pet.s_pHotkey!.Find("HotKey_Horizontal"), "btn_def");
        Client.Until(() => Pet.Mode == COffline2622Pet.MODE_ATTACK);
        Client.Wait(1);
        Assert.Null(OnServer.Order);
    }

    [Fact]
    public void Whoever_clicks_again_as_the_answer_comes_keeps_the_mode_that_he_asked_for()
    {
        _play.OnServer.Character.Items[WornSlot.Cloak] = _play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = 5, Name = "Clicker" } };
        _play.World.Pets.Summon(_play.OnServer);
        Client.Until(() => COffline2622PetWindow.PetInWorld() != null);
        Client.Wait(1);
        Client.Point(COfflineUI.Find(COffline2622Pet.s_pHotkey!.Find("HotKey_Horizontal"), "btn_def")!);
        Client.Step(2);
        // The pointer is already in place, so the click needs no steps of its own and can fall
        // right after the answer below.
        Client.ClickAtOnce();
        Client.Until(() => Pet.Mode == COffline2622Pet.MODE_ATTACK);
        // Falls into the moment in which the buttons change. It must not be taken as a wish for
        // the mode after that.
        Client.ClickAtOnce();
        Client.Wait(2);
        Assert.Equal(COffline2622Pet.MODE_ATTACK, Pet.Mode);
    }

    [Fact]
    public void A_pet_that_is_called_after_the_character_selection_has_its_mode_again()
    {
        _play.OnServer.Character.Items[WornSlot.Cloak] = _play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = 5, Name = "Clicker" } };
        Summon();
        Client.ClickIn(COffline2622Pet.s_pHotkey!.Find("HotKey_Horizontal"), "btn_def");
        Client.Until(() => Pet.Mode == COffline2622Pet.MODE_ATTACK);
        // Leaves the world and comes back, so the pet has to be called again. Client and server
        // must both have the mode from before.
        Client.ReenterWorld();
        Summon();
        Assert.Equal((COffline2622Pet.MODE_ATTACK, PetMode.Attack), (Pet.Mode, OnServer.Mode));

        void Summon()
        {
            _play.World.Pets.Summon(_play.OnServer);
            Client.Until(() => COffline2622PetWindow.PetInWorld() != null);
            Client.Wait(1);
        }
    }

    [Fact]
    public void The_name_of_a_second_egg_can_be_typed_while_the_first_one_hatches()
    {
        _play.Give(Egg, Egg);
        OpenNest();
        var window = COffline2622PetUpgrade.s_pInstance!;
        // The eggs lie side by side, and the second is picked by the slot after this one.
        var first = _play.SlotOf(Egg) - ItemSlot.Bag;
        Client.ClickIn(window, $"a_slot_{first}");
        Client.Type("Clicker");
        Client.IsServerSilent = true;
        Client.ClickIn(window, "btn_ok");
        Client.ClickIn(window, $"a_slot_{first + 1}");
        // Half of the name is typed before the answer for the first egg comes and half after it.
        // If that answer emptied the field or took the focus, Biter would not come out whole.
        Client.Type("Bi");
        Client.IsServerSilent = false;
        Client.UntilTold("Familiar ready: Clicker");
        Client.Type("ter");
        Client.ClickIn(window, "btn_ok");
        Client.UntilTold("Familiar ready: Biter");
    }

    [Fact]
    public void A_box_that_stands_open_closes_once_the_pet_has_brought_what_was_in_it()
    {
        var hero = _play.OnServer;
        hero.Character.Items[WornSlot.Cloak] = _play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = 5, Name = "Clicker" } };
        _play.World.Pets.Summon(hero);
        var boar = _play.World.Monsters.Spawn(hero.Zone, new CreaturePlace(Boar, hero.Place.X + 3, hero.Place.Z));
        Client.Until(() => COffline2622PetWindow.PetInWorld() != null && CGameBase.CharacterGetByID(boar.Id, true) != null);
        // The boar is made the cause of its own death, and the box is then dropped by hand, so its
        // contents are known.
        _play.World.Fights.Damage(boar, boar, boar.Health);
        var box = _play.World.Loot.Drop(boar, hero, [(Axe, 1), (Helmet, 1)]);
        // The client can open the box only when the body there knows its number.
        Client.Until(() => CGameBase.s_pOPMgr!.CorpseGetByID(boar.Id)?.m_iDroppedItemID == box);
        _play.Main.MsgSend_RequestItemBundleOpen(CGameBase.s_pOPMgr!.CorpseGetByID(boar.Id));
        Client.Until(() => _play.Main.m_pUIDroppedItemDlg.m_bVisible);
        // The window of the box is open by now, so the pet empties a box that its owner is looking
        // into.
        COffline2622Pet.SendMode(COffline2622Pet.MODE_LOOTING);
        Client.Until(() => _play.Inventory.GetCountInInvByID(Helmet) == 1);
        // Nothing is left in the box, so its window has to close by itself within a second.
        Client.Within(1, () => !_play.Main.m_pUIDroppedItemDlg.m_bVisible);
    }

    /// <summary>
    /// Clicks the food and says yes to the question. It does not wait for the answer, so the caller
    /// has to wait for the effect. The picture is taken while the question is open.
    /// </summary>
    private void Feed(uint food, string? picture = null)
    {
        Client.Click(Window.m_pBagAreas[_play.SlotOf(food) - ItemSlot.Bag]!);
        if (picture != null)
            Client.Picture(picture);
        Client.ClickIn(Window.m_pFeedMsg, "btn_ok");
    }

    /// <summary>
    /// Goes the player's way through the talk with the keeper, and returns once the window is open,
    /// so that callers may read its instance.
    /// </summary>
    private void OpenNest()
    {
        Client.TalkTo(Keeper);
        Client.Picture("pets/keeper");
        Client.Pick("Hatch my egg.");
        Client.Until(() => COffline2622PetUpgrade.s_pInstance?.m_bVisible == true);
    }

    /// <summary>
    /// Brings an egg through both refusals of a name before it hatches, and leaves the window open
    /// for the caller to use or close.
    /// </summary>
    private void Hatch(string name)
    {
        OpenNest();
        var window = COffline2622PetUpgrade.s_pInstance!;
        ClickBag(window, Egg);
        ClickBag(window, Egg);
        // After two clicks on the same egg the field for the name must have the focus, or the
        // typing below would go elsewhere.
        Assert.True(CQ7UIBase.s_pFocusedEdit?.IsBelow25(window));
        // With an empty name the window itself asks for a length of 1 to 15.
        Client.ClickIn(window, "btn_ok");
        Client.UntilTold("The name must be 1-15 characters.");
        // One sign is long enough, so this name passes the first check and is refused as invalid.
        Client.Type("!");
        Client.ClickIn(window, "btn_ok");
        Client.UntilTold("Familiar: Invalid name.");
        // Removes the refused sign, which would otherwise stand before the name.
        Client.Strike(Key.Backspace);
        Client.Type(name);
        Client.Step(2);
        Client.Picture("pets/egg");
        Client.ClickIn(window, "btn_ok");
        Client.UntilTold($"Familiar ready: {name}");
        _play.Settle();
    }

    /// <summary>
    /// The window numbers its slots from the start of the bag, so the slots of the worn items are
    /// taken off.
    /// </summary>
    private void ClickBag(COffline2622BagWindow window, uint item) => Client.ClickIn(window, $"a_slot_{_play.SlotOf(item) - ItemSlot.Bag}");

    /// <summary>
    /// Wears the pet, puts the whistle on the hotkeys and blows it there. It waits for the name
    /// Clicker, so it serves only for a pet of that name.
    /// </summary>
    private void Call()
    {
        _play.OpenBag();
        _play.RightClick(_play.SlotOf(Crab));
        _play.Settle();
        // The free slot is read before the whistle is clicked, since that is the one it will take.
        Assert.True(_play.Main.m_pUIHotKeyDlg.GetEmptySlotIndex(out var free));
        _play.RightClick(_play.SlotOf(Whistle));
        _play.Inventory.Close();
        Client.Step(2);
        Client.Click(_play.Main.m_pUIHotKeyDlg.m_pMyHotkey[0, free]!.pUIIcon!);
        Client.UntilTold("Familiar summoned: Clicker");
        Client.Until(() => COffline2622PetWindow.PetInWorld() != null);
    }

    private void Fight()
    {
        // Uses a boar that already lives in the zone, and fails if there is none.
        var monster = _play.OnServer.Zone.Creatures.First(creature => creature.Origin.Prototype == Boar);
        _play.World.Travel.Send(_play.OnServer, monster.Zone, new Spot(monster.Place.X + 4, monster.Place.Z));
        // The pet comes after its owner, under another number.
        Client.Until(() => OnServer.DistanceTo(_play.OnServer) < 5 && COffline2622PetWindow.PetInWorld()?.IDNumber() == OnServer.Id);
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_THIRD_PERSON);
        // Without a target the order must only bring a message, so the choice is removed first.
        Me.m_iIDTarget = -1;
        Client.ClickIn(COffline2622Pet.s_pHotkey!.Find("HotKey_Horizontal"), "btn_attack");
        Client.UntilTold("Choose a monster as the target first.");
        Me.m_iIDTarget = monster.Id;
        Client.ClickIn(COffline2622Pet.s_pHotkey!.Find("HotKey_Horizontal"), "btn_attack");
        Client.Until(() => monster.Health < monster.MaxHealth);
        // The skill in the first cell, which must have been put there before this method is
        // called.
        Client.Click(COffline2622Pet.s_pHotkey!.m_pCellIcons[0]!.pUIIcon!);
        Client.Wait(1);
        Client.Picture("pets/fight");
        // Shortens the fight. The smaller of the two is taken, so that a boar with less than 10
        // left is not healed.
        monster.Health = Math.Min(monster.Health, 10);
        Client.Until(() => !monster.IsAlive);
        Client.Until(() => Pet.Exp > 0);

        // Then it fetches what the boar has left
        var (bar, money) = (COffline2622Pet.s_pHotkey!.Find("HotKey_Horizontal"), Me.m_InfoExt.iGold);
        // Looting is two clicks away from defence, with the attack in between. Each button appears
        // only when the server has confirmed the mode, hence the wait.
        Client.ClickIn(bar, "btn_def");
        Client.Until(() => Pet.Mode == COffline2622Pet.MODE_ATTACK);
        Client.ClickIn(bar, "btn_att");
        Client.Until(() => Me.m_InfoExt.iGold > money);
    }
}
