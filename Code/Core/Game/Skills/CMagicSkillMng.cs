/*
 * Loads the skill tables, clears what belongs to one character and moves the skills on by a frame
 * with each Tick. The constructor stores the owner and calls Init, which fills the tables and ends
 * in Release, so a new manager starts from the same cleared state that a later Release brings
 * back. Tick reads the player's character without a null check, so it may run only while s_pPlayer
 * is set. Dispose releases the tables and lets go of the owner.
 */
using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

/// <summary>Checks, starts and completes the skills of the player's character, and shows those that the server reports.</summary>
public sealed partial class CMagicSkillMng : CGameBase
{
    private const uint NoSkill = CPlayerBase.NoSkill;
    /// <summary>
    /// At 400 lines Iz81 drops the oldest 200 at once, so 201 remain after the add and not every
    /// new line shifts the whole list.
    /// </summary>
    private const int LongestTrace = 400, TraceCut = 200;

    /// <summary>"Test trace": messages about skills are noted in <see cref="s_Iz81"/>.</summary>
    public static bool s_bDenemeIz81;

    public static readonly List<string> s_Iz81 = [];

    /// <summary>Null once disposed.</summary>
    public CGameProcMain? m_pGameProcMain;

    public readonly CQ7TableBase<__TABLE_UPC_SKILL_TYPE_1> m_pTbl_Type_1 = new();
    public readonly CQ7TableBase<__TABLE_UPC_SKILL_TYPE_2> m_pTbl_Type_2 = new();
    public readonly CQ7TableBase<__TABLE_UPC_SKILL_TYPE_3> m_pTbl_Type_3 = new();
    public readonly CQ7TableBase<__TABLE_UPC_SKILL_TYPE_4> m_pTbl_Type_4 = new();
    public readonly CQ7TableBase<__TABLE_UPC_SKILL_TYPE_7> m_pTbl_Type_7 = new();

    public CMagicSkillMng(CGameProcMain owner)
    {
        m_pGameProcMain = owner;
        Init();
    }

    private static CPlayerMySelf Me => s_pPlayer!;

    private static int MyId => Me.IDNumber();

    private static CQ7FXMgr? Effects => CGameProcedure.s_pFX;

    private CGameProcMain Main => m_pGameProcMain!;

    /// <summary>Adds a line to the trace ("iz").</summary>
    public static void Iz81(string text)
    {
        if (s_Iz81.Count >= LongestTrace)
            s_Iz81.RemoveRange(0, TraceCut);
        s_Iz81.Add(text);
    }

    public void Init()
    {
        CQ7TableBaseImpl.LoadFromFile(m_pTbl_Type_1, @"Data\Skill_Magic_1.tbl");
        CQ7TableBaseImpl.LoadFromFile(m_pTbl_Type_2, @"Data\Skill_Magic_2.tbl");
        CQ7TableBaseImpl.LoadFromFile(m_pTbl_Type_3, @"Data\Skill_Magic_3.tbl");
        CQ7TableBaseImpl.LoadFromFile(m_pTbl_Type_4, @"Data\Skill_Magic_4.tbl");
        SuratKosusuTur4Ekle84(m_pTbl_Type_4);
        CQ7TableBaseImpl.LoadFromFile(m_pTbl_Type_7, @"Data\Skill_Magic_7.tbl");
        Release();
    }

    /// <summary>Forgets all that belongs to a character; the tables stay.</summary>
    public override void Release()
    {
        ForgetRequests();
        ForgetCasts();
        ForgetRecasts();
        ForgetMissiles();
        ForgetArea();
        m_HizBuff84.Clear();
        _endsOfBrought.Clear();
        InitType4();
        base.Release();
    }

    /// <summary>
    /// From here on Main gives null, so whatever goes through it, such as Say or StandUp, would
    /// throw.
    /// </summary>
    public override void Dispose()
    {
        m_pGameProcMain = null;
        m_pTbl_Type_1.Release();
        m_pTbl_Type_2.Release();
        m_pTbl_Type_3.Release();
        m_pTbl_Type_4.Release();
        m_pTbl_Type_7.Release();
        base.Dispose();
    }

    public void Tick()
    {
        // An entry goes only once it falls below 0: 1 second at 0.5 a frame is 0 after two frames,
        // which GetCooldown's callers already take as ready, and is removed in the third.
        CountDown(m_RecastTimes);
        CountDown(m_NonActionRecastTimes);
        m_fDelay = MathF.Max(0, m_fDelay - s_fSecPerFrm);
        HedefOluBirak82();
        // With no skill under way, moving ends the rest of the delay at once; during a cast it
        // runs on.
        if (Me.m_dwMagicID == NoSkill && Me.StateMove() != PSM_STOP)
            m_fDelay = 0;
        ProcessCasting();
        UseAsked();
        ReleaseIdleIndices();
        // The silent cast moves on only in frames where TickArea returns true.
        if (TickArea())
            TickSilentCast();
    }

    /// <summary>"Let go of a dead target", if it is an NPC.</summary>
    public void HedefOluBirak82()
    {
        if (!Me.IsFinishing && IsClosedNpc(Me.m_iIDTarget))
            Main.TargetSelect(-1, false);
    }

    /// <summary>
    /// A negative id means no target, and an NPC that isn't found counts as not closed.
    /// </summary>
    private static bool IsClosedNpc(int id) => id >= 0 && s_pOPMgr?.NPCGetByID(id, false)?.EtkilesimKapali81() == true;

    /// <summary>
    /// The tables give times in tenths: 15 becomes 1.5 seconds. The float divisor keeps the
    /// fraction.
    /// </summary>
    private static float Seconds(int tenths) => tenths / 10f;

    private void StandUp() => Main.CommandSitDown(false, false, false);

    private void Say(uint text, uint color, __TABLE_UPC_SKILL skill) => Main.MsgOutputBilgi(fmt.format_text_resource(text, skill.szName), color);

    private void SayUsed(__TABLE_UPC_SKILL skill) => Say(IDS_SKILL_USE, LineColor.Yellow, skill);

    [Reset(Lifetime.Client)]
    private static void ResetSwitches()
    {
        (s_bDenemeIz81, s_bOfflineServerStatDeltas) = (false, true);
        s_Iz81.Clear();
    }
}
