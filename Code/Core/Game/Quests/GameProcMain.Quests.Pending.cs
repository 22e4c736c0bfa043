namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Quest25(Packet pkt)
    {
    }

    public void GorevYanitDenetle25()
    {
    }

    public void MsgSend_Quest25(byte sub, int id)
    {
    }

    public readonly Dictionary<int, ushort[]> m_QuestKills25 = [];

    public bool QuestLines25(
        int npcId, int quest, List<COffline2622QuestView.Line> needs, List<COffline2622QuestView.Line> rewards, List<COffline2622QuestView.Line> options) =>
        false;
}
