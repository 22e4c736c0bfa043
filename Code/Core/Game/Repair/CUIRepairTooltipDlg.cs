/*
 * Draws the repair price, the durability and a title beside the pointer. InitPos must run once the
 * layout has its children, since it finds the labels and keeps their colours. Feed then only
 * stores what to show, and OnRender acts on it in each drawing: it places, writes and draws the
 * tooltip, or hides it. The texts are written again only when the item, the fee or the durability
 * has changed.
 */
using static Velquor.Core.TextResources;

namespace Velquor.Core;

/// <summary>Tells what it costs to repair the item under the pointer.</summary>
public sealed class CUIRepairTooltipDlg : CUIClickThrough
{
    public const int MAX_REPAIR_TOOLTIP_COUNT = 4;

    /// <summary>
    /// These index m_pStr, m_pStrColor and s_ids alike, so the order of the ids below must match.
    /// </summary>
    private const int Fee = 0, Greatest = 1, Present = 2, Title = 3;
    private const int PointerGap = 26, DesignWidth = 1024;
    private const uint TooDearColor = 0xFFDD0000;

    private static readonly string[] s_ids = ["string_repairgold", "string_dur_max", "string_dur_current", "string_title"];

    public readonly CQ7UIString?[] m_pStr = new CQ7UIString?[MAX_REPAIR_TOOLTIP_COUNT];

    /// <summary>Whether there is something to show, and what, as the repair manager last told.</summary>
    public bool m_bBRender, m_bBHaveEnough;
    public int m_iBxpos, m_iBypos, m_iBRequiredGold;
    public __IconItemSkill? m_pBspItem;

    private readonly uint[] m_pStrColor = new uint[MAX_REPAIR_TOOLTIP_COUNT];

    // What the texts were written for.
    private __IconItemSkill? m_spItemBack;
    /// <summary>
    /// The durability is kept besides the item because the same item object can wear down while it
    /// is shown.
    /// </summary>
    private int m_iBRequiredGoldBackup, _shownDurability;

    public void InitPos()
    {
        if (GetChildrenCount() == 0)
            return;
        for (var i = 0; i < MAX_REPAIR_TOOLTIP_COUNT; i++)
        {
            Q7_VERIFY_UI_COMPONENT(out m_pStr[i], GetChildByID<CQ7UIString>(s_ids[i]));
            m_pStr[i]?.SetString("0");
        }
        // Must come after the labels are found, and before SetTooltipTextColor first paints the
        // fee red.
        BackupStrColor();
    }

    /// <summary>Takes what the next drawing shows; null for nothing.</summary>
    public void Feed(_POINT pointer, __IconItemSkill? item, int fee, bool haveEnough)
    {
        m_bBRender = item != null;
        m_iBxpos = pointer.x;
        m_iBypos = pointer.y;
        m_pBspItem = item;
        m_iBRequiredGold = fee;
        m_bBHaveEnough = haveEnough;
    }

    public void DisplayTooltipsEnable(int xpos, int ypos, __IconItemSkill? spItem, int iRequiredGold, bool bHaveEnough)
    {
        if (spItem == null)
            return;
        SetVisible(true);
        PlaceBeside(xpos, ypos);
        if (spItem != m_spItemBack || iRequiredGold != m_iBRequiredGoldBackup || spItem.iDurability != _shownDurability)
            Write(spItem, iRequiredGold);
        SetTooltipTextColor(bHaveEnough);
        // The only place that draws the base window; OnRender doesn't call it itself, so a
        // disabled tooltip isn't drawn.
        base.OnRender();
    }

    /// <summary>
    /// Forgetting the item makes the next showing write its texts anew, even for the same item and
    /// fee.
    /// </summary>
    public void DisplayTooltipsDisable()
    {
        (m_spItemBack, m_bBRender) = (null, false);
        SetVisible(false);
    }

    public void SetTooltipTextColor(bool bHaveEnough)
    {
        var color = bHaveEnough ? m_pStrColor[Fee] : TooDearColor;
        // Compares first, so the colour is set only when it changes and not in each frame.
        if (m_pStr[Fee] is { } label && label.m_Color != color)
            label.SetColor(color);
    }

    public override void OnRender()
    {
        if (m_bBRender)
            DisplayTooltipsEnable(m_iBxpos, m_iBypos, m_pBspItem, m_iBRequiredGold, m_bBHaveEnough);
        else
            DisplayTooltipsDisable();
    }

    public override void Release()
    {
        base.Release();
        // The labels belong to the released window, so the references are dropped; InitPos has to
        // find them again.
        Array.Clear(m_pStr);
        m_spItemBack = null;
        m_pBspItem = null;
        m_bBRender = false;
    }

    private void BackupStrColor()
    {
        for (var i = 0; i < MAX_REPAIR_TOOLTIP_COUNT; i++)
            m_pStrColor[i] = m_pStr[i]?.m_Color ?? 0;
    }

    /// <summary>
    /// The tooltip stands right of the pointer until it would pass x 1024, then left of it, and
    /// above the pointer where the height allows. For a size of 200 by 100, pointer (800, 300)
    /// gives (826, 200), while (900, 300) gives (700, 200). The last step keeps it within the right
    /// edge of the real screen and, when it isn't above, within the bottom.
    /// </summary>
    private void PlaceBeside(int x, int y)
    {
        var (width, height) = (GetWidth(), GetHeight());
        var (left, isAbove) = (x + width - DesignWidth) switch
        {
            < 0 => (x + PointerGap, y > height),
            0 => (x + PointerGap, false),
            _ => (x - width, y >= height),
        };
        SetPos(Math.Min(left, WindowSetUp.Screen.Width - width), isAbove ? y - height : Math.Min(y, WindowSetUp.Screen.Height - height));
    }

    private void Write(__IconItemSkill item, int fee)
    {
        m_spItemBack = item;
        m_iBRequiredGoldBackup = fee;
        _shownDurability = item.iDurability;
        // Stackable items and those with a maximum durability of 1 show just the title, with the
        // text that refuses the repair.
        var canBeRepaired = !item.IsStackable() && item.MaxDurability != 1;
        m_pStr[Fee]?.SetString(fmt.format_text_resource(IDS_TOOLTIP_CRELL, fee));
        m_pStr[Greatest]?.SetString(fmt.format_text_resource(IDS_TOOLTIP_MAX_DURABILITY, item.MaxDurability));
        m_pStr[Present]?.SetString(fmt.format_text_resource(IDS_TOOLTIP_CUR_DURABILITY, item.iDurability));
        m_pStr[Title]?.SetString(fmt.format_text_resource(canBeRepaired ? IDS_TOOLTIP_REPAIR_PRICE : IDS_TOOLTIP_CANNOT));
        for (var i = 0; i < MAX_REPAIR_TOOLTIP_COUNT; i++)
            m_pStr[i]?.SetVisible(canBeRepaired || i == Title);
    }
}
