namespace Velquor.Core;

// The effects of the player's class's skills are loaded behind the loading screen, not at their first cast.
public partial class CGameProcMain
{
    private const int SkillsPerClass = 1000, ClassesPerNation = 100;

    private static readonly List<int> s_PreloadIds25 = [];
    private static readonly HashSet<int> s_PreloadSeen25 = [];

    /// <summary>The class of the character that was chosen, which is known before its record (seçilen sınıf: chosen class); -1 for none.</summary>
    public static int s_iSecilenSinif87 = -1;

    /// <summary>Gives the effect manager the effects of the player's class and of the other classes of its line.</summary>
    public static void RequestSkillFxPreload25()
    {
        if (!CQ7FXMgr.s_bSkillFxPreload25 || s_pFX == null || s_pPlayer == null)
            return;
        var ownClass = s_pPlayer.m_InfoBase.eClass is > 0 and < byte.MaxValue and var known ? known : s_iSecilenSinif87;
        if (ownClass is < 1 or >= byte.MaxValue || ownClass == s_pFX.PreloadClass25)
            return;

        s_PreloadIds25.Clear();
        s_PreloadSeen25.Clear();
        var skills = 0;
        foreach (var (id, skill) in s_pTbl_Skill)
        {
            if (!IsOfSameLine(id / SkillsPerClass, (byte)ownClass))
                continue;
            skills++;
            AddPreloadFx25(skill.iSelfFX1);
            AddPreloadFx25(skill.iSelfFX2);
            AddPreloadFx25(skill.iFlyingFX);
            AddPreloadFx25(skill.iTargetFX);
        }
        s_pFX.SetPreloadList25(ownClass, s_PreloadIds25);
        Log.info("ZuRev A1-019: meslek {} için {} beceri, {} efekt önyükleme listesinde", ownClass, skills, s_PreloadIds25.Count);
    }

    private static bool IsOfSameLine(uint skillClass, byte ownClass) =>
        skillClass / ClassesPerNation == ownClass / ClassesPerNation
        && skillClass <= byte.MaxValue && GetRepresentClass((byte)skillClass) == GetRepresentClass(ownClass);

    private static void AddPreloadFx25(int id)
    {
        if (id > 0 && s_PreloadSeen25.Add(id))
            s_PreloadIds25.Add(id);
    }

    [Reset(Lifetime.Character)]
    private static void ForgetChosenClass() => s_iSecilenSinif87 = -1;
}
