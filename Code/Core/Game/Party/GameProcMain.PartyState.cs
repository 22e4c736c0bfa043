namespace Velquor.Core;

// The kind of the player's party.
public partial class CGameProcMain
{
    public bool m_bRiftParty25;
}
