/*
 * Copies the player's figures onto the state page and keeps its stat buttons repeating while held.
 * UpdateAllStates writes the whole page and calls ShowStats for the five stats, which can also be
 * refreshed alone. Tick runs RepeatHeldStat each frame; it gives the stat buttons to
 * m_OfflineStatRepeat together with m_fnStat87, which the constructor sets to pass a button to the
 * page as a click.
 */
namespace Velquor.Core;

// Fills the state page, and repeats its held buttons.
public sealed partial class CUIVarious
{
    public readonly COfflineHoldRepeat m_OfflineStatRepeat = new();

    /// <summary>Sends the state page a click.</summary>
    public readonly Action<CQ7UIButton> m_fnStat87;

    public void UpdateAllStates(__InfoPlayerBase? pInfoBase, __InfoPlayerMySelf? pInfoExt)
    {
        // Both records are needed; if either is null the page keeps what it shows, with nothing
        // half written.
        if (pInfoBase is not { } me || pInfoExt is not { } own)
            return;
        var page = m_pPageState;
        ShowOrigin(me);
        page.UpdateLevel(me.iLevel);
        page.UpdateExp(own.iExp, own.iExpNext);
        page.UpdateHP(me.iHP, me.iHPMax);
        page.UpdateMSP(own.iMSP, own.iMSPMax);
        page.UpdateWeight(own.iWeight, own.iWeightMax);
        page.UpdateAttackPoint(own.iAttack, own.iAttack_Delta);
        page.UpdateGuardPoint(own.iGuard, own.iGuard_Delta);
        page.UpdateBonusPointAndButtons(own.iBonusPointRemain);
        ShowStats(own);
        page.UpdateRegistFire(own.iRegistFire, own.iRegistFire_Delta);
        page.UpdateRegistCold(own.iRegistCold, own.iRegistCold_Delta);
        page.UpdateRegistMagic(own.iRegistMagic, own.iRegistMagic_Delta);
        page.UpdateRegistCurse(own.iRegistCurse, own.iRegistCurse_Delta);
        page.UpdateRegistLight(own.iRegistLight, own.iRegistLight_Delta);
        page.UpdateRegistPoison(own.iRegistPoison, own.iRegistPoison_Delta);
        page.UpdateRealmPoint(own.iRealmPoint, own.iRealmPointMonthly);
        MarkMainStats(me.eClass);
    }

    internal void ShowStats(__InfoPlayerMySelf own)
    {
        m_pPageState.UpdateStrength(own.iStrength, own.iStrength_Delta);
        m_pPageState.UpdateStamina(own.iStamina, own.iStamina_Delta);
        m_pPageState.UpdateDexterity(own.iDexterity, own.iDexterity_Delta);
        m_pPageState.UpdateIntelligence(own.iIntelligence, own.iIntelligence_Delta);
        m_pPageState.UpdateMagicAttak(own.iMagicAttak, own.iMagicAttak_Delta);
    }

    private void ShowOrigin(__InfoPlayerBase me)
    {
        CGameBase.GetTextByClass(me.eClass, out var job);
        // The player's OwnRace goes first; me.eRace counts only when the left side gives null, as
        // when there is no player.
        CGameBase.GetTextByRace(CGameBase.s_pPlayer?.OwnRace ?? me.eRace, out var race);
        CGameBase.GetTextByNation(me.eNation, out var nation);
        m_pPageState.m_pText_Class?.SetString(job);
        m_pPageState.Offline2622StatTitleColors(me.eClass);
        m_pPageState.m_pText_Race?.SetString(race);
        m_pPageState.m_pText_Nation?.SetString(nation);
    }

    // Masters have no marks.
    private void MarkMainStats(int job)
    {
        // Each group has two codes in the 100s and the same two endings in the 200s. A code in no
        // group, such as 106, leaves all four flags false, and the calls below then hide all five
        // marks instead of leaving those of an earlier class.
        var (warrior, rogue) = (job is 101 or 105 or 201 or 205, job is 102 or 107 or 202 or 207);
        var (mage, priest) = (job is 103 or 109 or 203 or 209, job is 104 or 111 or 204 or 211);
        // Groups share marks: job 111 is a priest, so Str and Int show while Sta, Dex and MAP are
        // hidden.
        m_pPageState.m_pImg_Str?.SetVisible(warrior || priest);
        m_pPageState.m_pImg_Sta?.SetVisible(warrior || rogue);
        m_pPageState.m_pImg_Dex?.SetVisible(rogue);
        m_pPageState.m_pImg_Int?.SetVisible(mage || priest);
        m_pPageState.m_pImg_MAP?.SetVisible(mage);
    }

    private void RepeatHeldStat()
    {
        // The repeater is not ticked while the page is hidden.
        if (m_pPageState is { m_bVisible: true } page)
        {
            m_OfflineStatRepeat.Tick(
                [page.m_pBtn_Strength, page.m_pBtn_Stamina, page.m_pBtn_Dexterity, page.m_pBtn_Intelligence, page.m_pBtn_MagicAttak], m_fnStat87);
        }
    }
}
