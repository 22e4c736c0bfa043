namespace Velquor.Core;

// What the rest of the game knows of a character's growth. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public CUIRebirth25? m_pUIRebirth25;

    /// <summary>The result of the last answer, 0 when it had none.</summary>
    public int m_iRebirthResult25;

    public void MsgRecv_PointChangePriceQueryRequest(Packet pkt) => PointResets.TakePrice(pkt);

    public void MsgRecv_AllPointInit(Packet pkt) => PointResets.TakeStats(pkt);

    public void MsgRecv_SkillPointInit(Packet pkt) => PointResets.TakeSkills(pkt);

    public void OrsCrell80() => PointResets.OrsCrell80();

    public void InitRebirth25(__TABLE_UI_RESRC row) => m_pUIRebirth25 = LoadNpcWnd25<CUIRebirth25>(row.szUiReRevival);

    public void MsgSend_Rebirth25(bool reset, ReadOnlySpan<int> additions) => RebirthLink.Ask(reset, additions);

    public void MsgRecv_Rebirth25(byte sub, Packet pkt) => RebirthLink.Take(sub, pkt);
}
