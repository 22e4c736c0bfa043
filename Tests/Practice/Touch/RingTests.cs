/*
 * Plays a warrior with one or two thumbs on the ring of skill slots and the buttons around it.
 * Thumbs sets up the client, the field and the first page of the skill bar; a test then taps or
 * drags in pixels of the screen and reads the result from the bar, the hero or the server's
 * creatures. That a skill was used shows in its slot's remaining wait rising above 0. Other tests
 * move the bag or the strip and check where the ring goes.
 */
using System.Numerics;
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>Fights with the ring of skills.</summary>
public sealed class RingTests
{
    /// <summary>
    /// Numbers as the slots hold them. A 0 in a list of slots leaves that slot empty.
    /// </summary>
    private const uint Strike = 201001, Sprint = 201002, Shove = 201003, Shout = 201005, StandFast = 201006, Broth = 500010;

    /// <summary>
    /// The nearer of two boars must become the target. The skills then follow in the order of their
    /// slots, each awaited before the next, and one of them is used while the other thumb holds the
    /// joystick.
    /// </summary>
    [Theory]
    [InlineData(1920)]
    [InlineData(2400)]
    public void A_thumb_chooses_a_foe_strikes_it_and_uses_skills_while_they_wait(int width)
    {
        using var thumbs = new Thumbs(Warrior, width, [Strike, Shove, Sprint, Shout, Broth]);
        var (client, field) = (thumbs.Client, thumbs.Field);
        var boar = field.Spawn(Boar, 1.5f, 1.5f);
        field.Spawn(Boar, 12);

        thumbs.Tap("btn_sonraki_hedef");
        client.Until(() => Me.m_iIDTarget == boar.Id);
        thumbs.Tap("0");
        client.Until(() => boar.Health < boar.MaxHealth);
        client.Wait(1); // one blow after the other
        thumbs.Tap("1");
        client.Until(() => Thumbs.Bar.MobilBeklemeKalan25(1) > 0);

        // On the run.
        var (joystick, start) = (TouchJoystick.Instance!.BaseCenterScreen, Me.Position());
        thumbs.Press(joystick, Thumbs.Left);
        thumbs.Put(joystick - new Vector2(0, 90), Thumbs.Left);
        client.Wait(0.3f);
        thumbs.Tap("2");
        client.Until(() => Thumbs.Bar.MobilBeklemeKalan25(2) > 0);
        client.Wait(0.2f);
        client.Release(finger: Thumbs.Left);
        Assert.True((Me.Position() - start).Magnitude() > 1);
        client.Wait(1);
        var shade = Thumbs.Part("zemin:mobil_cd_1");
        Assert.True(shade.Active && Thumbs.Part("mobil_cd_1").Active);
        // The shade shows the part of the wait that is left. This skill waits 5 seconds, so with 4
        // of them left it must cover at least 4 / 5 - 0.05 = 0.75.
        Assert.InRange(shade.Get<GuiImage>()!.Amount, Thumbs.Bar.MobilBeklemeKalan25(1) / 5 - 0.05f, 0.9f);
        client.Picture($"touch/ring-{width}");
        client.Until(() => !shade.Active);

        var health = boar.Health;
        thumbs.Tap("btn_saldir");
        client.Until(() => boar.Health < health);
        client.Picture($"touch/ring-{width}-attack");
        thumbs.Tap("btn_hedef_iptal");
        Assert.Equal(-1, Me.m_iIDTarget);
        thumbs.Tap("btn_sayfa_sonra");
        Assert.Equal(1, Thumbs.Bar.m_iCurPage);
        thumbs.Tap("btn_sayfa_once");
        Assert.Equal(0, Thumbs.Bar.m_iCurPage);
        // The pages go round: before page 0 comes page 7, and after 7 comes 0 again.
        thumbs.Tap("btn_sayfa_once");
        Assert.Equal(7, Thumbs.Bar.m_iCurPage);
        thumbs.Tap("btn_sayfa_sonra");
        Assert.Equal(0, Thumbs.Bar.m_iCurPage);
    }

    /// <summary>
    /// The boar is 15 units away so that the hero is still running at the second tap. Both buttons
    /// stop him, but only btn_hedef_iptal clears the target; btn_saldir leaves the boar chosen.
    /// </summary>
    [Theory]
    [InlineData("btn_hedef_iptal")]
    [InlineData("btn_saldir")]
    public void Whoever_gives_up_the_target_he_runs_to_or_the_attack_stands_still(string button)
    {
        using var thumbs = new Thumbs(Warrior, 1920, [Strike]);
        var client = thumbs.Client;
        var boar = thumbs.Field.Spawn(Boar, 15);
        thumbs.Tap("btn_sonraki_hedef");
        client.Until(() => Me.m_iIDTarget == boar.Id);
        thumbs.Tap("btn_saldir");
        client.Until(() => Me.IsMovingNow());
        client.Wait(1.1f); // a tap right behind the first would be for the attack, too
        thumbs.Tap(button);
        Assert.Equal(button == "btn_saldir" ? boar.Id : -1, Me.m_iIDTarget);
        client.Wait(0.2f);
        var place = Me.Position();
        client.Wait(1);
        Assert.Equal((false, 0f), (Me.IsMovingNow(), (Me.Position() - place).Magnitude()));
    }

    /// <summary>
    /// With 1000 health neither boar dies too early. The second quick tap must not switch the
    /// attack off, and the tap after the kill must go to the other boar instead of ending the
    /// attack.
    /// </summary>
    [Fact]
    public void Who_taps_attack_twice_attacks_and_his_first_tap_after_a_kill_is_for_the_next_enemy()
    {
        using var thumbs = new Thumbs(Warrior, 1920, []);
        var (client, field) = (thumbs.Client, thumbs.Field);
        var (boar, next) = (field.Spawn(Boar, 1.5f, -0.5f), field.Spawn(Boar, 2, 1));
        (boar.Health, next.Health) = (1000, 1000);
        thumbs.Tap("btn_saldir");
        client.Until(() => Me.m_bAttackContinous);
        thumbs.Tap("btn_saldir");
        client.Wait(0.3f);
        Assert.Equal((boar.Id, true), (Me.m_iIDTarget, Me.m_bAttackContinous));

        // Left to die by the hero's next blow, so that the kill happens within the running attack.
        // The tap waits until the client itself sees the boar dying.
        boar.Health = 1;
        client.Until(() => CGameBase.CharacterGetByID(boar.Id, true)?.State() == GameDef.PSA_DYING);
        thumbs.Tap("btn_saldir");
        client.Within(4, () => next.Health < 1000);
    }

    /// <summary>
    /// The thumb starts near the rim of slot 1 and travels only 35 or 50 pixels. That must count as
    /// a tap even if it ends on another slot, so the page stays as it was and the skill starts to
    /// wait.
    /// </summary>
    [Theory]
    [InlineData(40, 0, 75, 0)] // beside the slots
    [InlineData(0, -45, 0, -95)] // onto the one below
    public void A_thumb_that_slips_off_a_skill_uses_it(int fromX, int fromY, int toX, int toY)
    {
        using var thumbs = new Thumbs(Warrior, 1920, [Strike, Sprint, StandFast]);
        var middle = Thumbs.Middle(Thumbs.Part("1"));
        var (from, to) = (middle + new Vector2(fromX, fromY), middle + new Vector2(toX, toY));
        thumbs.Press(from, Thumbs.Right);
        thumbs.Drag(from, to);
        thumbs.Client.Release();
        thumbs.Client.Wait(0.3f);
        Assert.Equal([Strike, Sprint, StandFast], SkillBarPlay.Page(0));
        Assert.True(Thumbs.Bar.MobilBeklemeKalan25(1) > 0);
    }

    /// <summary>
    /// Resting 0.8 seconds must not turn the tap into a move. Dragging from slot to slot does move
    /// the skill: it replaces what the other slot held and leaves its own empty, so StandFast is
    /// gone afterwards.
    /// </summary>
    [Fact]
    public void A_thumb_that_rests_uses_the_skill_and_one_that_slips_moves_it_unless_the_ring_is_locked()
    {
        using var thumbs = new Thumbs(Warrior, 1920, [Strike, Sprint, StandFast]);
        var client = thumbs.Client;
        thumbs.PressSlot(1);
        client.Wait(0.8f);
        client.Release();
        client.Until(() => Thumbs.Bar.MobilBeklemeKalan25(1) > 0);

        Slip();
        Assert.Equal([0, Sprint, Strike], SkillBarPlay.Page(0));
        thumbs.Tap("btn_sayfa_kilit");
        Slip();
        client.Picture("touch/ring-locked");
        Assert.Equal([0, Sprint, Strike], SkillBarPlay.Page(0));

        // From the first slot or the third to the other one.
        void Slip()
        {
            var (from, to) = Thumbs.Bar.OfflineSkillAt(0, 0) != 0 ? ("0", "2") : ("2", "0");
            thumbs.Press(Thumbs.Middle(Thumbs.Part(from)), Thumbs.Right);
            thumbs.Drag(Thumbs.Middle(Thumbs.Part(from)), Thumbs.Middle(Thumbs.Part(to)));
            client.Release();
        }
    }

    /// <summary>
    /// Two skills with different waits share slot 1 on two pages. Back on the second page the shade
    /// must count with the 90 seconds of StandFast: after about 12 of them 78 / 90, or 0.87, is
    /// left.
    /// </summary>
    [Fact]
    public void The_shade_runs_down_with_the_skill_of_the_page_that_shows()
    {
        using var thumbs = new Thumbs(Warrior, 1920, [0, Sprint]); // a minute
        var client = thumbs.Client;
        Thumbs.Bar.OfflineSetSkillAt(1, 1, StandFast); // a minute and a half
        thumbs.Tap("btn_sayfa_sonra");
        Use();
        thumbs.Tap("btn_sayfa_once");
        Use();
        thumbs.Tap("btn_sayfa_sonra");
        client.Wait(10);
        Assert.InRange(Thumbs.Part("zemin:mobil_cd_1").Get<GuiImage>()!.Amount, 0.8f, 0.95f);

        void Use()
        {
            client.Wait(1);
            thumbs.Tap("1");
            client.Until(() => Thumbs.Bar.MobilBeklemeKalan25(1) > 0);
        }
    }

    /// <summary>
    /// The drag starts on the row's name in the list of skills, not on a slot, and must put the
    /// skill of that row into slot 2.
    /// </summary>
    [Fact]
    public void A_skill_is_dragged_onto_the_ring_by_its_name_too()
    {
        using var thumbs = new Thumbs(Warrior, 1920, [Strike]);
        var client = thumbs.Client;
        client.Tap("btn_04");
        client.Wait(1);
        var name = Thumbs.Middle(client.Shown("mobil_satir_dokun_1"));
        thumbs.Press(name, Thumbs.Right);
        thumbs.Drag(name, Thumbs.Middle(Thumbs.Part("2")));
        client.Release();
        client.Picture("touch/ring-by-name");
        Assert.Equal([Strike, 0, Pupil.Tree.m_pMySkillTree[0, 0, 1]!.pSkill!.dwID], SkillBarPlay.Page(0));
    }

    /// <summary>
    /// The ring makes room for the open bag, goes on working there and returns to exactly its first
    /// place once the bag is closed. Entering the world anew with the bag pushed aside must not
    /// leave it displaced.
    /// </summary>
    [Fact]
    public void The_ring_stays_beside_the_bag_and_works_there_also_after_a_new_entry()
    {
        using var thumbs = new Thumbs(Warrior, 1920, [Strike, Sprint, StandFast]);
        var client = thumbs.Client;
        var place = Thumbs.Middle(Thumbs.Part("0"));
        client.Tap("btn_06");
        client.Wait(1);
        client.Picture("touch/ring-bag");
        // What takes the hit in the middle of each slot must belong to that slot, so nothing of
        // the bag may cover it.
        for (var slot = 0; slot < 8; slot++)
            Assert.True(GuiEvents.Current!.Top(Thumbs.Middle(Thumbs.Part($"{slot}")))?.IsUnder(Thumbs.Part($"{slot}")));
        thumbs.Tap("1");
        client.Until(() => Thumbs.Bar.MobilBeklemeKalan25(1) > 0);
        PushAside(client);
        client.Drag(SkillBarPlay.InBag(SkillBarPlay.BrothItem), SkillBarPlay.Slot(5));
        Assert.Equal([Strike, Sprint, StandFast, 0, 0, Broth], SkillBarPlay.Page(0));
        client.Picture("touch/ring-aside");
        thumbs.Tap("2");
        client.Until(() => Thumbs.Bar.MobilBeklemeKalan25(2) > 0);
        Assert.True(thumbs.Field.Main.m_pUIInventory.m_bVisible);
        client.Tap("btn_06");
        client.Wait(1);
        Assert.Equal(place, Thumbs.Middle(Thumbs.Part("0")));

        client.Tap("btn_06");
        client.Wait(0.5f);
        PushAside(client);
        client.ReenterWorld();
        client.Until(() => Thumbs.Bar.m_bLoaded25);
        client.Wait(1);
        Assert.Equal(place, Thumbs.Middle(Thumbs.Part("0")));
        client.Tap("btn_06");
        client.Wait(1);
        PushAside(client);
    }

    /// <summary>
    /// The ring stands above the strip and would cover a button from its top edge downwards. The
    /// hit is therefore tested 3 pixels below that edge and not in the middle.
    /// </summary>
    [Theory]
    [InlineData(1728)]
    [InlineData(1920)]
    [InlineData(2400)]
    public void Beside_the_bag_the_ring_lies_on_no_button_of_the_strip_below(int width)
    {
        using var thumbs = new Thumbs(Warrior, width, [Strike]);
        var client = thumbs.Client;
        client.Tap("btn_06");
        client.Wait(1);
        client.Picture($"touch/ring-strip-{width}");
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var name in new[] { "btn_06", "btn_05", "btn_04", "btn_globalmap", "btn_parti", "btn_otur" })
        {
            var button = client.Shown(name);
            button.Rect!.Corners(corners);
            var nearTop = new Vector2((corners[0].X + corners[2].X) / 2, corners[1].Y - 3);
            Assert.True(GuiEvents.Current!.Top(nearTop)?.IsUnder(button), $"{name} is below {GuiEvents.Current.Top(nearTop)?.Name}.");
        }
    }

    [Fact]
    public void It_stays_above_the_strip_that_comes_and_goes_while_the_bag_is_open()
    {
        const int fourToThree = 1440; // the bag leaves the strip's own button free there
        using var thumbs = new Thumbs(Warrior, fourToThree, [Strike]);
        var client = thumbs.Client;
        client.Tap("btn_serit");
        // Opened by command, because the strip with the bag's button is hidden at this point.
        MobilRefKomut.Pencere(thumbs.Field.Main, "inv");
        client.Wait(1);
        var low = Thumbs.Middle(Thumbs.Part("btn_saldir"));
        client.Tap("btn_serit");
        client.Wait(0.5f);
        client.Picture("touch/ring-strip-back");
        Span<Vector3> corners = stackalloc Vector3[4];
        UiHost.Instance!.NativeSet!.Find("re_taskbar_main")!.Rect.Corners(corners);
        // The lower edge of the attack button, its middle less half its width, may touch the
        // strip's top but not go below it.
        Assert.True(Thumbs.Middle(Thumbs.Part("btn_saldir")).Y - Thumbs.Width(Thumbs.Part("btn_saldir")) / 2 >= corners[1].Y, "The ring lies on the strip.");
        MobilRefHud.Instance!.Dispatch(MobilRefHud.Instance.HudAct("barhide")!); // the bag covers its middle now
        client.Wait(0.5f);
        client.Picture("touch/ring-strip-gone");
        Assert.Equal(low, Thumbs.Middle(Thumbs.Part("btn_saldir")));
    }

    /// <summary>
    /// Slots 8 and 9 hold skills from the start but show only once ten slots are in use. They must
    /// then continue the row of slot 4 at even distances.
    /// </summary>
    [Fact]
    public void It_has_as_many_slots_as_the_player_uses_and_darkens_what_cannot_be_paid()
    {
        using var thumbs = new Thumbs(Warrior, 1920, [Strike, 0, 0, 0, 0, 0, 0, 0, Sprint, Shout]);
        var client = thumbs.Client;
        Assert.False(Thumbs.Part("8").Active || Thumbs.Part("9").Active);
        CUIHotKeyDlg.s_iOffline2622UseSlots = 10;
        client.Wait(0.5f);
        var (first, second, third) = (Thumbs.Middle(Thumbs.Part("4")), Thumbs.Middle(Thumbs.Part("8")), Thumbs.Middle(Thumbs.Part("9")));
        Assert.Equal((first.Y, first.Y), (second.Y, third.Y));
        Assert.Equal(first.X - second.X, second.X - third.X, 1f);
        thumbs.Tap("8");
        client.Until(() => Thumbs.Bar.MobilBeklemeKalan25(8) > 0);

        client.Until(() =>
        {
            Vitals.ChangeMana(thumbs.Field.Hero, -thumbs.Field.Hero.Mana); // some may have come back before the client hears of it
            return Me.m_InfoExt.iMSP < Row(Strike).iExhaustMSP;
        }, "no mana");
        client.Wait(0.3f);
        client.Picture("touch/ring-ten-dark");
        // Strike can't be paid without mana and is dark. Slot 1 is empty and must not be.
        Assert.True(Thumbs.Part("0").Get<MobilRefKarart>() is { Running: true, DokunusAcik: true });
        Assert.False(Thumbs.Part("1").Get<MobilRefKarart>() is { Running: true });
    }

    /// <summary>
    /// A short drag on each part that takes hits must neither count as a camera drag nor turn the
    /// view. The same finger on the free spot between them must do both.
    /// </summary>
    [Fact]
    public void Between_the_buttons_a_finger_is_in_the_world_and_on_them_it_is_not()
    {
        using var thumbs = new Thumbs(Warrior, 1920, [Strike]);
        var client = thumbs.Client;
        var ring = Thumbs.Part("0").Parent!;
        var (drags, yaw) = (TouchInput.CameraDrags, CGameProcedure.s_pEng!.m_fRotYawVPGod);
        foreach (var part in ring)
        {
            // Hidden parts and those that take no hits let the finger through, so they prove
            // nothing here.
            if (!part.ActiveInTree || part.Get<GuiGraphic>() is not { Hits: true })
                continue;
            var at = Thumbs.Middle(part);
            Assert.True(GuiEvents.Current!.Top(at)?.IsUnder(part), part.Name);
            thumbs.Press(at, Thumbs.Right);
            thumbs.Drag(at, at + new Vector2(6, 0));
            client.Release();
        }
        Assert.Equal((drags, yaw), (TouchInput.CameraDrags, CGameProcedure.s_pEng.m_fRotYawVPGod));

        // Above the button that attacks, in the middle of the ring.
        var free = Thumbs.Middle(Thumbs.Part("5")) + new Vector2(120, -30);
        Assert.Null(GuiEvents.Current!.Top(free));
        thumbs.Press(free, Thumbs.Right);
        thumbs.Drag(free, free - new Vector2(200, 0));
        client.Release();
        Assert.Equal(drags + 1, TouchInput.CameraDrags);
        Assert.NotEqual(yaw, CGameProcedure.s_pEng.m_fRotYawVPGod);
    }

    /// <summary>
    /// The cover needs both the helper switched on and its auto attack. While it lies there, a tap
    /// starts no wait and the remaining time stays at -1.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void While_the_auto_hunt_fights_the_slots_are_covered(bool goesOnHelping)
    {
        using var thumbs = new Thumbs(Warrior, 1920, [Strike, Sprint]);
        var client = thumbs.Client;
        thumbs.Field.Main.m_bGenieOn25 = true;
        client.Wait(0.4f);
        Assert.True(Thumbs.Part("1").Child("mobil_genie_ortu") is { Active: true });
        thumbs.Tap("1");
        client.Wait(0.5f);
        Assert.Equal(-1, Thumbs.Bar.MobilBeklemeKalan25(1));
        (thumbs.Field.Main.m_bGenieOn25, COffline2622Genie.s_pInstance!.m_bAutoAttack) = (goesOnHelping, !goesOnHelping);
        client.Wait(0.4f);
        thumbs.Tap("1");
        client.Until(() => Thumbs.Bar.MobilBeklemeKalan25(1) > 0);
    }

    // Puts the bag to the right edge, where the ring stands.
    private static void PushAside(WholeClient client)
    {
        const float edge = 1300;
        Assert.True(PortBridge.Current!.TryGetNode(CGameProcedure.s_pProcMain!.m_pUIInventory, out var bag));
        bag.Rect!.Pos = new Vector2(edge, -8);
        // Setting the place directly doesn't move the ring, so it is told to follow.
        MobilRefHud.Instance!.HalkaKaydir();
        client.Wait(0.5f);
        var last = Thumbs.Part("btn_hedef_iptal");
        // The right edge of the ring's last button is turned from pixels into units of the stage,
        // and must end 7 to 40 units before the bag.
        Assert.InRange((Thumbs.Middle(last).X + Thumbs.Width(last) / 2) * UiHost.Instance!.NativeSet!.DesignH / 1080, edge - 40, edge - 7); // the bag's frame begins a little inside its window
    }
}
