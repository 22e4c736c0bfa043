/*
 * Ties the buttons of two option windows to option names made of a section, a slash and a key.
 * Both methods are binders: CreateSubWindows25 hands them to MakeSub, which passes them to the new
 * CUIOptionSubWnd25. They keep no state of their own, and the lambdas only turn a stored number
 * into the text shown beside it.
 */
using System.Globalization;

namespace Velquor.Core;

// Two windows that no player can open, as no layout has buttons for them: how loot flies into the bag, and the icons of cast skills.
public sealed partial class CUIQuenbyHelper25
{
    private static void BindLoot(CUIOptionSubWnd25 window)
    {
        const string section = "NewLootingSystem/";
        var animation = window.GetChildByID("base_effect");
        // On is 2 here and not 1, so code that reads this option must not compare it with 1.
        window.Radio(animation, "btn_on", section + "check_1", 2);
        window.Radio(animation, "btn_off", section + "check_1", 0);
        window.Check(window, "btn_custommode", section + "Custom Mode");

        var ways = window.GetChildByID("base_smart_option");
        window.Radio(ways, "btn_looting_soft", section + "Move Type", 0);
        window.Radio(ways, "btn_looting_nomal", section + "Move Type", 1);
        window.Radio(ways, "btn_looting_hard", section + "Move Type", 2);

        // The six kinds share the one option Flag, and the place in the list is the bit number:
        // btn_nomal has 0, btn_rare 2, btn_upgrade 5. Another order would give stored flags
        // another meaning.
        var (kinds, bit) = (window.GetChildByID("base_type"), 0);
        foreach (var kind in (ReadOnlySpan<string>)["btn_nomal", "btn_magic", "btn_rare", "btn_craft", "btn_unique", "btn_upgrade"])
            window.Bit(kinds, kind, section + "Flag", bit++);

        var details = window.GetChildByID("base_testoption");
        window.Step(details, "btn_imagemove_down", "btn_imagemove_up", "str_imagemove", section + "ImageMoveSpeed");
        window.Step(details, "btn_image_percent_down", "btn_image_percent_up", "str_image_percent", section + "Image Percent", Ratio);
        window.Step(details, "btn_fontspeed_down", "btn_fontspeed_up", "str_fontspeed", section + "FontMoveSpeed");
        window.Step(details, "btn_font_percent_down", "btn_font_percent_up", "str_font_percent", section + "Font Percent", Ratio);
        // The option counts tenths, so 15 reads 1.5. The invariant culture keeps the point where
        // the system would write a comma.
        window.Step(details, "btn_textmove_down", "btn_textmove_up", "str_textmove", section + "Font Fade Speed",
            static tenths => (tenths / 10f).ToString("F1", CultureInfo.InvariantCulture));
        window.Step(window, "btn_fontsize_down", "btn_fontsize_up", "str_fontsize", section + "fontSize");

        // The two sides add up to 10: a stored 3 reads 3:7.
        static string Ratio(int tenths) => $"{tenths}:{10 - tenths}";
    }

    private static void BindSkillIcon(CUIOptionSubWnd25 window)
    {
        const string section = "SkillIconViewer/";
        var parent = window.GetChildByID("base_option");
        window.Check(parent, "btn_onoff", section + "Is Option", "str_onoff", static value => Q7Lang.OnOff(value != 0));
        window.Step(parent, "btn_sizedown", "btn_sizeup", "str_size", section + "Size");
        window.Step(parent, "btn_speeddown", "btn_speedup", "str_speed", section + "Speed");
        window.Step(parent, "btn_fadedown", "btn_fadeup", "str_fade", section + "Fade Time");
        window.Step(parent, "btn_percentdown", "btn_percentup", "str_percent", section + "Percent");
    }
}
