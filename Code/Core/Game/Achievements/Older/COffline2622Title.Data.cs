namespace Velquor.Core;

// What the server tells the window, and what the window asks of it.
public sealed partial class COffline2622Title
{
    /// <summary>Shows a title before the name; 0 takes it off.</summary>
    public static Action<int>? HostSelectTitle;

    /// <summary>Has a title add its bonuses.</summary>
    public static Action<int>? HostSelectSkillTitle;

    /// <summary>Takes the title off, or with true ends its bonuses.</summary>
    public static Action<bool>? HostReset;

    public static List<TitleRow> s_Titles = [];

    /// <summary>The title before the name, and that whose bonuses count.</summary>
    public static int s_iCurrent, s_iSkill;

    public static void Titles(List<TitleRow>? titles, int iCurrent)
    {
        (s_Titles, s_iCurrent) = (titles ?? [], iCurrent);
        RefreshShown();
    }

    public static void Current(int iTitle)
    {
        s_iCurrent = iTitle;
        RefreshShown();
    }

    public static void CurrentSkill(int iTitle)
    {
        s_iSkill = iTitle;
        COffline2622AchieveMini.Refresh(s_Titles, s_iSkill);
        RefreshShown();
    }

    public static void AchievementsChanged() => RefreshShown();

    /// <summary>Whether the character has a title: one without an achievement belongs to everybody.</summary>
    public static bool Owned(TitleRow t) => t.AchievementId < 1 || COffline2622Achieve.IsDone(t.AchievementId);

    private static void RefreshShown()
    {
        if (s_pInstance is { m_bVisible: true, m_pParent: not null } window)
            window.Refresh();
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostSelectTitle = null;
        HostSelectSkillTitle = null;
        HostReset = null;
    }

    public sealed class TitleRow
    {
        public int Id;

        /// <summary>The achievement that gives it, less than 1 for none.</summary>
        public int AchievementId;

        public string Name = "";

        /// <summary>What it adds, a line for each.</summary>
        public string Effects = "";

        /// <summary>How one gets it.</summary>
        public string Condition = "";
    }
}
