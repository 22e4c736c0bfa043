/*
 * Checks that a bystander's client goes on showing another player's cast until that cast itself
 * ends. The constructor puts a wizard and a boar beside a warrior and announces a cast, so each
 * test starts with it in view. Tell then sends hand-written skill packets to the zone and lets the
 * client run before the result is read.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What is seen of another player's cast, whatever happens meanwhile.</summary>
public sealed class CastsOfOthersTests : IDisposable
{
    private const uint Spark = 203001, ColdHand = 203003, Broth = 500010;
    private const int FrostInHand = 23033;

    private readonly Field _field = new(Field.Warrior);
    private readonly Player _player;
    private readonly Visitor _wizard;
    private readonly Creature _boar;

    public CastsOfOthersTests()
    {
        _player = new Player(_field.Client.Server);
        _wizard = _field.Join(_player, Field.Wizard);
        _boar = _field.Spawn(Field.Boar, 6);
        Tell(ColdHand, Packets.MAGIC_CASTING);
        Assert.True(IsSeenCasting);
    }

    /// <summary>
    /// State, freeze time and hand effect must all be there, so false shows only that one is gone.
    /// The effect is therefore checked by itself as well.
    /// </summary>
    private bool IsSeenCasting => CGameBase.CharacterGetByID(_wizard.Id, true) is { } seen && seen.State() == GameDef.PSA_SPELLMAGIC
        && seen.m_fCastFreezeTime > 0 && Field.Playing(FrostInHand).Count > 0;

    public void Dispose()
    {
        _player.Dispose();
        _field.Dispose();
    }

    [Theory]
    [InlineData(Spark)]
    [InlineData(ColdHand)]
    [InlineData(Broth)]
    public void It_goes_on_when_the_missile_of_the_one_before_arrives_or_he_drinks(uint before)
    {
        // With ColdHand the packets carry the id of the cast in progress, so the id alone cannot
        // decide: FlightEnded must leave the cast running and Cancelled must end it.
        Tell(before, Packets.MAGIC_EFFECTING);
        Tell(before, Packets.MAGIC_FAIL, MagicRecord.FlightEnded);
        Assert.True(IsSeenCasting);
        Tell(ColdHand, Packets.MAGIC_FAIL, MagicRecord.Cancelled);
        Assert.False(IsSeenCasting);
        Assert.Empty(Field.Playing(FrostInHand));
    }

    [Fact]
    public void Its_light_goes_with_a_wizard_who_leaves()
    {
        Surroundings.Withdraw(_wizard);
        _field.Client.Wait(0.6f);
        Assert.Empty(Field.Playing(FrostInHand));
    }

    private void Tell(uint skill, byte message, int result = 0)
    {
        _field.Zone.Tell((new MagicRecord(skill, _wizard.Id, _boar.Id) with { Data3 = result }).Write(message));
        _field.Client.Wait(0.4f);
    }
}
