namespace Velquor.Core;

/// <summary>The settings of Option.ini with those that the client has besides: language, mouse and size of the windows.</summary>
public sealed class COptionDlgOffline(string? installedPath, string? optionIniPath) : COptionDlg(installedPath, optionIniPath)
{
    // How large windows show, in per cent
    public const int UI_SCALE_MIN = 60;
    public const int UI_SCALE_MAX = 100;
    public const int UI_SCALE_DEFAULT = 100;

    private const string Section = "Velquor";

    /// <summary>0 English, 1 Turkish.</summary>
    public int m_iLanguage;

    /// <summary>How far the camera turns with the mouse, in per cent.</summary>
    public int m_iMouseSensitivity = CHaldrethMain.MOUSE_SENSITIVITY_DEFAULT;

    public int m_iUIScale = UI_SCALE_DEFAULT;

    /// <summary>The key of the window size in the section "Velquor": small screens have a size of their own.</summary>
    public static string UIScaleKey => UiSets.Current == UiSet.Mobil ? "UIScaleMobil" : "UIScale";

    /// <summary>The size of the windows in per cent, as it stands in the file.</summary>
    public static int ReadUIScale(CIni ini) =>
        UiSets.Current == UiSet.Mobil || !string.IsNullOrEmpty(ini.GetRaw(Section, UIScaleKey))
            ? ini.GetInt(Section, UIScaleKey, UI_SCALE_DEFAULT)
            : ini.GetInt("UIScale", "Scale", UI_SCALE_DEFAULT);

    /// <summary>The value, or the end of the range that is nearest to it.</summary>
    public static int Clamp(int v, int min, int max) => v < min ? min : v > max ? max : v;

    public override void SettingLoadExtra(string file)
    {
        base.SettingLoadExtra(file);
        var ini = CIni.Read(file);
        m_iLanguage = Q7Lang.ParseCode(ini.GetString(Section, "Language", "TR"));
        m_iMouseSensitivity = ClampMouse(ini.GetInt(Section, "MouseSensitivity", CHaldrethMain.MOUSE_SENSITIVITY_DEFAULT));
        m_iUIScale = Clamp(ReadUIScale(ini), UI_SCALE_MIN, UI_SCALE_MAX);
    }

    /// <summary>Besides the client's own keys, sets those under which <see cref="COption25"/> has the same.</summary>
    public override void SettingSaveExtra(CIni ini)
    {
        base.SettingSaveExtra(ini);
        ini.SetString(Section, "Language", Q7Lang.LanguageCodes[m_iLanguage]);
        ini.SetInt(Section, "MouseSensitivity", m_iMouseSensitivity);
        ini.SetInt(Section, UIScaleKey, m_iUIScale);
        ini.SetInt("UIScale", "Scale", m_iUIScale);
        ini.SetInt("Language", "LanguageSelect", m_iLanguage);
        ini.SetInt("Mouse", "RoateSpeed", m_iMouseSensitivity);
    }

    private static int ClampMouse(int percent) => Clamp(percent, CHaldrethMain.MOUSE_SENSITIVITY_MIN, CHaldrethMain.MOUSE_SENSITIVITY_MAX);
}
