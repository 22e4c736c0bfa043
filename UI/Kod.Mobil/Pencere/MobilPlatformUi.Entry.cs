/*
 * Prepares the windows of the entry family, which Place hands to SetUpEntry only while they have
 * not been moved. Login, character creation and nation choice each get their own text changes by
 * id; all of them lose dragging and get the standard treatment.
 */
namespace Velquor.UI.Mobil;

// The screens before the game, which keep their places.
public sealed partial class MobilPlatformUi
{
    private const float DescriptionSize = 27;
    private const float NationSize = 32, SmallestNationSize = 18, SmallestNationShare = 0.72f;

    private static readonly string[] s_nationNotices = ["text_vant_notice", "text_dorvask_notice", "text_vant_ways", "text_dorvask_ways"];
    private static readonly string[] s_stats = ["text_str_name", "text_sta_name", "text_dex_name", "text_int_name", "text_map_name"];

    private static void SetUpEntry(UiWindow w)
    {
        if (w.Id.Value == "re_login_intro" && w.Txt("str_warning1") is { } warning)
            warning.Align = TextAlign.Center | TextAlign.Middle;
        if (w.Id.Value == "re_charactercreate")
        {
            MobilYaziSigdir.Izinli(w.Txt("text_desc"), DescriptionSize);
            foreach (var stat in s_stats)
                MobilYaziSigdir.Izinli(w.Txt(stat), 0); // large ones would end below the arrows
        }
        StopDrag(w);
        MobilStandart.Uygula(w, false);
        if (w.Id.Value == "re_nation_select")
            FitNations(w);
    }

    /// <summary>
    /// Inactive texts are included, so those shown later are fitted too; texts that are neither
    /// notice nor choice stay untouched.
    /// </summary>
    private static void FitNations(UiWindow w)
    {
        var texts = new List<GuiText>();
        w.Entity.All(texts, inactive: true);
        foreach (var text in texts)
        {
            var isNotice = s_nationNotices.Contains(text.Name);
            var isChoice = text.Name.Contains("_selection_", StringComparison.Ordinal) || text.Name.StartsWith("btn_back_", StringComparison.Ordinal);
            if (!isNotice && !isChoice)
                continue;
            // Not the size to which it was fitted when the window opened before.
            var size = MobilPencereDuzen.TabanBoy(text) is > 0 and var shown ? shown / UiYaziStandardi.Carpan : NationSize;
            // The lower limit is 72% of the size, but at least 18: 50 may shrink to 36, while 20
            // stops at 18 rather than 14.4.
            MobilPencereDuzen.FitBetween(text, Math.Max(SmallestNationSize, SmallestNationShare * size), size);
            // Notices run over several lines; choices stay on one and are centred.
            text.Wrap = isNotice;
            text.Overflow = TextOverflow.Overflow;
            if (isChoice)
                text.Align = TextAlign.Center | TextAlign.Middle;
        }
    }
}
