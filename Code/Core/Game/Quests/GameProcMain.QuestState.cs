namespace Velquor.Core;

// The quest request that is out.
public partial class CGameProcMain
{
    private const byte QuestComplete = 4, QuestAbandon = 5, QuestAccept = 12;

    /// <summary>Until when its answer is waited for (görev yanıtı: quest answer); -1 when none is.</summary>
    public float m_fGorevYanit25;

    // The reward that the player has chosen does not travel with the request.
    private static void InitQuestViewHooks()
    {
        COffline2622QuestView.HostAccept = static quest => s_pProcMain?.MsgSend_Quest25(QuestAccept, quest);
        COffline2622QuestView.HostComplete = static (quest, _) => s_pProcMain?.MsgSend_Quest25(QuestComplete, quest);
        COffline2622QuestView.HostAbandon = static quest => s_pProcMain?.MsgSend_Quest25(QuestAbandon, quest);
    }

    [Reset(Lifetime.Character)]
    private static void ForgetQuestViewHooks() =>
        (COffline2622QuestView.HostAccept, COffline2622QuestView.HostComplete, COffline2622QuestView.HostAbandon) = (null, null, null);

    private void ForgetQuests()
    {
        m_fGorevYanit25 = -1;
    }
}
