namespace Velquor.Core;

/// <summary>The name and the life of the selected target. It has a newer layout with frames, and a classic one with a plain bar.</summary>
public sealed partial class CUITargetBar : CQ7UIBase
{
    private const int Full = 100;
    private const float ClassicDelay = 0.5f, ClassicSpeed = 50;
    private const uint FontFaceText = 2202;

    private CQ7UIProgress? m_pProgress_HP;

    public CQ7UIString? m_pStringID;

    /// <summary>When the main procedure last asked for the target's life.</summary>
    public float m_fTimeSendPacketLast;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        if (!Load25())
            LoadClassic();
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pProgress_HP = null;
        m_pStringID = null;
        m_fTimeSendPacketLast = 0;
        m_b25 = false;
        m_pFill25 = null;
        m_pDrop25 = null;
        m_Frames25.Clear();
        m_pOfflineMark.Release();
        m_pOfflineMarkFrame.Release();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        this.UnlessBlankAt(current, base.MouseProc(flags, current, previous));

    /// <summary>Writes the target's name, without the trade before it where both have no room. The name over his head has it too.</summary>
    public bool SetIDString(string name, uint color)
    {
        if (m_b25 && !COfflineUI.Mobil25 && m_pStringID?.GetStringRealWidth(name) > m_pStringID?.GetWidth())
            name = CGameProcMain.NpcBaseName25(name);
        m_pStringID?.SetString(name);
        m_pStringID?.SetColor(color);
        return true;
    }

    public void UpdateHP(int iHP, int iHPMax, bool bUpdateImmediately)
    {
        DebugUtils.__ASSERT(iHPMax > 0, "Invalid Max HP");
        if (iHP < 0 || iHPMax <= 0)
            return;
        var percent = CUIStateBar.PercentOf(iHP, iHPMax);
        if (m_b25)
            UpdateHP25(percent, bUpdateImmediately);
        else
            m_pProgress_HP?.SetCurValue(percent, bUpdateImmediately ? 0 : ClassicDelay, bUpdateImmediately ? 0 : ClassicSpeed);
    }

    private void LoadClassic()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pProgress_HP, COfflineUI.Find<CQ7UIProgress>(this, "pro_target"));
        Q7_VERIFY_UI_COMPONENT(out m_pStringID, COfflineUI.Find<CQ7UIString>(this, "text_target"));
        m_pProgress_HP?.SetRange(0, Full);
        m_pStringID?.SetFont(OfflineUI.Text(FontFaceText), m_pStringID.GetFontHeight(), false, false);
        foreach (var id in (ReadOnlySpan<string>)["Progress_HP_slow", "Progress_HP_drop", "Progress_HP_lasting"])
            COfflineUI.Find<CQ7UIProgress>(this, id)?.Hidden().SetRange(0, Full);
    }
}
