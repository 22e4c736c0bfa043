using System.Globalization;
using static Velquor.Core.COffline2622FloatingIcons;

namespace Velquor.Core;

/// <summary>The options of the icons that rise when something is looted: "/lootview".</summary>
public sealed class COffline2622LootOption : FloaterOptionWindow
{
    private static readonly string[] GRADE_BTNS = ["btn_nomal", "btn_magic", "btn_rare", "btn_craft", "btn_unique", "btn_upgrade"];
    private static readonly string[] s_blurButtons = ["btn_looting_soft", "btn_looting_nomal", "btn_looting_hard"];

    public static COffline2622LootOption? s_pInstance;

    public static new void Toggle() => (Made(ref s_pInstance, @"ui\re_new_looting_option.uif") as COffline2622Window)?.Toggle();

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id != "btn_custommode")
            return base.OnButton(id, sender);
        sender.Toggles(Find("base_testoption"));
        return true;
    }

    protected override bool Change(string id)
    {
        if (id is "btn_on" or "btn_off")
            LootOn = id == "btn_on";
        else if (Array.IndexOf(s_blurButtons, id) is >= 0 and var blur)
            LootBlur = blur;
        else if (Array.IndexOf(GRADE_BTNS, id) is >= 0 and var grade)
            LootGrades[grade] = !LootGrades[grade];
        else
            return StepNumber(id);
        return true;
    }

    protected override void Refresh()
    {
        Check("btn_on", LootOn);
        Check("btn_off", !LootOn);
        for (var i = 0; i < GRADE_BTNS.Length; i++)
            Check(GRADE_BTNS[i], LootGrades[i]);
        for (var i = 0; i < s_blurButtons.Length; i++)
            Check(s_blurButtons[i], LootBlur == i);
        Number("str_imagemove", LootImageSpeed);
        Number("str_fontspeed", LootTextSpeed);
        Text("str_image_percent", Ratio(LootImageRatio));
        Text("str_font_percent", Ratio(LootTextRatio));
        Text("str_textmove", LootTextRatio.ToString("0.0", CultureInfo.InvariantCulture));
        Text("str_fontsize", LootFontSize.ToString("0.0", CultureInfo.InvariantCulture));
    }

    private static bool StepNumber(string id) =>
        Step(id, "btn_imagemove_", ref LootImageSpeed, 1, FastestSpeed)
        || Step(id, "btn_fontspeed_", ref LootTextSpeed, 1, FastestSpeed)
        || Step(id, "btn_fontsize_", ref LootFontSize, 8, 20)
        || Step(id, "btn_image_percent_", ref LootImageRatio)
        || Step(id, "btn_font_percent_", ref LootTextRatio)
        || Step(id, "btn_textmove_", ref LootTextRatio);

    private static string Ratio(float ratio) => $"{Percent(ratio) / 10}:{Percent(ratio) % 10 * 10:00}";

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);
}
