using System.Runtime.InteropServices;

namespace Velquor.Core;

// How long a skill waits for its next use, and for the last skill of its kind ("kombo").
public sealed partial class CMagicSkillMng
{
    private const float InstantSpellWindow = 180, SkippedRecastGrace = 2;
    private const float ArrowGap = 0.5f, StaffGap = 0.8f, CastGap = 0.575f, BlowGap = 0.65f;

    /// <summary>The skills of the staff ("asa").</summary>
    public static readonly IReadOnlySet<uint> s_AsaBeceri82 = new HashSet<uint>
    {
        109542, 109543, 109556, 109642, 109643, 109656, 109742, 109743, 109756,
        110542, 110543, 110556, 110572, 110642, 110643, 110656, 110672, 110742, 110743, 110756, 110772,
        209542, 209543, 209556, 209642, 209643, 209656, 209742, 209743, 209756,
        210542, 210543, 210556, 210572, 210642, 210643, 210656, 210672, 210742, 210743, 210756, 210772,
    };

    /// <summary>The skills of armour ("zırh").</summary>
    public static readonly IReadOnlySet<uint> s_ZirhBeceri82 = new HashSet<uint> { 190573, 290573, 190673, 290673, 190773, 290773 };

    /// <summary>The seconds left, by skill: for those with an animation, and for those without.</summary>
    public readonly Dictionary<uint, float> m_RecastTimes = [], m_NonActionRecastTimes = [];

    /// <summary>"Last of the kind": when a skill of each sub-table was last used.</summary>
    public readonly Dictionary<uint, float> m_TurSon82 = [];

    /// <summary>Until when an "instant spell" spares the next skill its recast, and until when that "skipped" skill stays free of it.</summary>
    public float m_fAnindaBuyuBitis84, m_fAnindaAtlananBitis84;

    public uint m_dwAnindaAtlanan84;

    /// <summary>The seconds until a skill can be used again; below 0 when it does not wait. After a potion all others wait too.</summary>
    public float GetCooldown(__TABLE_UPC_SKILL skill) =>
        Math.Max(RecastsOf(skill).GetValueOrDefault(skill.dwID, -1), IksirMi81(skill) ? m_fSonIksir81 + IKSIR_ARALIK81 - TimeGet() : -1);

    public void SetSkillCooldown(__TABLE_UPC_SKILL skill)
    {
        var now = (float)Utilities.RealTime();
        if (AnindaBuyu84(skill.dwID))
        {
            m_fAnindaBuyuBitis84 = now + InstantSpellWindow;
        }
        else if (m_fAnindaBuyuBitis84 > now && skill.dw1stTableType != SkillKind.Arrow)
        {
            (m_fAnindaBuyuBitis84, m_dwAnindaAtlanan84) = (0, skill.dwID);
            m_fAnindaAtlananBitis84 = now + Seconds(skill.iCastTime) + SkippedRecastGrace;
            return;
        }
        else if (skill.dwID == m_dwAnindaAtlanan84 && now < m_fAnindaAtlananBitis84)
        {
            return;
        }
        RecastsOf(skill)[skill.dwID] = Seconds(skill.iReCastTime);
    }

    /// <summary>"Combo gap": the seconds between two skills of a sub-table.</summary>
    public static float KomboAralik82(__TABLE_UPC_SKILL skill, uint kind)
    {
        if (kind == SkillKind.Arrow)
            return ArrowGap;
        if (s_AsaBeceri82.Contains(skill.dwID))
            return StaffGap;
        if (kind == SkillKind.Buff || s_ZirhBeceri82.Contains(skill.dwID))
            return 0;
        return skill.Is(SkillKind.Melee) && skill.iCastTime == 0 ? BlowGap : CastGap;
    }

    /// <summary>"Too early for the combo".</summary>
    public bool KomboErken82(__TABLE_UPC_SKILL skill)
    {
        return skill.dwID < FirstItemSkill && (IsEarly(skill.dw1stTableType) || IsEarly(skill.dw2ndTableType));

        bool IsEarly(uint kind) => m_TurSon82.TryGetValue(kind, out var last) && TimeGet() - last < KomboAralik82(skill, kind);
    }

    /// <summary>"Combo stamp": notes that a skill took effect, or that its arrow left ("ok çıkışı").</summary>
    public void KomboDamga82(__TABLE_UPC_SKILL skill, bool okCikisi)
    {
        if (skill.dwID >= FirstItemSkill)
            return;
        var time = TimeGet();
        if (okCikisi)
        {
            m_TurSon82[SkillKind.Arrow] = time;
            return;
        }

        // A spell that left early counts from when it was due.
        if (BuyucuDokum85(skill) && m_fBuyuGecen85 > 0)
            time += CastSeconds(skill) - m_fBuyuGecen85;
        foreach (var kind in (ReadOnlySpan<uint>)[skill.dw1stTableType, skill.dw2ndTableType])
        {
            if (kind is not (SkillKind.None or SkillKind.Arrow))
                m_TurSon82[kind] = time;
        }
    }

    private static bool HasAction(__TABLE_UPC_SKILL skill) => skill.iSelfAnimID1 >= 1;

    private Dictionary<uint, float> RecastsOf(__TABLE_UPC_SKILL skill) => HasAction(skill) ? m_RecastTimes : m_NonActionRecastTimes;

    private void ForgetRecast(__TABLE_UPC_SKILL skill)
    {
        RecastsOf(skill).Remove(skill.dwID);
        if (IksirMi81(skill))
            m_fSonIksir81 = LongAgo;
    }

    private static void CountDown(Dictionary<uint, float> recasts)
    {
        foreach (var (skill, _) in recasts)
        {
            if ((CollectionsMarshal.GetValueRefOrNullRef(recasts, skill) -= s_fSecPerFrm) < 0)
                recasts.Remove(skill);
        }
    }

    private void ForgetRecasts()
    {
        m_RecastTimes.Clear();
        m_NonActionRecastTimes.Clear();
        m_TurSon82.Clear();
        m_fAnindaBuyuBitis84 = 0;
        m_fAnindaAtlananBitis84 = 0;
        m_dwAnindaAtlanan84 = 0;
    }
}
