namespace Velquor.Core;

public sealed partial class CMagicSkillMng : CGameBase
{
    public CMagicSkillMng(CGameProcMain owner)
    {
    }

    public static bool OkBecerisi25(__TABLE_UPC_SKILL? skill) => false;

    public bool IsCasting() => false;

    public bool MsgSend_MagicProcess(int targetId, __TABLE_UPC_SKILL? skill) => false;
}
