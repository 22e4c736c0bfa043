/*
 * Connects the entries of the player menu to this procedure's commands when the windows are wired,
 * and loads the touch menu. It also clears the state of equipment requests, so that no answer is
 * awaited at the start.
 */
using Menu = Velquor.Core.COffline2622MiniMenu;

namespace Velquor.Core;

// What the menu of another player does.
public partial class CGameProcMain
{
    [Wiring(WiringGroup.Windows)]
    private void WirePlayerMenu()
    {
        Menu.HostTrade = id => MiniMenuCommand25(UPCName25(id), UICmdListDef.CMD_TRADE);
        Menu.HostPartyInvite = (name, _) => MiniMenuCommand25(name, UICmdListDef.CMD_PARTY);
        Menu.HostPartyExpel = id =>
        {
            // The member may have left since the menu opened; then nothing is asked.
            if (m_pUIPartyOrForce.MemberInfoGetByID(id, out _) is { } member)
                PartyRequests.AskToRemove(member);
        };
        Menu.HostAddFriend = name => m_pUIVar.m_pPageFriends.MsgSend_Add25(name);
        Menu.HostUserInfo = Menu.HostEquipView = MsgSend_EquipView25;
        // Null makes the menu's Choose send the challenge itself.
        Menu.HostDuel = null;
        m_pUIMiniMenu25 = LoadNpcWnd25<CUIMiniMenu25>(COfflineUI.UITable()?.szUiReMinimenu);
        (m_szEquipView25, m_fEquipViewAt25) = (null, -1);
    }
}
