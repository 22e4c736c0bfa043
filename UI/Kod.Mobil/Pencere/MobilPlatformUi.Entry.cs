namespace Velquor.UI.Mobil;

// The screens before the game, which keep their places.
public sealed partial class MobilPlatformUi
{
    private const float DescriptionSize = 27;
    private const float NationSize = 32, SmallestNationSize = 18, SmallestNationShare = 0.72f;

    private static readonly string[] s_nationNotices = ["text_vant_notice", "text_dorvask_notice"];

    private static void SetUpEntry(UiWindow w)
    {
        if (w.Id.Value == "re_login_intro" && w.Txt("str_warning1") is { } warning)
            warning.Align = TextAlign.Center | TextAlign.Middle;
        if (w.Id.Value == "re_charactercreate" && w.Txt("text_desc") is { } description)
            MobilYaziSigdir.Izinli(description, DescriptionSize);
        StopDrag(w);
        MobilStandart.Uygula(w, false);
        if (w.Id.Value == "re_nation_select")
            FitNations(w);
    }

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
            text.AutoMax = MobilPencereDuzen.TabanBoy(text) is > 0 and var size ? size : NationSize;
            text.AutoMin = Math.Max(SmallestNationSize, SmallestNationShare * text.AutoMax);
            text.AutoSize = true;
            text.Wrap = isNotice;
            text.Overflow = TextOverflow.Overflow;
            if (isChoice)
                text.Align = TextAlign.Center | TextAlign.Middle;
            MobilYaziSerbest.Kur(text.Entity);
        }
    }
}
