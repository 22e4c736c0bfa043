/*
 * Keeps which premium is in use, which ones are owned and for how many hours, and turns that into
 * the texts of the premium boxes, switch rows and panel. The setters store what they are given and
 * call Refresh, which reaches RefreshPremium and then Place. RefreshPremium rebuilds s_entries,
 * and RowClick later reads the same list, so a row's text and its click refer to the same kind. A
 * click on an owned kind that is not in use only calls HostSwitchPremium; the stored state changes
 * through the setters.
 */
namespace Velquor.Core;

// The premium in use, and the rows that switch to another.
public static partial class COffline2622InfoColumn
{
    private const int ClanKind = 2, DropKind = 10, ExpKind = 11, WarKind = 12;
    /// <summary>
    /// NotOwned has to stay below 0, because 0 hours means a premium that is owned and on its last
    /// day.
    /// </summary>
    private const int NotOwned = -1, HoursADay = 24, MinutesAnHour = 60, Bonuses = 6, LettersInPanelLine = 30;

    /// <summary>Asks the server for another kind of premium.</summary>
    public static Action<int>? HostSwitchPremium;

    /// <summary>The rows below the premium's box show.</summary>
    public static bool s_bSwitchOpen;

    // In the order in which the panel lists them
    private static readonly (int Index, string Label, string Form)[] s_bonusLines =
    [
        (5, "EXP", " +{0}%"), (0, "Crell", " +{0}%"), (1, "Item drop", " +{0}%"),
        (2, "National points", " +{0}"), (3, "Repair discount", " {0}%"), (4, "Item sell price", " +{0}%"),
    ];

    // What the rows offer
    private static readonly List<(int Kind, int Hours)> s_entries = [];

    /// <summary>
    /// The kind in use is held twice: SetPremium stores s_iPremiumType, and SetPremiumList stores
    /// s_iPremInUse, from which s_iPremiumHours is derived.
    /// </summary>
    private static int s_iPremiumType, s_iPremiumHours, s_iPremInUse;
    private static string s_szPremiumText = "";
    private static int[] s_PremTypes = [], s_PremHours = [], s_Bonus = new int[Bonuses];
    private static bool s_bClanPremium;

    private static string ClanPremiumTitle => Q7Lang.L("CLAN PREMIUM", "KLAN PREMİUMU");

    private static string InUseText => Q7Lang.Ui("This is the Premium you are using currently");

    /// <summary>Sets the kind in use, 0 for none, and what its box says; without a text that is its name.</summary>
    public static void SetPremium(int iType, string? szText)
    {
        (s_iPremiumType, s_szPremiumText) = (iType, szText ?? "");
        Refresh();
    }

    /// <summary>Sets the kinds that are owned with their hours, the one in use, and what that adds.</summary>
    public static void SetPremiumList(int[]? aTypes, int[]? aHours, int iInUse, int[]? aBonus)
    {
        s_PremTypes = aTypes ?? [];
        s_PremHours = aHours ?? [];
        s_iPremInUse = iInUse;
        // An array shorter than six is replaced by zeros as a whole, so the indexes 0 to 5 in
        // s_bonusLines stay in range. A long enough one is kept without copying, so later changes
        // by the caller show through.
        s_Bonus = aBonus is { Length: >= Bonuses } ? aBonus : new int[Bonuses];
        // A kind that is not in the list gives -1, which becomes 0 here so that no negative time
        // is shown.
        s_iPremiumHours = Math.Max(0, HoursOf(iInUse));
        // Without a premium the rows and the premium's panel close, while another open panel
        // stays. This reads the type that SetPremium stored last.
        if (s_iPremiumType == 0)
            (s_bSwitchOpen, s_iPanel) = (false, s_iPanel == PremiumPanel ? NoPanel : s_iPanel);
        Refresh();
    }

    public static void SetClanPremium(bool bActive)
    {
        s_bClanPremium = bActive;
        Refresh();
    }

    /// <summary>
    /// Only reports the outcome, where 1 means success; the premium that is shown does not change
    /// here.
    /// </summary>
    public static void OnSwitchResult(int iType, int iResult) => COffline2622Window.SystemMsg(iResult == 1
        ? Filled(Q7Lang.Ui("{0} Premium service has been applied."), PremiumShortName(iType))
        : Q7Lang.Ui("Failed to set Premium. Please try again."));

    public static string PremiumName(int kind) => kind switch
    {
        1 => "NORMAL PREMIUM",
        ClanKind => "CLAN PREMIUM",
        3 => "BRONZE PREMIUM",
        4 => "SILVER PREMIUM",
        5 => "GOLD PREMIUM",
        7 => "PLATINUM PREMIUM",
        8 => "ROYAL PREMIUM",
        DropKind => "DC PREMIUM",
        ExpKind => "EXP PREMIUM",
        WarKind => "WAR PREMIUM",
        13 => "SWITCH PREMIUM",
        _ => "PREMIUM",
    };

    /// <summary>
    /// The leading space matters: "GOLD PREMIUM" becomes "GOLD", while the fallback "PREMIUM" stays
    /// whole instead of becoming empty.
    /// </summary>
    public static string PremiumShortName(int kind) => PremiumName(kind).Replace(" PREMIUM", "");

    public static string PremiumDescription(int kind) => Q7Lang.Ui(kind switch
    {
        5 or 7 or 8 => "Premium with a general increase, gives out BP and event items.",
        DropKind => "Premium useful to players who are looking for more Crell and items due to to its increased item drop rate",
        ExpKind => "Premium useful to players who are looking to level up more due to its increased experience gain",
        WarKind => "Premium useful to players who like to participate in wars due to its increased contribution points",
        _ => "Not very different from the other Premiums, and has a general increase.",
    });

    /// <summary>
    /// Whole days are rounded down: 23 stays 23 hours, 24 gives 1 day and 47 still gives 1 day.
    /// </summary>
    private static string TimeText(int hours) => hours >= HoursADay
        ? Filled(Q7Lang.Ui("Premium Service : {0} day(s) remaining. "), hours / HoursADay)
        : Filled(Q7Lang.Ui("Premium Service : {0} hours remaining. "), hours);

    private static string RowTooltip(int kind, int hours)
    {
        // The check on hours keeps a kind that is marked as in use but missing from the owned list
        // from being described as in use.
        if (hours >= 0 && kind == s_iPremInUse)
            return InUseText;
        var form = hours switch
        {
            < 0 => "[{0} Premium]\n : Not purchased yet",
            0 => "[{0} Premium]\n : Last day",
            < HoursADay => "[{0} Premium]\n : Time left {1} ",
            _ => "[{0} Premium]\n : {1} day(s) remaining. ",
        };
        // The first two forms have no {1}, so the -1 of a kind that is not owned never reaches the
        // text.
        return Filled(Q7Lang.Ui(form), PremiumShortName(kind), hours < HoursADay ? hours : hours / HoursADay);
    }

    private static string ClanPremiumText()
    {
        // The list's hours apply when the clan premium is the one in use; otherwise the value is
        // divided by 60, so 150 gives 2 hours.
        var hours = s_iPremiumType == ClanKind ? s_iPremiumHours : (CGameProcedure.s_pProcMain?.ClanPremiumKalanDk25() ?? 0) / MinutesAnHour;
        return $"{TimeText(hours).Trim()}\n{PremiumDescription(ClanKind)}";
    }

    /// <summary>
    /// Bonuses of 0 get no line. A value of 20 at index 5 becomes "EXP +20%" and comes first, since
    /// s_bonusLines sets the order.
    /// </summary>
    private static string PremiumPanelText() => string.Join('\n',
    [
        TimeText(s_iPremiumHours).Trim(),
        .. s_bonusLines.Where(line => s_Bonus[line.Index] != 0).Select(line => Q7Lang.Ui(line.Label) + Filled(line.Form, s_Bonus[line.Index])),
        PremiumDescription(s_iPremiumType),
    ]);

    /// <summary>
    /// Estimates the height of the panel's text. The description is rounded up to lines of 30
    /// letters, so 60 letters take 2 lines and 61 take 3. Take ignores values beyond the six that
    /// have a label.
    /// </summary>
    private static int PremiumPanelLines() =>
        2 + s_Bonus.Take(Bonuses).Count(bonus => bonus != 0) + (PremiumDescription(s_iPremiumType).Length + LettersInPanelLine - 1) / LettersInPanelLine;

    /// <summary>
    /// The last match wins when a kind is listed twice: types 5, 11, 5 with hours 10, 20, 30 give
    /// 30 for kind 5. A kind without a matching entry in the hours counts as not owned.
    /// </summary>
    private static int HoursOf(int kind) => Array.LastIndexOf(s_PremTypes, kind) is >= 0 and var at && at < s_PremHours.Length ? s_PremHours[at] : NotOwned;

    /// <summary>The three kinds that are always offered, then the others that are owned.</summary>
    private static IEnumerable<(int Kind, int Hours)> SwitchEntries() =>
        new[] { ExpKind, DropKind, WarKind }.Union(s_PremTypes).Take(SWITCH_ROWS).Select(kind => (kind, HoursOf(kind)));

    private static void RefreshPremium()
    {
        var name = PremiumName(s_iPremiumType);
        s_pPremium?.Write(s_szPremiumText.Length > 0 ? s_szPremiumText : name, s_iPremiumType == 0 ? "" : $"{name} {TimeText(s_iPremiumHours)}");
        s_entries.Clear();
        // Repeated kinds are dropped: owned 11 and 5 give the rows 11, 10, 12, 5. The limit of
        // SWITCH_ROWS keeps the row index below within s_pSwitchRows.
        s_entries.AddRange(SwitchEntries());
        foreach (var (row, (kind, hours)) in s_entries.Index())
            s_pSwitchRows[row]?.Write(PremiumName(kind), RowTooltip(kind, hours));
    }

    private static void ToggleSwitch()
    {
        if (s_iPremiumType == 0)
            return;
        s_bSwitchOpen = !s_bSwitchOpen;
        // Closing the rows also closes whichever panel is open. Both values are set before Place,
        // which reads them.
        s_iPanel = s_bSwitchOpen ? PremiumPanel : NoPanel;
        Place();
    }

    private static void RowClick(int row)
    {
        if (row >= s_entries.Count)
            return;
        // The kind is looked up at the click, so the handler made in Create stays right after the
        // list changes.
        var (kind, hours) = s_entries[row];
        if (hours < 0)
            COffline2622Window.SystemMsg(Q7Lang.Ui("This Premium may be used after purchasing from the PU Store."));
        else if (kind == s_iPremInUse)
            COffline2622Window.SystemMsg(InUseText);
        else
            HostSwitchPremium?.Invoke(kind);
    }

    /// <summary>
    /// Does no layout of its own; Reset25 calls it once the windows are released. The host's hook
    /// goes too and must be set again before a row can switch premiums.
    /// </summary>
    private static void ForgetPremium()
    {
        s_entries.Clear();
        s_iPremiumType = 0;
        s_iPremiumHours = 0;
        s_iPremInUse = 0;
        s_szPremiumText = "";
        s_bClanPremium = false;
        s_PremTypes = [];
        s_PremHours = [];
        s_Bonus = new int[Bonuses];
        HostSwitchPremium = null;
    }
}
