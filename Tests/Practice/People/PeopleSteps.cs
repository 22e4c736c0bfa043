using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>What one does with another player in sight, with the mouse or a finger.</summary>
internal static class PeopleSteps
{
    extension(WholeClient client)
    {
        /// <summary>Selects a player who stands nearby, and opens the menu on him.</summary>
        public void OpenMenuOn(string name)
        {
            client.Until(() => CGameProcMain.UPCIdByName25(name) >= 0);
            var other = s_pOPMgr!.UPCGetByID(CGameProcMain.UPCIdByName25(name), true)!;
            var (x, y) = client.PointOn(other);
            if (client.Setup.Touch)
            {
                client.Click(x, y);
                client.Until(() => s_pPlayer!.m_iIDTarget == other.IDNumber());
                client.Wait(0.5f);
                client.Tap("btn_etkilesim82");
            }
            else
            {
                client.Click(x, y, WholeClient.RightButton);
            }
            client.Until(() => COffline2622MiniMenu.IsOpen);
            client.Wait(0.5f);
        }

        /// <summary>Types a text by finger or key into a whisper's window and sends it.</summary>
        public void Reply(string text)
        {
            if (!client.Setup.Touch)
            {
                client.Click(COffline2622Whisper.s_Windows[^1].m_pEdit!);
                client.Enter(text);
                return;
            }
            client.Tap("edit_chat");
            client.Type(text);
            client.Tap("btn_gonder");
        }
    }
}
