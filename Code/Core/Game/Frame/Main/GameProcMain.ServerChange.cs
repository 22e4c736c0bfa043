namespace Velquor.Core;

// Moving to another game server while in the world: version, selection and start follow each other without the player.
public partial class CGameProcMain
{
    // Whether the zone that waits for its download is that of a server which the player is still to enter.
    private bool _entersServer;

    protected override void MsgRecv_ServerChange(Packet packet)
    {
        AwaitOwnRecord();
        base.MsgRecv_ServerChange(packet);
    }

    public override int MsgRecv_VersionCheck(Packet packet)
    {
        var version = base.MsgRecv_VersionCheck(packet);
        MsgSend_CharacterSelect();
        return version;
    }

    public override void MsgSend_CharacterSelect()
    {
        base.MsgSend_CharacterSelect();
        m_pMagicSkillMng.ClearDurationalMagic();
        s_pFX?.ClearAll();
    }

    /// <summary>A dead character arrives alive.</summary>
    public override bool MsgRecv_CharacterSelect(Packet packet)
    {
        if (!base.MsgRecv_CharacterSelect(packet))
        {
            GiveUpEntry();
            return false;
        }
        var me = s_pPlayer!;
        if (me.IsDead())
            Deaths.RiseAt(me.Position());
        var (zone, place) = (me.m_InfoExt.iZoneCur, me.Position());
        if (ZoneContentReady25(zone))
        {
            InitZone(zone, place.x, place.y, place.z);
            if (m_bLoadComplete)
                AskToPlay();
        }
        else
        {
            _entersServer = true;
            DeferZoneChange25(zone, place);
        }
        return true;
    }

    private void AskToPlay()
    {
        _entersServer = false;
        MsgSend_GameStart();
        AwaitOwnRecord();
    }
}
