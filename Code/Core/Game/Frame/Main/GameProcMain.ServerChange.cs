namespace Velquor.Core;

// Moving to another game server while in the world: version, selection and start follow each other without the player.
public partial class CGameProcMain
{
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
        var place = me.Position();
        InitZone(me.m_InfoExt.iZoneCur, place.x, place.y, place.z);
        if (m_bLoadComplete)
        {
            MsgSend_GameStart();
            AwaitOwnRecord();
        }
        return true;
    }
}
