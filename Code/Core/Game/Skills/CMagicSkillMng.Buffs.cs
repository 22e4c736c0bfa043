namespace Velquor.Core;

// The lasting effects on the player's character, and their icons.
public sealed partial class CMagicSkillMng
{
    /// <summary>The type of a stun ("sersem").</summary>
    public const int BUFF_SERSEM84 = BuffType.Stun;

    public const uint OFFLINE_PET_SUMMON_SKILL = 500117;
    public const float OFFLINE_PET_SUMMON_DURATION = float.PositiveInfinity;

    // Damage of this element may break a cast off.
    private const int JoltingElement = 3;

    /// <summary>The skills in force by their <see cref="BuffType"/>, the oldest first.</summary>
    public readonly SortedDictionary<int, List<uint>> m_ListBuffTypeID = [];

    // When the effects would end that the player brings into a zone. The server tells those anew that go on, but not for how long.
    private readonly Dictionary<uint, float> _endsOfBrought = [];

    private CUIStateBar? StateBar => m_pGameProcMain?.m_pUIStateBarAndMiniMap;

    public static bool BuffFind(SortedDictionary<int, List<uint>> records, int key, out uint skill)
    {
        var isFound = records.TryGetValue(key, out var skills);
        skill = isFound ? skills![0] : 0;
        return isFound;
    }

    public static void BuffEraseFirst(SortedDictionary<int, List<uint>> records, int key)
    {
        if (records.GetValueOrDefault(key) is { Count: > 1 } skills)
            skills.RemoveAt(0);
        else
            records.Remove(key);
    }

    public static void BuffInsert(SortedDictionary<int, List<uint>> records, int key, uint skill) =>
        (records.GetValueOrDefault(key) ?? (records[key] = [])).Add(skill);

    /// <summary>A buff has landed on the player's character, in place of the one of its type.</summary>
    public void EffectingType4(uint skill)
    {
        if (m_pTbl_Type_4.Find(skill) is not { } buff)
        {
            DebugUtils.__ASSERT(false, "NULL type4 Pointer!!");
            return;
        }
        if (BuffFind(m_ListBuffTypeID, buff.iBuffType, out var replaced))
        {
            HideIcon(replaced);
            BuffEraseFirst(m_ListBuffTypeID, buff.iBuffType);
        }
        ShowIcon(skill, Main.AwaitsArrival && _endsOfBrought.TryGetValue(skill, out var end) ? end - TimeGet() : buff.iDuration);
        BuffInsert(m_ListBuffTypeID, buff.iBuffType, skill);
        HizEkle84(buff);
        SetModifier(buff.iBuffType, buff);
    }

    /// <summary>Notes the time of all buffs, for those that the server tells anew before it lets the player into a zone.</summary>
    public void NoteEnds()
    {
        _endsOfBrought.Clear();
        foreach (var skill in m_ListBuffTypeID.Values.SelectMany(skills => skills))
            _endsOfBrought[skill] = TimeGet() + (StateBar?.SecondsLeftOf(skill) ?? 0);
    }

    /// <summary>A heal or a hurt has landed on the player's character, and may last.</summary>
    public void EffectingType3(uint skill)
    {
        if (m_pTbl_Type_3.Find(skill) is not { } row)
        {
            DebugUtils.__ASSERT(false, "NULL type3 Pointer!!");
            return;
        }
        var key = KeyOf(row);
        if (key == BuffType.LastingDamage && row.iAttribute == JoltingElement)
            StopCastingByRatio();
        if (row.iDurationTime == 0 || row.iDuraDamage == 0)
            return;
        ShowIcon(skill, row.iDurationTime);
        if (m_ListBuffTypeID.GetValueOrDefault(key)?.Contains(skill) != true)
            BuffInsert(m_ListBuffTypeID, key, skill);
    }

    /// <summary>A buff has ended.</summary>
    public void MsgRecv_BuffType(Packet pkt)
    {
        var key = pkt.read_byte();
        if (m_ListBuffTypeID.TryGetValue(key, out var skills))
        {
            // Several heals or hurts last at once, and the message names none of them.
            var ended = skills.MinBy(SecondsLeft);
            skills.Remove(ended);
            if (skills.Count == 0)
                m_ListBuffTypeID.Remove(key);
            if (SecondsLeft(ended) > 0 && !m_ListBuffTypeID.Values.Any(others => others.Contains(ended)))
                HideIcon(ended);
        }
        HizKaldir84(key);
        SetModifier(key, null);

        float SecondsLeft(uint skill) => StateBar?.SecondsLeftOf(skill) ?? 0;
    }

    /// <summary>Whether the player would want to keep an effect; only those can be cancelled.</summary>
    public bool IsPositiveMagic(uint id)
    {
        if (s_pTbl_Skill.Find(id) is not { } skill)
            return true;
        if (skill.Is(SkillKind.Health))
            return m_pTbl_Type_3.Find(id) is not { } row || IsLastingHeal(row);
        return skill.Is(SkillKind.Buff) && (m_pTbl_Type_4.Find(id) is not { } buff || IsPositiveType4_25(buff) || RaisesItsValue(buff));
    }

    /// <summary>Whether a buff raises something and lowers nothing.</summary>
    public static bool IsPositiveType4_25(__TABLE_UPC_SKILL_TYPE_4 row)
    {
        if (row.iBuffType == BuffType.ArmourGuard)
            return row.iAC > 0 || row.iACPct > 100;
        if (row.iBuffType == BuffType.WeaponDamage)
            return row.iAttack > 0 || row.iMagicAttack > 100;
        int[] percents = [row.iAttackSpeed, row.iMoveSpeed, row.iACPct, row.iAttack, row.iMagicAttack, row.iMaxHPPct, row.iMaxMPPct, row.iExpPct];
        int[] changes =
            [.. percents.Where(percent => percent != 0).Select(percent => percent - 100),
                row.iAC, row.iMaxHP, row.iMaxMP, .. StatsOf(row), .. ResistancesOf(row)];
        return changes.Min() >= 0 && changes.Max() > 0;
    }

    public static bool OfflineIsPetSummon(uint skill) => skill == OFFLINE_PET_SUMMON_SKILL;

    /// <summary>How much a buff gives, to be compared with others of its type.</summary>
    public static int StrengthOf(__TABLE_UPC_SKILL_TYPE_4 row) => row.iAC + row.iACPct + row.iAttack + row.iMagicAttack + row.iAttackSpeed + row.iMoveSpeed
        + row.iMaxHP + row.iMaxHPPct + row.iMaxMP + row.iMaxMPPct + row.iStr + row.iSta + row.iDex + row.iInt + row.iMAP + row.iExpPct
        + row.iFireResist + row.iColdResist + row.iLightningResist + row.iMagicResist + row.iDeseaseResist + row.iPoisonResist;

    /// <summary>A pet that is out has an icon, which does not run down.</summary>
    public void OfflineEffectingPet(__TABLE_UPC_SKILL? skill, int targetId)
    {
        if (skill == null || !OfflineIsPetSummon(skill.dwID) || targetId != s_pPlayer?.IDNumber())
            return;
        StateBar?.DelMagic(skill);
        StateBar?.AddMagic(skill, OFFLINE_PET_SUMMON_DURATION);
    }

    public void OfflineCancelPet(uint skill)
    {
        if (OfflineIsPetSummon(skill))
            HideIcon(skill);
    }

    public void OfflinePetIcon25(bool on)
    {
        if (s_pPlayer == null)
            return;
        if (on)
            OfflineEffectingPet(s_pTbl_Skill.Find(OFFLINE_PET_SUMMON_SKILL), MyId);
        else
            OfflineCancelPet(OFFLINE_PET_SUMMON_SKILL);
    }

    private static int KeyOf(__TABLE_UPC_SKILL_TYPE_3 row) =>
        row.iStartDamage > 0 || (row.iStartDamage == 0 && row.iDuraDamage > 0) ? BuffType.LastingHeal : BuffType.LastingDamage;

    private static bool IsLastingHeal(__TABLE_UPC_SKILL_TYPE_3 row) => KeyOf(row) + row.iDDType == BuffType.LastingHeal;

    private static int[] StatsOf(__TABLE_UPC_SKILL_TYPE_4 row) => [row.iStr, row.iSta, row.iDex, row.iInt, row.iMAP];

    private static int[] ResistancesOf(__TABLE_UPC_SKILL_TYPE_4 row) =>
        [row.iFireResist, row.iColdResist, row.iLightningResist, row.iMagicResist, row.iDeseaseResist, row.iPoisonResist];

    private static bool RaisesItsValue(__TABLE_UPC_SKILL_TYPE_4 row) => row.iBuffType switch
    {
        BuffType.MaxHealth => row.iMaxHP > 0,
        BuffType.Guard => row.iAC > 0,
        BuffType.Size => true,
        BuffType.Attack => row.iAttack > 100,
        BuffType.AttackSpeed => row.iAttackSpeed > 100,
        BuffType.MoveSpeed => row.iMoveSpeed > 100,
        BuffType.Stats => StatsOf(row).Max() > 0,
        BuffType.Resistances => ResistancesOf(row).Max() > 0,
        _ => false,
    };

    private void ShowIcon(uint id, float seconds)
    {
        if (s_pTbl_Skill.Find(id) is { } skill)
            StateBar?.AddMagic(skill, seconds);
    }

    private void HideIcon(uint id)
    {
        if (s_pTbl_Skill.Find(id) is { } skill)
            StateBar?.DelMagic(skill);
    }
}
