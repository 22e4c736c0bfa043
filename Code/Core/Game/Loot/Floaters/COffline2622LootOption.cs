/*
 * Turns the buttons of the loot option window into changes of the static options that
 * COffline2622FloatingIcons reads when it spawns a floater. The base class passes a button's id to
 * Change, saves when that returns true, and calls Refresh to show the new values.
 */
using System.Globalization;
using static Velquor.Core.COffline2622FloatingIcons;

namespace Velquor.Core;

/// <summary>The options of the icons that rise when something is looted: "/lootview".</summary>
public sealed class COffline2622LootOption : FloaterOptionWindow
{
    /// <summary>
    /// The position of a button is its index in LootGrades, so the order must stay that of the
    /// grades.
    /// </summary>
    private static readonly string[] GRADE_BTNS = ["btn_nomal", "btn_magic", "btn_rare", "btn_craft", "btn_unique", "btn_upgrade"];

    public static COffline2622LootOption? s_pInstance;

    /// <summary>
    /// The cast reaches the window's own Toggle, which this static one hides.
    /// </summary>
    public static new void Toggle() => (Made(ref s_pInstance, @"ui\re_new_looting_option.uif") as COffline2622Window)?.Toggle();

    protected override bool Change(string id)
    {
        if (id is "btn_on" or "btn_off")
            LootOn = id == "btn_on";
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
        Number("str_imagemove", LootImageSpeed);
        Text("str_font_percent", Ratio(LootTextRatio));
        Text("str_fontsize", LootFontSize.ToString("0.0", CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// The first Step that knows the id ends the chain; false sends the button on to the base
    /// class.
    /// </summary>
    private static bool StepNumber(string id) =>
        Step(id, "btn_imagemove_", ref LootImageSpeed, 1, FastestSpeed)
        || Step(id, "btn_fontsize_", ref LootFontSize, 8, 20)
        || Step(id, "btn_font_percent_", ref LootTextRatio);

    /// <summary>
    /// Writes tenths before the colon and the rest as two digits: 70 percent gives 7:00, 100 gives
    /// 10:00.
    /// </summary>
    private static string Ratio(float ratio) => $"{Percent(ratio) / 10}:{Percent(ratio) % 10 * 10:00}";

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);
}
