namespace Velquor.Core;

public partial class CGameProcMain
{
    public void InitNpcWindows25(__TABLE_UI_RESRC row) => InitRebirth25(row);

    public bool SelectMsgWindow25(int flag, int npcId) => OpenRebirthFor(flag);
}
