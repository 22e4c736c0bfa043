namespace Velquor.Core;

// Santa flies by, in front of the camera.
public partial class CGameProcMain
{
    public const int FXID_OFFLINE_SANTA = 10042;

    public byte m_byOfflineSanta;
    public int m_iOfflineSantaFlights;

    [GameMessage(Packets.WIZ_SANTA)]
    public void OfflineMsgRecv_Santa(Packet pkt)
    {
        const byte none = 0, withSound = 2;
        const float ahead = 20;
        m_byOfflineSanta = pkt.read_byte();
        if (m_byOfflineSanta == none || s_pPlayer is not { } player)
            return;
        m_iOfflineSantaFlights++;
        s_pFX?.TriggerBundle(player.IDNumber(), -1, FXID_OFFLINE_SANTA, player.Position() + CameraWay(player) * ahead);
        if (m_byOfflineSanta == withSound)
            new UiSoundFile(@"Snd\angel.wav").Play();
    }

    // Over the ground. A camera that looks straight down has no such way, and the character's is taken.
    private static __Vector3 CameraWay(CPlayerBase player)
    {
        const float shortest = 0.01f;
        var way = (s_CameraData.vAt - s_CameraData.vEye) with { y = 0 };
        if (way.Magnitude() < shortest)
            way = player.Direction() with { y = 0 };
        way.Normalize();
        return way;
    }
}
