using System.Globalization;

namespace Velquor.Core;

// The settings in their file.
public partial class COptionDlg
{
    /// <summary>Reads the settings; what the file lacks gets its default.</summary>
    public void SettingLoad(string file)
    {
        if (file.Length == 0)
            return;
        var ini = CIni.Read(file);
        m_Option.iTexLOD_Chr = Read(ini, "Texture", "LOD_Chr", 0);
        m_Option.iTexLOD_Shape = Read(ini, "Texture", "LOD_Shape", 0);
        m_Option.iTexLOD_Terrain = Read(ini, "Texture", "LOD_Terrain", 0);
        m_Option.iUseShadow = Read(ini, "Shadow", "Use", 1);
        m_Option.iViewWidth = Read(ini, "ViewPort", "Width", 1024);
        m_Option.iViewHeight = Read(ini, "ViewPort", "Height", 768);
        m_Option.iViewColorDepth = Read(ini, "ViewPort", "ColorDepth", 16);
        m_Option.iViewDist = Read(ini, "ViewPort", "Distance", 512);
        m_Option.iEffectSndDist = Read(ini, "Sound", "Distance", 48);
        m_Option.iEffectCount = Read(ini, "Effect", "Count", 2000);
        m_Option.bSoundBgm = Read(ini, "Sound", "Bgm", 1) != 0;
        m_Option.bSoundEffect = Read(ini, "Sound", "Effect", 1) != 0;
        m_Option.bSndDuplicated = Read(ini, "Sound", "Duplicate", 0) != 0;
        m_Option.bWindowCursor = false;
        m_Option.bWindowMode = Read(ini, "Screen", "WindowMode", 0) != 0;
        m_Option.bEffectVisible = Read(ini, "WeaponEffect", "EffectVisible", 1) != 0;
        SettingLoadExtra(file);
    }

    /// <summary>Takes the settings from the controls and writes them. False when the file cannot be written.</summary>
    public bool SettingSave(string file)
    {
        if (file.Length == 0)
            return false;
        var (width, height) = (m_Option.iViewWidth, m_Option.iViewHeight);
        TakeControls();
        var ini = CIni.Read(file);
        // The window's own size may be all that this screen has room for of one that was chosen for a larger screen.
        var isOwnSize = (width, height) == (m_Option.iViewWidth, m_Option.iViewHeight);
        Write(ini, m_Option, keepsSize: isOwnSize && ini.GetRaw("ViewPort", "Width") != null);
        SettingSaveExtra(ini);
        return ini.SaveFile(file);
    }

    /// <summary>Reads what a dialog has besides the common settings.</summary>
    public virtual void SettingLoadExtra(string file) =>
        m_Option.bVSyncEnabled = GetPrivateProfileInt("Screen", "VSyncEnabled", 1, file) != 0;

    /// <summary>Sets what a dialog has besides the common settings.</summary>
    public virtual void SettingSaveExtra(CIni ini)
    {
        m_Option.bVSyncEnabled = IsDlgButtonChecked(IDC_C_VSYNC_TESSUN);
        ini.SetInt("Screen", "VSyncEnabled", m_Option.bVSyncEnabled ? 1 : 0);
    }

    /// <summary>Writes settings and leaves the rest of the file alone. False when it cannot be written.</summary>
    public static bool SaveOptionIni(__GameOption? option, string? file)
    {
        if (option == null || string.IsNullOrEmpty(file))
            return false;
        var ini = CIni.Read(file);
        Write(ini, option);
        ini.SetInt("Screen", "VSyncEnabled", option.bVSyncEnabled ? 1 : 0);
        return ini.SaveFile(file);
    }

    /// <summary>The number that a key's text begins with, 0 without one; the default when the key is missing.</summary>
    public static int GetPrivateProfileInt(string section, string key, int defaultValue, string file)
    {
        var ini = CIni.Read(file);
        return Read(ini, section, key, defaultValue);
    }

    /// <summary>Sets one key of a file. False when it cannot be written.</summary>
    public static bool WritePrivateProfileString(string section, string key, string text, string file)
    {
        var ini = CIni.Read(file);
        ini.SetString(section, key, text);
        return ini.SaveFile(file);
    }

    /// <summary>The number that a typed text begins with; 0 without one and for one that is too large.</summary>
    public static int GetDlgItemInt(string? text)
    {
        var number = text.AsSpan().Trim();
        var negative = number.StartsWith("-");
        if (negative)
            number = number[1..];
        var end = number.IndexOfAnyExceptInRange('0', '9');
        int.TryParse(end < 0 ? number : number[..end], NumberStyles.None, CultureInfo.InvariantCulture, out var value);
        return negative ? -value : value;
    }

    private static int Read(CIni ini, string section, string key, int defaultValue) =>
        ini.GetRaw(section, key) is { } text ? GameProcMainCrt.atoi(text) : defaultValue;

    private static void Write(CIni ini, __GameOption option, bool keepsSize = false)
    {
        ini.SetInt("Texture", "LOD_Chr", option.iTexLOD_Chr);
        ini.SetInt("Texture", "LOD_Shape", option.iTexLOD_Shape);
        ini.SetInt("Texture", "LOD_Terrain", option.iTexLOD_Terrain);
        ini.SetInt("Shadow", "Use", option.iUseShadow);
        if (!keepsSize)
        {
            ini.SetInt("ViewPort", "Width", option.iViewWidth);
            ini.SetInt("ViewPort", "Height", option.iViewHeight);
        }
        ini.SetInt("ViewPort", "ColorDepth", option.iViewColorDepth);
        ini.SetInt("ViewPort", "Distance", option.iViewDist);
        ini.SetInt("Sound", "Distance", option.iEffectSndDist);
        ini.SetInt("Effect", "Count", option.iEffectCount);
        ini.SetInt("Sound", "Bgm", option.bSoundBgm ? 1 : 0);
        ini.SetInt("Sound", "Effect", option.bSoundEffect ? 1 : 0);
        ini.SetInt("Sound", "Duplicate", option.bSndDuplicated ? 1 : 0);
        ini.SetInt("Cursor", "WindowCursor", option.bWindowCursor ? 1 : 0);
        ini.SetInt("Screen", "WindowMode", option.bWindowMode ? 1 : 0);
        ini.SetInt("WeaponEffect", "EffectVisible", option.bEffectVisible ? 1 : 0);
    }
}
