namespace Velquor.Core;

public partial class CGameProcMain
{
    public CUIMiniMenu25? m_pUIMiniMenu25;
}
