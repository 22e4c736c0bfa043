/*
 * Checks what the client draws for the characters around the player: names, balloons, numbers,
 * signs, the ring under a target, loot boxes and disguises. A test makes a Field, lets something
 * happen on its server near the hero and steps the client until it has arrived. Seen leads from a
 * fighter on the server to the client's character with the same number, while Labels and Shown
 * read the text elements of the overlay itself. The assertions therefore judge what is on the
 * screen and not what was sent.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>What hangs over the characters and lies at their feet, in the whole client.</summary>
public sealed class MarksPlayTests
{
    private const short Crab = 101, Grocer = 12002, Vorlane = 13004;

    private static WorldTextPool Pool => WorldOverlay.Instance!.Text;

    [Theory]
    [InlineData("EN", 15, "Bank Crab", "Click!")]
    [InlineData("TR", 23, "Kıyı Yengeci", "Çıt!")]
    public void A_fight_shows_names_the_ring_talk_and_numbers_and_leaves_a_box(string language, int hour, string name, string talk)
    {
        using var field = new Field(Warrior, language);
        var client = field.Client;
        field.World.Sky.SetTime(hour, 0);
        var crab = field.Spawn(Crab, ahead: 3, right: 2);
        (Me.m_iIDTarget, Me.m_bPartyLeader25) = ((int)crab.Id, true);
        // Together with the leader flag set above, the clan rank gives the two icons that are
        // counted below. The personal rank of 0 adds none.
        Me.OfflineNpRankSet(clanRank: 20, personalRank: 0);
        // A quarter of its health makes the crab talk and leaves it alive, so it can still carry
        // the ring.
        field.World.Fights.Damage(field.Hero, crab, crab.MaxHealth / 4);
        client.Until(() => Shown().Contains(talk));
        // The number is put up directly, so that its text is known to be 15 whatever the fight
        // does.
        CWorldOverlay.Float(crab.Place.X, Me.Position().y + 1.5f, crab.Place.Z, 15, FloatKind.Damage);
        client.Step(8);
        client.Picture($"marks/fight-{language}");

        Assert.Superset(new HashSet<string> { "Tilda", name, talk, "15" }, Shown());
        Assert.Equal((2, true), (WorldTextPool.ActiveIcons, TargetDecal.LastDrawn));
        // The ring follows the ground: each of its points has the terrain's own height at that
        // place plus Lift, even on a slope.
        foreach (var point in WorldOverlay.Instance!.Decal.Points)
            Assert.Equal(ACT_WORLD!.GetHeightWithTerrain(point.X, point.Z) + TargetDecal.Lift, point.Y, 0.001);
        // The switch is static and would outlast this test. It is turned on again right after the
        // check, and the last assertion can then blame a missing ring only on the missing target.
        CGameProcMain.s_bOfflineTargetFx = false;
        client.Draw();
        Assert.False(TargetDecal.LastDrawn);
        CGameProcMain.s_bOfflineTargetFx = true;

        // The whole of the health that is left kills the crab, and its box appears.
        field.World.Fights.Damage(field.Hero, crab, crab.Health);
        client.Until(() => LootBoxView.Active == 1);
        client.Wait(2);
        client.Picture($"marks/box-{language}");
        Assert.Equal(0, WorldTextPool.ActiveFloats);
        field.Zone.Creatures.Clear();
        client.Wait(13);
        // The box is put away for later use and not destroyed: one was created, none is active and
        // one lies in the pool.
        Assert.Equal((0, 1, 1, false), (LootBoxView.Active, LootBoxView.Pooled, LootBoxView.Created, TargetDecal.LastDrawn));
    }

    [Fact]
    public void Monsters_say_nothing_to_who_has_switched_their_balloons_off()
    {
        using var field = new Field(Warrior, ClientSetup.On(UiSet.Mobil));
        var (client, crab) = (field.Client, field.Spawn(Crab, ahead: 3));
        // The first call switches the balloons off and the second switches them on again, so the
        // setting ends as it began.
        Toggle();
        Hurt();
        Assert.DoesNotContain("Click!", Shown());
        Toggle();
        Hurt();
        Assert.Contains("Click click!", Shown());

        void Hurt()
        {
            field.World.Fights.Damage(field.Hero, crab, crab.MaxHealth / 4);
            // The client must have received the new health. Only then does a missing balloon mean
            // that it was held back and not that the hit is still on its way.
            client.Until(() => Seen(crab).m_InfoBase.iHP == crab.Health);
            client.Step(2);
        }

        void Toggle()
        {
            field.Main.MobilPencere25("opt");
            client.Wait(0.5f);
            client.Tap("btn_kat_efekt");
            var panel = CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilAyar25>().Single();
            var nodes = new List<Entity>();
            client.Shown("btn_kaydet").Up<UiWindow>()!.Entity.Tree(nodes, inactive: false);
            // The row's place in the chosen category serves as its place among the check marks on
            // the screen. That holds only while hidden nodes are left out and the tree yields them
            // in the order of the rows. A row that is not found gives -1, and the index below
            // throws.
            var row = Array.FindIndex(panel.Secili.Satir, static row => row.Id == "MopBalloon/BalloonVisible");
            client.Tap(nodes.FindAll(static node => node.Name.StartsWith("satir_onay", StringComparison.Ordinal))[row]);
            client.Tap("btn_kaydet");
            field.Main.MobilPencere25("opt");
        }
    }

    [Theory]
    [InlineData(UiSet.PC, 0)]
    [InlineData(UiSet.Mobil, 2)]
    public void Small_screens_show_over_a_monster_what_it_has_lost_and_that_a_skill_has_missed(UiSet set, int marks)
    {
        const uint doubleStrike = 201004;
        using var field = new Field(Warrior, ClientSetup.On(set));
        var (client, crab) = (field.Client, field.Spawn(Crab, ahead: 3));
        field.World.Fights.Damage(field.Hero, crab, 17);
        client.Until(() => Seen(crab).m_InfoBase.iHP == crab.Health);
        // The miss is handed to the client as a finished packet, so the test does not depend on
        // chance.
        client.Hear((new MagicRecord(doubleStrike, field.Hero.Id, crab.Id) with { Data3 = MagicRecord.Missed }).Write(Packets.MAGIC_EFFECTING));
        client.Step();
        Assert.Equal(marks, WorldTextPool.ActiveFloats);
        // On the phone set both texts must be there. On the PC set, where no mark is expected, the
        // same line demands that they are not.
        Assert.Equal(marks > 0, Shown().IsSupersetOf(["17", "Miss"]));
    }

    [Fact]
    public void On_a_bridge_the_ring_and_an_effects_circle_lie_on_its_deck()
    {
        using var field = new Field(Warrior);
        const int Healed = 23041;
        field.World.Travel.Send(field.Hero, field.Zone, new Spot(831, 554));
        field.Client.Until(() => Me.Position().x > 830);
        // A step ahead and 3 to the right still lies on the bridge, so the crab and the hero share
        // the deck.
        var crab = Seen(field.Spawn(Crab, ahead: 0.3f, right: 3));
        Me.m_iIDTarget = crab.IDNumber();
        Effects.TriggerBundle(Me.IDNumber(), 0, Healed, Me.IDNumber(), 2);
        field.Client.Wait(0.4f);
        field.Client.Picture("marks/bridge");

        // Makes sure the place is fit for the test. The deck is more than 0.5 above the terrain,
        // so a ring that was laid on the terrain would fall out of the range checked next.
        Assert.True(crab.Position().y > ACT_WORLD!.GetHeightWithTerrain(crab.Position().x, crab.Position().z) + 0.5f);
        foreach (var point in WorldOverlay.Instance!.Decal.Points)
            Assert.InRange(point.Y, crab.Position().y, crab.Position().y + 0.5f);
        // An effect can have empty part slots and parts of other kinds. Only the board on the
        // ground has corners that must follow the deck.
        var circle = Playing(Healed).Single().m_pPart.Select(part => part?.pPart).OfType<CQ7FXPartBottomBoard>().First();
        foreach (ref readonly var corner in circle.m_pVB.AsSpan())
            Assert.InRange(corner.y, Me.Position().y, Me.Position().y + 0.5f);
    }

    [Fact]
    public void A_grocer_calls_out_only_within_earshot()
    {
        using var field = new Field(Warrior);
        var (near, far) = (field.Spawn(Grocer, ahead: 4, right: -2), field.Spawn(Grocer, ahead: 31));
        // A third grocer, whose name is far enough off to be faint. The one at 31 shows no name at
        // all, so two are counted below.
        field.Spawn(Grocer, ahead: 8, right: 3);
        // When a shout comes is not fixed, so the test looks once a second for at most 35 seconds.
        for (var second = 0; Seen(near).m_pBalloonFont == null && second < 35; second++)
            field.Client.Wait(1);
        field.Client.Picture("marks/shout");
        // All the grocers have the same name, so one text finds the label of each that shows it.
        // Sorted by opacity, the faint one comes first.
        float[] opacities = [.. Labels().Where(label => label.Text == Seen(near).m_pIDFont!.m_szText25).Select(label => label.Color.A).Order()];
        Assert.Equal(2, opacities.Length);
        Assert.Equal((true, 1), (opacities[0] is > 0.4f and < 0.95f, opacities[1])); // the farther name is faint
        // The balloon breaks its text into lines, which have to be joined again before it is
        // compared with the whole sentences.
        Assert.Contains(Seen(near).m_pBalloonFont!.m_szText25.Replace('\n', ' '), (string[])["Smoked carp! Better than it smells!", "The usual, Tilda?"]);
        // The far grocer must keep silent for the same 35 seconds in which the near one had to
        // speak.
        for (var second = 0; second < 35; second++)
        {
            field.Client.Wait(1);
            Assert.Null(Seen(far).m_pBalloonFont);
        }
    }

    [Fact]
    public void Shouts_are_drawn_by_their_weights()
    {
        // The third column is the weight. 0 still counts once, 3 three times and 1 once, so the
        // total is 5 and the lines at 0 to 4 read a, b, b, b, c. The row with "-" adds nothing
        // despite its 9, and the row with 0 in the second column makes no entry, which leaves a
        // single one.
        object[][] rows = [[1, 7, 0, 2, 0, "a"], [2, 7, 3, 90, 0, "b"], [3, 7, 9, 0, 0, "-"], [4, 7, 1, 0, 0, "c"], [5, 0, 1, 0, 0, "d"]];
        var shout = Assert.Single(COffline2622NpcShout.ReadShouts(rows)).Value;
        Assert.Equal((5, "abbbc"), (shout.Period, string.Concat(Enumerable.Range(0, shout.Total).Select(shout.LineAt))));
    }

    [Fact]
    public void Labels_are_plain_text_stay_while_they_are_named_and_are_used_again()
    {
        using var field = new Field(Warrior);
        // Markup, placeholders, an escape and a control character, all of which must be shown as
        // they stand and not be interpreted.
        const string Odd = "<b>{0}%s</b>\\n\u0007<color=#FF0000>";
        Me.InfoStringSet(Odd, 0xFF80FF80);
        Me.BalloonStringSet(new string('W', 20_000), 0xFFFFFFFF);
        field.Client.Picture("marks/odd");
        Assert.Contains(Odd, Shown());

        Me.BalloonStringSet("", 0);
        field.Client.Step(2);
        var before = (WorldTextPool.TextRebuilds, WorldTextPool.PoolTexts, WorldTextPool.ActiveLabels);
        // A new string object with the same letters. The labels have to be compared by content,
        // for a comparison by reference would count as a change and raise TextRebuilds.
        Me.InfoStringSet(new string(Odd.AsSpan()), 0xFF80FF80);
        field.Client.Step(2);
        Assert.Equal(before, (WorldTextPool.TextRebuilds, WorldTextPool.PoolTexts, 2));

        // A label's element rises as a number, and then is the label again where it stood.
        var label = Labels().Single(label => label.Text == Odd);
        var place = label.Entity.Rect!.Pos;
        // Puts the elements back into the pool, so that the number made next takes one that has
        // been a label.
        Pool.ReleaseAll();
        CWorldOverlay.Float(Me.Position().x, Me.Position().y, Me.Position().z, 0, FloatKind.Miss);
        field.Client.Step();
        Assert.Contains("Miss", Shown());
        // The name is emptied so that it does not come back too early. After 1.3 seconds the
        // number has run out and its element is free once more.
        Me.InfoStringSet("", 0);
        field.Client.Wait(1.3f);
        Me.InfoStringSet(Odd, 0xFF80FF80);
        field.Client.Step();
        label = Labels().Single(label => label.Text == Odd);
        // A number fades and has a size of its own. Both must be set back when its element becomes
        // a label, or the name would stay faint or too large.
        Assert.Equal((1f, 16), (label.Color.A, label.Size));
        Assert.InRange((label.Entity.Rect!.Pos - place).Length(), 0, 6);
    }

    [Fact]
    public void A_wish_over_a_head_is_there_again_for_whoever_comes_back()
    {
        using var field = new Field(Warrior);
        using var bob = new Player(field.Client.Server);
        var (other, place) = (field.Join(bob, Priest), field.Hero.Place);
        bob.Send(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U8(2).U32(2));
        field.Client.Until(() => Seen(other).m_pInfoFont != null);
        var wish = Seen(other).m_pInfoFont!.m_szText25;
        field.World.Travel.Send(field.Hero, field.Zone, place with { Z = place.Z + 30 });
        // The wish must first be gone here. Otherwise the last wait would be satisfied by the old
        // sign, and the return would prove nothing.
        field.Client.Until(() => Seen(other).m_pInfoFont == null);
        field.World.Travel.Send(field.Hero, field.Zone, place);
        field.Client.Until(() => Seen(other).m_pInfoFont?.m_szText25 == wish);
    }

    [Fact]
    public void A_stall_shows_its_sign_whatever_its_keeper_wishes_and_then_the_wish_again()
    {
        using var field = new Field(Warrior);
        using var bob = new Player(field.Client.Server);
        var other = field.Join(bob, Priest);
        string? Sign() => Seen(other).m_pInfoFont?.m_szText25;
        void Seek(uint state)
        {
            bob.Send(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U8(2).U32(state));
            // A fixed second and not a condition, because while the stall is open nothing is
            // supposed to change that could be waited for.
            field.Client.Wait(1);
        }
        Seek(2);
        var wish = Sign();
        Assert.NotNull(wish);
        field.World.Stalls.Open(other, "Reeds", []);
        field.Client.Until(() => Sign()?.Contains("Reeds", StringComparison.Ordinal) == true);
        var sign = Sign();
        Seek(1);
        Assert.Equal(sign, Sign());
        // The wish is set back to 2 behind the stall's sign, so the first wish is the one that
        // must appear when the stall closes.
        Seek(2);
        Assert.Equal(sign, Sign());
        // The open sign must change its language at once, without a new packet from the server.
        Q7Lang.SetLanguage(1);
        Assert.Equal("[tezgah] Reeds", Sign());
        field.World.Stalls.Close(other);
        field.Client.Until(() => Sign()?.StartsWith("Parti arıyor", StringComparison.Ordinal) == true);
        // The wish was read in this language, so it has to be set again before the comparison. The
        // language is static as well and would stay for other tests.
        Q7Lang.SetLanguage(0);
        Assert.Equal(wish, Sign());
    }

    [Fact]
    public void Names_of_people_behind_one_another_stand_apart()
    {
        using var field = new Field(Warrior);
        foreach (var ahead in (int[])[3, 4, 5, 6])
            field.Spawn(Grocer, ahead);
        // Four grocers and the player himself make five.
        field.Client.Until(() => Labels().Count(label => label.Entity.Active) >= 5);
        field.Client.Picture("marks/behind");
        // Labels that are switched off or lie below the screen's lower edge cannot cover anything
        // and are left out.
        var names = Labels().Where(label => label.Entity.Active && label.Entity.Rect!.Pos.Y > 0).Select(label => (At: label.Entity.Rect!.Pos, label.PreferredWidth, label.Size)).ToList();
        Assert.True(names.Count >= 4);
        // Skipping i + 1 gives each pair once and none with itself. Two names are apart if their
        // centres are at least half the sum of their widths from each other, so 100 and 60 wide
        // need 80, or if their heights differ by at least the smaller letter size.
        Assert.All(names.SelectMany((one, i) => names.Skip(i + 1), (one, other) => (one, other)), pair =>
            Assert.True(Math.Abs(pair.one.At.X - pair.other.At.X) * 2 >= pair.one.PreferredWidth + pair.other.PreferredWidth
                || Math.Abs(pair.one.At.Y - pair.other.At.Y) >= Math.Min(pair.one.Size, pair.other.Size), $"{pair}"));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Names_of_people_side_by_side_and_the_sign_of_a_quest_stand_apart(UiSet set)
    {
        using var field = new Field(Warrior, ClientSetup.On(set));
        (short Who, float Ahead, float Right)[] people = [(Grocer, 4, -0.4f), (Grocer, 4, 0.4f), (Vorlane, 4.4f, 0)];
        foreach (var (who, ahead, right) in people)
            field.Spawn(who, ahead, right);
        field.Client.Wait(1);
        field.Client.Picture($"marks/side-by-side-{set}");
        var names = Labels().Where(label => label.Entity.Active && label.Entity.Rect!.Pos.Y > 0).Select(label => (label.Text, Box: BoxOf(label))).ToList();
        // Three people were placed and the player has a name too, so more than three lines must
        // show. With fewer the check of the pairs could pass without having compared much.
        Assert.True(names.Count > people.Length, $"Only {names.Count} lines show.");
        // The quest's sign is a window and not a label, so its rectangle is added by hand. It
        // counts pixels from the top as BoxOf does.
        names.Add(("?", COffline2622QuestMarks.s_pInstance!.m_Children.Single().m_rcRegion)); // for who may choose his first class
        Assert.All(names.SelectMany((one, i) => names.Skip(i + 1), (one, other) => (one, other)), pair => Assert.False(Meet(pair.one.Box, pair.other.Box), $"{pair}"));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Goods_and_title_of_a_stall_fade_where_they_cover_the_player_or_a_name(UiSet set)
    {
        using var field = new Field(Warrior, ClientSetup.On(set));
        var keeper = field.Client.OpenStallNearby("Keeper", buys: false, new(BagPlay.Claw, 21, 3), new(BagPlay.Axe, 1, 3));
        var goods = field.Main.m_OfflineStallDisplays[keeper.Id];
        Assert.Equal((1, 1), SeenFrom("beside", 2.5f, -3));
        Assert.True(SeenFrom("over-me", 0, 2) is { Goods: < 0.5f, Title: < 0.5f });
        // Spawn counts from the hero, who at this moment stands 2 ahead of the keeper. Taking 2
        // off turns a distance from the keeper into one from the hero: 1.5 becomes -0.5.
        foreach (var behind in (float[])[1.5f, 3, 4.5f, 6])
            field.Spawn(Grocer, behind - 2);
        Assert.True(SeenFrom("over-names", 0, -4) is { Goods: < 0.5f, Title: 1 }); // names make way for the title

        (float Goods, float Title) SeenFrom(string picture, float right, float ahead)
        {
            var place = new Spot(keeper.Place.X + right, keeper.Place.Z + ahead);
            field.World.Travel.Send(field.Hero, field.Zone, place);
            // The player's own height is passed in, so only the distance on the ground counts.
            field.Client.Until(() => Me.Distance(place.X, Me.Position().y, place.Z) < 0.2f);
            // The opacity changes over time and needs to settle before it is read.
            field.Client.Wait(2);
            field.Client.Picture($"marks/stall-{picture}-{set}");
            Assert.True(PortBridge.Current!.TryGetNode(goods, out var node));
            // Goods without a group of their own have not been faded, so they count as fully
            // visible.
            return (node.Get<GuiGroup>()?.Alpha ?? 1, Labels().Single(label => label.Entity.Active && label.Text.EndsWith("Çerçi", StringComparison.Ordinal)).Color.A);
        }
    }

    [Fact]
    public void A_scroll_gives_the_shape_of_a_wolf_until_it_is_given_up_and_others_do_the_same()
    {
        const uint Scroll = 381001000, WolfShape = 500050;
        using var field = new Field(Warrior, items: [(20, Scroll, 2), (GameDef.ITEM_SLOT_HEAD, BagPlay.Helmet, 1)]);
        using var bob = new Player(field.Client.Server);
        var other = field.Join(bob, Priest);
        foreach (var (slot, item) in new[] { (GameDef.ITEM_SLOT_HEAD, BagPlay.Helmet), (GameDef.ITEM_SLOT_UPPER, Arena.Upper) })
        {
            other.Character.Items[slot] = field.World.Bags.Make(item);
            Looks.Show(other, slot);
        }
        // Both helmets are hidden before the looks are noted down, so the return from the wolf has
        // to bring back that choice and not merely the clothes.
        field.Main.MsgSend_Helmet25(true, false);
        bob.Send(PacketWriter.Of(Packets.WIZ_HELMET).U8(1).U8(0));
        field.Client.Until(() => Me.m_bHideHelmet25 && Seen(other).m_bHideHelmet25);
        var (own, his) = (LooksOf(Me), LooksOf(Seen(other)));

        // The two disguises begin in different ways: the player's by a skill his client asks for,
        // the other's on the server. The client must show the same for both.
        Assert.True(field.Skills.MsgSend_MagicProcess(Me.IDNumber(), Row(WolfShape)));
        Forms.Begin(other, field.World.Realm.Skills[WolfShape]!, field.World.Now);
        field.Client.Until(() => Me.m_iOfflineTransformSkill == WolfShape && Seen(other).m_iOfflineTransformSkill == WolfShape);
        field.Client.Wait(1);
        field.Client.Picture("marks/wolves");
        // Six bars part seven entries: the wolf's body, five empty parts and an empty weapon slot.
        // Nothing of the human look may be left among them.
        Assert.All([Me, Seen(other)], wolf => Assert.Equal((@"chr\wolf_body.q7cpart||||||", GameDef.RACE_NPC), (LooksOf(wolf).ToLowerInvariant(), wolf.Race())));

        new MagicRecord(WolfShape, Me.IDNumber(), Me.IDNumber()).Send(Packets.MAGIC_CANCEL_TRANSFORMATION);
        // The player gives up his shape by a packet. The other's is given the present moment as
        // its end, so that the server lets it run out.
        other.Skills.Form = (WolfShape, field.World.Now);
        field.Client.Until(() => Me.m_iOfflineTransformSkill == 0 && Seen(other).m_iOfflineTransformSkill == 0);
        field.Client.Wait(1);
        field.Client.Picture("marks/people-again");
        Assert.Equal((own, his), (LooksOf(Me), LooksOf(Seen(other))));
    }

    [Fact]
    public void A_hidden_helmet_shows_the_hair_at_the_barber_and_one_that_is_shown_again_outlasts_a_disguise()
    {
        const uint wolfShape = 500050;
        using var field = new Field(Warrior, items: [(GameDef.ITEM_SLOT_HEAD, BagPlay.Helmet, 1)]);
        using var bob = new Player(field.Client.Server);
        var other = field.Join(bob, Priest);
        other.Character.Items[GameDef.ITEM_SLOT_HEAD] = field.World.Bags.Make(BagPlay.Helmet);
        Looks.Show(other, GameDef.ITEM_SLOT_HEAD);
        // The client must have the helmet on the head before its file name is noted as the look to
        // return to.
        field.Client.Until(() => !Head(Seen(other)).Contains("hair", StringComparison.OrdinalIgnoreCase));
        var helmet = Head(Seen(other));
        bob.Send(PacketWriter.Of(Packets.WIZ_HELMET).U8(1).U8(0));
        field.Main.MsgSend_Helmet25(true, false);
        field.Client.Until(() => Me.m_bHideHelmet25 && Seen(other).m_bHideHelmet25);

        field.Main.PreviewLook25(0, 2);
        Assert.Contains("hair02", Head(Me), StringComparison.OrdinalIgnoreCase);

        Forms.Begin(other, field.World.Realm.Skills[wolfShape]!, field.World.Now);
        // The helmet is shown again while the other is still a wolf. The flag has to change at
        // once, but the look only when the form ends, and it must then be the helmet and not the
        // hair.
        bob.Send(PacketWriter.Of(Packets.WIZ_HELMET).U8(0).U8(0));
        field.Client.Until(() => Seen(other) is { m_iOfflineTransformSkill: (int)wolfShape, m_bHideHelmet25: false });
        Forms.End(other);
        field.Client.Until(() => Seen(other).m_iOfflineTransformSkill == 0);
        field.Client.Wait(1);
        field.Client.Picture("marks/helmet-again");
        Assert.Equal(helmet, Head(Seen(other)));

        // Hair and helmet share one part position, so the file name there tells which of the two
        // is worn.
        static string Head(CPlayerBase player) => player.Part(GameDef.PART_POS_HAIR_HELMET)!.m_szFileName;
    }

    /// <summary>
    /// The character is looked up anew at each call, so a test that waits sees the present one even
    /// if it has been made again. The client must already know the fighter, or the next member
    /// access throws.
    /// </summary>
    private static CPlayerBase Seen(Fighter fighter) => CharacterGetByID(fighter.Id, false)!;

    /// <summary>
    /// A look as one text, with the file names of the parts in order and the first plug at the end.
    /// An empty slot leaves an empty entry, so a part that has moved to another slot shows up as a
    /// difference.
    /// </summary>
    private static string LooksOf(CPlayerBase player) =>
        string.Join('|', Enumerable.Range(0, GameDef.PART_POS_COUNT).Select(part => player.Part(part)?.m_szFileName).Append(player.Plug(0)?.m_szFileName));

    /// <summary>
    /// The list can hold labels that are switched off, which is why tests about places on the
    /// screen filter by Entity.Active.
    /// </summary>
    private static List<GuiLabel> Labels()
    {
        var labels = new List<GuiLabel>();
        WorldOverlay.Instance!.Entity.Child(WorldTextPool.CanvasName)!.All(labels);
        return labels;
    }

    // Where the letters stand, in pixels from the top of the game's screen.
    private static _RECT BoxOf(GuiLabel label)
    {
        // The element's x is the middle of the text and its y counts upwards from the bottom. On a
        // screen 720 high, a label at (300, 500) that is 80 wide with letters of 16 gets the box
        // from 260 to 340 and from 220 to 236.
        var (at, width) = (label.Entity.Rect!.Pos, label.PreferredWidth);
        var (left, top) = ((int)(at.X - width / 2), (int)(VirtualScreen.VirtualH - at.Y));
        return new _RECT(left, top, left + (int)width, top + label.Size);
    }

    /// <summary>
    /// Boxes that only touch do not meet: one that ends at 340 and one that begins at 340 stand
    /// apart.
    /// </summary>
    private static bool Meet(_RECT one, _RECT other) => one.left < other.right && other.left < one.right && one.top < other.bottom && other.top < one.bottom;

    private static HashSet<string> Shown() => [.. Labels().Select(label => label.Text)];
}
