/*
 * Feeds hand-made packets to a running client and checks how another player then looks. The
 * constructor enters the world and waits until somebody else is there before it silences the
 * server, since that player has to arrive from it first. The tests then set fields of this player
 * or pass messages through Receive, and read the result from the same object.
 */
namespace Velquor.Tests.Practice;

/// <summary>What the server tells of another player beside its record: hidden helmet, stealth, rivalry, auras.</summary>
public sealed class CharacterStateTests : IDisposable
{
    private const uint KilnHelmet = 293001000;

    private readonly WholeClient _client = new WholeClient(new ClientSetup { IsLively = true }).Start();
    private readonly CGameProcMain _main;
    private readonly CPlayerOther _other;

    public CharacterStateTests()
    {
        _main = _client.EnterWorld();
        _client.Until(() => CGameBase.s_pOPMgr!.m_UPCs.Any());
        _client.IsServerSilent = true;
        _other = CGameBase.s_pOPMgr!.m_UPCs.First().Value;
    }

    private int Id => _other.IDNumber();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_hidden_helmet_shows_the_hair_and_comes_back()
    {
        (_other.m_dwHelmet25, _other.m_iHelmetDur25) = (KilnHelmet, 1000);

        Receive(PacketWriter.Of(135).U8(1).U8(0).I32(Id));
        // The first byte of the message, 1 to hide and 0 to show, decides which file the head part
        // comes from; the helmet itself stays set.
        Assert.Contains("_hair", Head(), StringComparison.OrdinalIgnoreCase);

        Receive(PacketWriter.Of(135).U8(0).U8(0).I32(Id));
        Assert.Contains("29_", Head(), StringComparison.Ordinal);

        string Head() => _other.Part(GameDef.PART_POS_HAIR_HELMET)!.m_szFileName;
    }

    [Theory]
    [InlineData(1, 11, true)]
    [InlineData(1, 9, false)]
    [InlineData(2, 11, false)]
    public void A_hiding_player_shows_only_within_the_radius_of_detection(byte mode, ushort radius, bool shows)
    {
        var me = CGameBase.s_pPlayer!.Position();
        // Offsets of 6 and 8 put the player 10 m away, so a radius of 11 reaches it and 9 does
        // not. Mode 2 reveals nobody even at 11.
        _other.PositionSet(me.x + 6, me.y, me.z + 8, true);
        _other.m_byInvisibility25 = 1;

        Receive(PacketWriter.Of(96).U8(mode).U16(radius));

        Assert.Equal(shows, _other.m_bVisible);
    }

    [Fact]
    public void A_rank_has_its_aura_as_long_as_it_lasts()
    {
        const int lower = 23410, higher = 23411;
        CQ7FXMgr.s_iOtherPlayerFx25 = 2; // the preset for software drawing leaves out the effects of others

        Assert.Equal((true, false), AurasWith(lower));
        Assert.Equal((false, true), AurasWith(higher));
        Assert.Equal((false, false), AurasWith(0));

        (bool, bool) AurasWith(int wanted)
        {
            CGameProcMain.s_OfflineRankFx[Id] = wanted;
            _client.Step(3);
            return (CGameProcMain.OfflineFxPlaying(lower, Id), CGameProcMain.OfflineFxPlaying(higher, Id));
        }
    }

    /// <summary>
    /// Hands the message straight to the game procedure, which must report it as handled.
    /// </summary>
    private void Receive(PacketWriter message)
    {
        var packet = new Packet();
        packet.append(message.Written);
        Assert.True(_main.ProcessPacket(packet));
    }
}
