namespace Velquor.Core;

// On small screens the engine's side makes room for long texts.
public sealed partial class CUIQuestMenu
{
    private const int MobileRows = 5;

    /// <summary>Makes what arranges the engine's copy of a loaded menu; it gives null when there is no such copy.</summary>
    public static Func<NpcMenuControls, INpcMenuArrangement?>? HostArrangement;

    private INpcMenuArrangement? _mobileArrangement;

    // Whether the design is one for small screens: 1 yes, -1 no, 0 not asked yet.
    private int m_iMobil25;

    public override void MobilGuncelle25()
    {
        if (!m_b25 || !m_bVisible)
            return;
        _mobileArrangement?.Refresh();
        if (m_Groups25.Count <= MobileRows)
            return;
        if (m_iMobil25 == 0)
            m_iMobil25 = CMobilVeri25.MobilPrefab(this) ? 1 : -1;
        for (var row = m_iMenuCnt > 0 ? m_iMenuCnt : MobileRows; m_iMobil25 > 0 && row < m_Groups25.Count; row++)
            m_Groups25[row].SetVisible(false);
    }

    // In English: "mobile arrangement".
    private void MobilDuzen25(int count)
    {
        if (m_pTextTitle != null && m_pGroupBottom25 != null)
            _mobileArrangement ??= HostArrangement?.Invoke(new(this, m_pStrNpcName, m_pTextTitle, m_Groups25, m_Strs25, m_pGroupBottom25));
        _mobileArrangement?.Arrange(count);
    }

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostArrangement = null;
}
