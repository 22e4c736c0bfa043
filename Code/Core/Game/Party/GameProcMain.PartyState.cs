namespace Velquor.Core;

// The kind of the own party.
public partial class CGameProcMain
{
    public bool m_bRiftParty25;
}
