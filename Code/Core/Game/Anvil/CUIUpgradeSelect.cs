/*
 * Offers the choice between the gear anvil and the accessory anvil and hands the NPC's id on to
 * the one chosen. SetNpcID has to be called before a button is pressed, since Open passes on
 * whatever id is stored. Choosing, a refusal and the close button all end by hiding the menu.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The menu of an NPC's two anvils: for gear and for accessories.</summary>
public sealed class CUIUpgradeSelect : CQ7UIBase
{
    private const uint RefusalColor = 0xFFFF00FF;

    /// <summary>
    /// If it is still 0 when an anvil opens, the anvil's way back to the talk sends no event.
    /// </summary>
    public int m_iNpcID;

    private CQ7UIButton? m_pBtn_Upgrade_1, m_pBtn_Upgrade_2, m_pBtn_Close;

    public void SetNpcID(int npcId) => m_iNpcID = npcId;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Upgrade_1, GetChildByID<CQ7UIButton>("upgrade_1"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Upgrade_2, GetChildByID<CQ7UIButton>("upgrade_2"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Close, GetChildByID<CQ7UIButton>("btn_close"));
        if (COfflineUI.Mobil25)
            MobilUzat25();
        return true;
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        this.PassFocus(visible);
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        // Only a null sender is reported as unhandled; messages other than clicks are swallowed.
        if (sender == null || message != UIMSG_BUTTON_CLICK)
            return sender != null;
        var main = CGameProcedure.s_pProcMain;
        if (sender == m_pBtn_Upgrade_1 || sender == m_pBtn_Upgrade_2)
            Open(sender == m_pBtn_Upgrade_1 ? main?.m_pUIItemUpgrade : main?.m_pUIRingUpgrade);
        else if (sender.HasId("upgrade_3"))
            main?.MsgOutput(fmt.format_text_resource(TextResources.IDS_ITEM_UPGRADE_CANNOT_PERFORM), RefusalColor);
        else if (sender != m_pBtn_Close)
            return true;
        SetVisible(false);
        return true;
    }

    /// <summary>Makes room for a longer text above the buttons. In English: "mobile: lengthen".</summary>
    public void MobilUzat25()
    {
        const int extra = 50, firstButton = 104, endOfText = 90;
        foreach (var child in m_Children)
        {
            // Offsets count from the window's top. A child starting at 120 moves to 170, and one
            // reaching from 20 to 95 grows to 145. The start is tested first, so a button is moved
            // and not stretched as well. Children that end above 90 stay as they are.
            if (child.m_rcRegion.top - m_rcRegion.top >= firstButton)
                child.MoveOffset(0, extra);
            else if (child.m_rcRegion.bottom - m_rcRegion.top >= endOfText)
                child.SetSize(child.GetWidth(), child.GetHeight() + extra);
        }
        // The window grows by the same amount, so the moved buttons keep their distance from its
        // lower edge.
        SetSize(GetWidth(), GetHeight() + extra);
    }

    /// <summary>
    /// A missing anvil is skipped, and the menu still closes afterwards.
    /// </summary>
    private void Open(CUIItemUpgrade? anvil)
    {
        anvil?.SetVisible(true);
        anvil?.SetNpcID(m_iNpcID);
    }
}
