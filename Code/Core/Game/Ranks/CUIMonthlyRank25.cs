/*
 * Shows both nations' rankings in one window with two modes: the day's list, asked for again every
 * 5 seconds, and the month's, which has pages. Open25 and SwitchMode set the mode through Show,
 * which empties the rows, and then call Ask, which hands mode and page to HostRequest. The answer
 * returns through Fill, which takes it only while the window is visible in that same mode.
 * TickKeys toggles the day's list with Alt and closes it when the player is outside its zones.
 */
using System.Globalization;
using static System.FormattableString;

namespace Velquor.Core;

/// <summary>The two nations' rankings by national points side by side: of the day in a colony zone, which Alt shows, and of the month.</summary>
public sealed partial class CUIMonthlyRank25 : COffline2622Window
{
    public const int ROWS = 11, MODE_VZ = 1, MODE_MONTHLY = 4;
    public const float REFRESH_SEC = 5;

    /// <summary>
    /// Tiers run from 0 to SymbolTiers - 1; a higher one has no symbol.
    /// </summary>
    private const int MoveBar = 40, NotShown = -1, SymbolTiers = 6;
    private const uint OwnColor = 0xFFFFFF00, OtherColor = 0xFFCBB96D;

    private static CUIMonthlyRank25? s_pInstance;

    /// <summary>Asks the server for a mode and a page.</summary>
    public static Action<int, int>? HostRequest;

    /// <summary>
    /// Pages count from 0 here and from 1 in the texts and in edit_page.
    /// </summary>
    private int m_iMode = MODE_VZ, m_iPage, m_iPages = 1;
    private float m_fNextAsk;
    /// <summary>
    /// The seconds last written to text_cooltime, so that Tick writes the text only when the number
    /// changes.
    /// </summary>
    private int m_iShownLeft25 = NotShown;

    public static CUIMonthlyRank25? Instance => s_pInstance;

    public int Mode => m_iMode;

    /// <summary>Shows the window in a mode and asks for its first page; null without a layout.</summary>
    public static CUIMonthlyRank25? Open25(int iMode)
    {
        // An instance that has lost its parent goes through Made again instead of being shown as
        // it is.
        if (s_pInstance is not { m_pParent: not null })
        {
            s_pInstance = Made(s_pInstance, @"ui\re_monthly_radder.uif", MoveBar);
            if (s_pInstance is not { } made)
                return null;
            // A press on the title must not begin to drag the window.
            if (made.Str("title") is { } text)
                made.m_rcMovable = made.m_rcMovable with { right = text.m_rcRegion.left };
        }
        // The order matters: Ask sends the mode that Show has set, and Fill drops an answer while
        // the window is hidden, so Ask comes after Open.
        s_pInstance.Show(iMode);
        s_pInstance.Open();
        s_pInstance.Ask();
        // Fingers press no texts but those that say so.
        if (s_pInstance.Str("title") is { } title)
            UiNative25.Rows?.BindTap(title, s_pInstance.SwitchMode);
        return s_pInstance;
    }

    public static void Toggle25(int iMode)
    {
        // Closes only when the window already shows this mode; in the other mode it stays open and
        // changes over.
        if (s_pInstance is { m_bVisible: true, m_pParent: not null } window && window.m_iMode == iMode)
            window.Close();
        else
            Open25(iMode);
    }

    /// <summary>Whether the ranking of the day is kept in a zone. Its number is the tenth part of the client's.</summary>
    public static bool IsVarnholtZone(int iZone) => iZone is 31 or 71 or 72 or 73;

    [EachFrame(180)]
    public static void TickKeys()
    {
        // Whole-number division: 710 and 715 both give zone 71.
        var isInside = IsVarnholtZone(PlayerZone() / 10);
        if (!isInside)
        {
            // Only the day's list is bound to its zones; the month's stays open elsewhere.
            if (s_pInstance is { m_bVisible: true, m_iMode: MODE_VZ } left)
                left.Close();
            return;
        }
        if (CGameProcedure.s_pLocalInput is { IsAltStruck: true } && !CGameProcedure.IsTyping)
            Toggle25(MODE_VZ);
    }

    /// <summary>Takes an answer of the server; one for another mode than the one that shows is dropped.</summary>
    public static void Fill(int iMode, IReadOnlyList<RankRow> rows, int iPage, int iPages, int iMyRank, long iMyPoints)
    {
        if (s_pInstance is not { m_bVisible: true } window || window.m_iMode != iMode)
            return;
        // An answer with 0 pages counts as one, so the text reads 1/1 and TurnTo still accepts
        // page 0.
        if (iMode == MODE_MONTHLY)
            (window.m_iPage, window.m_iPages) = (iPage, Math.Max(1, iPages));
        // Clear also empties text_page and rewrites st_notice, so the page number and the player's
        // own place must be written after it. FillRows touches only the rows it gets, so without
        // Clear a shorter answer would leave old names below.
        window.Clear();
        window.FillRows(rows);
        if (iMode == MODE_MONTHLY)
        {
            window.Text("text_page", Invariant($"{window.m_iPage + 1}/{window.m_iPages}"));
            window.Find<CQ7UIEdit>("edit_page")?.Preset(Invariant($"{window.m_iPage + 1}"));
        }
        else if (iMyRank >= 1)
            window.Text("st_notice", Invariant($"{Q7Lang.L("Your rank today: ", "Bugünkü sıran: ")}{iMyRank}  ({Num(iMyPoints)} NP)"));
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        if (m_iMode != MODE_VZ)
        {
            // Makes the next tick in the day's mode write the seconds even if they equal the last
            // ones.
            m_iShownLeft25 = NotShown;
            return;
        }
        // Rounded up: 4.2 seconds left show as 5, and 0 stands only once the next request is due.
        var left = (int)MathF.Ceiling(Math.Max(0, m_fNextAsk - TimeGet()));
        if (left != m_iShownLeft25)
            Text("text_cooltime", Invariant($"{m_iShownLeft25 = left}"));
        if (TimeGet() >= m_fNextAsk)
            Ask();
    }

    public void Ask()
    {
        // Set before the call and even without a HostRequest, so Tick waits another 5 seconds
        // instead of asking in each frame.
        m_fNextAsk = TimeGet() + REFRESH_SEC;
        HostRequest?.Invoke(m_iMode, m_iPage);
    }

    /// <summary>Empties the rows and writes what belongs to the mode.</summary>
    public void Clear()
    {
        foreach (var nation in (ReadOnlySpan<string>)["DO_", "VA_"])
        {
            // The names of the controls are put together from nation, column and row, from
            // DO_num_0 to VA_ladder_10, so ROWS and the prefixes must agree with the layout.
            for (var row = 0; row < ROWS; row++)
            {
                foreach (var column in (ReadOnlySpan<string>)["num_", "id_", "clan_", "ladder_"])
                    Text(Invariant($"{nation}{column}{row}"), "");
                Show(Invariant($"{nation}mark_{row}"), false);
            }
        }
        var (isOfDay, isPhone) = (m_iMode == MODE_VZ, CMobilVeri25.MobilPrefab(this));
        Text("title", isOfDay ? Q7Lang.L("Varnholt Zone Daily Ranking", "Varnholt Zone Günlük Sıralaması")
            : m_iMode == MODE_MONTHLY && isPhone ? Q7Lang.L("Nation Point Ranking", "Ulus Puanı Sıralaması")
            : Q7Lang.L("Monthly NP Ranking", "Aylık NP Sıralaması"));
        Text("st_notice", isOfDay
            ? Q7Lang.L("Daily national points earned in this zone; refreshes every 5 seconds.",
                "Bu bölgede bugün kazanılan ulusal puanlar; 5 saniyede bir yenilenir.")
            + (isPhone ? "" : Q7Lang.L(" Alt closes.", " Alt kapatır."))
            : Q7Lang.L("Monthly national points, top 200 of each nation (updated every 15 minutes).",
                "Aylık ulusal puan, her ulustan ilk 200 (15 dakikada bir güncellenir)."));
        Text("do_title_point", Q7Lang.L("Point", "Puan"));
        Text("va_title_point", Q7Lang.L("Point", "Puan"));
        ShowAll(!isOfDay, "btn_pageup", "btn_pagedown", "edit_page", "text_page");
        Show("text_cooltime", isOfDay);
        Text("text_page", "");
    }

    /// <summary>
    /// The base gets the wheel first; pages turn only when it returns false.
    /// </summary>
    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_pagedown", "btn_pageup");

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (m_iMode != MODE_MONTHLY || id is not ("btn_pageup" or "btn_pagedown"))
            return base.OnButton(id, sender);
        // btn_pageup leads to the higher page number, btn_pagedown to the lower.
        TurnTo(id == "btn_pageup" ? m_iPage + 1 : m_iPage - 1);
        return true;
    }

    public override bool OnEditReturn(CQ7UIEdit pEdit)
    {
        if (m_iMode != MODE_MONTHLY || !pEdit.HasId("edit_page"))
            return false;
        // The field counts from 1, so 3 asks for page 2. Text that is not a number turns no page,
        // yet the key still counts as handled.
        if (int.TryParse(pEdit.GetString(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var page))
            TurnTo(page - 1);
        return true;
    }

    public override bool OnStringClick(CQ7UIString pStr)
    {
        if (!pStr.HasId("title"))
            return base.OnStringClick(pStr);
        SwitchMode();
        return true;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        if (!m_bVisible)
            return;
        // Clear writes the fixed texts in the new language but empties the rows too, so Ask has to
        // fetch them again.
        Clear();
        Ask();
    }

    // Elsewhere the ranking of the day would close at once.
    private void SwitchMode()
    {
        // From the day's list to the month's the way is open in any zone; only the way back is
        // checked.
        if (m_iMode != MODE_VZ && !IsVarnholtZone(PlayerZone() / 10))
            return;
        Show(m_iMode == MODE_VZ ? MODE_MONTHLY : MODE_VZ);
        Ask();
    }

    private void Show(int mode)
    {
        (m_iMode, m_iPage) = (mode, 0);
        Clear();
    }

    private void TurnTo(int page)
    {
        // With 3 pages 0 to 2 are valid. The old rows stay in view until Fill brings the new page.
        if (page < 0 || page >= m_iPages)
            return;
        m_iPage = page;
        Ask();
    }

    private void FillRows(IReadOnlyList<RankRow> rows)
    {
        // Each nation has its own counter, and a row's line is its order of arrival, not its Rank,
        // so the answer has to come sorted. After ROWS lines of a nation the rest is left out. A
        // Nation other than NATION_DORVASK lands on the VA_ side.
        var (dorvask, vantiel) = (0, 0);
        foreach (var row in rows)
        {
            var isDorvask = row.Nation == GameDef.NATION_DORVASK;
            var place = isDorvask ? dorvask++ : vantiel++;
            if (place < ROWS)
                FillRow(isDorvask ? "DO_" : "VA_", place, row);
        }
    }

    private void FillRow(string nation, int place, RankRow row)
    {
        Text(Invariant($"{nation}num_{place}"), Invariant($"{row.Rank}"));
        var name = Str(Invariant($"{nation}id_{place}"));
        name?.SetString(row.Name ?? "");
        name?.SetColor(IsOwnName(row.Name) ? OwnColor : OtherColor);
        Text(Invariant($"{nation}clan_{place}"), row.Clan);
        Text(Invariant($"{nation}ladder_{place}"), Num(row.Points));

        // A Tier from 0 to 5 is used as it comes; another, such as -1, is worked out from Rank. If
        // the result is 6 or more, the mark stays hidden, as Clear left it.
        var tier = row.Tier is >= 0 and < SymbolTiers ? row.Tier : CPlayerBase.OfflineNpRankTier(row.Rank);
        if (tier >= SymbolTiers || Find<CQ7UIImage>(Invariant($"{nation}mark_{place}")) is not { } mark)
            return;
        mark.SetTex(CUIMobilAylik25.SymbolOf(tier));
        mark.SetUVRect(0, 0, 1, 1);
        mark.SetVisible(true);
    }

    /// <summary>
    /// Registers Open25 and not Toggle25, so "np" does not close a window that is already open.
    /// </summary>
    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(static () => Open25(MODE_MONTHLY), "np");

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_pInstance);
        // Until the hook is set again, Ask only moves its time on and sends nothing.
        HostRequest = null;
    }
}
