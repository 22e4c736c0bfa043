/*
 * Carries the settings between m_Option and the controls: SettingUpdate fills check marks, lists
 * and sliders, and TakeControls reads them back. OnInitDialog calls SettingUpdate only after it
 * has filled both lists, since the chosen entries are looked up in them. SettingSave calls
 * TakeControls before it writes the file. Check boxes and radio buttons share m_ButtonChecks,
 * where an id without an entry counts as unchecked.
 */
namespace Velquor.Core;

// Settings into controls and back.
public partial class COptionDlg
{
    public bool IsDlgButtonChecked(int id) => m_ButtonChecks.GetValueOrDefault(id);

    public void CheckDlgButton(int id, int check) => CheckDlgButton(id, check != 0);

    public void CheckDlgButton(int id, bool check) => m_ButtonChecks[id] = check;

    /// <summary>Checks one radio button of a group and unchecks the others.</summary>
    public void CheckRadioButton(int first, int last, int id)
    {
        // Walks the ids from first to last, so a group needs consecutive ids and first must not be
        // above last.
        for (var button = first; button <= last; button++)
            m_ButtonChecks[button] = button == id;
        m_ButtonChecks[id] = true;
    }

    /// <summary>Shows the settings in the controls.</summary>
    public void SettingUpdate()
    {
        ShowQuality(IDC_R_TEX_CHR_HIGH, IDC_R_TEX_CHR_LOW, m_Option.iTexLOD_Chr);
        ShowQuality(IDC_R_TEX_SHAPE_HIGH, IDC_R_TEX_SHAPE_LOW, m_Option.iTexLOD_Shape);
        ShowQuality(IDC_R_TEX_TERRAIN_HIGH, IDC_R_TEX_TERRAIN_LOW, m_Option.iTexLOD_Terrain);
        CheckDlgButton(IDC_C_SHADOW, m_Option.iUseShadow);

        var size = new Resolution((uint)m_Option.iViewWidth, (uint)m_Option.iViewHeight);
        // A size that is not listed gives -1, which becomes 0, the largest size, as the list is
        // sorted that way.
        m_CB_Resolution.SetCurSel(Math.Max(0, s_supportedResolutions.IndexOf(size)));
        // A depth other than 16 or 32 leaves nothing chosen; TakeControls then stores 16.
        m_CB_ColorDepth.SetCurSel(m_CB_ColorDepth.m_ItemData.IndexOf((uint)m_Option.iViewColorDepth));

        m_SldEffectCount.SetPos(m_Option.iEffectCount);
        m_SldViewDist.SetPos(m_Option.iViewDist);
        m_SldEffectSoundDist.SetPos(m_Option.iEffectSndDist);

        CheckDlgButton(IDC_C_SOUND_BGM, m_Option.bSoundBgm);
        CheckDlgButton(IDC_C_SOUND_EFFECT, m_Option.bSoundEffect);
        CheckDlgButton(IDC_C_SOUND_DUPLICATE, m_Option.bSndDuplicated);
        CheckDlgButton(IDC_C_CURSOR_WINDOW, m_Option.bWindowCursor);
        CheckDlgButton(IDC_C_WINDOW_MODE, m_Option.bWindowMode);
        CheckDlgButton(IDC_C_SHOW_WEAPON_EFFECT, m_Option.bEffectVisible);
        CheckDlgButton(IDC_C_VSYNC_TESSUN, m_Option.bVSyncEnabled);
    }

    /// <summary>
    /// Any level but 0 shows as low, so a 2 from the file comes back from QualityOf as 1.
    /// </summary>
    private void ShowQuality(int high, int low, int level) => CheckRadioButton(high, low, level != 0 ? low : high);

    private void TakeControls()
    {
        m_Option.iTexLOD_Chr = QualityOf(IDC_R_TEX_CHR_HIGH, IDC_R_TEX_CHR_LOW, m_Option.iTexLOD_Chr);
        m_Option.iTexLOD_Shape = QualityOf(IDC_R_TEX_SHAPE_HIGH, IDC_R_TEX_SHAPE_LOW, m_Option.iTexLOD_Shape);
        m_Option.iTexLOD_Terrain = QualityOf(IDC_R_TEX_TERRAIN_HIGH, IDC_R_TEX_TERRAIN_LOW, m_Option.iTexLOD_Terrain);
        m_Option.iUseShadow = IsDlgButtonChecked(IDC_C_SHADOW) ? 1 : 0;

        var chosen = m_CB_Resolution.GetCurSel();
        // As uint, CB_ERR becomes a huge number, so this one comparison also catches an empty
        // choice.
        var size = (uint)chosen < s_supportedResolutions.Count ? s_supportedResolutions[chosen] : MIN_RESOLUTION;
        (m_Option.iViewWidth, m_Option.iViewHeight) = ((int)size.Width, (int)size.Height);
        m_Option.iViewColorDepth = m_CB_ColorDepth.GetItemData(m_CB_ColorDepth.GetCurSel()) == 32 ? 32 : 16;

        m_Option.iEffectCount = Math.Clamp(m_SldEffectCount.GetPos(), FewestEffects, MostEffects);
        // The slider goes up to 512, but 500 is the most that is kept: 512 becomes 500.
        m_Option.iViewDist = Math.Clamp(m_SldViewDist.GetPos(), 100, LongestSavedView);
        m_Option.iEffectSndDist = Math.Clamp(m_SldEffectSoundDist.GetPos(), ShortestSound, LongestSound);

        m_Option.bSoundBgm = IsDlgButtonChecked(IDC_C_SOUND_BGM);
        m_Option.bSoundEffect = IsDlgButtonChecked(IDC_C_SOUND_EFFECT);
        m_Option.bSndDuplicated = IsDlgButtonChecked(IDC_C_SOUND_DUPLICATE);
        m_Option.bWindowCursor = IsDlgButtonChecked(IDC_C_CURSOR_WINDOW);
        m_Option.bWindowMode = IsDlgButtonChecked(IDC_C_WINDOW_MODE);
        // bVSyncEnabled is not taken here but in SettingSaveExtra, which SettingSave calls later.
        m_Option.bEffectVisible = IsDlgButtonChecked(IDC_C_SHOW_WEAPON_EFFECT);
    }

    /// <summary>
    /// With neither button checked the level stays as it was.
    /// </summary>
    private int QualityOf(int high, int low, int otherwise) =>
        IsDlgButtonChecked(high) ? 0 : IsDlgButtonChecked(low) ? 1 : otherwise;
}
