/*
 * Plays a pet on the phone client: what its effect shows, how its things are handed over and taken
 * back, and how an egg goes into the nest. Call puts the pet's item on the server's character and
 * summons it, then waits until the client has the pet in its world. ShowThings builds on that and
 * returns the window with the item page open. The server answers in its own time, so the tests
 * wait for the client's state to change before they go on.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>A pet that is out, as a phone shows it.</summary>
public sealed class PhonePetTests
{
    private const uint Crab = 610001000, Collar = 389601000, Claws = 389602000;

    [Fact]
    public void Its_effect_tells_no_time_and_nobody_is_offered_a_talk_with_it()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        Call(play);
        play.Main.m_pMagicSkillMng.OfflineEffectingPet(CGameBase.s_pTbl_Skill.Find(CMagicSkillMng.OFFLINE_PET_SUMMON_SKILL), BagPlay.Me.IDNumber());
        client.Wait(2);
        var bar = play.Main.m_pUIStateBarAndMiniMap;
        Assert.True(PortBridge.Current!.TryGetNode(bar.MobilBufSimge25(0)!, out var icon));
        client.Tap(icon);
        client.Wait(0.3f);
        client.Picture("pets/phone");
        Assert.Equal("", icon.Child("mobil_sure")!.Get<GuiText>()!.Text);
        Assert.False(World.First<MobilBufKart>(inactive: false)!.Entity.Child("sure")!.Active);
        // Call names the pet Clicker, so a talk button for it would end with that name. Buttons
        // that are not shown are left out before a label is read.
        Assert.DoesNotContain(Enumerable.Range(0, MobilRefNpcAc.EnCok).Select(i => $"npc_ac_{i}").Where(client.Shows),
            button => client.Shown(button).Down<GuiText>()!.Text.EndsWith("Clicker", StringComparison.Ordinal));
    }

    [Fact]
    public void Its_things_can_be_tapped_after_one_was_dragged()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        var window = ShowThings(play);
        client.Drag(Cell(Collar), window.m_pPetAreas[0]!);
        client.Until(() => COffline2622Pet.State.ItemIds[0] == Collar);
        client.Wait(1);
        // A click names no target. With the collar in slot 0, the claws are expected in slot 1.
        client.Click(Cell(Claws));
        client.Until(() => COffline2622Pet.State.ItemIds[1] == Claws);
        client.Wait(0.5f);
        client.Picture("pets/phone-things");

        // SlotOf counts over all item slots and the areas over the bag alone: a thing in slot
        // ItemSlot.Bag + 3 lies in area 3. It is looked up at each call, so the thing must still
        // be in the bag.
        CQ7UIArea Cell(uint item) => window.m_pBagAreas[play.SlotOf(item) - ItemSlot.Bag]!;
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Its_things_that_are_tapped_or_dragged_faster_than_the_server_answers_are_all_handed_over_and_all_taken_back(bool dragged)
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        var window = ShowThings(play);
        // Looked up once, before anything moves, because the same cells serve as the targets on
        // the way back.
        CQ7UIArea[] inBag = [.. new[] { Collar, Claws }.Select(thing => window.m_pBagAreas[play.SlotOf(thing) - ItemSlot.Bag]!)];
        var withPet = window.m_pPetAreas[..2];
        MoveBoth(inBag, withPet!);
        Assert.Equal([Collar, Claws, 0, 0], COffline2622Pet.State.ItemIds);
        MoveBoth(withPet!, inBag);
        Assert.Equal([0, 0, 0, 0], COffline2622Pet.State.ItemIds);

        void MoveBoth(CQ7UIArea[] from, CQ7UIArea[] to)
        {
            // While the server is silent the second move is made with the first still unanswered.
            // The answers may come only after the loop, and MustWait has to clear before the slots
            // are compared.
            client.IsServerSilent = true;
            for (var i = 0; i < from.Length; i++)
            {
                if (dragged)
                    client.Drag(from[i], to[i]);
                else
                    client.Click(from[i]);
                client.Wait(0.5f);
            }
            client.IsServerSilent = false;
            client.Until(() => !CQ7UIBase.MustWait);
            client.Wait(1);
        }
    }

    [Fact]
    public void A_tap_puts_an_egg_into_the_nest_and_its_card_does_not_offer_that_again()
    {
        const short keeper = 13080;
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        play.Give(CUIPetQuest25.EGG);
        client.Tap(client.TalkButton(client.StandBefore(keeper)));
        client.Pick("Hatch my egg.");
        client.Until(() => COffline2622PetUpgrade.s_pInstance?.m_bVisible == true);
        client.Wait(0.5f);
        var window = COffline2622PetUpgrade.s_pInstance!;
        client.ClickIn(window, $"a_slot_{play.PositionOf(CUIPetQuest25.EGG)}");
        client.Wait(0.5f);
        client.Picture("pets/phone-egg");
        // The tap has already placed the egg, so the card can be closed but has no button to place
        // it again. It is closed before the name is typed.
        Assert.Equal((true, false), (client.Shows("btn_kapat"), client.Shows("btn_kusan")));
        client.Tap("btn_kapat");
        client.Tap("edit_name");
        client.Type("Clicker");
        client.ClickIn(window, "btn_ok");
        client.UntilTold("Familiar ready: Clicker");
    }

    private static COffline2622PetWindow ShowThings(BagPlay play)
    {
        play.Give(Collar, Claws);
        Call(play);
        // The click on the bar brings up the window, so its instance is read only afterwards.
        play.Client.Click(COffline2622Pet.s_pBar!);
        play.Client.Wait(0.5f);
        var window = COffline2622PetWindow.s_pInstance!;
        play.Client.ClickIn(window, "btn_item");
        play.Client.Wait(0.5f);
        return window;
    }

    private static void Call(BagPlay play)
    {
        // The item must be worn before Summon is called. It is written straight into the server's
        // character, so no client input is needed for it.
        play.OnServer.Character.Items[WornSlot.Cloak] = play.World.Bags.Make(Crab) with { Pet = new PetLife { Id = 5, Name = "Clicker", Satisfaction = 9000 } };
        play.World.Pets.Summon(play.OnServer);
        play.Client.Until(() => COffline2622PetWindow.PetInWorld() != null);
    }
}
