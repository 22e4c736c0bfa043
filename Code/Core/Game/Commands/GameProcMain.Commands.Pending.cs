/*
 * Declares command methods with empty bodies, so a call here returns at once, sends nothing and
 * changes no state.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void ProcessLocalInput(int mouseFlags)
    {
    }

    public void CommandToggleMoveContinous()
    {
    }

    public void TargetSelect(int id, bool mustBeAlive)
    {
    }

    public void UpdateUI_PartyOrForceButtons()
    {
    }

    public void MsgSend_Rotation()
    {
    }

    public void MsgSend_RequestTargetHP(int id, byte flag)
    {
    }
}
