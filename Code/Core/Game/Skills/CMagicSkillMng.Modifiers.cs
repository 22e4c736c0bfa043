namespace Velquor.Core;

// What buffs have added to the values of the player's character, so that it can be taken away again.
public sealed partial class CMagicSkillMng
{
    /// <summary>The server counts buffs into the five stats itself.</summary>
    public static bool s_bOfflineServerStatDeltas = true;

    /// <summary>"Speed buffs": the factor of each type of buff that has one.</summary>
    public readonly Dictionary<int, float> m_HizBuff84 = [];

    public float m_fAttackSpeed = 1, m_fSpeed = 1;
    public int m_iAC, m_iAttack, m_iMaxHP;
    public int m_iStr, m_iSta, m_iDex, m_iInt, m_iMAP;
    public int m_iFireR, m_iColdR, m_iLightningR, m_iMagicR, m_iDeseaseR, m_iPoisonR;

    private CUIState? Page => m_pGameProcMain?.m_pUIVar.m_pPageState;

    /// <summary>"Add speed".</summary>
    public void HizEkle84(__TABLE_UPC_SKILL_TYPE_4 row)
    {
        if (row.iMoveSpeed is < 1 or 100)
            m_HizBuff84.Remove(row.iBuffType);
        else
            m_HizBuff84[row.iBuffType] = row.iMoveSpeed / 100f;
        HizHesapla84();
    }

    /// <summary>"Remove speed".</summary>
    public void HizKaldir84(int type)
    {
        if (m_HizBuff84.Remove(type) || type == BuffType.MoveSpeed)
            HizHesapla84();
    }

    /// <summary>"Work out the speed": the slowest wins over any haste.</summary>
    public void HizHesapla84()
    {
        var factors = m_HizBuff84.Values.Append(1);
        Me.m_fMoveDelta = m_fSpeed = factors.Min() < 1 ? factors.Min() : factors.Max();
    }

    /// <summary>Forgets all buffs, and leaves the character's values as they are: the server has sent them anew.</summary>
    public void InitType4()
    {
        foreach (var skill in m_ListBuffTypeID.Values.SelectMany(skills => skills))
            HideIcon(skill);
        m_ListBuffTypeID.Clear();
        m_fAttackSpeed = m_fSpeed = 1;
        m_iAC = m_iAttack = m_iMaxHP = m_iStr = m_iSta = m_iDex = m_iInt = m_iMAP = 0;
        m_iFireR = m_iColdR = m_iLightningR = m_iMagicR = m_iDeseaseR = m_iPoisonR = 0;
    }

    /// <summary>Ends all buffs, and takes back what they added. An aim ends too: the effects that show it go with the zone.</summary>
    public void ClearDurationalMagic()
    {
        m_HizBuff84.Clear();
        if (s_pPlayer != null)
        {
            EndAim();
            foreach (var type in (ReadOnlySpan<int>)[BuffType.Guard, BuffType.Attack, BuffType.AttackSpeed, BuffType.Stats, BuffType.Resistances, BuffType.Stun])
                SetModifier(type, null);
            HizHesapla84();
        }
        InitType4();
    }

    /// <summary>The character's own attack has changed, and with it the share that a buff adds.</summary>
    public void RenewAttack()
    {
        if (BuffFind(m_ListBuffTypeID, BuffType.Attack, out var skill))
            SetModifier(BuffType.Attack, m_pTbl_Type_4.Find(skill));
    }

    private bool IsInForce(int type) => type switch
    {
        BuffType.Guard => m_iAC != 0,
        BuffType.Attack => m_iAttack != 0,
        BuffType.AttackSpeed => m_fAttackSpeed != 1,
        BuffType.MoveSpeed => m_fSpeed != 1,
        BuffType.Stats => (m_iStr | m_iSta | m_iDex | m_iInt | m_iMAP) != 0,
        BuffType.Resistances => (m_iFireR | m_iColdR | m_iLightningR | m_iMagicR | m_iDeseaseR | m_iPoisonR) != 0,
        _ => false,
    };

    /// <summary>Puts a buff, or none, in place of what its type had added.</summary>
    private void SetModifier(int type, __TABLE_UPC_SKILL_TYPE_4? buff)
    {
        var own = Me.m_InfoExt;
        switch (type)
        {
            case BuffType.Guard:
                own.iGuard_Delta += Swap(ref m_iAC, buff?.iAC);
                Page?.UpdateGuardPoint(own.iGuard, own.iGuard_Delta);
                break;
            case BuffType.Attack:
                own.iAttack_Delta += Swap(ref m_iAttack, own.iAttack * buff?.iAttack / 100 - own.iAttack);
                Page?.UpdateAttackPoint(own.iAttack, own.iAttack_Delta);
                break;
            case BuffType.AttackSpeed:
                Me.m_fAttackDelta = m_fAttackSpeed = buff?.iAttackSpeed / 100f ?? 1;
                break;
            case BuffType.Stats:
                SetStats(own, buff);
                break;
            case BuffType.Resistances:
                SetResistances(own, buff);
                break;
            case BuffType.Stun when buff == null:
                Me.StunRelease();
                break;
            case BuffType.Stun when buff.iDuration >= 1:
                StandUp();
                Me.Stun(buff.iDuration);
                break;
        }
    }

    private void SetStats(__InfoPlayerMySelf own, __TABLE_UPC_SKILL_TYPE_4? buff)
    {
        var counts = s_bOfflineServerStatDeltas ? 0 : 1;
        own.iStrength_Delta += counts * Swap(ref m_iStr, buff?.iStr);
        own.iStamina_Delta += counts * Swap(ref m_iSta, buff?.iSta);
        own.iDexterity_Delta += counts * Swap(ref m_iDex, buff?.iDex);
        own.iIntelligence_Delta += counts * Swap(ref m_iInt, buff?.iInt);
        own.iMagicAttak_Delta += counts * Swap(ref m_iMAP, buff?.iMAP);
        Page?.UpdateStrength(own.iStrength, own.iStrength_Delta);
        Page?.UpdateStamina(own.iStamina, own.iStamina_Delta);
        Page?.UpdateDexterity(own.iDexterity, own.iDexterity_Delta);
        Page?.UpdateIntelligence(own.iIntelligence, own.iIntelligence_Delta);
        Page?.UpdateMagicAttak(own.iMagicAttak, own.iMagicAttak_Delta);
    }

    private void SetResistances(__InfoPlayerMySelf own, __TABLE_UPC_SKILL_TYPE_4? buff)
    {
        own.iRegistFire_Delta += Swap(ref m_iFireR, buff?.iFireResist);
        own.iRegistCold_Delta += Swap(ref m_iColdR, buff?.iColdResist);
        own.iRegistLight_Delta += Swap(ref m_iLightningR, buff?.iLightningResist);
        own.iRegistMagic_Delta += Swap(ref m_iMagicR, buff?.iMagicResist);
        own.iRegistCurse_Delta += Swap(ref m_iDeseaseR, buff?.iDeseaseResist);
        own.iRegistPoison_Delta += Swap(ref m_iPoisonR, buff?.iPoisonResist);
        Page?.UpdateRegistFire(own.iRegistFire, own.iRegistFire_Delta);
        Page?.UpdateRegistCold(own.iRegistCold, own.iRegistCold_Delta);
        Page?.UpdateRegistLight(own.iRegistLight, own.iRegistLight_Delta);
        Page?.UpdateRegistMagic(own.iRegistMagic, own.iRegistMagic_Delta);
        Page?.UpdateRegistCurse(own.iRegistCurse, own.iRegistCurse_Delta);
        Page?.UpdateRegistPoison(own.iRegistPoison, own.iRegistPoison_Delta);
    }

    /// <summary>Stores what is added now, and returns how much more that is than before.</summary>
    private static int Swap(ref int added, int? now)
    {
        var before = added;
        added = now ?? 0;
        return added - before;
    }
}
