namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>0 takes back a change that the server has refused; 1 offers the next class, 2 and 3 say why there is none.</summary>
    public void MsgRecv_ClassChange(Packet pkt)
    {
        m_fGorevYanit25 = -1;
        var result = pkt.read_byte();
        if (result == 0)
            m_pUIClassChange.RestorePrevClass();
        else if (result <= 3)
            m_pUIClassChange.Open(result);
    }
}
