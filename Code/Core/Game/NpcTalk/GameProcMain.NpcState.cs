namespace Velquor.Core;

// Whom the player last dealt with.
public partial class CGameProcMain
{
    public int m_iNpcEventID25, m_iLastObjectEvent25;
    public string m_szWarpDestination = "";

    private int _spokenTo = -1;

    /// <summary>The NPC that the player spoke to last. Answers don't say whose they are, and by then he may have selected somebody else.</summary>
    public CPlayerNPC? SpokenTo => s_pOPMgr?.NPCGetByID(_spokenTo, false) ?? s_pOPMgr?.NPCGetByID(s_pPlayer?.m_iIDTarget ?? -1, false);

    /// <summary>Closes what an NPC has said and asked.</summary>
    private void HideNpcTalk()
    {
        foreach (var window in (ReadOnlySpan<CQ7UIBase>)[m_pUIQuestMenu, m_pUIQuestTalk, m_pUINpcEvent])
        {
            if (window.m_bVisible)
                window.SetVisible(false);
        }
    }
}
