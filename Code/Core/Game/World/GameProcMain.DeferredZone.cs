namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>Notes a change of the zone for the next tick, and holds back the packets that are meant for the new zone.</summary>
    public void DeferZoneChange25(int iZone, __Vector3 vPos)
    {
        m_iZonePending25 = iZone;
        m_vZonePending25 = vPos;
        s_bHoldPackets25 = true;

        m_pUIBdwEnter25?.SetVisible(false);
        m_pUIChaosEnter25?.SetVisible(false);
        var current = s_pPlayer?.m_InfoExt.iZoneCur ?? 0;
        if (iZone != current)
        {
            if (InTempleZone25(current))
            {
                m_pUIBorderScore25?.SetVisible(false);
                m_pUIBorderScore25?.Reset25();
            }
            m_pUITimer25?.SetVisible(false);
            ServerEvents.HideDialogs();
        }
        s_pUILoading?.Shuffle25();
    }
}
