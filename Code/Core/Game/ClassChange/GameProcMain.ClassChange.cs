namespace Velquor.Core;

public partial class CGameProcMain
{
    private const int FxPromotion = 603;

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

    /// <summary>The server has given a character a new class.</summary>
    public void MsgRecv_ClassPromotion(Packet pkt)
    {
        var (job, id) = (pkt.read_ushort(), pkt.read_ushort());
        if (IsCut(pkt))
            return;
        PlayersInView.Find(id)?.m_InfoBase.eClass = (byte)job;
        if (id == s_pPlayer!.IDNumber())
            ShowNewClass();
        CharacterEffects.PlayOn(id, FxPromotion);
    }

    /// <summary>Brings the windows, the skill bar and the automatic hunt to the class that the player's character has now.</summary>
    public void ShowNewClass()
    {
        m_pUIVar.UpdateAllStates(s_pPlayer!.m_InfoBase, s_pPlayer.m_InfoExt);
        m_pUIHotKeyDlg.ClassChangeHotkeyFlush();
        m_pUISkillTreeDlg.InitIconUpdate(); // With the counters and tabs of the class
        COffline2622Genie.BeceriKimlikleriGuncelle25(); // From the tree
    }
}
