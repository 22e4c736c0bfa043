/*
 * Carries the target's life and kind over to the controls of the small-screen design.
 * MobilGuncelle25 compares m_iPct25 and the kind of target with what it last wrote and touches the
 * controls when they differ. MobilButton25 answers the whisper button and leaves other ids to the
 * base class.
 */
namespace Velquor.Core;

// The design for small screens: life in per cent, and a button that suits the target. Yuzde: per cent; hedef tur: kind of target.
public sealed partial class CUITargetBar
{
    private const int NoTarget = -1, PlayerTarget = 0, MonsterTarget = 1, TownsfolkTarget = 2;

    private CQ7UIString? m_pMobilYuzde25;
    private CQ7UIProgress? m_pMobilHp25;
    private object? m_pMobilYerli25;
    /// <summary>
    /// What was last written. int.MinValue is neither a kind nor a likely percentage, so the first
    /// update writes both.
    /// </summary>
    private int m_iMobilYuzde25 = int.MinValue, m_iMobilHedefTur25 = int.MinValue;

    public override void MobilGuncelle25()
    {
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
        {
            m_pMobilYuzde25 = COfflineUI.Find<CQ7UIString>(this, "txt_hp_yuzde");
            m_pMobilHp25 = COfflineUI.Find<CQ7UIProgress>(this, "prg_hp");
            m_pMobilHp25?.SetRange(0, Full);
            // Controls found anew do not show the old values yet, so these are forgotten and
            // written again below.
            m_iMobilYuzde25 = m_iMobilHedefTur25 = int.MinValue;
        }
        if (m_pMobilYerli25 == null)
            return;
        // Before the comparison of the life, because a new target may be of another kind and have
        // the same percentage.
        ShowMobilButtons(KindOfTarget());
        if (m_iPct25 == m_iMobilYuzde25)
            return;
        m_iMobilYuzde25 = m_iPct25;
        var percent = Math.Clamp(m_iPct25, 0, Full);
        m_pMobilYuzde25?.SetString($"%{percent}");
        // Without a progress control the host fills the bar, and takes a share: 45 per cent goes
        // there as 0.45.
        if (m_pMobilHp25 != null)
            m_pMobilHp25.SetCurValue(percent);
        else
            UiNative25.Nodes?.FillBar(this, "prg_hp", (float)percent / Full);
    }

    /// <summary>The button beside "Interact" whispers to the player who is the target.</summary>
    public override bool MobilButton25(string? id, string? act)
    {
        if (id != "btn_pm")
            return base.MobilButton25(id, act);
        if (CGameBase.s_pPlayer is { } own && CGameBase.s_pOPMgr?.UPCGetByID(own.m_iIDTarget, false) is { } player)
            COffline2622Whisper.OpenFor(player.IDString());
        // The button counts as handled even when no player is selected and nothing opens.
        return true;
    }

    private static int KindOfTarget()
    {
        if (CGameBase.s_pPlayer is not { m_iIDTarget: >= 0 and var id })
            return NoTarget;
        // An id that is not found among the NPCs is taken for a player, without a look whether
        // that player exists.
        if (CGameBase.s_pOPMgr?.NPCGetByID(id, false) is not { } npc)
            return PlayerTarget;
        return npc.Nation() == GameDef.NATION_NOTSELECTED ? MonsterTarget : TownsfolkTarget;
    }

    // pm: whisper; ganimet: loot
    private void ShowMobilButtons(int kind)
    {
        // Showing and centring are done once per change of kind, not at each update.
        if (kind == m_iMobilHedefTur25)
            return;
        m_iMobilHedefTur25 = kind;
        CMobilVeri25.YerliGoster(this, "btn_pm", kind == PlayerTarget);
        CMobilVeri25.YerliGoster(this, "btn_ganimet", kind == MonsterTarget);
        if (kind == MonsterTarget)
            UiNative25.Nodes?.CentreOn(this, "btn_ganimet", "prg_hp");
    }
}
