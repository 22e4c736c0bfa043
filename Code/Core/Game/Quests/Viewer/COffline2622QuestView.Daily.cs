using static Velquor.Core.CGameProcMain.DailyQuest25;
using DailyQuest25 = Velquor.Core.CGameProcMain.DailyQuest25;

namespace Velquor.Core;

// The tab of the daily (günlük) quests.
public sealed partial class COffline2622QuestView
{
    /// <summary>Has the viewer open on the daily tab the next time. İstek: wish.</summary>
    public static bool MobilGunlukIstek25;

    /// <summary>The daily quest to show once the list has it; -1 for none.</summary>
    public static int s_iGunlukSec81 = -1;

    /// <summary>How the shown daily quest stands (durum: state).</summary>
    public static string MobilGunlukDurum25 = "";

    /// <summary>Whether its reward is ready (ödül hazır).</summary>
    public static bool MobilGunlukOdulHazir25;

    private readonly List<DailyQuest25> m_MobilGunluk25 = [];

    /// <summary>The server's list has come (geldi).</summary>
    public static void MobilGunlukGeldi25()
    {
        if (s_pInstance is not { m_bVisible: true, m_iMobilSekme25: DailyTab } view)
            return;
        // With each monster that counts: the log stays where it is, and leaves the keys to the chat.
        if (s_iGunlukSec81 < 0 && view.m_pData is { } shown && CGameProcMain.s_Daily25.Find(quest => quest.Idx == shown.DailyIndex) is { } followed)
        {
            view.m_pData = Describe(followed);
            view.Refresh();
        }
        view.FillMobileList();
    }

    /// <summary>Shows a record that only names the daily quests.</summary>
    public static void ShowDailyNote(string text) => Show(new Data { Title = Q7Lang.L("Daily quests", "Günlük görevler"), Text = text });

    /// <summary>Shows a daily quest by its index: on its tab, or alone where the viewer has no tabs.</summary>
    public static void ShowDaily(int index)
    {
        if (!COfflineUI.Mobil25)
        {
            if (CGameProcMain.s_Daily25.Find(quest => quest.Idx == index) is { } daily)
                ShowDaily(daily);
            return;
        }
        (MobilGunlukIstek25, s_iGunlukSec81) = (true, index);
        ShowDailyNote("");
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(OpenWithDaily, "quest");

    private static void OpenWithDaily()
    {
        MobilGunlukIstek25 = true;
        ShowFirstAccepted();
    }

    private static int KillsOf(DailyQuest25 quest) => quest.St is Done or RewardReady ? quest.Need : quest.Kill;

    private static string ListStatus(DailyQuest25 quest) => quest.St switch
    {
        Waiting => Q7Lang.L("wait ", "bekle ") + quest.HoursLeft + Q7Lang.L("h", " sa"),
        Done => Q7Lang.L("done", "tamam"),
        RewardReady => Q7Lang.L("reward ready", "ödül hazır"),
        _ => $"{quest.Kill} / {quest.Need}",
    };

    private static string DetailStatus(DailyQuest25 quest) => quest.St switch
    {
        RewardReady => Q7Lang.L("Completed — claim your reward.", "Tamamlandı — ödülünü al."),
        Done => Q7Lang.L("Completed today.", "Bugün tamamlandı."),
        Waiting => Q7Lang.L("Available again in {0} h.", "{0} saat sonra yeniden alınabilir.").Replace("{0}", $"{quest.HoursLeft}"),
        _ => "",
    };

    private static Line DailyReward(uint item, uint count) => new()
    {
        ItemId = item,
        First = item == CGameProcMain.ITEM_PSEUDO_NP25 ? Q7Lang.L("National points", "Ulusal puan") : CGameProcMain.ExchangeItemName25(item),
        Second = "×" + CMobilRef25.Sayi(count),
    };

    private static void ShowDaily(DailyQuest25 quest) => Show(Describe(quest));

    // Its state shows beside the record.
    private static Data Describe(DailyQuest25 quest)
    {
        var isReady = quest.St == RewardReady;
        var zone = CUIStateBar.ZoneName25(quest.Zone) is { Length: > 0 } name ? " · " + name : "";
        var data = new Data
        {
            QuestId = DailyQuest,
            DailyIndex = quest.Idx,
            Title = quest.Name,
            Text = $"{Q7Lang.L("Daily hunt", "Günlük av")} · Lv.{quest.Lo}–{quest.Hi}{zone}",
            CanAccept = isReady,
            InProgress = quest.St == Running,
            AcceptLabel = Q7Lang.L("Claim reward", "Ödülü Al"),
            AcceptAction = isReady ? _ => CGameProcedure.s_pProcMain?.MobilGunlukOdulAl25(quest.Idx) : null,
        };
        data.Needs.Add(new Line { First = Q7Lang.L("Hunt", "Avla"), Second = quest.Name, Count = $"{KillsOf(quest)}/{quest.Need}" });
        data.Rewards.AddRange(quest.Odul.Zip(quest.OdulAdet, DailyReward).Where(line => line.ItemId != 0));
        (MobilGunlukDurum25, MobilGunlukOdulHazir25) = (DetailStatus(quest), isReady);
        return data;
    }

    private void FillDailyList()
    {
        m_MobilGunluk25.Clear();
        m_MobilGunluk25.AddRange(CGameProcMain.s_Daily25);
        foreach (var (row, quest) in m_MobilGunluk25.Take(ShowListRows(m_MobilGunluk25.Count)).Index())
            WriteListRow(row, $"{quest.Name} (Lv.{quest.Lo}–{quest.Hi})", ListStatus(quest), KillsOf(quest), quest.Need);

        if (m_MobilGunluk25.Count == 0)
        {
            ShowDailyNote(CGameProcMain.s_bDailyBekleniyor25
                ? Q7Lang.L("Loading…", "Yükleniyor…")
                : Q7Lang.L("No daily quests for your level.", "Seviyene uygun günlük görev yok."));
        }
        else if (m_MobilGunluk25.Find(quest => quest.Idx == s_iGunlukSec81) is { } wanted)
        {
            s_iGunlukSec81 = -1;
            ShowDaily(wanted);
        }
        else if (!m_MobilGunluk25.Exists(quest => quest.Idx == m_pData?.DailyIndex)) // the player may have outgrown it
        {
            ShowDaily(m_MobilGunluk25[0]);
        }
    }
}
