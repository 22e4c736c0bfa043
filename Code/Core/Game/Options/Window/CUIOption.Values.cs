/*
 * Moves settings between the model in m_Dlg and the rows, and changes them when an arrow is
 * clicked. Read calls UpdateValues to fill the rows from the model; Save later collects them
 * again. Check boxes and bars hold their own values, texture and resolution live in fields here,
 * and language and interface size are changed in m_Dlg directly. Step and UpdateSelectText share
 * these places, so the texts have to be written again after each change.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// What the rows show, and how the player changes it.
public sealed partial class CUIOption
{
    /// <summary>
    /// The mouse, view and sound steps serve slider rows that got arrows instead of a bar.
    /// </summary>
    private const int UIScaleStep = 10, MouseStep = 25, ViewStep = 32, SoundStep = 4;

    // The check boxes and the model's own
    private static readonly (string Key, int Button)[] s_checks =
    [
        ("window", COptionDlg.IDC_C_WINDOW_MODE), ("vsync", COptionDlg.IDC_C_VSYNC_TESSUN), ("shadow", COptionDlg.IDC_C_SHADOW),
        ("bgm", COptionDlg.IDC_C_SOUND_BGM), ("sfx", COptionDlg.IDC_C_SOUND_EFFECT),
    ];

    // The number of each slider row; one without a bar has no other place for it.
    private readonly Dictionary<string, int> m_SliderFallback = [];

    // Bars count from 0.
    private readonly Dictionary<string, int> m_SliderMin = [];

    // 0 high, else low
    private int m_iTexQuality;
    /// <summary>
    /// An index into the list of m_CB_Resolution, not a size. Chosen turns it into the item's data,
    /// because another list may have the same size at another place.
    /// </summary>
    private int m_iResolution;

    /// <summary>
    /// Null for a row that was not added, such as "gamesettings" without its hook; callers then do
    /// nothing or use a default.
    /// </summary>
    private Row? RowOf(string key) => m_Rows.Find(row => row.Key == key);

    /// <summary>
    /// Noting the language here is what stops Tick from calling this again. The values are not
    /// written here, so a change of language needs UpdateSelectText as well.
    /// </summary>
    private void ApplyTexts()
    {
        m_iLangShown = Q7Lang.Current;
        m_pTitle?.SetString(Q7Lang.L(" Settings", " Ayarlar"));
        foreach (var row in m_Rows)
            row.Label?.SetString(Q7Lang.L(row.En, row.Tr) + (row.Restart ? " *" : ""));
        m_pNote?.SetString(Q7Lang.L(
            "* Applies at the next start of the game.\nLanguage: a few lists and tooltips change after the character selection.",
            "* Oyunun bir sonraki açılışında uygulanır.\nDil: birkaç liste ve ipucu karakter seçiminden sonra değişir."));
        COfflineUI.SetButtonText(m_pBtnOK, Q7Lang.L("O  K", "Tamam"));
        COfflineUI.SetButtonText(m_pBtnCancel, Q7Lang.L("Cancel", "İptal"));
        COfflineUI.SetButtonText(m_pBtnApply, Q7Lang.L("Apply", "Uygula"));
    }

    /// <summary>
    /// The check boxes come first because the text for the resolution depends on "window". The keys
    /// that SetSlider enters in m_SliderMin also tell Chosen and Choose which settings are sliders.
    /// </summary>
    private void UpdateValues()
    {
        foreach (var (key, button) in s_checks)
            SetCheck(key, m_Dlg.IsDlgButtonChecked(button));
        SetBar("viewdist", m_Dlg.m_SldViewDist);
        SetBar("snddist", m_Dlg.m_SldEffectSoundDist);
        SetSlider("mouse", CHaldrethMain.MOUSE_SENSITIVITY_MIN, CHaldrethMain.MOUSE_SENSITIVITY_MAX, m_Dlg.m_iMouseSensitivity, "%");
        UpdateSelectText();

        void SetBar(string key, CSliderCtrl slider) => SetSlider(key, slider.GetRangeMin(), slider.GetRangeMax(), slider.GetPos(), "");
    }

    private void UpdateSelectText()
    {
        // The cast turns a negative index into a huge number, so one comparison catches both ends.
        // An empty list gives "-" too.
        var size = (uint)m_iResolution < m_Dlg.m_CB_Resolution.GetCount() ? m_Dlg.m_CB_Resolution.GetLBText(m_iResolution) : "-";
        // Full screen hides the chosen size but does not forget it: ticking "window" shows it
        // again.
        Write("resolution", GetCheck("window") ? size : Q7Lang.L("Full screen: desktop", "Tam ekran: masaüstü"));
        Write("texture", m_iTexQuality == 0 ? Q7Lang.L("High", "Yüksek") : Q7Lang.L("Low", "Düşük"));
        Write("language", m_Dlg.m_iLanguage == 1 ? Q7Lang.ToGame("Türkçe") : "English");
        Write("uiscale", string.Create(CultureInfo.InvariantCulture, $"{m_Dlg.m_iUIScale} %"));
        Write("gamesettings", Q7Lang.L("Open", "Aç"));
        Write("viewdist", SliderText("viewdist", ""));
        Write("snddist", SliderText("snddist", ""));
        Write("mouse", SliderText("mouse", "%"));
    }

    private void Write(string key, string text) => RowOf(key)?.Value?.SetString(text);

    private void SetCheck(string key, bool on) => RowOf(key)?.Check?.SetState(on ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);

    /// <summary>
    /// A missing row or box counts as off.
    /// </summary>
    private bool GetCheck(string key) => RowOf(key)?.Check?.CheckOn25 == true;

    /// <summary>
    /// The minimum and the number must be stored before the text is written, because SliderText
    /// reads them back through GetSlider. For a range of 50 to 200 and a value of 125, the bar runs
    /// from 0 to 150 and stands at 75; GetSlider adds the 50 again.
    /// </summary>
    private void SetSlider(string key, int min, int max, int pos, string unit)
    {
        m_SliderMin[key] = min;
        m_SliderFallback[key] = pos;
        if (RowOf(key)?.Slider is { } bar)
        {
            bar.SetRange(0, max - min);
            // A tenth of the range, but at least 1, as the division gives 0 for ranges below 10.
            bar.m_iPageSize = Math.Max(1, (max - min) / 10);
            bar.SetCurrentPos(pos - min);
        }
        Write(key, SliderText(key, unit));
    }

    /// <summary>
    /// The bar decides where there is one; the stored number counts only for rows with arrows.
    /// </summary>
    private int GetSlider(string key) => RowOf(key)?.Slider is { } bar
        ? bar.m_iCurPos + m_SliderMin.GetValueOrDefault(key)
        : m_SliderFallback.GetValueOrDefault(key);

    private string SliderText(string key, string unit) => GetSlider(key).ToString(CultureInfo.InvariantCulture) + unit;

    // An arrow was clicked: -1 the left one, 1 the right one.
    private void Step(string key, int dir)
    {
        switch (key)
        {
            // An empty list matches no case, which also keeps the remainder below from dividing by
            // zero.
            case "resolution" when m_Dlg.m_CB_Resolution.GetCount() is > 0 and var count:
                // The right arrow goes towards larger sizes, thus down the index, and wraps round.
                // With five sizes, 0 becomes (0 - 1 + 5) % 5 = 4. Adding count keeps the result
                // from going negative.
                m_iResolution = (m_iResolution - dir + count) % count; // the largest one comes first
                break;
            case "texture":
                // There are only two values, so both arrows do the same.
                m_iTexQuality = m_iTexQuality == 0 ? 1 : 0;
                break;
            case "uiscale":
                // Stops at the ends instead of wrapping.
                m_Dlg.m_iUIScale = COptionDlgOffline.Clamp(m_Dlg.m_iUIScale + UIScaleStep * dir, COptionDlgOffline.UI_SCALE_MIN, COptionDlgOffline.UI_SCALE_MAX);
                break;
            case "language":
                // Swaps 0 and 1, and relies on the number being one of these.
                m_Dlg.m_iLanguage = 1 - m_Dlg.m_iLanguage;
                break;
            case "gamesettings":
                HostOpenGameSettings25?.Invoke();
                break;
            case "mouse":
                StepSlider(key, MouseStep * dir, CHaldrethMain.MOUSE_SENSITIVITY_MIN, CHaldrethMain.MOUSE_SENSITIVITY_MAX, "%");
                break;
            case "viewdist":
                StepSlider(key, ViewStep * dir, m_Dlg.m_SldViewDist.GetRangeMin(), m_Dlg.m_SldViewDist.GetRangeMax(), "");
                break;
            case "snddist":
                StepSlider(key, SoundStep * dir, m_Dlg.m_SldEffectSoundDist.GetRangeMin(), m_Dlg.m_SldEffectSoundDist.GetRangeMax(), "");
                break;
        }
        UpdateSelectText();
    }

    /// <summary>
    /// The range must be the one UpdateValues uses, since SetSlider stores its minimum anew. With a
    /// maximum of 100, a step of 25 from 90 gives 100, and the next step back gives 75, not 90.
    /// </summary>
    private void StepSlider(string key, int delta, int min, int max, string unit) =>
        SetSlider(key, min, max, COptionDlgOffline.Clamp(GetSlider(key) + delta, min, max), unit);
}
