namespace Velquor.Core;

// The list of friends is asked for once for each character.
public partial class CGameProcMain
{
    private bool m_bFriendAsked25;

    [EachFrame(415)]
    private void TickFriends25()
    {
        if (m_bFriendAsked25 || !IsOwnCharacterKnown)
            return;
        m_bFriendAsked25 = true;
        m_pUIVar.m_pPageFriends.MsgSend_Request25();
    }
}
