namespace Velquor.Core;

// What the server tells the window, and what the window asks of it.
public sealed partial class COffline2622Achieve
{
    /// <summary>Asks for the achievements.</summary>
    public static Action? HostRequest;

    /// <summary>Asks for an achievement's reward.</summary>
    public static Action<int>? HostClaim;

    /// <summary>Starts a timed challenge, or stops it with false.</summary>
    public static Action<bool, int>? HostChallenge;

    /// <summary>The challenge whose time runs, 0 for none.</summary>
    public static int s_iChallenge;

    public static List<Row> s_Rows = [];

    public static int s_iPoints, s_iPlayMinutes, s_iMonsters, s_iPlayers, s_iDeaths;

    /// <summary>The achievements that were completed last, and how many of each section are.</summary>
    public static int[] s_Recent = new int[AchieveCode.Recent], s_PerTab = new int[TABS];

    public static void Rows(List<Row>? rows)
    {
        s_Rows = rows ?? [];
        if (s_iChallenge != 0 && Find(s_iChallenge) is { Done: true } done)
        {
            s_iChallenge = 0;
            COffline2622AchieveTime.Stop();
            SystemMsg(Q7Lang.Ui("Challenge completed: ") + done.Name);
        }
        RefreshShown();
        COffline2622Title.AchievementsChanged();
    }

    public static void Summary(int iPoints, int iPlayMinutes, int iMonsters, int iPlayers, int iDeaths, int[]? recent, int[]? perTab)
    {
        s_iPoints = iPoints;
        s_iPlayMinutes = iPlayMinutes;
        s_iMonsters = iMonsters;
        s_iPlayers = iPlayers;
        s_iDeaths = iDeaths;
        (s_Recent, s_PerTab) = (recent ?? new int[AchieveCode.Recent], perTab ?? new int[TABS]);
        RefreshShown();
    }

    public static void ChallengeStarted(int id, int seconds)
    {
        s_iChallenge = id;
        var name = Find(id)?.Name ?? $"{id}";
        COffline2622AchieveTime.Start(name, seconds);
        SystemMsg($"{Q7Lang.Ui("Challenge started: ")}{name} ({seconds} s)");
        RefreshShown();
    }

    public static void ChallengeStopped(int id)
    {
        if (id == s_iChallenge)
        {
            s_iChallenge = 0;
            COffline2622AchieveTime.Stop();
        }
        RefreshShown();
    }

    /// <summary>The countdown has run out.</summary>
    public static void ChallengeTimeOver()
    {
        var id = s_iChallenge;
        s_iChallenge = 0;
        if (id == 0 || IsDone(id))
            return;
        SystemMsg(Q7Lang.Ui("The challenge failed: the time is over."));
        HostChallenge?.Invoke(false, id);
    }

    public static Row? Find(int iID) => s_Rows.Find(row => row.Id == iID);

    public static bool IsDone(int iAchievementID) => Find(iAchievementID) is { Done: true };

    public static string RewardText(Row r)
    {
        if (r.TitleName.Length > 0)
            return "Title: " + r.TitleName;
        if (r.RewardItem == 0)
            return $"Reward: {r.Points} achievement points";
        return "Reward: " + ItemName(r.RewardItem) + (r.RewardCount >= 2 ? $" x{r.RewardCount}" : "");
    }

    private static void RefreshShown()
    {
        if (s_pInstance is { m_bVisible: true, m_pParent: not null } window)
            window.Refresh();
    }

    private static void ForgetData()
    {
        s_iChallenge = 0;
        s_iPoints = 0;
        s_iPlayMinutes = 0;
        s_iMonsters = 0;
        s_iPlayers = 0;
        s_iDeaths = 0;
        s_Rows = [];
        s_Recent = new int[AchieveCode.Recent];
        s_PerTab = new int[TABS];
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostRequest = null;
        HostClaim = null;
        HostChallenge = null;
    }

    /// <summary>An achievement, and how far the character is with it.</summary>
    public sealed class Row
    {
        public int Id, Tab, Group, Points, TitleId;

        /// <summary>One of <see cref="AchieveState"/>.</summary>
        public int State;

        public int Progress, Target, RewardCount;

        /// <summary>The time that a challenge allows, less than 1 for none.</summary>
        public int Seconds;

        public uint RewardItem;
        public string Name = "", TitleName = "";

        public bool Done => State > 3;

        public bool Claimable => State == AchieveState.RewardWaits;

        /// <summary>A challenge that is still to be done.</summary>
        internal bool IsOpenChallenge => Seconds > 0 && !Done;
    }
}
