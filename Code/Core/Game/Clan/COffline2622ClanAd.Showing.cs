/*
 * Draws the recruitment board. Load sets the fixed captions, and Refresh rebuilds the visible page
 * from either the ads or the applicants, which the two RowOf methods first turn into the same kind
 * of Row. Code that changes the lists, the page or the mode calls Refresh to make it visible.
 */
namespace Velquor.Core;

// The captions and the rows.
public sealed partial class COffline2622ClanAd
{
    private const uint SecondsAnHour = 3600, SecondsADay = 86_400;

    /// <summary>
    /// Whole units, rounded down: 90,000 seconds give 1 day, 7,200 give 2 hours, and 3,599 give 0
    /// hours.
    /// </summary>
    public static string Days(uint seconds) =>
        seconds >= SecondsADay ? seconds / SecondsADay + Q7Lang.L("d", "g") : seconds / SecondsAnHour + Q7Lang.L("h", "s");

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        FixShortStrings(this);
        for (var slot = 0; slot < ROWS; slot++)
            Show($"LadderRanking_mark_{slot}", false);
        Show("img_clanimg", false);
        Caption("btn_advertisement", Q7Lang.L("Advertise", "İlan ver"));
        Caption("btn_text_del", Q7Lang.L("Delete", "İlanı sil"));
        Caption("btn_clan_infrom", Q7Lang.L("Clan info", "Klan bilgisi"));
        Caption("btn_join_list", Q7Lang.L("Applicants", "Başvuranlar"));
        Caption("btn_wishclanBBS", Q7Lang.L("Board", "Pano"));
        return true;
    }

    public void Refresh()
    {
        var rows = m_bApplicants ? m_Applicants.ConvertAll(RowOf) : m_Ads.ConvertAll(RowOf);
        // Rounds up: 17 rows make (17 + 7) / 8 = 3 pages. An empty list still counts as one page,
        // so the text reads 1/1.
        var pages = Math.Max(1, (rows.Count + ROWS - 1) / ROWS);
        // Callers may step m_iPage past either end, and a new list may be shorter; both are put
        // right here.
        m_iPage = Math.Clamp(m_iPage, 0, pages - 1);
        Text("str_page_num", $"{m_iPage + 1}/{pages}");
        for (var slot = 0; slot < ROWS; slot++)
        {
            var row = rows.ElementAtOrDefault(m_iPage * ROWS + slot);
            // This compares with the name still on screen, so it must run before the text below
            // replaces it.
            if (row != null && row.Name != Str($"str_clanid_{slot}")?.m_szString)
                Find(RowButton + slot)?.TakeNewMeaning(); // lists come by themselves too, and a click on its way would apply to another clan
            Text($"str_clanid_{slot}", row?.Name ?? "");
            Text($"clan_advertise_{slot}", row?.Line ?? "");
            Show(RowButton + slot, row != null);
            if (row != null)
                Caption(RowButton + slot, row.Action);
        }

        // All the headings are hidden first, so that the one chosen below stands alone.
        ShowAll(false, "str_nojoin_clan_message", "str_clan_join_num2", "str_clan_join_num", "str_nojoin_message", "str_nojoin_clan",
            "str_join_clan", "str_clan_joinlist", "str_clan_join");
        Show(m_bApplicants ? "str_clan_joinlist" : m_Ads.Count > 0 ? "str_join_clan" : "str_nojoin_clan", true);
        Show("base_cancle", m_wApplied != 0);
        Text(Find("base_cancle"), "str_Join_clanname", Q7Lang.L("Applied to ", "Başvuru: ") + m_szApplied);
        ShowAll(PlayerClanID() > 0 && ClanDuty.Own == ClanDuty.Chief, "btn_join_list", "btn_text_del", "btn_advertisement");
        Show("btn_wishclanBBS", m_bApplicants);
    }

    private static Row RowOf(Applicant applicant) => new(
        applicant.Name, $"{Q7Lang.L("Lv.", "Sv.")}{applicant.Level}  {Q7Lang.L("left ", "kalan ")}{Days(applicant.Left)}", Q7Lang.L("Remove", "Sil"));

    /// <summary>
    /// The player's own clan is tested before the one applied to. The text is converted here, so
    /// the ad itself keeps it in wire form.
    /// </summary>
    private Row RowOf(Ad ad) => new(
        ad.Name,
        $"{Q7Lang.WireToGame(ad.Text)}  ({ad.Applicants}{Q7Lang.L(" applicant(s), ", " başvuru, ")}{Days(ad.Left)})",
        ad.Clan == PlayerClanID() ? Q7Lang.L("Mine", "Benim")
        : ad.Clan == m_wApplied ? Q7Lang.L("Applied", "Başvurdun") : Q7Lang.L("Apply", "Başvur"));

    private void Caption(string button, string text) => COfflineUI.SetButtonText(Find(button), text);

    private sealed record Row(string Name, string Line, string Action);
}
