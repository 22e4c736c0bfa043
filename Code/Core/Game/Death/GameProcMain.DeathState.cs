namespace Velquor.Core;

// What the last death has cost. The server tells of the death and of its losses in any order.
public partial class CGameProcMain
{
    private const float SameDeathWithin = 5, LossBeforeDeathWithin = 3, LossAfterDeathWithin = 15, DeathAfterHurtWithin = 1;

    /// <summary>The national points lost (ölüm: death); -1 when none are known.</summary>
    public int m_iOlumNp25 = -1;

    /// <summary>The experience lost; -1 when none is known.</summary>
    public long m_lOlumExp25 = -1;

    /// <summary>The killer's name (rakip: opponent); empty when it is not known.</summary>
    public string m_szOlumRakip25 = "";

    // When the death was told (an: moment), and the last loss of experience (son kayıp) with its time
    private float m_fOlumAn25 = float.NegativeInfinity, m_fSonExpKaybiAn80 = float.NegativeInfinity;
    private long m_lSonExpKaybi80;

    // Whose skills have hurt the player, and until when each may be his death; the latest comes last.
    private readonly List<(string Name, float Until)> _hurtBySkills = [];

    /// <summary>Notes a loss of experience. In English: "loss of experience".</summary>
    public void ExpKaybi80(long loss)
    {
        if (loss < 1)
            return;
        (m_lSonExpKaybi80, m_fSonExpKaybiAn80) = (loss, TimeGet());
        if (OlumKaybiMi25())
            m_lOlumExp25 = loss;
    }

    /// <summary>Whether what is lost now belongs to a death. In English: "is it a loss by death".</summary>
    public bool OlumKaybiMi25() => s_pPlayer != null && (s_pPlayer.IsDead() || TimeGet() - m_fOlumAn25 < LossAfterDeathWithin);

    /// <summary>Notes whose skill hurts the player, for a death by it is told without a killer.</summary>
    /// <param name="seconds">How long it goes on to hurt.</param>
    public void NoteHurtBySkill(string name, float seconds)
    {
        var now = TimeGet();
        _hurtBySkills.RemoveAll(hurt => hurt.Until < now);
        _hurtBySkills.Add((name, now + seconds + DeathAfterHurtWithin));
    }

    /// <summary>The player's character dies. In English: "death has begun".</summary>
    public void OlumBasladi25(string? killer)
    {
        var now = TimeGet();
        if (now - m_fOlumAn25 > SameDeathWithin)
            ForgetLosses();
        m_fOlumAn25 = now;
        if (m_lOlumExp25 < 0 && now - m_fSonExpKaybiAn80 < LossBeforeDeathWithin)
            m_lOlumExp25 = m_lSonExpKaybi80;
        if (!string.IsNullOrEmpty(killer))
            m_szOlumRakip25 = killer;
        else if (m_szOlumRakip25.Length == 0)
            m_szOlumRakip25 = _hurtBySkills.FindLast(hurt => hurt.Until >= now).Name ?? "";
        _hurtBySkills.Clear();
        if (m_pUIDroppedItemDlg.m_bVisible)
            m_pUIDroppedItemDlg.LeaveDroppedState();
    }

    /// <summary>The player's character has risen: the next death is another one, however soon it comes, and has its own losses.</summary>
    public void EndDeath() => m_fOlumAn25 = m_fSonExpKaybiAn80 = float.NegativeInfinity;

    private void ForgetLosses()
    {
        m_lOlumExp25 = -1;
        m_iOlumNp25 = -1;
        m_szOlumRakip25 = "";
    }
}
