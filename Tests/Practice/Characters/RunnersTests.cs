/*
 * Checks how the client shows other players who act the moment they stop running, who fight each
 * other, and a monster that comes back while dying. Most events are packets told to the zone
 * through Tell, so their order and timing are set by the test. Run, Move and Strike write those
 * packets, and Seen finds the client's figure for a fighter of the server. Each test then waits
 * for a state of that figure.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What is seen of other players who come running and do something at once, and of those who fight each other.</summary>
public sealed class RunnersTests : IDisposable
{
    private const uint ColdHand = 203003;
    private const byte ByWeapon = 1, Hit = 1, Posture = 1;
    private const int StepTenths = 5, StepsOfWay = 6;

    private readonly Field _field = new(Field.Warrior, new ClientSetup { Size = (1280, 720), HasQuickLine = true });
    private readonly Player _player;
    private readonly Visitor _runner;

    public RunnersTests()
    {
        _player = new Player(_field.Client.Server);
        _runner = _field.Join(_player, Field.Wizard);
    }

    /// <summary>
    /// The player goes before the field, on whose server it is connected.
    /// </summary>
    public void Dispose()
    {
        _player.Dispose();
        _field.Dispose();
    }

    [Fact]
    public void Who_runs_up_and_at_once_casts_strikes_or_sits_down_is_seen_to_do_so()
    {
        var boar = _field.Spawn(Field.Boar, 6);
        // The runs go forth and back in turn, 3.5 m each, so the runner ends where it began.
        Run(1);
        Tell(new MagicRecord(ColdHand, _runner.Id, boar.Id).Write(Packets.MAGIC_CASTING));
        _field.Client.Wait(0.5f);
        // The cast must show, and the rest of the way must not carry the figure on while it casts.
        Assert.Equal((GameDef.PSA_SPELLMAGIC, false), (Seen(_runner).State(), Seen(_runner).IsMovingNow()));
        Tell((new MagicRecord(ColdHand, _runner.Id, boar.Id) with { Data3 = MagicRecord.Cancelled }).Write(Packets.MAGIC_FAIL));

        Run(-1);
        Strike(_runner, boar);
        _field.Client.Within(1.5f, () => Seen(boar).State() == GameDef.PSA_STRUCK);

        Run(1);
        Tell(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U32(_runner.Id).U8(Posture).U32(PlayerStates.PostureSitting));
        _field.Client.Wait(0.5f);
        Assert.Equal((GameDef.PSA_SITDOWN, false), (Seen(_runner).State(), Seen(_runner).IsMovingNow()));

        // No message makes the runner stand up. The run alone has to end the sitting.
        Run(-1);
        _field.Client.Wait(0.5f);
        Assert.Equal(GameDef.PSA_BASIC, Seen(_runner).State());
    }

    [Fact]
    public void The_blows_of_two_who_are_no_enemies_of_each_other_here_are_seen_too()
    {
        using var third = new Player(_field.Client.Server);
        third.Enter("carl", "Carl");
        var other = _field.World.Players.InWorld.Single(visitor => visitor.Character.Name == "Carl");
        _field.World.Travel.Send(other, _field.Zone, _runner.Place with { Z = _runner.Place.Z + 1.5f });
        // Until the newcomer is known to the client the lookup gives null, and null compared with
        // 2 is false, so the wait goes on.
        _field.Client.Until(() => CGameBase.CharacterGetByID(other.Id, true)?.Distance(Seen(_runner).Position()) < 2);
        // Holds the premise of the test: were the two enemies, the blow would prove nothing new.
        Assert.False(Seen(_runner).IsHostileTarget(Seen(other)));

        Strike(_runner, other);
        _field.Client.Within(1.5f, () => Seen(other).State() == GameDef.PSA_STRUCK);
        _field.Client.Picture("characters/duel-watched");
        _field.Client.Within(2, () => Seen(_runner).State() == GameDef.PSA_BASIC);
    }

    [Fact]
    public void A_monster_that_returns_under_its_number_before_it_has_fallen_can_be_hit()
    {
        var boar = _field.Spawn(Field.Boar, 4);
        _field.World.Fights.Damage(_field.Hero, boar, boar.MaxHealth);
        // Waits only until it counts as dead, not until it has fallen, so the entry that follows
        // meets it in between.
        _field.Client.Until(() => Seen(boar).IsDead());
        Tell(Surroundings.Entering(boar));
        _field.Client.Wait(0.3f);
        Assert.False(Seen(boar).EtkilesimKapali81());
    }

    private static CPlayerBase Seen(Fighter one) => CGameBase.CharacterGetByID(one.Id, false)!;

    // Three metres, and half a metre more to the place of the stop, which is told together with what comes next
    private void Run(int direction)
    {
        for (var step = 0; step < StepsOfWay; step++)
        {
            Move(direction, 45, 3);
            _field.Client.Wait(0.1f);
        }
        // The stop has speed and mode 0 and no wait after it, so the caller's next message follows
        // at once.
        Move(direction, 0, 0);
    }

    private void Move(int direction, short speed, byte mode)
    {
        var character = _runner.Character;
        // Half a metre a step. The float divisor matters, as 5 / 10 in integers would be 0.
        _runner.Place = _runner.Place with { Z = _runner.Place.Z + direction * StepTenths / 10f };
        Tell(PacketWriter.Of(Packets.WIZ_MOVE).U32(_runner.Id).U16(character.X).U16(character.Z).U16(character.Y).I16(speed).U8(mode));
    }

    private void Strike(Fighter attacker, Fighter target) =>
        Tell(PacketWriter.Of(Packets.WIZ_ATTACK).U8(ByWeapon).U8(Hit).U32(attacker.Id).U32(target.Id));

    private void Tell(PacketWriter message) => _field.Zone.Tell(message);
}
