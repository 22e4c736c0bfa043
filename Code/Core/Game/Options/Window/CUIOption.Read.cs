namespace Velquor.Core;

// The settings as they are stored. Other windows may change them while this one is open.
public sealed partial class CUIOption
{
    // What the rows showed when the settings were last read, and the options' revision then
    private Dictionary<string, int> m_Read = [];
    private int m_iRevision;

    private void Read()
    {
        m_iRevision = COption25.Revision;
        m_Dlg = new COptionDlgOffline(UserDirGet().TrimEnd('\\', '/'), IniFile);
        m_Dlg.OnInitDialog();
        if (HostGraphics?.Invoke() is var (viewDistance, shadows, lowTextures))
        {
            m_Dlg.Option.iViewDist = viewDistance;
            m_Dlg.Option.iUseShadow = shadows ? 1 : 0;
            m_Dlg.Option.iTexLOD_Chr = lowTextures ? 1 : 0;
            m_Dlg.SettingUpdate();
        }
        m_iTexQuality = m_Dlg.IsDlgButtonChecked(COptionDlg.IDC_R_TEX_CHR_LOW) ? 1 : 0;
        m_iResolution = Math.Max(0, m_Dlg.m_CB_Resolution.GetCurSel());
        UpdateValues();
        m_Read = Chosen();
    }

    // Reads the settings again. What the player has changed in this window stays.
    private void Renew()
    {
        var (chosen, before) = (Chosen(), m_Read);
        Read();
        foreach (var (key, value) in chosen)
        {
            if (value != before[key])
                Choose(key, value);
        }
        UpdateSelectText();
    }

    private Dictionary<string, int> Chosen()
    {
        var chosen = new Dictionary<string, int>
        {
            ["resolution"] = (int)m_Dlg.m_CB_Resolution.GetItemData(m_iResolution), ["texture"] = m_iTexQuality, ["language"] = m_Dlg.m_iLanguage, ["uiscale"] = m_Dlg.m_iUIScale,
        };
        foreach (var (key, _) in s_checks)
            chosen[key] = GetCheck(key) ? 1 : 0;
        foreach (var key in m_SliderMin.Keys)
            chosen[key] = GetSlider(key);
        return chosen;
    }

    private void Choose(string key, int value)
    {
        switch (key)
        {
            case "resolution": // another screen has another list
                if (m_Dlg.m_CB_Resolution.m_ItemData.IndexOf((uint)value) is >= 0 and var place)
                    m_iResolution = place;
                break;
            case "texture": m_iTexQuality = value; break;
            case "language": m_Dlg.m_iLanguage = value; break;
            case "uiscale": m_Dlg.m_iUIScale = value; break;
            case var _ when m_SliderMin.TryGetValue(key, out var min):
                m_SliderFallback[key] = value;
                RowOf(key)?.Slider?.SetCurrentPos(value - min);
                break;
            default: SetCheck(key, value != 0); break;
        }
    }
}
