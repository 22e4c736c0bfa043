/*
 * Checks that walls and closed gates stop blows, arrows and a short cut, and that an attacker then
 * waits or finds a way round. The tests place the fighters by exact coordinates on either side of
 * an obstacle. All but the one about the short cut then choose a target, strike R once and wait
 * until the server shows the enemy below full health, so the client has to manage the whole
 * approach from that one order.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>Fights with a wall or a closed gate in between.</summary>
public sealed class WallsInFightsTests
{
    [Fact]
    public void An_archer_before_a_closed_gate_keeps_his_arrows_until_it_opens()
    {
        const int gate = 7101;
        using var field = Archer();
        // The gate stands between Z 133, where the archer is, and Z 154, where the boar is.
        var (client, boar) = (field.Client, field.GoToWood(new Spot(129, 133), new Spot(129, 154)));
        var arrows = field.CountOf(Arrow);
        field.Main.TargetSelect(boar.Id, true);
        client.Strike(Key.R);
        client.Wait(5);
        Assert.Equal(arrows, field.CountOf(Arrow));
        // Five seconds of a blocked attack may bring this line just once, not once for each try.
        Assert.Single(client.InfoLines, fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_OBJECT_BLOCK));
        // The client's shape number is also the Origin.Shape of the server's creature, by which
        // its id is found. R is not struck again: the waiting attack must go on by itself.
        field.Main.MsgSend_ObjectEvent(gate, boar.Zone.Creatures.Find(static thing => thing.Origin.Shape == gate)!.Id);
        client.Within(8, () => boar.Health < boar.MaxHealth);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_warrior_strikes_nobody_through_a_closed_gate_but_goes_round_it(bool hunts)
    {
        using var field = new Field(Warrior);
        var (client, boar) = (field.Client, field.GoToWood(new Spot(129, 138), new Spot(129, 142.7f)));
        // The hunt finds its own target; otherwise the test chooses it.
        if (hunts)
            client.Click("btn_genie_start");
        else
            field.Main.TargetSelect(boar.Id, true);
        client.Strike(Key.R);
        client.Within(15, () => boar.Health < boar.MaxHealth);
        // Read right after the first wound: if he had struck through the gate, the line between
        // the two would still be blocked.
        Assert.True(boar.Zone.IsClear(field.Hero.Place, boar.Place));
    }

    [Fact]
    public void A_giant_who_can_look_over_a_low_wall_goes_round_it_all_the_same()
    {
        const uint size = 500036;
        using var field = new Field(Warrior);
        var (client, hero) = (field.Client, field.Hero);
        HuntSteps.Stand(client, new Spot(771.5f, 609.7f)); // before a dry wall of the yard
        var boar = field.Spawn(Boar, 2.2f);
        field.World.Magic.Effects.Apply(hero, field.World.Realm.Skills[size]!, new MagicRecord(size, hero.Id, hero.Id));
        client.Until(() => Me.Scale().y >= 2);
        // Even at twice his size the server counts the wall as an obstacle, so the blow below
        // needs a way round.
        Assert.False(hero.Zone.IsClear(hero.Place, boar.Place));
        field.Main.TargetSelect(boar.Id, true);
        client.Strike(Key.R);
        client.Within(12, () => boar.Health < boar.MaxHealth);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_run_into_a_wall_can_be_struck_and_shot(bool shoots)
    {
        using var field = shoots ? Archer() : new Field(Warrior);
        using var joris = new Player(field.Client.Server);
        var (client, enemy) = (field.Client, field.Join(joris, Warrior));
        // Swaps the two nations, 3 - 1 = 2 and 3 - 2 = 1, so that the two players are enemies.
        enemy.Account.Nation = (byte)(3 - field.Hero.Nation);

        // The wall ends at 142.45, and places are told in whole tenths.
        var wood = field.GoToWood(new Spot(124, shoots ? 152 : 144));
        field.World.Travel.Send(enemy, wood, new Spot(124, 142.4f));
        // No whole client plays joris, so the test itself reports that his zone is loaded.
        joris.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
        client.Until(() => CGameBase.CharacterGetByID(enemy.Id, true) != null);
        client.Wait(3);
        enemy.IsSpared = false;
        field.Main.TargetSelect(enemy.Id, true);
        client.Strike(Key.R);
        client.Within(8, () => enemy.Health < enemy.MaxHealth);
    }

    [Fact]
    public void A_short_cut_ends_before_a_closed_gate()
    {
        const uint shortCut = 210774;
        using var field = new Field(MasterWizard);
        var (client, hero) = (field.Client, field.Hero);
        field.GoToWood(new Spot(129, 131));
        Me.RotateTo(0, true);
        client.Wait(0.5f);
        Assert.True(field.Use(shortCut));
        client.Until(() => hero.Place.Z > 135);
        client.Wait(1);
        // He starts at 131, so he must get at least 8 forward and yet stop short of the gate.
        Assert.InRange(hero.Place.Z, 139, 141.8f);
    }

    [Fact]
    public void An_archer_who_goes_round_a_wall_to_a_far_enemy_reads_of_no_refused_shots_on_his_way()
    {
        using var field = Archer();
        field.World.Travel.Send(field.Hero, field.Zone, new Spot(771.5f, 612.5f)); // right before the yard's wall
        field.Client.Until(() => Me.Distance(771.5f, Me.Position().y, 612.5f) < 0.2f && !VelquorPerfStats.ZoneLoading);
        // The negative distance puts the boar on the other side, beyond the wall.
        var boar = field.Spawn(Boar, -34.5f);
        field.Main.TargetSelect(boar.Id, true);
        field.Client.Strike(Key.R);
        // Proves that he really takes a way round; otherwise the missing refusals below would say
        // little.
        field.Client.Until(() => WayRound.IsLeading);
        field.Client.Within(12, () => boar.Health < boar.MaxHealth);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_OBJECT_BLOCK), field.Client.InfoLines);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_SOFAR), field.Client.InfoLines);
    }
}
