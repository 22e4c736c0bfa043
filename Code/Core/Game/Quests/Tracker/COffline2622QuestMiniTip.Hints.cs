namespace Velquor.Core;

// Rows that are no quests but hints (ipucu). Their ids are negative.
public sealed partial class COffline2622QuestMiniTip
{
    /// <summary>The first job (iş) change; a gift (hediye) less its level; a daily (günlük) quest less its index.</summary>
    public const int IPUCU_IS79 = -1, IPUCU_HEDIYE79 = -1000, GUNLUK81 = -2000;

    public const string JobMaster = "Vorlane";

    private const int Pellisar = 21; // as the server numbers it
    private const int JobChangeLevel = 10, LevelInSignature = 4096;
    private const float LookEvery = 0.5f;

    // What the hints depended on at the last look (imza: signature), when the next is due (an: moment), and whose daily quests were asked for
    private static int s_iIpucuImza79 = int.MinValue;
    private static float s_fIpucuAn79;
    private static int s_iGunlukOyuncu81 = -1;

    private static string JobChange => Q7Lang.L("1st job change", "1. iş değişimi");

    /// <summary>Whether the character can take its first class, from whom <see cref="JobMaster"/> names.</summary>
    public static bool IsJobChangeDue => CGameBase.s_pPlayer?.m_InfoBase is { iLevel: >= JobChangeLevel } own && own.eClass % 100 is >= 1 and <= 4;

    private static int GiftLevel => CMobil25.BekleyenHediye >= 1 ? CMobil25.BekleyenHediyeSeviye : 0;

    /// <summary>Renews the tracker when its hints have changed. In English: "check the hints".</summary>
    [EachFrame(470)]
    public static void IpucuDenetle79()
    {
        var now = (float)Utilities.RealTime();
        if (now < s_fIpucuAn79)
            return;
        s_fIpucuAn79 = now + LookEvery;
        if (CGameBase.s_pPlayer is not { } own || CGameProcedure.s_pProcMain is not { } main)
            return;
        if (COfflineUI.Mobil25 && own.IDNumber() > 0 && own.IDNumber() != s_iGunlukOyuncu81)
        {
            s_iGunlukOyuncu81 = own.IDNumber();
            main.MobilGunlukIste25();
        }
        var signature = (IsJobChangeDue ? 1 : 0) | GiftLevel * 2 | own.m_InfoBase.iLevel * LevelInSignature;
        if (signature == s_iIpucuImza79)
            return;
        s_iIpucuImza79 = signature;
        Refresh25();
    }

    private static IEnumerable<int> Hints(List<int> quests)
    {
        if (IsJobChangeDue && !quests.Exists(IsAboutJobChange))
            yield return IPUCU_IS79;
        if (GiftLevel >= 1)
            yield return IPUCU_HEDIYE79 - GiftLevel;
        foreach (var daily in CGameProcMain.s_Daily25.Where(daily => daily.St == CGameProcMain.DailyQuest25.RewardReady))
            yield return GUNLUK81 - daily.Idx;
    }

    private static bool IsAboutJobChange(int quest) =>
        quest >= 1 && Q7Lang.Plain(CGameBase.QuestName25(quest)).Contains(Q7Lang.Plain(JobChange), StringComparison.OrdinalIgnoreCase);

    // ad: name
    private static string IpucuAd79(int id) => id switch
    {
        <= GUNLUK81 => CGameProcMain.s_Daily25.Find(daily => daily.Idx == GUNLUK81 - id)?.Name ?? Q7Lang.L("Daily quest", "Günlük görev"),
        <= IPUCU_HEDIYE79 => Q7Lang.L("Level {0} gift", "{0}. seviye hediyesi").Replace("{0}", $"{IPUCU_HEDIYE79 - id}"),
        IPUCU_IS79 => JobChange,
        _ => "",
    };

    // durum: status
    private static string IpucuDurum79(int id) => id switch
    {
        <= GUNLUK81 => Q7Lang.L("Reward ready", "Ödül hazır — al"),
        <= IPUCU_HEDIYE79 => Q7Lang.L("Tap to claim", "Almak için dokun"),
        IPUCU_IS79 => Q7Lang.L("Talk to Vorlane", "Vorlane ile konuş"),
        _ => "",
    };

    // dokun: tap
    private static void IpucuDokun79(int id)
    {
        switch (id)
        {
            case <= GUNLUK81:
                COffline2622QuestView.ShowDaily(GUNLUK81 - id);
                break;
            case <= IPUCU_HEDIYE79:
                CUILevelGift25.Open25(); // also with a second click
                break;
            case IPUCU_IS79:
                foreach (var master in QuestPersons.JobMasters())
                    COffline2622QuestMap.ShowPerson(JobChange, master, Pellisar);
                var way = Q7Lang.L(
                    "You reached level 10. Talk to [Grand Merchant] Vorlane in Pellisar and choose \"1st job change\".",
                    "10. seviyeye ulaştın. Pellisar'daki [Büyük Tüccar] Vorlane ile konuşup \"1. iş değişimi\"ni seç.");
                CGameProcedure.MessageBoxPost(way, JobChange, Q7UIDef.MB_OK);
                break;
        }
    }
}
