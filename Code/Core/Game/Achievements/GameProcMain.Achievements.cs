using System.Globalization;

namespace Velquor.Core;

// What the server tells of achievements, challenges and titles.
public partial class CGameProcMain
{
    private const uint AchieveGreen = 0xFF80FF80;
    private const int AchieveRowBytes = 7;
    private const short ChallengeGranted = 1, ChallengeInTheWay = -1;

    /// <summary>The challenge whose time runs, 0 for none.</summary>
    public int m_iAchieveChallenge25;

    /// <summary>The achievement that was completed last.</summary>
    public int m_iAchieveLast25;

    public void MsgRecv_Achieve25(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case AchieveCode.Completed: TakeCompletion(pkt.read_ushort()); break;
            case AchieveCode.Reward: TakeRewardAnswer(pkt.read_ushort(), pkt.read_ushort()); break;
            case AchieveCode.Details: TakeAchieveDetails(pkt); break;
            case AchieveCode.Summary: TakeAchieveSummary(pkt); break;
            case (AchieveCode.Start or AchieveCode.Stop) and var sub: TakeChallengeAnswer(sub, pkt); break;
            case AchieveCode.Failed: TakeFailure(pkt.read_ushort()); break;
            case AchieveCode.Count: TakeAchieveCount(pkt); break;
            case AchieveCode.CoverTitle: WearTitle(CUIAchieve25.TitleOf(pkt.read_ushort())); break;
            case AchieveCode.SkillTitle: TakeSkillTitle(pkt); break;
            case AchieveCode.NoCoverTitle when pkt.read_ushort() == 0: TakeTitleOff(); break;
            case AchieveCode.NoSkillTitle when pkt.read_ushort() == 0: EndTitleEffect(); break;
            case AchieveCode.NoCoverTitle or AchieveCode.NoSkillTitle:
                MsgOutput(Q7Lang.L("The title could not be applied.", "Unvan uygulanamadı."), LineColor.Loss);
                break;
        }
    }

    private static __TABLE_ACHIEVE_MAIN25? Achievement(int id)
    {
        CUIAchieve25.LoadTables();
        return CUIAchieve25.s_Main.TryGetValue(id, out var row) ? row : null;
    }

    private static string AchievementName(int id) => Achievement(id)?.szName ?? string.Create(CultureInfo.InvariantCulture, $"#{id}");

    private void TakeCompletion(int id)
    {
        m_iAchieveLast25 = id;
        MsgOutput(Q7Lang.L("Achievement completed: ", "Başarım tamamlandı: ") + AchievementName(id), AchieveGreen);
        m_pUIAchieve25?.m_Status.Remove(id);
        COffline2622AchieveComplete.Show(AchievementName(id), Achievement(id)?.sPoint ?? 0, Achievement(id)?.bySection ?? 0);
        EndChallenge(id);
    }

    private void TakeRewardAnswer(int id, int result)
    {
        const int Given = 1;
        if (m_pUIAchieve25 is { } window)
        {
            (window.m_iLastGift, window.m_iLastGiftOk) = (id, result);
            if (result == Given)
                window.m_Status[id] = (AchieveState.Finished, 0);
        }
        if (result == Given)
            MsgOutput(Q7Lang.L("Reward received: ", "Ödül alındı: ") + RewardOf(Achievement(id)), AchieveGreen);
        else
            MsgOutput(Q7Lang.L("Reward could not be given (is your bag full?).", "Ödül verilemedi — çantanda boş yer var mı?"), LineColor.Loss);
        if (m_pUIAchieve25 is { m_bVisible: true, m_iSection: >= 0 } shown)
            shown.ShowPage(shown.m_iPage);
    }

    private static string RewardOf(__TABLE_ACHIEVE_MAIN25? achievement)
    {
        if (achievement is not { dwItemNum: not 0 })
            return "";
        var name = Q7Lang.ToGame(CUIAchieve25.ItemName25(achievement.dwItemNum));
        return achievement.iCount >= 2 ? $"{name} x{achievement.iCount}" : name;
    }

    private void TakeAchieveDetails(Packet pkt)
    {
        m_pUIAchieve25?.OnDetail(pkt.ReadRows(pkt.read_ushort(), AchieveRowBytes, row => ((int)row.read_ushort(), (int)row.read_byte(), row.read_int())));
        if (m_pUITitle25 is { m_bVisible: true } titles)
            titles.Renew(); // It was opened before the server could answer
    }

    private void TakeAchieveSummary(Packet pkt)
    {
        var (stats, recent, done) = (new uint[AchieveCode.Statistics], new int[AchieveCode.Recent], new int[AchieveCode.Sections]);
        for (var i = 0; i < stats.Length; i++)
            stats[i] = pkt.read_uint();
        for (var i = 0; i < recent.Length; i++)
            recent[i] = pkt.read_ushort();
        for (var i = 0; i < done.Length && pkt.BytesLeft >= sizeof(ushort); i++)
            done[i] = pkt.read_ushort();
        m_pUIAchieve25?.OnSummary(stats, recent, done);
    }

    private void TakeChallengeAnswer(byte sub, Packet pkt)
    {
        var (id, result) = ((int)pkt.read_ushort(), pkt.read_short());
        if (result != ChallengeGranted)
        {
            MsgOutput(result == ChallengeInTheWay
                ? Q7Lang.L("Another challenge is already running (or none is running).", "Zaten süren bir meydan okuma var (ya da süren yok).")
                : Q7Lang.L("This achievement cannot be started.", "Bu başarım başlatılamaz."), LineColor.Loss);
            return;
        }
        var name = AchievementName(id);
        if (sub == AchieveCode.Stop)
        {
            MsgOutput(string.Format(null, Q7Lang.L("Challenge stopped: {0}", "Meydan okuma durduruldu: {0}"), name), AchieveGreen);
            EndChallenge(id);
            SetChallengeState(id, AchieveState.Open);
            return;
        }
        var seconds = pkt.BytesLeft >= sizeof(ushort) ? pkt.read_ushort() : 0;
        MsgOutput(string.Format(null, Q7Lang.L("Challenge started: {0} ({1} s)", "Meydan okuma başladı: {0} ({1} sn)"), name, seconds), AchieveGreen);
        if (seconds > 0)
        {
            m_iAchieveChallenge25 = id;
            COffline2622AchieveTime.Start(name, seconds);
        }
        SetChallengeState(id, AchieveState.Running);
    }

    private void TakeFailure(int id)
    {
        MsgOutput(string.Format(null, Q7Lang.L("Challenge failed: {0}", "Meydan okuma başarısız: {0}"), AchievementName(id)), LineColor.Loss);
        EndChallenge(id);
        SetChallengeState(id, AchieveState.Open);
    }

    private void EndChallenge(int id)
    {
        if (id != m_iAchieveChallenge25)
            return;
        m_iAchieveChallenge25 = 0;
        COffline2622AchieveTime.Stop();
    }

    private void SetChallengeState(int id, int state)
    {
        if (m_pUIAchieve25 is not { } window)
            return;
        window.m_Status[id] = (state, 0);
        MsgSend_AchieveDetail25([id]);
    }

    private void TakeAchieveCount(Packet pkt)
    {
        int id = pkt.read_ushort();
        pkt.read_byte();
        int count = pkt.read_ushort();
        m_pUIAchieve25?.OnCount25(id, count, pkt.BytesLeft >= sizeof(ushort) ? pkt.read_ushort() : 0);
    }
}
