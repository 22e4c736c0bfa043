namespace Velquor.Core;

// The chosen target's tooltip stays beside its cell until the player touches something else.
public sealed partial class CUICrossExchange25
{
    private CUIImageTooltipDlg? m_pUITooltipDlg;
    private int m_iBilgi = -1; // The cell whose target it tells. In English: "information".
    private __IconItemSkill? m_spBilgi;
    private bool m_bDisDokunus25; // Something else was touched. In English: "outside touch".

    /// <summary>The item whose tooltip shows.</summary>
    public static object? Chosen25 => s_p is { IsShown: true } panel ? panel.m_spBilgi : null;

    /// <summary>A finger or the mouse has touched an object of the engine, or none. In English: "outside touch".</summary>
    public static void DisDokunus25(object? touched)
    {
        if (s_p is not { IsShown: true, m_iBilgi: >= 0 } panel)
            return;
        panel.m_bDisDokunus25 |= !IsIn(panel.Find(ControlNumbers.Numbered(Cell, panel.m_iBilgi))) && !IsIn(panel.m_pUITooltipDlg);

        bool IsIn(CQ7UIBase? control) =>
            touched != null && control != null && UiNative25.Nodes is { } nodes && nodes.Of(control) is { } around && nodes.IsWithin(touched, around);
    }

    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && _asksAt > 0 && TimeGet() >= _asksAt)
            AskForItems();
        if (!m_bVisible || m_iBilgi < 0 || m_spBilgi == null || m_pUITooltipDlg is not { } tooltip)
            return;
        if (m_bDisDokunus25 || !m_bCesit || Find(ControlNumbers.Numbered(Cell, m_iBilgi)) is not { } cell || HasMouseLeft(cell))
        {
            m_bDisDokunus25 = false;
            Bilgi(-1, 0);
            return;
        }
        var box = cell.m_rcRegion;
        CUIImageTooltipDlg.MobilCapa25(box);
        tooltip.DisplayTooltipsEnable((box.left + box.right) / 2, (box.top + box.bottom) / 2, m_spBilgi, false, true);
    }

    // A mouse has no need to press: the tooltip lies over other cells.
    private static bool HasMouseLeft(CQ7UIBase cell) =>
        !COfflineUI.Mobil25 && CGameProcedure.s_pLocalInput?.MouseGetPos() is { } mouse && !cell.IsIn(mouse.x, mouse.y);

    /// <summary>Sets what the tooltip tells; nothing for item 0. In English: "information".</summary>
    private void Bilgi(int cell, uint item)
    {
        m_spBilgi = cell < 0 || item == 0 ? null : CGameBase.OfflineItemSpec(item, 1);
        m_iBilgi = m_spBilgi == null ? -1 : cell;
        if (m_spBilgi != null)
            m_spBilgi.dwTamNo25 = item;
        else
            m_pUITooltipDlg?.DisplayTooltipsDisable();
    }
}
