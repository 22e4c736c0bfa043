/*
 * Counts the blows that the client shows, and listens to the sounds it plays, when the server
 * reports strikes. The tests strike on the server or tell the client of a blow by a packet of
 * their own, then let the client run. Shown compares a running counter of the client before and
 * after a row of strikes, while the sound tests record with Listen and search the recording by
 * file name.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Each blow that the server tells of is seen and heard.</summary>
public sealed class ShownBlowTests : IDisposable
{
    private const int Blows = 8;
    private const short Crab = 101;

    /// <summary>
    /// The test framework makes a new instance of the class for each test case, so each one has a
    /// fresh client and server, which Dispose closes.
    /// </summary>
    private readonly Field _field = new(Field.Warrior);

    public void Dispose() => _field.Dispose();

    [Fact]
    public void A_player_strikes_again_while_his_last_blow_plays_out()
    {
        using var player = new Player(_field.Client.Server);
        var other = _field.Join(player, Field.Warrior);
        // The other player stands two units to the left of the hero, so this puts the boar one
        // unit straight ahead of him.
        var boar = _field.Spawn(Field.Boar, 1, right: -2);
        // Keeps the boar from striking back, so that its own blows cannot add to the count.
        boar.NextBlow = double.MaxValue;
        Assert.Equal(Blows, Shown(() => _field.World.Fights.Strike(other, boar), every: 1));
    }

    [Fact]
    public void A_creature_strikes_as_it_arrives()
    {
        var crab = _field.Spawn(Crab, 6);
        crab.NextBlow = double.MaxValue;
        var (home, near) = (crab.Place, new Spot(_field.Hero.Place.X, _field.Hero.Place.Z + 1.4f));
        var isNear = false;
        Assert.Equal(Blows, Shown(() =>
        {
            // The crab goes to and fro over 6 - 1.4 = 4.6 units. Its place on the server is first
            // set to where the last step ended, then the next step is told, and the strike follows
            // 1.4 s later.
            crab.Place = isNear ? near : home;
            isNear = !isNear;
            _field.World.Monsters.Step(crab, isNear ? near : home, 3.6f);
            _field.Client.Wait(1.4f);
            _field.World.Fights.Strike(crab, _field.Hero);
        }, every: 1.2f));
    }

    [Fact]
    public void A_sword_sounds_like_one_also_when_the_shield_is_put_away()
    {
        const byte leftHand = 8;
        using var player = new Player(_field.Client.Server);
        var other = _field.Join(player, Field.Warrior);
        // Only tells those in the zone that the left hand is empty now; the other's items on the
        // server stay as they are.
        _field.Zone.Tell(PacketWriter.Of(Packets.WIZ_USERLOOK_CHANGE).U32(other.Id).U8(leftHand).U32(0).U16(0));
        _field.World.Fights.Strike(other, _field.Spawn(Field.Boar, 1, right: -2));
        // Spawn has done its waiting before the strike, and the recording starts before the client
        // runs again, so it covers the blow from its beginning.
        using var post = _field.Client.Listen("sounds/put-away");
        _field.Client.Wait(1);
        Assert.Contains(post.Sounds, sound => sound.File == "swing_blade");
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_blow_that_misses_is_not_felt_but_another_at_the_same_time_is(bool isHitToo, bool isFelt)
    {
        var (boar, toad) = (_field.Spawn(Field.Boar, 1.4f), _field.Spawn(Field.Toad, 1.4f, right: 1));
        using var post = _field.Client.Listen("sounds/missed");
        // The hit and the miss are told without a step of the client between them, so both blows
        // play at the same time and the miss could wrongly silence the hit.
        if (isHitToo)
            Tell(toad, result: 1);
        Tell(boar, result: 0);
        _field.Client.Wait(2);
        // The boar's own cry belongs to its swing and is heard either way. The sounds of the blow
        // and of the pain come only with the toad's hit.
        Assert.Equal((true, isFelt, isFelt), (Heard("boar_attack"), Heard("blow"), Heard("ouch")));

        // Writes the packet by hand, with 1 for a hit and 0 for a miss, so that the outcome does
        // not hang on the server's dice.
        void Tell(Creature striker, byte result) =>
            _field.Zone.Tell(PacketWriter.Of(Packets.WIZ_ATTACK).U8(1).U8(result).U32(striker.Id).U32(_field.Hero.Id));

        bool Heard(string file) => post.Sounds.Any(sound => sound.File == file);
    }

    private int Shown(Action strike, float every)
    {
        // The counter is static and goes on from test to test, so only the difference counts.
        var before = CPlayerBase.s_iVurusEfekti25;
        for (var blow = 0; blow < Blows; blow++)
        {
            strike();
            _field.Client.Wait(every);
        }
        // Gives the last blow time to be shown before the counter is read.
        _field.Client.Wait(1);
        return CPlayerBase.s_iVurusEfekti25 - before;
    }
}
