/*
 * Sets up and runs the auto-hunt on the phone layout, with taps on the Genie window and checks on
 * its fields and on the server's hero. HuntingPriest.Enter puts a prepared hero into the world,
 * and choices are made in a picker, gn_secici, whose entries are named after the skill or item
 * they stand for. The tests also cover what stays in the player's hands during a hunt, and what
 * quick second taps must not do. Genie is reached statically, so its state is read straight after
 * the taps.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Core.COffline2622Genie;
using static Velquor.Tests.Practice.HuntingPriest;
using static Velquor.Tests.Practice.HuntSteps;

namespace Velquor.Tests.Practice;

/// <summary>The auto-hunt, set up with nothing but a finger.</summary>
public sealed class PhoneHuntTests
{
    [Theory]
    [InlineData(1920, "EN")]
    [InlineData(2400, "TR")]
    public void What_is_chosen_by_finger_is_hunted_with_and_kept(int width, string language)
    {
        var folder = $"touch/hunt-{width}";
        using var client = new WholeClient(ClientSetup.Phone with { Size = (width, 1080), Language = language }).Start();
        var hero = HuntingPriest.Enter(client, (ItemSlot.Bag, Broth, 30));

        client.Tap("btn_genie_open");
        client.Wait(0.5f);
        Fill("2", BellStroke, $"{folder}/skills");
        Fill("5", BellStroke);
        // Choosing a skill for a second cell moves it there: cell 2 falls back to 0 and cell 5
        // holds BellStroke.
        Assert.Equal((0u, BellStroke), (Genie.SlotValue(2), Genie.SlotValue(5)));
        client.Tap("btn_recovery_style");
        Fill("1", Mend);
        client.Tap("btn_auto_recovery_on");
        client.Tap("btn_menzil_azalt");
        // A tap in the middle of the bar sets the range outright, so the step down just before
        // does not show in the result.
        client.Tap("scr_att_range");
        client.Tap("btn_oran_artir");
        client.Tap("btn_oran_artir");
        client.Tap("btn_not_attack");
        client.Picture($"{folder}/fight");
        Assert.InRange(Genie.m_iRange, 33, 37); // the bar goes with the finger, which trembles
        Assert.Equal((70, true), (Genie.m_iSkillRate, Genie.m_bNoBasicAttack));

        client.Tap("btn_recovery");
        client.Wait(0.3f);
        // The bag holds nothing but broths to drink, and this cell takes another kind, so the
        // picker must say that it is empty.
        client.Tap("19");
        client.Wait(0.3f);
        client.Picture($"{folder}/no-potion");
        Assert.Equal(Q7Lang.LUnicode("No potion of this kind in your bag.", "Çantada bu türde iksir yok."), client.Shown("bos").Get<GuiText>()!.Text);
        client.Tap("kapat");
        client.Tap("17");
        client.Step(2);
        Assert.True(client.Shows("gn_secici"));
        // Hiding the window with its picker open must close the picker too; it may not be there
        // when the window comes back.
        Genie.SetVisible(false);
        client.Step(2);
        Genie.SetVisible(true);
        client.Step(2);
        Assert.False(client.Shows("gn_secici"));
        Fill("17", Broth, $"{folder}/potions");
        client.Tap("btn_hp_recovery_on");
        var (left, y) = WholeClient.Middle(client.Shown("btn_hp_oran_azalt"));
        var (right, _) = WholeClient.Middle(client.Shown("btn_hp_oran_artir"));
        // The drag runs from the middle between the two buttons to 60 short of the right one,
        // which must come out at or near the full rate.
        client.Drag((left + right) / 2, y, right - 60, y);
        Assert.InRange(Genie.m_iPotionRate[HpPotion], 97, 100);

        client.Tap("btn_assist");
        client.Wait(0.3f);
        Fill("button.nvas", Ward);
        client.Tap("btn_party_1");
        client.Picture($"{folder}/support");
        client.Tap("btn_etc");
        client.Tap("btn_hp_adet_artir");
        client.Tap("btn_etc_6");
        client.Wait(0.3f);
        client.Picture($"{folder}/town");
        Assert.Equal("15", client.Shown("txt_hp_adet").Get<GuiText>()!.Text);
        client.Tap("btn_close");

        var cast = new HashSet<uint>();
        // Byte 0 is the packet's kind, byte 1 the stage, and the four bytes from index 2 the
        // skill. Other packets add a 0, which does no harm to a superset check.
        hero.Hears = packet => cast.Add(packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_EFFECTING, ..] ? BitConverter.ToUInt32(packet, 2) : 0);
        // At 40 percent health the hero is below the potion's rate and in need of healing, so Mend
        // and the broth both come due during the hunt.
        hero.Health = hero.MaxHealth * 2 / 5;
        Vitals.SendHealth(hero);
        client.Tap("btn_genie_start");
        client.Until(() => cast.IsSupersetOf([BellStroke, Mend, Ward, BrothSkill]));
        client.Picture($"{folder}/hunting");
        client.Tap("mobil_genie_ortu");
        Assert.Contains(client.Notices, static line => line.Contains("Ridod", StringComparison.Ordinal));
        client.Tap("btn_genie_start");
        client.Until(() => !Genie.m_bRunning);

        // The settings are written down before the hero enters again, so equality shows that they
        // were kept and not merely left on the screen.
        var before = Settings();
        EnterAgain(client);
        Assert.Equal(before, Settings());

        // Needs the right tab open. Opens the cell's picker, takes the entry and asserts that the
        // picker closed, so a failed choice shows up here and not in a later check.
        void Fill(string cell, uint choice, string? picture = null)
        {
            client.Tap(cell);
            client.Wait(0.3f);
            if (picture != null)
                client.Picture(picture);
            client.Tap($"aday_{choice}");
            client.Wait(0.3f);
            Assert.False(client.Shows("gn_secici"));
        }
    }

    [Fact]
    public void Potions_on_the_ring_stay_the_players_while_Ridod_hunts()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        var hero = HuntingPriest.Enter(client, (ItemSlot.Bag, Broth, 14));
        // The bar must have loaded first, or its own contents could replace the skills set here.
        client.Until(() => Thumbs.Bar.m_bLoaded25);
        // The first argument is the page and the second the place on it: Mend and the broth on
        // page 0, and the broth again on page 1.
        Thumbs.Bar.OfflineSetSkillAt(0, 0, Mend);
        Thumbs.Bar.OfflineSetSkillAt(0, 1, BrothSkill);
        Thumbs.Bar.OfflineSetSkillAt(1, 0, BrothSkill);
        client.Tap("btn_genie_start");
        client.Until(() => Genie.m_bRunning);
        client.Wait(0.5f);
        hero.Health = hero.MaxHealth / 4;
        Vitals.SendHealth(hero);
        client.Picture("touch/hunt-ring");
        client.Tap(Thumbs.Part("1"));
        // Fourteen broths become 13 by the player's own tap, and 12 after the second one on the
        // next page.
        client.Until(() => Bags.CountOf(hero.Character, Broth) == 13);
        Assert.True(hero.Health > hero.MaxHealth / 4);

        // Mend is a skill and not a potion, so during the hunt the tap brings a notice naming
        // Ridod instead of a cast.
        client.Tap(Thumbs.Part("0"));
        Assert.Contains(client.Notices, static line => line.Contains("Ridod", StringComparison.Ordinal));
        client.Tap(Thumbs.Part("btn_sayfa_sonra"));
        // The pause keeps the second broth clear of the first one's waiting time.
        client.Wait(3);
        client.Tap(Thumbs.Part("0"));
        client.Until(() => Bags.CountOf(hero.Character, Broth) == 12);
        Assert.True(Genie.m_bRunning);
    }

    [Fact]
    public void The_list_greys_what_the_held_weapon_cannot_do()
    {
        const uint stab = 202001, shot = 202003;
        using var field = Field.Archer(setup: ClientSetup.Phone);
        field.Client.Tap("btn_genie_open");
        field.Client.Wait(0.5f);
        field.Client.Tap("1");
        field.Client.Wait(0.5f);
        field.Client.Picture("touch/hunt-grey");
        Assert.Equal((false, true), (IsBright(stab), IsBright(shot)));

        // An icon is bright when it is drawn with plain white; a tint of another colour counts as
        // greyed.
        bool IsBright(uint skill) => field.Client.Shown($"aday_{skill}").Child("hucre")!.Child("simge")!.Get<GuiImage>()!.Color == Color.White;
    }

    /// <summary>
    /// If both taps of a pair counted, the second would undo the first. The loop therefore checks
    /// the start and the end, on the client and on the server.
    /// </summary>
    [Fact]
    public void Two_taps_start_the_hunt_or_end_it_and_do_not_undo_that()
    {
        using var client = new WholeClient(ClientSetup.Phone with { HasQuickLine = true }).Start();
        var hero = HuntingPriest.Enter(client);
        foreach (var isHunting in new[] { true, false })
        {
            client.DoubleClick(client.Find("btn_genie_start"));
            client.Wait(2);
            Assert.Equal((isHunting, isHunting), (Genie.m_bRunning, hero.IsHunting));
        }
    }

    [Fact]
    public void The_second_tap_of_two_undoes_no_choice_and_makes_no_other()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        HuntingPriest.Enter(client, (ItemSlot.Bag, Broth, 30));
        client.Until(() => CGameBase.s_pOPMgr!.m_NPCs.Values.Any(CGameBase.s_pPlayer!.IsHostileTarget));
        // A hostile target has to be selected before the button for hunting that one kind is
        // tapped.
        CGameProcedure.s_pProcMain!.TargetSelect(CGameBase.s_pOPMgr!.m_NPCs.Values.First(CGameBase.s_pPlayer!.IsHostileTarget));
        foreach (var isChosen in new[] { true, false })
        {
            TapTwice("btn_TargetOneOn");
            Assert.Equal(isChosen, Genie.m_bTarget[0]);
        }

        client.Tap("btn_genie_open");
        client.Wait(0.5f);
        // The first tap opens the picker under the finger. The second must not choose the entry
        // that has just appeared there.
        TapTwice("1");
        Assert.True(client.Shows("gn_secici"));
        client.Tap("kapat");

        // The slider of the health at which it is drunk lies behind the potion.
        client.Tap("btn_recovery");
        client.Wait(0.3f);
        client.Tap("17");
        client.Wait(0.3f);
        TapTwice($"aday_{Broth}");
        // The rate of 50 is the telling value: the second tap would have moved the slider behind
        // the picker once that had closed.
        Assert.Equal((Broth, 50, false), (Genie.SlotValue(17), Genie.m_iPotionRate[HpPotion], client.Shows("gn_secici")));

        // The second click follows without a pause and at the same spot, so it meets whatever the
        // first tap has brought there.
        void TapTwice(string name)
        {
            client.Tap(name);
            client.ClickAtOnce();
            client.Wait(0.3f);
        }
    }

    [Fact]
    public void A_skill_for_which_no_slot_is_free_is_not_called_a_wrong_one()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        HuntingPriest.Enter(client);
        // Every attack slot is filled directly with Mend, so none is free when BellStroke is
        // offered.
        for (var slot = FirstAttack; slot < FirstHeal; slot++)
            Genie.SetSlot(slot, Mend);
        Genie.SetVisible(true);
        client.Wait(0.5f);
        // The click counts as handled although nothing was placed, and the one notice must give
        // the lack of room as the reason.
        Assert.True(RightClickSkill(CGameBase.s_pTbl_Skill.Find(BellStroke)));
        Assert.Equal(["All slots for this skill are taken. Empty one first."], client.Notices);
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void No_switch_covers_a_label_with_the_largest_texts(string language)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Language = language }).Start();
        client.EnterWorld();
        // The text scale is set before the window opens, so that it is laid out with the large
        // texts.
        UiYaziStandardi.CarpanAyarla(1.3f);
        client.Tap("btn_genie_open");
        client.Wait(0.5f);
        client.Picture($"touch/hunt-large-{language}");
        string[] row = ["str_att_mode", "btn_auto_attack_on", "btn_auto_attack_off", "str_rc_mode", "btn_auto_recovery_on", "btn_auto_recovery_off"];
        var boxes = row.Select(client.Shown).Select(static node => MobilPencereDuzen.Yer(node, node.Up<UiWindow>()!.Entity)).ToArray();
        // The names stand in order from left to right, so each box is compared with its right
        // neighbour: six boxes give five pairs, and none may reach past the start of the next.
        Assert.All(boxes.Zip(boxes.Skip(1)), static pair => Assert.True(pair.First.Max.X <= pair.Second.X, $"{pair.Second} covers {pair.First}"));
    }

    /// <summary>
    /// Puts the hunt's choices into one line of text, so that two states can be compared at once
    /// and a failure shows both. Values are cast to object because numbers and switches stand in
    /// the same list; a setting missing here is not checked.
    /// </summary>
    private static string Settings() => string.Join(' ',
    [
        .. Enumerable.Range(FirstAttack, LastSlot).Select(Genie.SlotValue).Cast<object>(), .. Genie.m_iPotionRate.Cast<object>(),
        Genie.m_iRange, Genie.m_iSkillRate, Genie.m_iHpCount, Genie.m_bNoBasicAttack, Genie.m_bAutoRecovery, Genie.m_bPotionOn[HpPotion],
        Genie.m_bAssistParty[0], Genie.m_bEtc[WeaponBroken],
    ]);
}
