/*
 * Follows the effects of skills from the server to the client, with both running in one Field. A
 * test starts an effect by a use on the client or by calling Effects.Apply on the server, waits
 * with Until or Settle for the news to arrive, and then compares the server's creature with what
 * the client shows in Me, its icons or its playing effects. Values set directly on the server's
 * hero skip the normal rules, and time passes only as the client is made to wait.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class SkillServerTests
{
    [Fact]
    public void A_stunned_runner_stops_where_it_is_and_gets_no_farther_whatever_its_client_says()
    {
        using var field = new Field(Warrior);
        var (hero, toad) = (field.Hero, field.Spawn(Toad, -30));
        field.Client.Hold(Key.W);
        field.Client.Wait(1.9f);
        field.World.Magic.Effects.Apply(toad, field.World.Realm.Skills[300106]!, new MagicRecord(300106, toad.Id, hero.Id));
        field.Client.Until(() => Me.m_bStun);
        // The key is let go only after the stun has reached the client, so it is the stun that
        // ends the run and not the key.
        field.Client.LetGo(Key.W);
        field.Settle();
        // The server must not send the runner a move of its own: the first byte is the kind of
        // packet, the next four are the id of who moves. The client has to stop at the right place
        // by itself, which the next line checks.
        Assert.DoesNotContain(field.Heard, packet => packet[0] == Packets.WIZ_MOVE && BitConverter.ToInt32(packet, 1) == hero.Id);
        Assert.Equal(Me.Position().z, hero.Place.Z, 0.3f);

        // Writes a move by hand and sends it through the client's socket, so the client's own stun
        // cannot hold it back. It counts as accepted if the server's hero then stands at the goal;
        // the margin of 0.2 leaves room for coordinates sent in tenths.
        bool Moves(float ahead)
        {
            var goal = hero.Place with { Z = hero.Place.Z + ahead };
            var move = PacketWriter.Of(Packets.WIZ_MOVE).U16(goal.TenthsX).U16(goal.TenthsZ).U16(0).I16(0).U8(0)
                .U16(goal.TenthsX).U16(goal.TenthsZ).U16(0);
            CGameProcedure.s_pSocket!.Send(move.ToArray(), move.Length);
            field.Settle();
            return hero.Place.DistanceTo(goal) < 0.2f;
        }

        // The same jump of 9 is tried twice. That it succeeds three seconds later shows that the
        // stun refused it before, and not the distance.
        field.Client.Wait(0.5f);
        Assert.False(Moves(9));
        field.Client.Wait(3);
        Assert.True(Moves(9));
    }

    [Fact]
    public void A_priest_raises_a_fallen_friend_where_it_lies_for_a_stone()
    {
        const uint GetUp = 204006, Stone = 379006000;
        using var field = new Field(Priest, "EN", (20, Stone, 2));
        using var player = new Player(field.Client.Server);
        var (friend, boar) = (field.Join(player, Warrior), field.Spawn(Boar, 30));
        // The place is kept from before the death, to prove at the end that the friend rises there
        // and not at a starting point.
        var (place, party) = (friend.Place, field.Main.m_pUIPartyOrForce);
        Assert.True(field.World.Parties.TryJoin(field.Hero, friend));
        field.Client.Until(() => party.MemberCount() == 2);
        // On a friend who still lives the spell is refused. This attempt must not cost a stone
        // either, or the count of one out of two at the end would be wrong.
        Assert.False(field.Use(GetUp, friend));
        field.World.Fights.Damage(boar, friend, friend.Health);
        field.Client.Until(() => CGameBase.CharacterGetByID(friend.Id, false)!.IsDead());
        field.Client.Wait(2);

        Assert.True(party.TargetByIndex(1)); // whom monsters stand over is chosen in the party's list
        Assert.True(SkillSlots.Use(Row(GetUp)));
        field.Picture("raising", 1);
        field.Client.Until(() => friend.IsAlive);
        field.Settle();
        field.Picture("raised", 0.4f);
        Assert.True(CGameBase.CharacterGetByID(friend.Id, true)?.IsAlive());
        Assert.Equal((place, (1, 1)), (friend.Place, field.CountOf(Stone)));
        Assert.Single(Playing(Row(GetUp).iTargetFX));
        field.Client.Within(2, () => Me.m_iIDTarget == friend.Id); // who gets the next spell too
    }

    [Fact]
    public void A_shout_to_the_party_reaches_all_who_are_near_whoever_is_selected()
    {
        const uint shout = 201005;
        using var field = new Field(Warrior);
        using var player = new Player(field.Client.Server);
        var (hero, friend) = (field.Hero, field.Join(player, Warrior));
        // Read before the shout and before the party is formed, so that both gains are measured
        // against the plain attack.
        var before = (Own: hero.Attack, Friend: friend.Attack);
        Assert.True(field.World.Parties.TryJoin(hero, friend));
        field.Client.Until(() => field.Main.m_pUIPartyOrForce.MemberCount() == 2);
        Assert.True(field.Main.m_pUIPartyOrForce.TargetByIndex(1));
        // The friend is selected, yet the shout must raise the attack of both and play its effect
        // twice, once on each.
        Assert.True(field.Use(shout, friend));
        field.Client.Until(() => hero.Attack > before.Own && friend.Attack > before.Friend);
        field.Settle();
        Assert.Equal(hero.Attack, Me.m_InfoExt.iAttack + Me.m_InfoExt.iAttack_Delta);
        Assert.Equal(2, Playing(Row(shout).iTargetFX).Count);
    }

    [Fact]
    public void Each_scroll_is_used_up_and_does_what_it_says()
    {
        using var field = new Field(Warrior);
        // The values are functions, so that they can be read again after each scroll and once more
        // when the effects have ended.
        var (hero, own) = (field.Hero, Me.m_InfoExt);
        (uint Scroll, Func<float> Value)[] scrolls =
        [
            (810944000, () => Me.m_fMoveDelta), (810948000, () => own.iGuard + own.iGuard_Delta), (810949000, () => own.iAttack + own.iAttack_Delta),
            (810950000, () => Me.m_InfoBase.iHPMax), (810951000, () => own.iMSPMax), (810953000, () => Me.Height()),
        ];
        // ToArray reads the values now, before the first scroll. All scrolls are compared with
        // this state, and so is the end of the test.
        var before = scrolls.Select(scroll => scroll.Value()).ToArray();
        foreach (var (i, (scroll, value)) in scrolls.Index())
        {
            Read(scroll);
            Assert.True(value() > before[i], $"{scroll}");
        }
        Assert.Equal((hero.Guard, hero.Attack), (own.iGuard + own.iGuard_Delta, own.iAttack + own.iAttack_Delta));
        field.Picture("scrolls");

        // Walks over a copy of the list, since ending a buff may take it out of the original.
        hero.Skills.Buffs.ToList().ForEach(entry => SkillEffects.End(hero, entry.Buff));
        field.Settle();
        field.Client.Wait(2);
        Assert.All(scrolls.Zip(before), pair => Assert.Equal(pair.Second, pair.First.Value(), 0.05f));

        // This scroll has no value to compare: it must bring the hero to the home of his nation.
        Read(810943000);
        Assert.Equal(field.Zone.Plan.HomeOf(hero.Nation).Z, Me.Position().z, 0.5f);

        // Gives one scroll and settles before using it, so that the client has it in its bag.
        // Afterwards both counts must be zero.
        void Read(uint scroll)
        {
            Assert.True(field.World.Bags.Give(hero, scroll));
            field.Settle();
            Assert.True(field.UseItem(scroll));
            field.Settle();
            field.Client.Wait(2);
            Assert.Equal((0, 0), field.CountOf(scroll));
        }
    }

    [Fact]
    public void Venom_hurts_and_a_heal_helps_bit_by_bit_until_their_time_is_up()
    {
        using var field = new Field(Priest);
        var (hero, boar) = (field.Hero, field.Spawn(Boar, 25));
        (hero.Health, hero.LastFight) = (10, double.MaxValue);
        // Health starts at 10 and ends at 170, so the spell gives 160 in all. When its buff shows,
        // at least 100 of that must have arrived, but not yet everything. A fight that never ends
        // keeps other recovery out of the sum.
        Assert.True(field.Use(204004));
        field.Client.Until(() => field.Skills.m_ListBuffTypeID.ContainsKey(BuffType.LastingHeal));
        Assert.InRange(hero.Health, 110, 150);
        field.Client.Until(() => field.Skills.m_ListBuffTypeID.Count == 0);
        Assert.Equal(170, Me.m_InfoBase.iHP);

        // With no weapon damage only the lasting part is left: 170 falls to 50, a loss of 120. The
        // copy made by with leaves the realm's own skill as it was.
        var venom = field.World.Realm.Skills[202006]! with { WeaponPercent = 0 };
        field.World.Magic.Effects.Apply(boar, venom, new MagicRecord(venom.Id, boar.Id, hero.Id));
        field.Client.Until(() => field.Skills.m_ListBuffTypeID.ContainsKey(BuffType.LastingDamage));
        field.Client.Until(() => field.Skills.m_ListBuffTypeID.Count == 0);
        Assert.Equal(50, Me.m_InfoBase.iHP);
    }

    [Fact]
    public void Of_two_heals_that_last_the_icon_of_the_one_that_ends_goes()
    {
        const uint warmHands = 204004, othersHands = 104004;
        using var field = new Field(Priest);
        var (hero, icons) = (field.Hero, field.Main.m_pUIStateBarAndMiniMap.m_pMagic);
        Heal(warmHands, later: 60);
        field.Client.Wait(1);
        Heal(othersHands, later: 66);
        field.Client.Wait(3);
        Heal(warmHands, later: 60); // it lasts anew
        // The renewed heal keeps its one icon and its place in front; it does not get a second
        // one.
        Assert.Equal([warmHands, othersHands], icons.Select(icon => icon.dwSkillID));
        // The first heal began before the other but was renewed about three seconds after it, so
        // the other runs out first. If the renewal did not count, the wrong icon would remain.
        field.Client.Until(() => hero.Skills.Doses.Count == 1);
        field.Settle();
        Assert.Equal([warmHands], icons.Select(icon => icon.dwSkillID));
        field.Client.Until(() => hero.Skills.Doses.Count == 0);
        field.Settle();
        Assert.Empty(icons);

        void Heal(uint id, int later)
        {
            var skill = field.World.Realm.Skills[id]!;
            field.World.Magic.Effects.Apply(hero, skill with { Dose = skill.Dose! with { Later = later } }, new MagicRecord(id, hero.Id, hero.Id));
            field.Settle();
        }
    }
}
