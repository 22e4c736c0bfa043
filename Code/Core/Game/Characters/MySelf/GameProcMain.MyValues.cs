/*
 * Takes the server's messages about single values of the own character and keeps the windows and
 * message lines in step with them. Typically a handler reads its fields, gives up if IsCut reports
 * a packet that ended early, works out the change against the stored value and only then
 * overwrites it. The values live in m_InfoBase and m_InfoExt of s_pPlayer; ShowHealth, ShowMana
 * and ShowStateBar draw from there, so they must follow the storing. A level message for the
 * player himself replaces a whole group of values at once through TakeOwnLevel.
 */
using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// Single values of the player's character that change: health, mana, experience, level, stats and honour.
public partial class CGameProcMain
{
    private const int FxLevelUpDorvask = 30401, FxLevelUpVantiel = 30402;
    private const byte ExpJackpot = 2;
    private const byte LoyaltyPoints = 1, LoyaltyManner = 2;

    /// <summary>
    /// Null while the window or its page does not exist. Callers use it with ?., so the record is
    /// updated whether or not there is a page to show it.
    /// </summary>
    internal CUIState? StatePage => m_pUIVar?.m_pPageState;

    /// <summary>
    /// The packet carries the new totals, not the difference, so the amount told to the player is
    /// worked out here: 500 stored and 420 received give -80, told as a loss of 80. With no change
    /// there is no line, but a new maximum is still stored and shown.
    /// </summary>
    [GameMessage(Packets.WIZ_HP_CHANGE)]
    public void MsgRecv_MyInfo_HP(Packet pkt)
    {
        var (max, health) = (pkt.read_short(), pkt.read_short());
        if (IsCut(pkt))
            return;
        var me = s_pPlayer!.m_InfoBase;
        var change = health - me.iHP;
        if (change < 0)
            m_pUIMsgDlg?.AddMsg25(fmt.format_text_resource(IDS_MSG_FMT_HP_LOST, -change), LineColor.Loss, CUIMessageWnd.CAT_STATE25);
        else if (change > 0)
            TellRecovery(IDS_MSG_FMT_HP_RECOVER, change);
        (me.iHPMax, me.iHP) = (max, health);
        ShowHealth(me);
    }

    [GameMessage(Packets.WIZ_MSP_CHANGE)]
    public void MsgRecv_MyInfo_MSP(Packet pkt)
    {
        var (max, mana) = (pkt.read_short(), pkt.read_short());
        if (IsCut(pkt))
            return;
        var own = s_pPlayer!.m_InfoExt;
        var change = mana - own.iMSP;
        // The class decides only the wording. Stamina and mana share the fields iMSP and iMSPMax,
        // and classes whose represent class lies below CLASS_REPRESENT_WIZARD are told of stamina.
        var hasStamina = GetRepresentClass(s_pPlayer.m_InfoBase.eClass) < CLASS_REPRESENT_WIZARD;
        if (change < 0)
            MsgOutputBilgi(fmt.format_text_resource(hasStamina ? IDS_MSG_FMT_SP_USE : IDS_MSG_FMT_MP_USE, -change), LineColor.Loss);
        else if (change > 0)
            TellRecovery(hasStamina ? IDS_MSG_FMT_SP_RECOVER : IDS_MSG_FMT_MP_RECOVER, change);
        (own.iMSPMax, own.iMSP) = (max, mana);
        ShowMana(own);
        // The disable checks of the skill tree and the hot keys run again after the new mana is
        // stored, not before, so that they do not judge by the old amount.
        GreyUnusableSkills();
    }

    [GameMessage(Packets.WIZ_EXP_CHANGE)]
    public void MsgRecv_MyInfo_EXP(Packet pkt)
    {
        var me = s_pPlayer!;
        // The first byte chooses between two layouts. A jackpot packet has its own fields, read by
        // Jackpot.ReadExp, and leaves the stored experience alone; one that carries another
        // player's id is passed over without a line.
        if (pkt.read_byte() == ExpJackpot)
        {
            var jackpot = Jackpot.ReadExp(pkt);
            if (jackpot.Id == me.IDNumber())
                MsgOutput($"EXP jackpot x{jackpot.Multiplier}!", LineColor.Yellow);
            return;
        }
        var own = me.m_InfoExt;
        // Both totals are unsigned, so a difference is taken only in a branch that knows which one
        // is larger: 700 after 1000 is computed as 1000 - 700, never the other way round, which
        // would wrap to a huge number.
        var (before, now) = ((ulong)own.iExp, pkt.read_ulong());
        if (IsCut(pkt))
            return;
        own.iExp = (long)now;
        StatePage?.UpdateExp(own.iExp, own.iExpNext);
        m_pUIStateBarAndMiniMap?.UpdateExp(own.iExp, own.iExpNext, false);

        // A plain difference means something only within one level, because experience starts anew
        // with each. iLevelPrev is the level at which the stored experience was last taken. After
        // a level message both are already up to date, so a packet that repeats the same total
        // prints nothing.
        var level = me.m_InfoBase.iLevel;
        if (level == own.iLevelPrev && now > before)
        {
            MsgOutput(fmt.format_text_resource(IDS_MSG_FMT_EXP_GET, now - before), LineColor.Yellow);
        }
        else if (level == own.iLevelPrev && now < before)
        {
            MsgOutput(fmt.format_text_resource(IDS_MSG_FMT_EXP_LOST, before - now), LineColor.Yellow);
            ExpKaybi80((long)(before - now));
        }
        else if (level < own.iLevelPrev && own.iExp < own.iExpNext)
        {
            ExpKaybi80((long)before + own.iExpNext - own.iExp);
        }
        own.iLevelPrev = level;
    }

    /// <summary>
    /// Serves any player in view, found by id; an unknown id is ignored. Only for the own character
    /// are the fields after the level read.
    /// </summary>
    [GameMessage(Packets.WIZ_LEVEL_CHANGE)]
    public void MsgRecv_MyInfo_LevelChange(Packet pkt)
    {
        var (id, level) = (pkt.read_int(), pkt.read_byte());
        if (IsCut(pkt) || PlayersInView.Find(id) is not { } player)
            return;
        // Compared before TakeOwnLevel, which already writes the new level into the same record;
        // later the two would be equal and the effect would never play. A lost level plays none.
        var rose = level > player.m_InfoBase.iLevel;
        if (player == s_pPlayer && !TakeOwnLevel(s_pPlayer, level, pkt))
            return;
        player.m_InfoBase.iLevel = level;
        if (rose)
            CharacterEffects.PlayByNation(player, FxLevelUpDorvask, FxLevelUpVantiel);
    }

    /// <summary>
    /// Answers a point put into a stat, and brings the values that follow from it. These are taken
    /// first and for any stat code; the stat itself and the free points come last.
    /// </summary>
    [GameMessage(Packets.WIZ_POINT_CHANGE)]
    public void MsgRecv_MyInfo_PointChange(Packet pkt)
    {
        var (stat, value) = (pkt.read_byte(), pkt.read_ushort());
        var healthMax = pkt.read_short();
        var manaMax = pkt.read_short();
        var attack = pkt.read_ushort();
        var weightMax = pkt.read_int();
        var (health, mana) = (pkt.read_ushort(), pkt.read_ushort());
        if (IsCut(pkt))
            return;
        var (me, own) = (s_pPlayer!.m_InfoBase, s_pPlayer.m_InfoExt);
        me.iHPMax = healthMax;
        me.iHP = health;
        own.iMSPMax = manaMax;
        own.iMSP = mana;
        own.iAttack = attack;
        m_pMagicSkillMng.RenewAttack();
        own.iWeightMax = weightMax;
        ShowHealth(me);
        ShowMana(own);
        StatePage?.UpdateAttackPoint(own.iAttack, own.iAttack_Delta);
        StatePage?.UpdateWeight(own.iWeight, own.iWeightMax);
        // A code outside 1 to 5 changes no stat, so it must not cost a free point either. For a
        // known one the new value is stored as it came, and exactly one point is taken off.
        if (!TakeStat(own, stat, value))
            return;
        own.iBonusPointRemain--;
        StatePage?.UpdateBonusPointAndButtons(own.iBonusPointRemain);
    }

    [GameMessage(Packets.WIZ_LOYALTY_CHANGE)]
    public void MsgRecv_MyInfo_RealmPoint(Packet pkt)
    {
        var subCode = pkt.read_byte();
        // Only the points reach the record. A manner value is read just for the log.
        if (subCode == LoyaltyPoints)
            TakeRealmPoints(pkt);
        else if (subCode == LoyaltyManner)
            CLogWriter.Write("Got manner update packet but didn't update UI since there is no manner feature. New Manner: {}.", pkt.read_uint());
        else
            CLogWriter.Write("Unhandled MsgRecv_MyInfo_RealmPoint subOpcode: 0x{:02X}.", subCode);
    }

    /// <summary>The server refused to put a point into a skill tree: the tree gets its value back, and the point is free again.</summary>
    [GameMessage(Packets.WIZ_SKILLPT_CHANGE)]
    public void MsgRecv_SkillChange(Packet pkt)
    {
        var (index, value) = (pkt.read_byte(), pkt.read_byte());
        if (IsCut(pkt) || m_pUISkillTreeDlg is not { } tree)
            return;
        // An index beyond the array is not written, yet the free points in slot 0 still grow by
        // one below.
        if (index < tree.m_iSkillInfo.Length)
            tree.m_iSkillInfo[index] = value;
        tree.m_iSkillInfo[0]++;
        tree.InitIconUpdate();
    }

    /// <summary>
    /// The same text id serves twice: bare for the message window's Renew, and as a format that
    /// takes the amount. It must therefore be a text with one number in it.
    /// </summary>
    private void TellRecovery(uint text, int change)
    {
        m_pUIMsgDlg?.Renew(text);
        MsgOutput(fmt.format_text_resource(text, change), LineColor.Gain);
    }

    /// <summary>
    /// Reads the rest of a level packet and replaces all values that go with the level. False means
    /// that the packet was cut; nothing has been changed then, and the caller stops without setting
    /// the level.
    /// </summary>
    private bool TakeOwnLevel(CPlayerMySelf me, int level, Packet pkt)
    {
        var points = pkt.read_short();
        var skillPoints = pkt.read_byte();
        var expNext = pkt.read_long();
        var exp = pkt.read_long();
        var healthMax = pkt.read_short();
        var health = pkt.read_short();
        var manaMax = pkt.read_short();
        var mana = pkt.read_short();
        var (weightMax, weight) = (pkt.read_int(), pkt.read_int());
        if (IsCut(pkt))
            return false;

        var (info, own) = (me.m_InfoBase, me.m_InfoExt);
        // What was missing to the end of the old level plus what is already gained in the new one.
        // With 900 of 1000 before and 50 now, this is 50 + 1000 - 900 = 150. It needs the old iExp
        // and iExpNext, so it stands before they are overwritten, and it is told only on a rise
        // from a valid earlier level.
        var gain = exp + own.iExpNext - own.iExp;
        if (info.iLevel < level && info.iLevel >= 1 && own.iExpNext >= 1 && gain >= 1)
            MsgOutput(fmt.format_text_resource(IDS_MSG_FMT_EXP_GET, gain), LineColor.Yellow);
        info.iLevel = own.iLevelPrev = level;
        own.iBonusPointRemain = points;
        own.iExpNext = expNext;
        own.iExp = exp;
        info.iHPMax = healthMax;
        info.iHP = health;
        own.iMSPMax = manaMax;
        own.iMSP = mana;
        own.iWeightMax = weightMax;
        own.iWeight = weight;

        m_pUIVar?.UpdateAllStates(info, own);
        ShowStateBar(me, immediately: false);
        // Slot 0 of the skill array holds the points not yet spent; the other slots are left as
        // they are.
        m_pUISkillTreeDlg?.m_iSkillInfo[0] = skillPoints;
        m_pUISkillTreeDlg?.InitIconUpdate();
        return true;
    }

    /// <summary>
    /// Stores one stat and shows it beside its bonus, which this packet does not change. True tells
    /// the caller that a point was spent.
    /// </summary>
    private bool TakeStat(__InfoPlayerMySelf own, int stat, int value)
    {
        const int Strength = 1, Stamina = 2, Dexterity = 3, Intelligence = 4, Magic = 5;
        switch (stat)
        {
            case Strength:
                own.iStrength = value;
                StatePage?.UpdateStrength(value, own.iStrength_Delta);
                return true;
            case Stamina:
                own.iStamina = value;
                StatePage?.UpdateStamina(value, own.iStamina_Delta);
                return true;
            case Dexterity:
                own.iDexterity = value;
                StatePage?.UpdateDexterity(value, own.iDexterity_Delta);
                return true;
            case Intelligence:
                own.iIntelligence = value;
                StatePage?.UpdateIntelligence(value, own.iIntelligence_Delta);
                return true;
            case Magic:
                own.iMagicAttak = value;
                StatePage?.UpdateMagicAttak(value, own.iMagicAttak_Delta);
                return true;
            default:
                return false;
        }
    }

    private void TakeRealmPoints(Packet pkt)
    {
        var (points, monthly) = (pkt.read_int(), pkt.read_int());
        if (IsCut(pkt))
            return;
        var own = s_pPlayer!.m_InfoExt;
        var change = points - own.iRealmPoint;
        if (change > 0)
            MsgOutput(fmt.format_text_resource(IDS_LOYALTY_CHANGE_GET, change), LineColor.Honour);
        else
            MsgOutput(fmt.format_text_resource(IDS_LOYALTY_CHANGE_LOST, -change), LineColor.Loss);
        // Kept as a positive number: from 1000 to 950 points, 50 is noted, and only while
        // OlumKaybiMi25 holds.
        if (change < 0 && OlumKaybiMi25())
            m_iOlumNp25 = -change;
        (own.iRealmPoint, own.iRealmPointMonthly) = (points, monthly);
        StatePage?.UpdateRealmPoint(points, monthly);
    }

    internal void ShowHealth(__InfoPlayerBase me)
    {
        StatePage?.UpdateHP(me.iHP, me.iHPMax);
        m_pUIStateBarAndMiniMap?.UpdateHP(me.iHP, me.iHPMax, false);
    }

    internal void ShowMana(__InfoPlayerMySelf own)
    {
        StatePage?.UpdateMSP(own.iMSP, own.iMSPMax);
        m_pUIStateBarAndMiniMap?.UpdateMSP(own.iMSP, own.iMSPMax, false);
    }

    // Experience never glides here: across a level it would run backwards.
    internal void ShowStateBar(CPlayerMySelf me, bool immediately)
    {
        if (m_pUIStateBarAndMiniMap is not { } bar)
            return;
        bar.UpdateExp(me.m_InfoExt.iExp, me.m_InfoExt.iExpNext, true);
        bar.UpdateLevelID25(me.m_InfoBase.iLevel, me.IDString());
        // At a level change health and mana move to their new place; when the character is built
        // they are set at once, since the bar has no earlier state of his to move from.
        bar.UpdateHP(me.m_InfoBase.iHP, me.m_InfoBase.iHPMax, immediately);
        bar.UpdateMSP(me.m_InfoExt.iMSP, me.m_InfoExt.iMSPMax, immediately);
    }

    internal void GreyUnusableSkills()
    {
        m_pUISkillTreeDlg?.UpdateDisableCheck();
        m_pUIHotKeyDlg?.UpdateDisableCheck();
    }
}
