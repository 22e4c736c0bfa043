namespace Velquor.Core;

// What the server has told of the zone and of those in it.
public partial class CGameProcMain
{
    private const byte MapUsersOfNewZone = 1, MapUsersAgain = 3;
    private const float MapUsersEvery = 5;

    public int m_iServerIndex25, m_iStealthDetectRadius25;
    public int m_iRivalID25 = -1;

    /// <summary>The zone whose list of players was asked for.</summary>
    public int m_iMapSignZone25 = -1;

    public float m_fMapUsersAskedAt25;

    /// <summary>Whether the server has accepted the other side of a whisper.</summary>
    public bool m_bPrivateTargetOk25;

    /// <summary>When the contact with each trap was last reported.</summary>
    public readonly Dictionary<int, float> m_TrapSentAt25 = [];

    // The players of a zone are asked for on entering it, and again and again while the chat lists them.
    private void TickMapUsers()
    {
        if (s_pPlayer!.m_InfoExt.iZoneCur != m_iMapSignZone25)
        {
            m_iMapSignZone25 = s_pPlayer.m_InfoExt.iZoneCur;
            m_MapUsers25.Clear();
            MsgSend_UserInformation25(MapUsersOfNewZone);
        }
        if (m_pUIChatDlg.m_bUserList25 && TimeGet() - m_fMapUsersAskedAt25 > MapUsersEvery)
            MsgSend_UserInformation25(MapUsersAgain);
    }
}
