using System.Globalization;

namespace Velquor.Core;

/// <summary>The options dialog without its window: the settings of Option.ini, and the controls in which a window shows them.</summary>
public partial class COptionDlg
{
    // What the two fields for numbers allow
    private const int FewestEffects = 1000, MostEffects = 2000;
    private const int ShortestSound = 20, LongestSound = 48;

    // The slider goes further than the file
    private const int ShortestView = 256, LongestView = 512, LongestSavedView = 500;

    public readonly string m_szInstalledPath;
    public readonly string m_szOptionIniPath;
    public readonly __GameOption m_Option = new();

    public readonly CSliderCtrl m_SldEffectCount = new();
    public readonly CSliderCtrl m_SldEffectSoundDist = new();
    public readonly CSliderCtrl m_SldViewDist = new();
    public readonly CComboBox m_CB_ColorDepth = new();
    public readonly CComboBox m_CB_Resolution = new();

    /// <summary>Which check boxes and radio buttons are checked, by their id.</summary>
    public readonly Dictionary<int, bool> m_ButtonChecks = [];

    public string m_szEditVersion = "0";

    /// <summary>How the dialog ended: 0 while it is open, else <see cref="IDOK"/> or <see cref="IDCANCEL"/>.</summary>
    public int m_nModalResult;

    /// <summary>Starts the game with the new settings; called before they are saved.</summary>
    public static Action<COptionDlg>? HostApplyAndExecute;

    /// <param name="installedPath">The folder of the game.</param>
    /// <param name="optionIniPath">The file of the settings; null for the one in the game's folder.</param>
    public COptionDlg(string? installedPath, string? optionIniPath = null)
    {
        m_szInstalledPath = installedPath ?? "";
        m_szOptionIniPath = optionIniPath ?? m_szInstalledPath + "\\Option.ini";
    }

    public __GameOption Option => m_Option;

    public string InstalledPath => m_szInstalledPath;

    private string ServerIniPath => m_szInstalledPath + "\\Server.ini";

    /// <summary>What is saved of a view distance that the slider shows.</summary>
    public static int ViewDistanceAsSaved(int distance) => Math.Clamp(distance, ShortestView, LongestSavedView);

    /// <summary>Fills the controls with what can be chosen and with the stored settings.</summary>
    public virtual bool OnInitDialog()
    {
        m_SldEffectCount.SetRange(FewestEffects, MostEffects);
        m_SldViewDist.SetRange(ShortestView, LongestView);
        m_SldEffectSoundDist.SetRange(ShortestSound, LongestSound);

        SettingLoad(m_szOptionIniPath);
        if (HostWindowSize?.Invoke() is var (ownWidth, ownHeight))
            (m_Option.iViewWidth, m_Option.iViewHeight) = ((int)ownWidth, (int)ownHeight);
        LoadSupportedResolutions();
        OfferResolution(new Resolution((uint)m_Option.iViewWidth, (uint)m_Option.iViewHeight));
        m_CB_Resolution.ResetContent();
        foreach (var (width, height) in s_supportedResolutions)
        {
            var entry = m_CB_Resolution.AddString(string.Create(CultureInfo.InvariantCulture, $"{width} X {height}"));
            m_CB_Resolution.SetItemData(entry, width << 16 | height & 0xFFFF);
        }
        m_CB_ColorDepth.ResetContent();
        m_CB_ColorDepth.SetItemData(m_CB_ColorDepth.AddString("16 Bit"), 16);
        m_CB_ColorDepth.SetItemData(m_CB_ColorDepth.AddString("32 Bit"), 32);

        var version = (uint)GetPrivateProfileInt("Version", "Files", 0, ServerIniPath);
        m_szEditVersion = version.ToString(CultureInfo.InvariantCulture);
        SettingUpdate();
        m_nModalResult = 0;
        return true;
    }

    /// <summary>Saves and ends the dialog.</summary>
    public virtual void OnOK()
    {
        SettingSave(m_szOptionIniPath);
        m_nModalResult = IDOK;
    }

    /// <summary>Ends the dialog and saves nothing.</summary>
    public virtual void OnCancel() => m_nModalResult = IDCANCEL;

    /// <summary>Saves, ends the dialog and starts the game.</summary>
    public virtual void OnBApplyAndExecute()
    {
        HostApplyAndExecute?.Invoke(this);
        OnOK();
    }

    /// <summary>A slider moved: its number counts at once.</summary>
    public void OnHScroll(CSliderCtrl slider)
    {
        if (slider == m_SldEffectCount)
            m_Option.iEffectCount = slider.GetPos();
        else if (slider == m_SldViewDist)
            m_Option.iViewDist = slider.GetPos();
        else if (slider == m_SldEffectSoundDist)
            m_Option.iEffectSndDist = slider.GetPos();
    }

    /// <summary>Writes the version of the game's files that was typed, once the player confirmed it. False when nothing was written.</summary>
    public bool OnBVersion(bool confirmed)
    {
        var version = GetDlgItemInt(m_szEditVersion).ToString(CultureInfo.InvariantCulture);
        return confirmed && WritePrivateProfileString("Version", "Files", version, ServerIniPath);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => HostApplyAndExecute = null;
}
