/*
 * Holds the touch menu and the state of an equipment request, beside two commands with empty
 * bodies.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public CUIMiniMenu25? m_pUIMiniMenu25;

    public string? m_szEquipView25;

    public float m_fEquipViewAt25;

    public void MiniMenuCommand25(string? name, int command)
    {
    }

    public void MsgSend_EquipView25(string name)
    {
    }
}
