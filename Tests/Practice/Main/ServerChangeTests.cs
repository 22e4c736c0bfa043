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
        var sent = new List<byte>();
        CAPISocket.HostSendN = (request, _) => sent.Add(request[0]);

        Pupil.Receive(PacketWriter.Of(Packets.WIZ_VERSION_CHECK).U8(0).U16(Version));
        Assert.Equal([Packets.WIZ_SEL_CHAR], sent);
        Pupil.Receive(PacketWriter.Of(Packets.WIZ_SEL_CHAR).U8(1).U16(71).U16(2000).U16(2000).I16(0).U8(0));
        Assert.Equal((Packets.WIZ_GAMESTART, 710, false), (sent[^1], Pupil.Own.iZoneCur, me.IsDead()));
    }
}
