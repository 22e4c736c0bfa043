namespace Velquor.Core;

// The chosen cape on the model of the player's character for windows.
public sealed partial class CUIKnightsMantleShop
{
    /// <summary>In degrees: the model is seen from behind.</summary>
    public float m_fOfflinePreviewYaw = 180;

    /// <summary>The cape and the paint that the model wears while <see cref="m_bOfflinePreviewOn"/>.</summary>
    public int m_iOfflinePreviewCape = SameCape;

    public uint m_dwOfflinePreviewPaint;
    public bool m_bOfflinePreviewOn;

    private static CPlayerMySelf? Me => CGameBase.s_pPlayer;

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || m_pAreaChar == null || Me is not { } me)
            return;
        OfflinePreviewApply();
        me.InventoryChrTick();
        me.m_ChrInv.m_nLOD = 1;
    }

    public override void OnRender()
    {
        base.OnRender();
        if (!m_bOfflinePreviewOn || m_pAreaChar == null || Me is not { } me)
            return;
        var turned = CPlayerMySelf.s_fOfflineInvChrYawDeg;
        CPlayerMySelf.s_fOfflineInvChrYawDeg = m_fOfflinePreviewYaw;
        try
        {
            me.InventoryChrRender(m_pAreaChar.m_rcRegion);
        }
        finally
        {
            CPlayerMySelf.s_fOfflineInvChrYawDeg = turned;
        }
    }

    /// <summary>Hangs the chosen cape on the model, unless it wears that already.</summary>
    public void OfflinePreviewApply()
    {
        var (cape, paint) = (CapeID(), m_iPaint > 0 ? s_Paints[m_iPaint] : 0);
        if (Me is not { } me || (m_bOfflinePreviewOn && (m_iOfflinePreviewCape, m_dwOfflinePreviewPaint) == (cape, paint)))
            return;
        me.OfflineCapePreview(me.m_ChrInv, cape, paint);
        m_iOfflinePreviewCape = cape;
        m_dwOfflinePreviewPaint = paint;
        m_bOfflinePreviewOn = true;
    }

    public void OfflinePreviewOff()
    {
        if (!m_bOfflinePreviewOn)
            return;
        Me?.OfflineCapePreview(Me.m_ChrInv, SameCape, 0);
        m_iOfflinePreviewCape = SameCape;
        m_dwOfflinePreviewPaint = 0;
        m_bOfflinePreviewOn = false;
    }
}
