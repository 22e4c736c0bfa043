/*
 * Kills the player, then hands the client the packets of another server and reads what it sends
 * back as hex text: the version must be answered with a 04 packet, and the selection must put him
 * alive into zone 710.
 */
namespace Velquor.Tests.Practice;

public sealed class ServerChangeTests
{
    private const ushort Version = 2523;

    [Fact]
    public void On_another_server_the_character_is_selected_again_and_arrives_alive_in_its_zone()
    {
        using var pupil = new Pupil();
        var me = CGameBase.s_pPlayer!;
        me.ActionDying(GameDef.PSD_KEEP_POSITION, new __Vector3(0, 0, 1));
        pupil.Client.Until(me.IsDead);

        Assert.StartsWith("04", Answer(PacketWriter.Of(Packets.WIZ_VERSION_CHECK).U8(0).U16(Version)));
        Assert.Contains("0D0105", Answer(PacketWriter.Of(Packets.WIZ_SEL_CHAR).U8(1).U16(71).U16(2000).U16(2000).I16(0).U8(0)));
        Assert.Equal((710, false), (Pupil.Own.iZoneCur, me.IsDead()));

        string Answer(PacketWriter message) => pupil.Client.SentBy(() => pupil.Client.Hear(message));
    }
}
