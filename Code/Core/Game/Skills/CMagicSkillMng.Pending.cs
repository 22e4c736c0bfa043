/*
 * Empty bodies for the skill manager's calls: each MsgRecv_ method returns with its packet unread,
 * Tick changes nothing, and the queries and MsgSend_MagicProcess answer false, so a caller sees no
 * skill begin.
 */
namespace Velquor.Core;

public sealed partial class CMagicSkillMng : CGameBase
{
    public CMagicSkillMng(CGameProcMain owner)
    {
    }

    public static bool OkBecerisi25(__TABLE_UPC_SKILL? skill) => false;

    public bool IsCasting() => false;

    public bool MsgSend_MagicProcess(int targetId, __TABLE_UPC_SKILL? skill) => false;

    public static bool s_bDenemeIz81;

    /// <summary>
    /// Null until something assigns it, so a reader has to allow for that.
    /// </summary>
    public CQ7TableBase<__TABLE_UPC_SKILL_TYPE_4>? m_pTbl_Type_4;

    public static void Iz81(string text)
    {
    }

    public void InitType4()
    {
    }

    public void ClearDurationalMagic()
    {
    }

    public void MsgRecv_Casting(Packet pkt)
    {
    }

    public void MsgRecv_Flying(Packet pkt)
    {
    }

    public void MsgRecv_Effecting(Packet pkt)
    {
    }

    public void MsgRecv_Fail(Packet pkt)
    {
    }

    public void MsgRecv_BuffType(Packet pkt)
    {
    }

    public void Tick()
    {
    }
}
