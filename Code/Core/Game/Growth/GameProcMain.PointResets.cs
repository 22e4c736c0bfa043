/*
 * Brings the server's answers about point resets into the player's data and the windows that show
 * it. On success a handler reads its fields in the order of the packet, stops if IsCut reports the
 * packet as cut, and only then stores the values and refreshes the displays. Refusals become a
 * message and change no points or money.
 */
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The answers to taking all stat points or all skill points back.
public partial class CGameProcMain
{
    private const byte ResetTooDear = 0, ResetDone = 1, ResetNothingSpent = 2, ResetStillDressed = 3;
    private const uint TextResetStillDressed = 6090;

    public void MsgRecv_PointChangePriceQueryRequest(Packet pkt)
    {
        var price = pkt.read_int();
        if (!IsCut(pkt))
            m_pUINpcChange.ReceivePriceFromServer(price);
    }

    public void MsgRecv_AllPointInit(Packet pkt)
    {
        // The second field has two meanings: the player's money after a reset that was done, and
        // the price when the reset was refused as too dear.
        var (result, money) = (pkt.read_byte(), pkt.read_uint());
        if (result == ResetDone)
            TakeResetStats(pkt, money);
        else if (result != ResetStillDressed)
            ReportResetRefused(result, money);
        else if (fmt.format_text_resource(TextResetStillDressed) is { Length: > 0 } text)
            MsgOutput(text, LineColor.Loss);
    }

    public void MsgRecv_SkillPointInit(Packet pkt)
    {
        var (result, money) = (pkt.read_byte(), pkt.read_uint());
        if (result != ResetDone)
        {
            ReportResetRefused(result, money);
            return;
        }
        // This byte is read only after a success.
        var free = pkt.read_byte();
        if (IsCut(pkt))
            return;
        // Clearing the whole array takes the points out of all trees; entry 0 then gets the free
        // points. The icons are updated afterwards because they depend on the new numbers.
        Array.Clear(m_pUISkillTreeDlg.m_iSkillInfo);
        m_pUISkillTreeDlg.m_iSkillInfo[0] = free;
        m_pUISkillTreeDlg.InitIconUpdate();
        SetMoney((int)money);
        m_pUIHotKeyDlg?.AllFactorClear();
    }

    /// <summary>Has an open upgrade window show the money again. In English: "anvil's Crell".</summary>
    public void OrsCrell80()
    {
        if (m_pUIItemUpgrade is { m_bVisible: true } anvil)
            anvil.GoldUpdate();
    }

    /// <summary>
    /// Results other than these two print nothing. The price is used only in the message about too
    /// little money.
    /// </summary>
    private void ReportResetRefused(byte result, uint price)
    {
        if (result == ResetTooDear)
            MsgOutput(fmt.format_text_resource(IDS_POINTINIT_NOT_ENOUGH_CRELL, price), LineColor.Loss);
        else if (result == ResetNothingSpent)
            MsgOutput(fmt.format_text_resource(IDS_POINTINIT_ALREADY), LineColor.Loss);
    }

    private void TakeResetStats(Packet pkt, uint money)
    {
        // C# evaluates tuple elements from left to right, so their order here is the order in the
        // packet. The fourth of the second group, the weight limit, is an int among shorts.
        var stats = (pkt.read_short(), pkt.read_short(), pkt.read_short(), pkt.read_short(), pkt.read_short());
        var values = (pkt.read_short(), pkt.read_short(), pkt.read_short(), pkt.read_int(), pkt.read_short());
        // Nothing has been stored up to here, so a cut packet leaves the old stats whole.
        if (IsCut(pkt))
            return;
        var (me, own) = (s_pPlayer!.m_InfoBase, s_pPlayer.m_InfoExt);
        (own.iStrength, own.iStamina, own.iDexterity, own.iIntelligence, own.iMagicAttak) = stats;
        (me.iHPMax, own.iMSPMax, own.iAttack, own.iWeightMax, own.iBonusPointRemain) = values;
        m_pUIVar.ShowStats(own);
        ShowHealth(me);
        ShowMana(own);
        StatePage?.UpdateAttackPoint(own.iAttack, own.iAttack_Delta);
        StatePage?.UpdateWeight(own.iWeight, own.iWeightMax);
        StatePage?.UpdateBonusPointAndButtons(own.iBonusPointRemain);
        SetMoney((int)money);
    }
}
